// The event bus. Everything that happens in the story is an event; what follows from it are handlers, each with the
// room, zone or item close-up (its scope) whose objects it changes. A handler runs when its scope is on screen; until
// then it waits. A load queues the handlers of all saved events again, and so every scene rebuilds itself.
#pragma once
#include <functional>
#include <string_view>

inline constexpr std::string_view INSTANT = "instant";  // runs at once, whatever is on screen

void AddSubscriber(std::string_view event, std::function<void()> handler, std::string_view scope = INSTANT);
// Queues the event's handlers, then runs what waits for the open close-up, for the open zones, bottom to top, and for
// the room on screen; with a scope given, for that one alone.
void CallEventHandler(std::string_view event, std::string_view scope = "");
void AddSubscribersToQueue(std::string_view event);
void CallRoomEventHandlers(std::string_view scope);
