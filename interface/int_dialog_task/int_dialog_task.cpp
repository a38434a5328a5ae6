// The note with the story's present task. What was won is seen before it comes. It writes itself beside my thought, and
// a press puts it away, or the time in which one has read it. What is done gets its tick.
#include <optional>
#include <utility>

#include "levels/common/help/hints.hpp"
#include "levels/common/talk/typewriter.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.5, TYPE_TIME = 1.5, SEEING_TIME = 2.5, HELD_TIME = 1, GLANCE = 0.1, REST = 1,
                 STAYS = 6, STAYS_DONE = 2.5;
constexpr Size ROOM_FOR_TEXT{460, 124}, ROOM_FOR_HEADER{320, 44}, PAPER{560, 280}, ALL{4000, 3000};
const std::string NOTE = "obj_int_dialog_task", HEADER = "txt_int_dialog_task_header",
                  TEXT = "txt_int_dialog_task_description", CLOSE = "txt_int_dialog_task_close",
                  TICK = "spr_int_dialog_task_tick";

bool IsDark(const std::string& room) { return Get(room).color_r == 0; }  // until its film has begun
bool IsRoom(const std::string& place) { return GetObjectPrefix(place) == "rm"; }
bool IsToCollect(const std::string& thing) {
  return thing.find("_collect") != std::string::npos && Get(thing).event_mdown;
}

// A hint is seen, and a room comes out of the dark.
bool OthersComeFirst() { return IsDark(GetCurrentRoom()) || HintIsShown(); }

// Who goes on once the note is away. For a scene the player can't leave it before.
enum class Waiting { NOBODY, NEXT_STEP, SCENE, SCENE_FOR_PRESS };

Waiting WhoWaits(const Callback& end) { return end ? Waiting::NEXT_STEP : Waiting::NOBODY; }

class TaskNote : public Widget {
 public:
  bool IsOpen() const override { return Get(NOTE).input; }
  bool IsExpected() const { return asked_ > seen_; }
  void Hide() override { FadeOut(); }

  Act ShowOnceSeen(std::string task, std::string state, Waiting waiting, Callback end) {
    bool is_awaited = waiting != Waiting::NOBODY;
    int place = asked_++;
    std::string room = GetCurrentRoom(), zone = GetCurrentSubRoom();
    {
      std::optional<Locked> input;
      if (is_awaited) input.emplace();
      co_await Wait(is_awaited ? HELD_TIME : SEEING_TIME);
    }
    auto looks_closer = [=] { return IsInSubRoom() && GetCurrentSubRoom() != zone; };
    auto is_at_next_thing = [=] {
      return looks_closer() || (GetCurrentRoom() != room && IsRoom(room) && IsRoom(GetCurrentRoom()));
    };
    bool has_gone_on = is_at_next_thing();
    while (place > seen_ || !PlayerIsFree() || IsOpen() || (!is_awaited && (OthersComeFirst() || IsBusy()))) {
      co_await Wait(GLANCE);
      has_gone_on = has_gone_on || is_at_next_thing();
    }
    bool is_new = state == "new_task";
    if (!is_awaited && is_new && looks_closer()) {
      ++seen_;  // nothing waits for it any more
      co_return void(TellLater(task, place));
    }
    bool is_at_it = is_new && GetObjectPrefix(GetCurrentRoom()) == "mg";
    // Who has been at the next thing knows that the last one is done. Into a puzzle, and out of it, he is led.
    bool is_past = !is_new && has_gone_on;
    bool needs_none = (place < read_ || is_at_it || is_past) && !is_awaited;
    if (!needs_none) {
      if (is_new) half_told_ = task;
      Show(task, state, waiting, std::move(end));
    }
    co_await Wait(GLANCE);  // from then on it is seen
    ++seen_;
  }

  // The player asks for his task himself, and needs no note about it any more.
  void ShowNow(std::string task, const std::string& state, Callback end) {
    read_ = asked_;
    Show(task, state, WhoWaits(end), end);
  }

 private:
  // First he looks at what he has opened.
  Act TellLater(std::string task, int place) {
    auto is_in_room = [] { return IsRoom(GetCurrentRoom()) && !IsInSubRoom(); };
    while (!is_in_room() || !PlayerIsFree() || IsOpen() || IsExpected() || OthersComeFirst() || IsBusy())
      co_await Wait(GLANCE);
    if (place >= read_ && ProgressCommon()["task_current"] == task) Show(task, "new_task", Waiting::NOBODY, {});
  }

  void Show(std::string task, const std::string& state, Waiting waiting, Callback end) {
    DeployInvHide(true);
    ShowText(TEXT);
    end_ = std::move(end);
    waiting_ = waiting;
    // Where the scene waits for it, it takes every press; else whoever goes on puts it away in passing.
    SetArea(NOTE, AreaAround(SceneWaits() ? ALL : PAPER));
    Set(CLOSE, {.visible = waiting != Waiting::NOBODY,
                .text = waiting == Waiting::SCENE_FOR_PRESS ? "str_dialog_task_go" : "str_dialog_task_close"});
    Set(HEADER, {.text = "str_dialog_task_header_" + state});
    Set(TEXT, {.text = ""});
    FitText(HEADER, 30, ROOM_FOR_HEADER);
    PlayAudio("sfx", "current_task");
    Set(TICK, {.alp = 0});
    FadeInAndWrite("str_dialog_task_" + task, state == "done_task");
  }

  void Init() override {
    Set(NOTE, {.event_mdown = [this] {
          if (!SceneWaits() || !CollectsBeside()) Hide();
        }});
  }

  // Where every press leads on, a coin would stay behind for good.
  static bool CollectsBeside() {
    SetArea(NOTE, AreaAround(PAPER));
    const Point at = PointerPosition();
    const std::string thing = ReachedObject(at);
    SetArea(NOTE, AreaAround(ALL));
    if (!IsToCollect(thing)) return false;
    Get(thing).event_mdown({thing, at.x, at.y});
    return true;
  }

  Act FadeInAndWrite(std::string text, bool done) {
    {
      Locked input(NOTE_MOVE);
      co_await Fade(NOTE, 0, 1, SHOW_ANIM_TIME);
    }
    Set(NOTE, {.input = true});
    Set(TEXT, {.text = text});
    FitText(TEXT, 32, ROOM_FOR_TEXT);
    Set(TEXT, {.pos_x = -DrawSize(TEXT).w / 2});  // no line moves when it is whole
    bool is_known = std::exchange(last_text_, text) == text;
    PrintText(TEXT, text, TYPE_TIME);
    if (is_known) ShowText(TEXT);
    int written = ++written_;
    co_await Wait(is_known ? GLANCE : TYPE_TIME);
    if (written == written_) half_told_.clear();
    if (done && written == written_) {
      Animate(TICK, Key::alp, {{0, 0}, {0.1, 1}});
      Animate(TICK, Key::scale_xy, {{0, 1.6}, {0.2, 1, EASE_SLOW_END}});
    }
    co_await Wait(done ? STAYS_DONE : STAYS);
    if (IsOpen() && !NeedsPress() && written == written_) Hide();  // it may lie over a door
  }

  Act FadeOut() {
    Set(NOTE, {.input = false});  // what he presses next is meant for the scene
    {
      Locked input(NOTE_MOVE);
      co_await Fade(NOTE, 1, 0, SHOW_ANIM_TIME);
    }
    if (auto end = std::exchange(end_, {})) end();
    StoreRoot();
  }

  void PutAwayInPassing() {
    Hide();
    if (!half_told_.empty()) TellLater(std::exchange(half_told_, {}), asked_ - 1);
  }

  bool SceneWaits() const { return waiting_ == Waiting::SCENE || waiting_ == Waiting::SCENE_FOR_PRESS; }
  bool NeedsPress() const { return waiting_ == Waiting::NEXT_STEP || waiting_ == Waiting::SCENE_FOR_PRESS; }
  bool IsBusy() const { return Now() - last_act_ < REST; }  // a note under his next press would swallow it

  double last_act_ = 0;
  Subscription player_{"Event_Player_Acts", [this](const Value& act) {
                         last_act_ = Now();
                         if (IsOpen() && !SceneWaits() && act["object"].Text() != NOTE) PutAwayInPassing();
                       }};
  Waiting waiting_ = Waiting::NOBODY;
  int written_ = 0;
  std::string last_text_;                // it writes itself only once
  std::string half_told_;                // a new task that nobody can have read yet: it comes once more
  int asked_ = 0, seen_ = 0, read_ = 0;  // one note comes after the other
  Callback end_;
};
const WidgetClass<TaskNote> task_note("int_dialog_task");

}  // namespace

void DialogTaskShow(std::string task, std::string state, Callback end) {
  auto* note = Added<TaskNote>();
  if (note && note->IsOpen()) note->Hide();
  else if (note && Get(NOTE).alp == 0) note->ShowNow(task, state, std::move(end));  // else this press has put it away
}
void DialogTaskHide() {
  auto* note = Added<TaskNote>();
  if (note && note->IsOpen()) note->Hide();
}
bool DialogTaskIsShown() {
  auto* note = Added<TaskNote>();
  return note && (note->IsExpected() || Get(NOTE).alp > 0);
}

void KeyTaskAdd(std::string task, Callback end) {
  ProgressCommon()["task_current"] = task;
  KeyUpdate();
  if (auto* note = Added<TaskNote>()) note->ShowOnceSeen(task, "new_task", WhoWaits(end), end);
}
void KeyTaskDone(std::string task, Callback end) {
  if (auto* note = Added<TaskNote>()) note->ShowOnceSeen(task, "done_task", WhoWaits(end), end);
  EndKeyTask();
}
Until SayTaskDone(std::string task, bool needs_press) {
  auto waiting = needs_press ? Waiting::SCENE_FOR_PRESS : Waiting::SCENE;
  return Until([=](Callback end) {
    if (auto* note = Added<TaskNote>()) note->ShowOnceSeen(task, "done_task", waiting, std::move(end));
  });
}
void EndKeyTask() {
  ProgressCommon()["task_current"] = "none";
  KeyUpdate();
}
void KeyUpdate() {
  std::string task = ProgressCommon()["task_current"].Text("none");
  ButtonTaskUpdate(task != "none", task);
}
