// The bot's start and stop, and what it decides in one step.
#include "shared/cheater/bot.hpp"

#include <cmath>

#include "levels/common/help/hints.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/trace.hpp"

namespace cheater {
namespace {
// Each BotStep arms this timer for the next one, and BotStepWait adds none while it exists.
// EndSearchByKey takes the same name, which holds the next step back until its own callback has
// run.
const std::string STEP_TIMER = "tmr_cheater_bot_step";
// The count goes 1, 2, 3 while something hangs in the hand: two steps wait, the third lets go of
// it. The step after that starts again from 0 and goes on even if the hand is still full.
constexpr int MOST_CARRYING_STEPS = 3;
constexpr double START_DELAY = 0.5;

// BotInit must fill the settings before Bot() is called, since Bot() dereferences them unchecked.
// BotStart clears the run but leaves Bot_prg_previous as it was.
struct State {
  std::optional<BotSettings> settings;
  // BotStart refuses while either is set. After a stop the second stays true until the pending
  // step has run out, so a quick restart can't set a second chain of steps going.
  bool BotStartNow = false, BotStepNow = false;  // the second: a step is still to come
  std::string Bot_prg_previous = "FALSE";
  bool held = false;
  BotRun run;
};
PerLevel<State> bot;

void BotStep();

// A stopped bot has no next step, and one that waits for something has its timer already.
void BotStepWait() {
  if (!bot->BotStartNow) bot->BotStepNow = false;
  else if (!Exists(STEP_TIMER)) DelayFunc(STEP_TIMER, Bot().BOT_STEP_WAIT, BotStep);
}

void StopWith(const std::string& line) {
  BotLog(line);
  BotStop();
}

// A stack handler that acts ends the matter here without marking the event done. Otherwise the
// event is first marked done, then its handler is called, with the close-up's gate if the hint
// lies in a close-up and with "" if not.
void BotStepSkip(const std::string& event) {
  if (ExecuteStackHandler(event)) return;
  if (!Bot().BOT_ALLOW_SKIP) return StopWith("BotStepSkip: бот не смог выполнить '" + event + "' и был остановлен");
  auto hint = HintRows().find(event);
  SetEventDone(event);
  CallEventHandler(event, hint != HintRows().end() && hint->second.room == IN_CLOSE_UP ? hint->second.zz_gate : "");
  BotLog("BotStepSkip: програмное выполнение прогресса " + event);
}

void GiveUp(const std::string& event, const std::string& why) {
  BotLog("BotStep: " + why);
  BotStepSkip(event);
}

// ---- At the event's place

void EndSearchByKey(double wait, Callback then = {}) {
  // The lock covers the wait and must be lifted before the click. What is passed as then runs
  // before BotStepWait, so if it stops the bot no further step is armed.
  KeyPress(KEY_SPACE);
  CustomLock(true, "bot_lock_now");
  DelayFunc(STEP_TIMER, wait, [then] {
    CustomLock(false, "bot_lock_now");
    BotMouseClick(SCREEN_CENTRE);
    if (then) then();
    BotStepWait();
  });
}

// The prefix of the place decides: a search is ended by key, a deploy_ place is also skipped by
// program after 2 seconds, a puzzle is skipped through its own Skip. Any other prefix stops the
// bot with a dialog.
void Win(const std::string& event, const std::string& place) {
  if (place.starts_with("ho_")) return EndSearchByKey(1);
  if (place.starts_with("deploy_")) return EndSearchByKey(2, [event] { BotStepSkip(event); });
  if (place.starts_with("mg_")) return BotTrySkipMg() ? void() : GiveUp(event, "не удалось cкипнуть мг " + event);
  std::string line = "BotStep: неправильный тип хинта для ммг? " + event;
  DialogShow(line);
  StopWith(line);
}

// True at the first part that acted, so one use is spread over several steps. With
// use_place_clicks at 1, the first step brings the item into view, the second clicks the place,
// the third drags.
bool TryUse(const std::string& item, const std::string& place) {
  return !BotInvObjShow(item) || BotTryUsePlaceClick(place) || BotTryObjUse(item, place);
}

// The event's own handler comes first, then untouched objects nearby, one a step; the hint's
// action follows when neither acts.
void Do(const std::string& event, const HintRow& hint) {
  if (ExecuteActionHandler(event) || BotTryTouch()) return;
  auto or_give_up = [&](bool acted, const std::string& why) { acted ? void() : GiveUp(event, why + event); };
  const std::string NOT_USED = "не удалось применить предмет для прогресса ";
  // A pet place outranks the hint's type, but counts only while there is a pet.
  if (!hint.pet_place.empty() && HasPet()) or_give_up(BotTryPetUse(PetGetHintObj("cat"), hint.pet_place), NOT_USED);
  else if (hint.type == HintRow::get)
    or_give_up(BotTryObjClick(hint.get_obj), "не удалось подобрать предмет для прогресса ");
  else if (hint.type == HintRow::use) or_give_up(TryUse(hint.inv_obj, hint.use_place), NOT_USED);
  else if (hint.type == HintRow::win) Win(event, hint.zz.empty() ? hint.room : hint.zz);
  else if (event.starts_with("win_"))
    or_give_up(BotTrySkipMg() || BotTryObjClick(hint.use_place),
               "не удалось открыть/скипнуть ммг или выигрышная анимация слишком долгая ");
  else or_give_up(BotTryObjClick(hint.use_place), "не удалось кликнуть по зоне клика для прогресса ");
}

// ---- The step

void Pursue(const std::string& event) {
  // With a hint the bot walks there first and acts in a later step, once BotTryGoTo answers false.
  // Without one, the event's prefix decides.
  Whereabouts place = WhereToDo(event);
  if (auto hint = HintRows().find(event); hint != HintRows().end()) {
    if (BotTryGoTo(place)) return;
    Do(event, HintRow(hint->second));  // the action may change the row
    BotTryMakeScreenshot();
  } else if (event.starts_with("opn_")) {
    if (!BotTryGoTo(place)) GiveUp(event, "не удается пройти в " + place.room + " (" + event + ")");
  } else if (event.starts_with("see_")) {
    if (FindRoom(place.room)) BotTryGoTo(place);  // a scene waits until its room is in plain view
  } else {
    BotLog("BotStep: не найден хинт для " + event);
    // With no_hint_skip on, the first meeting merely enters the event in BotNoHintSkips; a second
    // one, or the switch being off, goes to BotStepSkip.
    if (!Bot().NO_HINT_SKIP || !Run().BotNoHintSkips.insert(event).second) BotStepSkip(event);
  }
}

bool WaitsForEmptyHands() {
  int& steps = Run().carrying_steps;
  steps = steps < MOST_CARRYING_STEPS && !Children("zv_interface_transporter").empty() ? steps + 1 : 0;
  if (steps < MOST_CARRYING_STEPS) return steps > 0;
  BotLog("BotTryObjClick >> zv_interface_transporter >> в руках бота предмет? предидущий прогресс >> '" +
         bot->Bot_prg_previous + "'");
  // A point far outside the screen, so that the drop meets no target.
  BotLetGo({9999, 9999});
  return true;
}

// The order matters: a lock or an open question would swallow any other action, so both are dealt
// with before the event is looked up. Each branch that acts or waits ends the step.
void Decide() {
  const std::string last = bot->Bot_prg_previous;
  if (GetCurrentRoom() == "rm_credits" || GetRecordedRoom() == "rm_credits")
    return StopWith("BotStep: игра кончилась, последний удачный шаг выполнен для прогресса '" + last + "'");
  if (BotIsGameLocked()) {
    // With the default of 100, a lock is borne until the count passes 100; then the lock handler
    // of the last event gets its chance before the bot stops.
    if (Run().locked_steps > Bot().BOT_GAME_LOCK_CHECK_MAX && !ExecuteLockHandler(last))
      StopWith("BotStep: Игра заблокированна (BOT_GAME_LOCK_CHECK_MAX), последний выполненный прогресс " + last);
    return;
  }
  if (BotTryAnswer()) return;
  std::string event = BotGetNextProgresName();
  if (ExecuteForceHandler(event)) return BotLog("BotStep: ожидание ExecuteForceHandler для прогресса " + event);
  if (BotTryHint()) return;
  if (BotIsStepChainLocked(event))
    return GiveUp(event, "бот залип на прогрессе (BOT_GAME_PRG_REPIATS_COUNT), последний выполненный прогресс " + last);
  if (WaitsForEmptyHands()) return;
  if (event.empty())
    return StopWith("прогресс для следующего шага не найден, последний удачный шаг выполнен для прогресса '" + last +
                    "'");
  Pursue(event);
  // Set after whatever Pursue came to, and left alone by the steps that ended earlier, so it names
  // the last event pursued.
  bot->Bot_prg_previous = event;
}

// A held bot keeps its timer going and merely decides nothing, which is why it can go on at the
// next step after release.
void BotStep() {
  if (bot->BotStartNow && !bot->held) Decide();
  BotStepWait();
}

// ---- Start and stop

void BotStart() {
  // BotStop undoes the time scale and the scripted drags set here. The first step is made at once,
  // without BOT_STEP_WAIT.
  if (bot->BotStartNow || bot->BotStepNow) return;
  InventoryAutoHideSet(false);
  bot->run = {};
  BotMakeGateConnections();
  bot->BotStartNow = bot->BotStepNow = true;
  SetTimeScale(Bot().BOT_SPEED);
  cmn::LogTrace({"BotStart", TimeScale(), GetCurrentRoom()});
  SetScriptedDrags(false);
  BotStep();
}

void BotForceStart() {
  // The highlight stays at alpha 0 throughout; the animation serves as a delay.
  Animate("zv_cheat_highlight", Key::alp, {{0, 0}, {START_DELAY, 0}}, [] {
    // In the first menu the setting picks a function key: 1 presses F1, 3 presses F3, and anything
    // above 12 presses F12.
    if (!IsInMenu()) BotStart();
    else if (MenuParameter().empty()) KeyPress(KEY_F1 - 1 + static_cast<int>(std::min(Bot().BOT_START, 12.0)));
    else BotStop();  // the chapters have led back here; it would play them for ever
  });
}
}  // namespace

std::string BotGetConfigParam(const std::string& name) { return Config("bot." + name); }

// The whole text must be a finite number: "2.5" gives 2.5, while "5x", "inf" and an empty text
// give the usual value.
double BotNumber(const std::string& name, double usual) {
  std::string text = BotGetConfigParam(name);
  char* end = nullptr;
  double number = std::strtod(text.c_str(), &end);
  return text.empty() || *end || !std::isfinite(number) ? usual : number;
}

// Just "true" switches on; any other text that isn't empty, "1" included, switches off.
bool BotSwitch(const std::string& name, bool usual) {
  std::string text = BotGetConfigParam(name);
  return text.empty() ? usual : text == "true";
}

const BotSettings& Bot() { return *bot->settings; }
BotRun& Run() { return bot->run; }
void BotLog(const std::string& text) { Log("BotLog: " + text); }

// The settings are read from the configuration here, so a later change to it has no effect until
// the next BotInit.
void BotInit() {
  bot->settings.emplace();
  botcontroller_impl::Init();
  if (Bot().BOT_START > 0) BotForceStart();
}

void BotToggle() { bot->BotStartNow ? BotStop() : BotStart(); }

void BotHold(bool held) { bot->held = held; }

// The pending timer isn't removed; its step finds BotStartNow false and clears BotStepNow. A bot
// started by configuration closes the application as well.
void BotStop() {
  BotLog("BotStop");
  bot->BotStartNow = false;
  BotMakeScreenshot();
  SetScriptedDrags(true);
  SetTimeScale(1);
  if (Bot().BOT_START > 0) CloseApplication();
}
}  // namespace cheater
