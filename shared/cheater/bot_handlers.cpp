// Handlers that steer the bot for one event, and its commands for the console.
#include "shared/chapter.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/progress.hpp"

namespace cheater {
namespace {
using Registry = std::map<std::string, BotHandler>;
struct Handlers {
  Registry force, action, stack, lock;
  std::set<std::string> clickers;  // that were told in the log
};
PerLevel<Handlers> handlers;

bool Execute(const Registry& registry, const std::string& event) {
  auto found = registry.find(event);
  return found != registry.end() && BotHandler(found->second)();  // it may replace itself
}

void BotRestartCurrentLevel() {
  BotStop();
  LevelSwitch(ProgressCommon()["chapter"].Text());
}

Point PointOf(const Value& pair) { return {pair.At(0).Number(), pair.At(1).Number()}; }

// The open console lies over the whole game, and would take what it sends there.
void LetThrough(bool on) { Set("cheater", {.input = !on && Get("cheater").visible}); }

Operation OfferHand(std::string_view name, std::function<void(const Value& at)> act) {
  return Offer(name, [act](const Value& at) {
    LetThrough(true);
    act(at);
    LetThrough(false);
  });
}

const Operation operations[] = {
    Offer("BotStop", [](const Value&) { BotStop(); }),
    Offer("BotRestartCurrentLevel", [](const Value&) { BotRestartCurrentLevel(); }),
    OfferHand("BotMouseDown", [](const Value& at) { PointerPress(PointOf(at.At(0))); }),
    OfferHand("BotMouseUp", [](const Value& at) { PointerRelease(PointOf(at.At(0))); }),
    OfferHand("BotMouseClick", [](const Value& at) { BotMouseClick(PointOf(at.At(0))); }),
    OfferHand("BotMouseMove", [](const Value& at) { PointerMove(PointOf(at.At(0))); }),
    Offer("BotMouseLeave", [](const Value&) { PointerLeave(); }),
    Offer("BotMouseDragDrop",
          [](const Value& at) {
            LetThrough(true);
            BotMouseDragDrop(PointOf(at.At(0)), PointOf(at.At(1)), [] { LetThrough(false); });
          }),
};
}  // namespace

void AddForceHandler(const std::string& event, BotHandler handler) { handlers->force[event] = std::move(handler); }
void AddActionHandler(const std::string& event, BotHandler handler) { handlers->action[event] = std::move(handler); }
void AddStackHandler(const std::string& event, BotHandler handler) { handlers->stack[event] = std::move(handler); }
void AddLockHandler(const std::string& event, BotHandler handler) { handlers->lock[event] = std::move(handler); }

bool ExecuteForceHandler(const std::string& event) { return Execute(handlers->force, event); }
bool ExecuteStackHandler(const std::string& event) { return Execute(handlers->stack, event); }
bool ExecuteLockHandler(const std::string& event) { return Execute(handlers->lock, event); }

// An event with a "clicker" setting keeps the bot waiting at its place until it counts as stuck.
bool ExecuteActionHandler(const std::string& event) {
  std::string clicker = BotGetConfigParam("clicker." + event);
  if (clicker.empty()) return Execute(handlers->action, event);
  if (handlers->clickers.insert(event).second) BotLog("ExecuteActionHandler from config >> " + event), BotLog(clicker);
  return true;
}
}  // namespace cheater
