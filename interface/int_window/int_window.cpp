// Windows over windows, on a darkened screen. Only the top one takes presses and is fully lit.
#include <algorithm>
#include <map>

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3, BLACKBACK_ALPHA = 0.6, SHADE_RGB = 0.5;
const std::string BLACKBACK = "spr_int_window_blackback", HUB = "int_window_hub";

// The stack changes at once and the pictures follow. IsOpen, Back and a further Show or Close thus
// go by the new order even while windows still grow or shrink.
class WindowStack : public Widget {
  struct Open {
    std::string name;
    Point home;  // from where it opened, and where it goes back
  };

 public:
  void Show(const std::string& window, const Callback& open, Point from, Point to) {
    // A window that is already open isn't stacked a second time, but its open callback still runs.
    if (Find(window) == stack_.end()) {
      // One entry for each window on the stack. Close takes one away, and only after it has found
      // the window, so the two stay in balance.
      AddIntToList(Name());
      Set(window, {.input = false});
      Attach(window, HUB);
      // Must come before push_back, while back() is still the window about to be covered. The
      // screen is darkened for the first window only.
      if (stack_.empty()) Darken();
      else Shade(stack_.back().name);
      stack_.push_back({window, from});
      PlayAudio("sfx", "dialogwindow_open");
      Animate(window, Key::scale_xy, {{0, 0}, {SHOW_ANIM_TIME, 1}});
      // Unseen until 0.15, when it has already grown to half its size, and fully opaque at 0.3.
      Animate(window, Key::alp, {{0, 0}, {SHOW_ANIM_TIME / 2, 0}, {SHOW_ANIM_TIME, 1, EASE_SLOW_END}});
      Animate(window, Key::pos_xy, {{0, from}, {SHOW_ANIM_TIME, to}}, [this, window] {
        Set(window, {.input = stack_.back().name == window});  // it may be covered before it has grown
      });
    }
    if (open) open();
  }

  void Hide() override {
    if (!stack_.empty()) Close(stack_.back().name);
  }

  void Dismiss() override { Back(); }

  // The name is taken by value because Hide passes the one inside the stack's own element, which
  // the erase below destroys while the name is still needed.
  void Close(std::string window) {
    auto closing = Find(window);
    if (closing == stack_.end()) return;
    RemoveIntFromList(Name());
    // The place and the position in the stack are read before the erase, which makes the iterator
    // useless.
    Point home = closing->home;
    bool was_top = std::next(closing) == stack_.end();
    stack_.erase(closing);
    Set(window, {.input = false});
    // A window closed while covered has had its buttons faded to 0, so they are brought back for
    // its next showing.
    FadeButtons(window, 1);
    if (stack_.empty())
      Animate(BLACKBACK, Key::alp, {{0, BLACKBACK_ALPHA}, {SHOW_ANIM_TIME, 0}}, [] { SwitchOff(BLACKBACK); });
    else if (was_top) Brighten(stack_.back().name);
    PlayAudio("sfx", "dialogwindow_close");
    Animate(window, Key::scale_xy, {{0, 1}, {SHOW_ANIM_TIME, 0}});
    Animate(window, Key::alp, {{0, 1}, {SHOW_ANIM_TIME / 2, 0, EASE_SLOW_START}, {SHOW_ANIM_TIME, 0}});
    // The window stays attached until it has shrunk back to its home, and the store comes after
    // that, outside the menu only.
    Animate(window, Key::pos_xy, {{SHOW_ANIM_TIME, home}}, [window] {
      Detach(window);
      if (!IsInMenu()) StoreRoot();  // what was decided in it
    });
  }

  bool IsOpen() const override { return !stack_.empty(); }

  // True whenever a window is open, so the key goes no further. A window registered with an empty
  // callback swallows it and stays.
  bool Back() {
    if (stack_.empty()) return false;
    auto own = back.find(stack_.back().name);
    if (own == back.end()) Hide();
    else if (own->second) own->second();
    return true;
  }

  std::map<std::string, Callback, std::less<>> back;  // what the back key does on a window, where it isn't closing

 private:
  void Darken() {
    SwitchOn(BLACKBACK);
    Animate(BLACKBACK, Key::alp, {{0, 0}, {SHOW_ANIM_TIME, BLACKBACK_ALPHA}});
  }
  void Shade(const std::string& window) {
    Set(window, {.input = false});
    Animate(window, Key::color_rgb, {{0, 1}, {SHOW_ANIM_TIME, SHADE_RGB}});
    FadeButtons(window, 0);
  }
  void Brighten(const std::string& window) {
    Animate(window, Key::color_rgb, {{0, SHADE_RGB}, {SHOW_ANIM_TIME, 1}}, [window] { Set(window, {.input = true}); });
    FadeButtons(window, 1);
  }
  // They stand on the lower edge, where they would show between those of the window on top.
  void FadeButtons(const std::string& window, double alp) {
    // "int_map_big" gives "pnt_map_big_bot": only what precedes the first underscore is replaced.
    // A name without an underscore is used whole, as npos + 1 wraps to 0.
    std::string buttons = "pnt_" + window.substr(window.find('_') + 1) + "_bot";
    if (Exists(buttons)) Animate(buttons, Key::alp, {{SHOW_ANIM_TIME, alp}});
  }

  std::vector<Open>::iterator Find(const std::string& window) {
    return std::find_if(stack_.begin(), stack_.end(), [&](auto& open) { return open.name == window; });
  }
  std::vector<Open> stack_;  // the top one last
};
const WidgetClass<WindowStack> window_stack("int_window");
}  // namespace

void WindowShow(std::string window, Callback open, Point from, Point to) {
  if (auto* stack = Added<WindowStack>()) stack->Show(window, open, from, to);
}
void WindowHide(std::string window) {
  auto* stack = Added<WindowStack>();
  if (stack && window.empty()) stack->Hide();
  else if (stack) stack->Close(window);
}
bool WindowIsShown() {
  auto* stack = Added<WindowStack>();
  return stack && stack->IsOpen();
}
void OnWindowBack(std::string window, Callback close) {
  // The entry isn't removed when the window closes. It serves later openings too, until another
  // call replaces it.
  if (auto* stack = Added<WindowStack>()) stack->back[window] = std::move(close);
}

// One call closes one thing. Windows come first, then the first open overlay in the order listed,
// and last a tutorial page is answered. False means that nothing took the key, as when a page is
// still fading in.
bool CloseTopOverlay() {
  auto* stack = Added<WindowStack>();
  if (stack && stack->Back()) return true;
  for (auto overlay :
       {InterfaceWidget_Deploy_Inv, InterfaceWidget_StrategyGuide, InterfaceWidget_Map, InterfaceWidget_Dialog_Hint}) {
    auto* widget = FindModule<Widget>(overlay.name);
    if (!widget || !widget->IsOpen()) continue;
    widget->Hide();
    return true;
  }
  return TutorialAnswer("yes");
}
