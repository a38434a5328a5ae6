// The dialog of a won search: shows what was found; a press anywhere goes on.
#include <utility>

#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Presents the prize of a won search, a sprite named after the scene, with a sound and two horns.
// What a press does depends on Show: with a callback it is handed over, and the caller has to call
// DialogHoHide itself, as the small search does; without one the dialog hides and sends
// Event_DialogHo_Hide with the scene's name.
constexpr double SHOW_ANIM_TIME = 0.6;
const std::string PANEL = "obj_int_dialog_ho_impl", ROOT = "obj_int_dialog_ho_root", HOLDER = "obj_int_dialog_ho";
const std::string HORNS[] = {"anm_int_dialog_ho_trumpet_1", "anm_int_dialog_ho_trumpet_2"};

class CompletionDialog : public Widget {
 public:
  void Show(const std::string& scene, Callback pressed) {
    scene_ = scene;
    pressed_ = std::move(pressed);
    // A scene whose object name is "attic" has the prize "spr_attic_win".
    std::string prize = "spr_" + GetObjectName(scene) + "_win";
    Attach(prize, HOLDER);
    Set(prize, {.pos_x = 0, .pos_y = 0, .visible = true, .active = true, .input = false});
    SwitchOn(PANEL);
    AddIntToList(Name());
    PlayAudio("sfx", "ho_win");
    // The horns are wound back and held, so that they play from the start when the dialog has
    // grown to full size.
    for (auto& horn : HORNS) Set(horn, {.frame = 0, .playing = false});
    // The panel stays unseen for the first 0.3 seconds and fades in over the next 0.3, while the
    // root grows through all 0.6; the smallest sizes are thus not seen.
    Animate(PANEL, Key::alp, {{0, 0}, {SHOW_ANIM_TIME / 2, 0}, {SHOW_ANIM_TIME, 1, EASE_SLOW_END}});
    Animate(ROOT, Key::scale_xy, {{0, 0}, {SHOW_ANIM_TIME, 1, EASE_SLOW_END}}, [] {
      for (auto& horn : HORNS) Set(horn, {.playing = true});
    });
  }

  void Hide() override {
    RemoveIntFromList(Name());
    Set(PANEL, {.input = false});
    PlayAudio("sfx", "get_inv_sfx");
    Animate(PANEL, Key::alp, {{0, 1}, {SHOW_ANIM_TIME / 2, 0, EASE_SLOW_START}});
    // This runs twice as long as the fade above, so the clearing up hangs on it: both are over
    // when the panel is switched off.
    Animate(ROOT, Key::scale_xy, {{0, 1}, {SHOW_ANIM_TIME, 0, EASE_SLOW_START}}, [] {
      SwitchOff(PANEL);
      StoreRoot();
    });
    // The room is told as the closing begins, without waiting for the animation.
    if (Room* room = FindRoom(GetCurrentRoom())) room->CompleteAnimFunc();
  }

 private:
  void Init() override {
    FitText("txt_int_dialog_ho_complete", 30, {320, 44});
    Hover("obj_int_dialog_ho_button", "spr_int_dialog_ho_button_focus");
    Hover("obj_int_dialog_ho_exit", "", CURSOR_DOWN);
    Hover("obj_int_dialog_ho_focus", "", CURSOR_GET);
    Set({"obj_int_dialog_ho_button", "obj_int_dialog_ho_exit", "obj_int_dialog_ho_focus"},
        {.event_mdown = [this] { Press(); }});
  }

  void Press() {
    // The callback is taken out before it is called, so it runs only once and may itself show the
    // dialog with a new one.
    if (pressed_) return std::exchange(pressed_, {})();
    Hide();
    Send("Event_DialogHo_Hide", {{"ho_name", std::exchange(scene_, "")}});
  }

  std::string scene_;
  Callback pressed_;
};
const WidgetClass<CompletionDialog> completion_dialog("int_dialog_ho");
}  // namespace

// An empty scene name stands for the current room.
void DialogHoShow(std::string scene, Callback pressed) {
  if (auto* dialog = Added<CompletionDialog>())
    dialog->Show(scene.empty() ? GetCurrentRoom() : scene, std::move(pressed));
}
void DialogHoHide() {
  if (auto* dialog = Added<CompletionDialog>()) dialog->Hide();
}
