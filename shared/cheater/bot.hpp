// The bot plays the running chapter as a player would, one step at a time (docs/debugging.md). Its actions answer true
// when they did something or began something, and the step then waits for the effect.
#pragma once
#include <set>

#include "shared/cheater/cheater.hpp"
#include "shared/cheater/way.hpp"

namespace cheater {
std::string BotGetConfigParam(const std::string& name);  // "bot." and the name; "" when it isn't set
double BotNumber(const std::string& name, double usual);
bool BotSwitch(const std::string& name, bool usual);

struct BotSettings {
  bool NO_HINT_SKIP = BotSwitch("no_hint_skip", true);
  double BOT_STEP_WAIT = BotNumber("step_wait", 1);
  double BOT_CLICKS_BEFORE_FAKE = BotNumber("clicks_before_fake", 4);
  double BOT_CLICKS_BEFORE_STOP = BotNumber("clicks_before_stop", 6);
  double BOT_GAME_LOCK_CHECK_MAX = BotNumber("game_lock_check_max", 100);
  double BOT_GAME_PRG_REPIATS_COUNT = BotNumber("game_prg_repiats_count", 50);
  double BOT_USE_PLACE_CLICKS = BotNumber("use_place_clicks", 1);
  bool BOT_ALLOW_SKIP = BotSwitch("allow_skip", true);
  double BOT_SCREENSHOT_STEPS_WAIT = BotNumber("screenshot_steps_wait", 1);
  bool BOT_HINT_ON_STEP = BotSwitch("hint_on_step", false);
  double BOT_HINT_SCREENSHOT_TIME = BotNumber("hint_screenshot_time", 0.75);
  double BOT_ALL_OBJS_TOUCH = BotNumber("all_objs_touch", 1);
  double BOT_SPEED = BotNumber("speed", 5);
  double BOT_START = BotNumber("start", 0);
};
const BotSettings& Bot();

// How often the same name has come in a row.
struct Streak {
  std::string name;
  int length = 0;
  int Add(const std::string& next) { return length = std::exchange(name, next) == next ? length + 1 : 1; }
};

// What the bot remembers from its start to its stop.
struct BotRun {
  std::set<std::string> BotNoHintSkips;  // events that it passes over
  Streak clicks, steps;                  // on one object; on one event
  int steps_made = 0, locked_steps = 0, carrying_steps = 0, use_place_clicks = 0, steps_since_screenshot = 0;
  std::map<std::string, int> touched, waited_for;  // by object
  std::map<std::string, std::string> parent_room;
  std::string BotInvObjShowed, hinted_place, hinted_event;
};
BotRun& Run();

// ---- bot.cpp
inline constexpr Point SCREEN_CENTRE{512, 384};
void BotInit();
void BotToggle();
void BotStop();
void BotHold(bool held);  // it waits, and goes on where it was
void BotLog(const std::string& text);

// ---- bot_places.cpp
std::string BotGetNextProgresName();  // "" for none
bool BotIsGameLocked();               // it also hurries a film or a talk on
bool BotIsStepChainLocked(const std::string& event);
std::string BotGetCurrentPlace();
void BotMakeGateConnections();
bool BotTryGoTo(const Whereabouts& target);  // false when it is there

// ---- bot_actions.cpp
void BotMouseClick(Point at);
void BotLetGo(Point at);  // of what is in hand, held or not
void BotMouseDragDrop(Point take, Point drop, Callback dropped = {});
bool BotTryObjClick(const std::string& object, bool fake = false, const std::string& error = "");
bool BotTryAnswer();
bool BotTryTouch();
bool BotTryUsePlaceClick(const std::string& place);
bool BotInvObjShow(const std::string& item);  // true when it is in view
bool BotTryObjUse(const std::string& item, const std::string& place);
bool BotTryPetUse(const std::string& pet, const std::string& place);
bool BotTrySkipMg();
bool BotTryHint();
void BotMakeScreenshot();
void BotTryMakeScreenshot();
void BotStepHo();  // one find

// ---- bot_handlers.cpp. A handler steers the bot for one event, and answers whether it acted.
using BotHandler = std::function<bool()>;
void AddForceHandler(const std::string& event, BotHandler handler);   // at every step, wherever the bot is
void AddActionHandler(const std::string& event, BotHandler handler);  // at the event's place
void AddStackHandler(const std::string& event, BotHandler handler);   // before it gives the event up
void AddLockHandler(const std::string& event, BotHandler handler);    // when a lock stays after it
bool ExecuteForceHandler(const std::string& event);
bool ExecuteActionHandler(const std::string& event);
bool ExecuteStackHandler(const std::string& event);
bool ExecuteLockHandler(const std::string& event);

namespace botcontroller_impl {
void Init();  // adds the handlers that this game needs
}
}  // namespace cheater
