// The panel on which people speak. It borrows the speakers' picture from the room; what they say and when is the
// business of levels/common/talk.
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/usage.hpp"

namespace {
// Shows the panel for a talk, with the speakers' picture hung in it, and changes its words phrase
// by phrase. The caller drives it: Show, then ChangePhrase for each phrase, then Hide. The skip
// button does not close the panel but calls the callback given to Show. For the length of the talk
// the inventory bar loses its input under the tag "talk".
constexpr double SHOW_ANIM_TIME = 0.6, CHANGE_ANIM_TIME = 0.4, SKIP_POS_X = 938;
constexpr Size ROOM_FOR_TEXT{860, 96};
const std::string LOOK = "int_dialog_character_impl", WORDS = "obj_int_dialog_character",
                  TEXT = "txt_int_dialog_character";
const std::string CAPTION = "txt_int_dialog_character_continue", SKIP = "obj_int_dialog_character_skip";

class CharacterPanel : public Widget {
 public:
  void Show(const std::string& object, Callback skip) {
    skip_ = std::move(skip);
    skipped_ = false;
    ReportUsage(Usage::scene_starts, object);
    // If the room's object name is "hall" and the object is "guard", the picture is
    // "dlg_hall_guard".
    picture_ = "dlg_" + GetObjectName(GetCurrentRoom()) + "_" + object;
    Set(LOOK, {.input = false});
    AddIntToList(Name());
    ShowPanel(Name(), SHOW_ANIM_TIME, EASE_BOTH, [] { Set(LOOK, {.input = true}); });
    // The low z puts the borrowed picture behind the words.
    Set(picture_, {.pos_z = -1000});
    Attach(picture_, LOOK);
  }

  void Hide() override {
    RemoveIntFromList(Name());
    ReportEnd(Usage::scene_ends, picture_, skipped_);
    // The picture is let go only when the panel has faded, or the speakers would vanish before it.
    HidePanel(Name(), SHOW_ANIM_TIME, EASE_BOTH, [this] { Detach(picture_); });
  }

  // The flag is set before the callback, because the callback may lead to Hide, which reports it.
  void Dismiss() override {
    skipped_ = true;
    if (skip_) skip_();
  }

  // Takes the text by value, since it is used after a wait. The new text is set while the words
  // are faded out, and input comes on when they are back.
  Act ChangePhrase(std::string text, int phrase, bool choices) {
    // The first phrase has no earlier one to fade out.
    if (phrase > 1) {
      double alp = Get(WORDS).alp;
      // The time shrinks with what is left to fade: from an alpha of 0.5 it takes 0.2 seconds and
      // not 0.4, so the speed stays the same if an earlier fade was cut short.
      co_await Fade(WORDS, alp, 0, alp * CHANGE_ANIM_TIME);
    }
    Set(TEXT, {.text = text});
    FitText(TEXT, 27, ROOM_FOR_TEXT);
    Set(CAPTION, {.text = choices ? "str_int_dialog_character_choise_question" : "str_int_dialog_character_continue"});
    double alp = Get(WORDS).alp;
    co_await Fade(WORDS, alp, 1, (1 - alp) * CHANGE_ANIM_TIME);
    Set(LOOK, {.input = true});
  }

 private:
  void Init() override {
    Set(SKIP, {.event_mdown = [this] { Dismiss(); }});
    Hover(SKIP, "spr_int_dialog_character_skip_focus");
  }
  // Moves the skip button out by the width of the side strip: a strip of 100 puts it at 1038.
  void WideScreenUpdate() override { Set(SKIP, {.pos_x = SKIP_POS_X + SideWidth()}); }

  std::string picture_;
  Callback skip_;
  bool skipped_ = false;
};
const WidgetClass<CharacterPanel> character_panel("int_dialog_character");
}  // namespace

void DialogCharacterShow(std::string object, Callback skip) {
  if (auto* panel = Added<CharacterPanel>()) panel->Show(object, std::move(skip));
  WidgetSetInput(InterfaceWidget_Inventory, false, "talk");
}
void DialogCharacterHide() {
  if (auto* panel = Added<CharacterPanel>()) panel->Hide();
  WidgetSetInput(InterfaceWidget_Inventory, true, "talk");
}
void DialogCharacterChangePhrase(std::string text, int phrase, bool choices) {
  if (auto* panel = Added<CharacterPanel>()) panel->ChangePhrase(std::move(text), phrase, choices);
}
