// Shows one composite item over the play screen.
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"

namespace {
// Fades one item in and out over the screen, and keeps to the order hidden, showing, shown,
// hiding. Show works only from hidden and Hide only from shown, so a call during a fade is dropped
// and current_ cannot change under it. The item is detached when the fade out is over, or it would
// vanish early. IsOpen is true only in the shown state, so GetCurrentComplexInv gives an empty
// name during both fades.
class ComplexInv : public Widget {
 public:
  void Show(std::string_view object) {
    if (state_ != hidden) return;
    state_ = showing;
    current_ = object;
    Set(Name(), {.alp = 0, .visible = true, .active = true, .input = false});
    Set(object, {.pos_x = 0, .pos_y = 0});
    Attach(object, Name() + "_impl");
    FadeTo(Name(), 1, MOUSE_OVER_ANIM_TIME, EASE_EVEN, [this] {
      Set(Name(), {.input = true});
      state_ = shown;
    });
  }
  void Hide() override {
    if (state_ != shown) return;
    state_ = hiding;
    Set(Name(), {.input = false});
    FadeTo(Name(), 0, MOUSE_OVER_ANIM_TIME, EASE_EVEN, [this] {
      SwitchOff(Name());
      Detach(current_);
      state_ = hidden;
    });
  }
  bool IsOpen() const override { return state_ == shown; }
  const std::string& Current() const { return current_; }

 private:
  enum { hidden, showing, shown, hiding } state_ = hidden;
  std::string current_;
};
const WidgetClass<ComplexInv> widget("int_complex_inv");
}  // namespace

void ComplexInvShow(std::string_view item) {
  if (auto* viewer = Added<ComplexInv>()) viewer->Show(item);
}
void ComplexInvHide() {
  if (auto* viewer = Added<ComplexInv>()) viewer->Hide();
}
std::string GetCurrentComplexInv() {
  auto* viewer = Added<ComplexInv>();
  return viewer && viewer->IsOpen() ? viewer->Current() : "";
}
