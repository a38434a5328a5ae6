// Named messages between the engine, the framework and the widgets. Sending calls all subscribers inside the call.
#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "platform/data/value.hpp"

void Send(std::string_view message, const Value& parameters = {});
Value Request(std::string_view message, const Value& parameters = {});  // the engine's answer

// A subscription lasts as long as this object; keep it where its owner lives. One of the program, made at its start,
// also hears messages while a level is being left.
class Subscription {
 public:
  using Receiver = std::function<void(const Value& parameters)>;
  enum class Of { level, program };
  Subscription() = default;
  Subscription(std::string_view message, Receiver receiver, Of owner = Of::level);

 private:
  std::shared_ptr<void> kept_;
};

// How the engine answers requests and obeys commands.
void Answer(std::string_view message, std::function<Value(const Value& parameters)> answer);
// From the request for a level switch on, the subscriptions made so far by the level hear nothing.
void SilenceLevelSubscriptions();
size_t CountSubscriptions();
