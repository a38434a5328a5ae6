// The event bus and its queue of waiting handlers.
#include "shared/events.hpp"

#include <algorithm>
#include <map>
#include <memory>
#include <vector>

#include "platform/scene/module.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Handlers are stored under their event's name and wait in one queue until their scope is called.
// CallEventHandler queues an event's handlers, then runs the due ones for close-up, zones and room
// in turn. The queued flag keeps a handler from waiting twice, so two announcements before its
// scope shows lead to one run.
struct Subscriber {
  std::string scope;
  std::function<void()> handler;
  bool queued = false;
};
struct Bus {
  // The queue holds bare pointers to these subscribers; unique_ptr keeps their addresses fixed
  // while the vector grows.
  std::map<std::string, std::vector<std::unique_ptr<Subscriber>>, std::less<>> subscribers;
  std::vector<Subscriber*> queue;
};
PerLevel<Bus> bus;
}  // namespace

void AddSubscriber(std::string_view event, std::function<void()> handler, std::string_view scope) {
  bus->subscribers[std::string(event)].push_back(std::make_unique<Subscriber>(std::string(scope), std::move(handler)));
}

void AddSubscribersToQueue(std::string_view event) {
  auto found = bus->subscribers.find(event);
  if (found == bus->subscribers.end()) return;
  for (auto& subscriber : found->second)
    if (!std::exchange(subscriber->queued, true)) bus->queue.push_back(subscriber.get());
}

void CallRoomEventHandlers(std::string_view scope) {
  // A handler may announce further events, whose handlers run inside its call and leave the queue under our feet.
  auto& queue = bus->queue;
  auto is_due = [&](Subscriber* waiting) { return waiting->scope == scope || waiting->scope == INSTANT; };
  for (auto next = std::ranges::find_if(queue, is_due); next != queue.end();
       next = std::ranges::find_if(queue, is_due)) {
    Subscriber* subscriber = *next;
    // Removal and the cleared flag come before the call, so the handler can be queued again from
    // within itself and a nested run doesn't repeat it.
    queue.erase(next);
    subscriber->queued = false;
    subscriber->handler();
  }
}

void CallEventHandler(std::string_view event, std::string_view scope) {
  AddSubscribersToQueue(event);
  if (!scope.empty()) return CallRoomEventHandlers(scope);
  if (auto close_up = GetCurrentInvName(); !close_up.empty()) CallRoomEventHandlers(GetObjectName(close_up));
  for (auto& zone : GetListSubRoom()) CallRoomEventHandlers(zone);
  CallRoomEventHandlers(GetCurrentRoom());
}
