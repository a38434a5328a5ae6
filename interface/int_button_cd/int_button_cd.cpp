// Lets the player choose between an easy and a hard form of one puzzle.
#include "platform/platform.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Keeps a choice of "casual" or "hard" for each event name in the progress table, and shows it on
// a switch that is attached to the caller's holder while in use. Show has to come first, since
// Choose returns at once without an event. Presses and changes of game mode both end in Choose,
// which stores the form, marks it and tells the caller.
constexpr std::string_view SWITCH = "obj_int_button_cd";

class ChangeDifficult : public Widget {
 public:
  void Show(std::string event, std::string_view holder, std::function<void()> changed, std::string_view first) {
    event_ = std::move(event);
    changed_ = std::move(changed);
    Value& choice = Choice();
    // A stored choice is kept. Otherwise `first` decides, and if that is empty, the game mode:
    // CASUAL gives "casual", every other mode "hard".
    if (choice.Absent()) choice = !first.empty() ? first : GetGameMode() == CASUAL ? "casual" : "hard";
    Attach(SWITCH, holder);
    SwitchOn(SWITCH);
    MarkChoice();
  }
  void Hide() override {
    SwitchOff(SWITCH);
    Attach(SWITCH, Name());
    event_.clear();
  }
  void Choose(std::string_view form) {
    if (event_.empty() || Choice().TextView() == form) return;
    PlayAudio("sfx", "click_menu");
    Choice() = form;
    MarkChoice();
    // Comes after the choice is stored, so the callback can already read the new form. Show sets a
    // default without calling it.
    if (changed_) changed_();
  }

 private:
  void Init() override {
    for (std::string form : {"hard", "casual"}) {
      std::string button = "obj_int_button_cd_button_" + form;
      Set(button, {.event_mdown = [this, form] { Choose(form); }});
      Hover(button, "spr_int_button_cd_button_" + form + "_focus");
    }
  }

  Value& Choice() { return ProgressTable()["difficult"][event_]; }
  void MarkChoice() {
    for (std::string form : {"hard", "casual"})
      Set("spr_int_button_cd_" + form + "_act", {.alp = Choice().TextView() == form});
  }

  std::string event_;  // "" while hidden
  std::function<void()> changed_;
};
const WidgetClass<ChangeDifficult> widget("int_button_cd");
}  // namespace

void ChangeDifficultShow(std::string event, std::string_view holder, std::function<void()> changed,
                         std::string_view first) {
  if (auto* widget = Added<ChangeDifficult>()) widget->Show(std::move(event), holder, std::move(changed), first);
}
void ChangeDifficultHide() {
  if (auto* widget = Added<ChangeDifficult>()) widget->Hide();
}
void ChangeDifficultUpdateGameMode(std::string_view mode) {
  if (auto* widget = Added<ChangeDifficult>()) widget->Choose(mode);
}
