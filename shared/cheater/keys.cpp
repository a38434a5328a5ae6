// The debug keys. They act whether the panel is shown or not, and whatever is locked.
#include <cstdio>
#include <ranges>

#include "levels/common/help/hints.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/trace.hpp"

namespace cheater {
namespace {
constexpr double SKIP_GUARD = 1.5, SLOW_MOTION = 0.2, MARK_STEP = 0.1, EDITOR_MARKER_WIDTH = 120;
const std::string track_objs[] = {"int_tutorial_impl", "spr_int_tutorial_arrow_1", "spr_int_tutorial_arrow_2"};

struct Keys {
  bool SkipVideoNow = false, SlowMotion = false, interface_is_hidden = false, LdCheaterAlt = false;
  size_t track_select = 0;  // from 1
  bool track_shift_on = false;
  std::vector<std::string> InGameDoneOrder;
};
PerLevel<Keys> keys;

bool Flip(bool& flag) { return flag = !flag; }
bool IsLdCheater() { return IsEditorBuild() && DrawSize("editor_super_cheater").w == EDITOR_MARKER_WIDTH; }

void SkipVideoOnce() {
  if (std::exchange(keys->SkipVideoNow, true)) return;
  SkipVideo();
  DelayFunc("tmr_cheater_skip_video", SKIP_GUARD, [] { keys->SkipVideoNow = false; });
}

void LeaveIntro() {
  if (GetCurrentRoom() != "rm_intro") return;
  DialogVideoHide();
  GotoRoom("rm_menu");
}

// ---- The story

bool IsTutorial(const std::string& event) { return event.starts_with("tutorial_"); }

bool TakeBack(const std::string& event) {
  if (IsTutorial(event) || !IsEventDone(event)) return false;
  EventRecord(event)["done"] = EventRecord(event)["start"] = 0;
  cmn::LogTrace({"set progress " + event + " done = 0"});
  return true;
}

// In the save only; the next load shows it.
void RollBackOne() {
  if (IsInMenu()) return;
  for (auto& order = keys->InGameDoneOrder; !order.empty(); order.pop_back())
    if (TakeBack(order.back())) return;
  auto events = GetProgressNames();
  for (auto& event : events | std::views::reverse)
    if (TakeBack(event)) return;
}

bool CompleteIfOpen(const std::string& event, int place) {
  if (IsTutorial(event) || IsEventDone(event)) return false;
  ProgressExecute(place, place);
  return true;
}

void CompleteOne() {
  int place = 0;
  for (auto& event : GetProgressNames())
    if (CompleteIfOpen(event, ++place)) return;
}

void CompleteUpToThisRoom() {
  auto events = GetProgressNames();
  for (int task = 1; task < std::ssize(events); ++task) {
    auto hint = HintRows().find(events[task]);
    if (IsTutorial(events[task - 1]) || IsEventDone(events[task])) continue;
    if (hint == HintRows().end() || hint->second.room != GetCurrentRoom()) continue;
    for (int place = 1; place <= task; ++place) CompleteIfOpen(events[place - 1], place);
    return;
  }
}

// ---- The screen

void ToggleSlowMotion() {
  bool slow = Flip(keys->SlowMotion);
  SetTimeScale(slow ? SLOW_MOTION : 1);
  cmn::LogTrace({slow ? "SlowMotion speed >> " + NumberText(SLOW_MOTION) : "SlowMotion disabled"});
}

void ToggleInterface() {
  bool shown = !Flip(keys->interface_is_hidden);
  InterfaceSetVisible(shown, true);
  Set(InterfaceWidget_Pause.name, {.visible = shown});
}

std::string Tracked() { return keys->track_select ? track_objs[keys->track_select - 1] : ""; }

void TraceTracked(const char* sign) {
  std::string name = Tracked();
  if (!Exists(name)) return;
  const Properties& now = Get(name);
  char angle[32];
  std::snprintf(angle, sizeof angle, " ang:%.2f", now.ang);
  cmn::LogTrace(
      {sign, name + " @ " + Parent(name), " pos_x:" + NumberText(now.pos_x), " pos_y:" + NumberText(now.pos_y), angle});
}

void TrackNext() {
  keys->track_select = keys->track_select % std::size(track_objs) + 1;
  if (Exists(Tracked())) TraceTracked(">>");
  else cmn::LogTrace({"Error: no such object <" + Tracked() + "> press Z again"});
}

void Nudge(double x, double y, double ang) {
  if (!Exists(Tracked())) return;
  const Properties& now = Get(Tracked());
  double times = keys->track_shift_on ? 10 : 1;
  Set(Tracked(), {.pos_x = now.pos_x + x * times, .pos_y = now.pos_y + y * times, .ang = now.ang + ang * times});
}

// ---- Which key does what

using KeyTable = std::map<int, void (*)()>;
const KeyTable PLAIN_KEYS = {
    {'T', BotToggle},
    {'Q', ProgressStep},
    {KEY_ENTER, BotStepHo},
    {'S', SkipVideoOnce},
};
const KeyTable EXTENDED_KEYS = {
    {KEY_SPACE, [] { BotTrySkipMg(); }},
    {KEY_PAGE_UP, RollBackOne},
    {KEY_PAGE_DOWN, CompleteOne},
    {KEY_DELETE, CompleteUpToThisRoom},
    {KEY_NUM_LOCK, ToggleSlowMotion},
    {KEY_END, [] { LevelSwitch(ProgressCommon()["chapter"].Text()); }},
    {KEY_HOME, [] { LevelSwitch("levelext"); }},
    {KEY_SCROLL_LOCK, ToggleInterface},
    {KEY_INSERT, ToggleInsertFastExecuter},
    {KEY_SHIFT, [] { cmn::LogTrace({Flip(keys->track_shift_on) ? "track_shift_on" : "track_shift_off"}); }},
    {'Z', TrackNext},
    {'X', [] { TraceTracked("||"); }},
    {KEY_PAD_9, [] { Nudge(0, 0, -0.01); }},
    {KEY_PAD_3, [] { Nudge(0, 0, 0.01); }},
    {KEY_PAD_8, [] { Nudge(0, -1, 0); }},
    {KEY_PAD_2, [] { Nudge(0, 1, 0); }},
    {KEY_PAD_4, [] { Nudge(-1, 0, 0); }},
    {KEY_PAD_6, [] { Nudge(1, 0, 0); }},
};

void GameKey(int key) {
  if (PLAIN_KEYS.contains(key)) return PLAIN_KEYS.at(key)();
  if (key == 'W' && IsEditorBuild()) return LeaveIntro();
  if (!IsLdCheater()) return;
  if (key == KEY_ALT) Flip(keys->LdCheaterAlt);
  else if (std::exchange(keys->LdCheaterAlt, false) && key <= '9') RunTool(key - '0');
  if (EXTENDED_KEYS.contains(key)) EXTENDED_KEYS.at(key)();
}

const Operation done_order =
    Offer("AddInGameDoneOrder", [](const Value& event) { keys->InGameDoneOrder.push_back(event.At(0).Text()); });
}  // namespace

void HotKey(int key) {
  if (!ReviewModeIsOn()) GameKey(key);
  if (key == KEY_PAUSE || key == KEY_F12) ReviewMode();
  if (key == KEY_PAD_PLUS || key == KEY_PLUS) ResizeDraggedMark(MARK_STEP);
  if (key == KEY_PAD_MINUS || key == KEY_MINUS) ResizeDraggedMark(-MARK_STEP);
}
}  // namespace cheater
