// The hint's offer to go straight to the room where something wants doing.
#include <utility>

#include "levels/common/help/hints.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Shows a picture and the name of a room, and offers to go there or stay. Both answers end in
// Hide; going calls GotoRoom first. The callback given to Show runs once the panel has faded out,
// whichever answer was given, and the hint's effects are deleted after it.
constexpr double SHOW_ANIM_TIME = 0.3;
const std::string PANEL = "obj_int_dialog_hint_impl", ROOM_NAME = "txt_int_dialog_hint_room_name";

class GoThereDialog : public Widget {
 public:
  bool IsOpen() const override { return open_; }

  void Show(const std::string& room, Callback closed) {
    open_ = true;
    room_ = room;
    closed_ = std::move(closed);
    AddIntToList(Name());
    // For the chapter "one" and the room "rm_hall" the picture is
    // "assets/levels/one/rm_hall/miniback".
    Set("spr_int_dialog_hint",
        {.res = "assets/levels/" + ProgressCommon()["chapter"].Text() + "/" + room + "/miniback"});
    Set(ROOM_NAME, {.text = "pop_" + GetObjectName(room)});
    FitText(ROOM_NAME, 28, {460, 34});
    PlayAudio("sfx", "zoom_in_zz");
    ShowPanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

  void Hide() override {
    // Tests and clears the flag in one step, so a second Hide, or one with no dialog open, does
    // nothing and the callback runs once for each opening.
    if (!std::exchange(open_, false)) return;
    RemoveIntFromList(Name());
    // The lambda takes a copy of the callback, because a new Show during the fade would replace
    // closed_.
    HidePanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END, [closed = closed_] {
      if (closed) closed();
      DeleteHintFx();
    });
  }

 private:
  void Init() override {
    Set({"obj_int_dialog_hint_teleport", "obj_int_dialog_hint_teleport_button"}, {.event_mdown = [this] { Go(); }});
    Set({"obj_int_dialog_hint_stay", "obj_int_dialog_hint_back"}, {.event_mdown = [this] { Hide(); }});
    // The question is the same for every room, so it is fitted once here; the room's name is
    // fitted at each Show.
    FitText("txt_int_dialog_hint_question", 24, {460, 52});
    Hover("obj_int_dialog_hint_teleport");
    Hover("obj_int_dialog_hint_teleport_button", "spr_int_dialog_hint_teleport_focus");
    Hover("obj_int_dialog_hint_stay", "spr_int_dialog_hint_stay_focus");
  }

  void Go() {
    GotoRoom(room_);
    Hide();
    PlayAudio("sfx", "go_now");
  }

  bool open_ = false;
  std::string room_;
  Callback closed_;
};
const WidgetClass<GoThereDialog> go_there_dialog("int_dialog_hint");
}  // namespace

void DialogHintShow(std::string room, Callback closed) {
  if (auto* dialog = Added<GoThereDialog>()) dialog->Show(room, std::move(closed));
}
void DialogHintHide() {
  if (auto* dialog = Added<GoThereDialog>()) dialog->Hide();
}
