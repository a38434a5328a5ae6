// The note with the story's present task. It writes itself and takes every press: the first finishes the writing, the
// next puts it away. What is done gets its tick.
#include <utility>

#include "levels/common/help/texts.hpp"
#include "levels/common/talk/typewriter.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.5, TYPE_TIME = 1.5;
constexpr Size ROOM_FOR_TEXT{460, 124}, ROOM_FOR_HEADER{320, 44};
const std::string NOTE = "obj_int_dialog_task", HEADER = "txt_int_dialog_task_header",
                  TEXT = "txt_int_dialog_task_description", TICK = "spr_int_dialog_task_tick";

class TaskNote : public Widget {
 public:
  bool IsWritten() const { return written_; }
  bool IsOpen() const override { return Get(NOTE).input; }
  void Hide() override { written_ ? void(FadeOut()) : ShowText(TEXT); }

  // A new one takes the place of the one that stands; what waits for either goes on when it closes.
  void Show(const std::string& task, const std::string& state, Callback end) {
    HideDeployInv();
    ShowText(TEXT);
    if (end) ends_.push_back(std::move(end));
    Set(HEADER, {.text = "str_dialog_task_header_" + state});
    Set(TEXT, {.text = ""});
    FitText(HEADER, 30, ROOM_FOR_HEADER);
    PlayAudio("sfx", "current_task");
    FadeInAndWrite("str_dialog_task_" + task, state == "done_task");
  }

 private:
  void Init() override {
    Set(NOTE, {.event_mdown = [this] { Hide(); }});
  }

  Act FadeInAndWrite(std::string text, bool done) {
    written_ = false;
    Animate(TICK, Key::alp, {{0, 0}});
    {
      Locked input("dialog_task");
      co_await Fade(NOTE, 0, 1, SHOW_ANIM_TIME);
    }
    Set(NOTE, {.input = true});
    Set(TEXT, {.text = text});
    FitText(TEXT, 32, ROOM_FOR_TEXT);
    Set(TEXT, {.pos_x = -DrawSize(TEXT).w / 2});  // no line moves when it is whole
    PrintText(TEXT, text, TYPE_TIME, [this, done] {
      written_ = true;
      if (done) Tick();
    });
  }

  static void Tick() {
    Animate(TICK, Key::alp, {{0, 0}, {0.1, 1}});
    Animate(TICK, Key::scale_xy, {{0, 1.6}, {0.2, 1, EASE_SLOW_END}});
  }

  Act FadeOut() {
    {
      Locked input("dialog_task");
      co_await Fade(NOTE, 1, 0, SHOW_ANIM_TIME);
    }
    written_ = false;
    Set(NOTE, {.input = false});
    for (auto& end : std::exchange(ends_, {})) end();
    StoreRoot();
  }

  bool written_ = false;  // and waits for the press that puts it away
  std::vector<Callback> ends_;
};
const WidgetClass<TaskNote> task_note("int_dialog_task");

void ShowNote(const std::string& task, const std::string& state, Callback end) {
  if (auto* note = Added<TaskNote>()) note->Show(task, state, std::move(end));
}
}  // namespace

void DialogTaskShow(std::string task, std::string state, Callback end) {
  auto* note = Added<TaskNote>();
  if (note && note->IsWritten()) note->Hide();
  else ShowNote(task, state, std::move(end));
}
void DialogTaskHide() {
  auto* note = Added<TaskNote>();
  if (note && note->IsWritten()) note->Hide();
}
bool DialogTaskIsShown() { return Added<TaskNote>() && Get(NOTE).alp > 0; }

void KeyTaskAdd(std::string task, Callback end) {
  ProgressCommon()["task_current"] = task;
  KeyUpdate();
  ShowNote(task, "new_task", std::move(end));
}
void KeyTaskDone(std::string task, Callback end) {
  ShowNote(task, "done_task", std::move(end));
  EndKeyTask();
}
Until SayTaskDone(std::string task) {
  return Until([task](Callback end) { ShowNote(task, "done_task", std::move(end)); });
}
void EndKeyTask() {
  ProgressCommon()["task_current"] = "none";
  KeyUpdate();
}
void KeyUpdate() {
  std::string task = ProgressCommon()["task_current"].Text("none");
  ButtonTaskUpdate(IsWritten("str_dialog_task_" + task), task);  // not "none", nor one that an older game set
}
