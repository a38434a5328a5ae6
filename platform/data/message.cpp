// Delivers messages in the order of subscription, also while handlers subscribe, unsubscribe and send.
#include "platform/data/message.hpp"

#include <map>
#include <string>
#include <vector>

namespace {
struct Entry {
  Subscription::Receiver receiver;
  Subscription::Of owner;
  bool deaf = false;
};

struct Bus {
  std::map<std::string, std::vector<std::shared_ptr<Entry>>, std::less<>> entries;
  std::map<std::string, std::function<Value(const Value&)>, std::less<>> answers;
};

// Never destroyed: subscriptions that end with the program still need it.
Bus& TheBus() {
  static auto& bus = *new Bus;
  return bus;
}
}  // namespace

Subscription::Subscription(std::string_view message, Receiver receiver, Of owner) {
  auto entry = std::make_shared<Entry>(Entry{std::move(receiver), owner});
  TheBus().entries[std::string(message)].push_back(entry);
  kept_ = std::shared_ptr<void>(nullptr, [entry, name = std::string(message)](void*) {
    entry->deaf = true;
    std::erase(TheBus().entries[name], entry);
  });
}

void Send(std::string_view message, const Value& parameters) {
  Request(message, parameters);
  auto found = TheBus().entries.find(message);
  if (found == TheBus().entries.end()) return;
  auto entries = found->second;  // a copy: who subscribes now hears the next message
  for (auto& entry : entries)
    if (!entry->deaf) entry->receiver(parameters);
}

Value Request(std::string_view message, const Value& parameters) {
  auto answer = TheBus().answers.find(message);
  return answer == TheBus().answers.end() ? Value() : answer->second(parameters);
}

void Answer(std::string_view message, std::function<Value(const Value&)> answer) {
  TheBus().answers[std::string(message)] = std::move(answer);
}

void SilenceLevelSubscriptions() {
  for (auto& [message, entries] : TheBus().entries)
    for (auto& entry : entries) entry->deaf |= entry->owner == Subscription::Of::level;
}

size_t CountSubscriptions() {
  size_t count = 0;
  for (auto& [message, entries] : TheBus().entries) count += entries.size();
  return count;
}
