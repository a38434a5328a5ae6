// The note with the story's present task. It writes itself; the first press finishes the writing, the next one puts it
// away.
#include <utility>

#include "levels/common/talk/typewriter.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.5, TYPE_TIME = 1.5;
constexpr Size ROOM_FOR_TEXT{460, 124}, ROOM_FOR_HEADER{320, 44};
const std::string NOTE = "obj_int_dialog_task", HEADER = "txt_int_dialog_task_header",
                  TEXT = "txt_int_dialog_task_description";

class TaskNote : public Widget {
 public:
  bool IsOpen() const override { return shown_; }

  void Show(std::string task, const std::string& state, Callback end) {
    DeployInvHide(true);
    ShowText(TEXT);
    if (end) ends_.push_back(std::move(end));
    Set(HEADER, {.text = "str_dialog_task_header_" + state});
    Set(TEXT, {.text = ""});
    FitText(HEADER, 30, ROOM_FOR_HEADER);
    PlayAudio("sfx", "current_task");
    FadeInAndWrite("str_dialog_task_" + task);
  }

  void Hide() override { FadeOut(); }

 private:
  void Init() override {
    Set(NOTE, {.event_mdown = [this] { shown_ ? Hide() : ShowText(TEXT); }});
  }

  Act FadeInAndWrite(std::string text) {
    shown_ = false;
    {
      Locked input("dialog_task");
      co_await Fade(NOTE, 0, 1, SHOW_ANIM_TIME);
    }
    Set(NOTE, {.input = true});
    Set(TEXT, {.text = text});
    FitText(TEXT, 32, ROOM_FOR_TEXT);
    PrintText(TEXT, text, TYPE_TIME, [this] { shown_ = true; });
  }

  Act FadeOut() {
    {
      Locked input("dialog_task");
      co_await Fade(NOTE, 1, 0, SHOW_ANIM_TIME);
    }
    shown_ = false;
    Set(NOTE, {.input = false});
    for (auto& end : std::exchange(ends_, {})) end();
    StoreRoot();
  }

  bool shown_ = false;  // written out, waiting for the press that puts it away
  std::vector<Callback> ends_;
};
const WidgetClass<TaskNote> task_note("int_dialog_task");

void ShowNote(const std::string& task, const std::string& state, Callback end) {
  if (auto* note = Added<TaskNote>()) note->Show(task, state, std::move(end));
}
}  // namespace

void DialogTaskShow(std::string task, std::string state, Callback end) {
  auto* note = Added<TaskNote>();
  if (note && note->IsOpen()) note->Hide();
  else ShowNote(task, state, std::move(end));
}
void DialogTaskHide() {
  auto* note = Added<TaskNote>();
  if (note && note->IsOpen()) note->Hide();
}
bool DialogTaskIsShown() { return Added<TaskNote>() && Get(NOTE).alp > 0; }

void KeyTaskAdd(std::string task, Callback end) {
  Root()["task_current"] = task;
  ButtonTaskUpdate(true, task);
  ShowNote(task, "new_task", std::move(end));
}
void KeyTaskDone(std::string task, Callback end) {
  ShowNote(task, "done_task", std::move(end));
  ButtonTaskUpdate(false, "none");
  Root()["task_current"] = "none";
}
void KeyUpdate() {
  std::string task = Root()["task_current"].Text("none");
  ButtonTaskUpdate(task != "none", task);
}
