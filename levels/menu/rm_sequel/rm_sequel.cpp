// Asks how the player likes the game, beside three pictures of it that can be enlarged and leafed through.
#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/menu_room.hpp"
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"

namespace {
constexpr int SLIDES = 3;
constexpr double SMALL = 0.3, FRONT = 11, DIMMED = 0.6, ZOOM_TIME = 0.3, ARROW_TIME = 1.3;
constexpr Point CENTRE{512, 384};
constexpr struct {
  Point at;
  double z, dot;
} REST[SLIDES] = {{{230, 640}, 3, -48}, {{230, 400}, 2, 0}, {{230, 160}, 1, 47}};
constexpr std::string_view BACKDROP = "spr_sequel_screen_black", CONTROLS = "obj_sequel_btn_screen_hub",
                           DOTS = "spr_sequel_circles", MARKER = "spr_sequel_circle";

std::string Slide(int number) { return "spr_sequel_screen_" + std::to_string(number); }

void Bind(const std::string& button, std::function<void()> press) {
  Set("btn_sequel_" + button, {.event_mdown = std::move(press)});
  Hover("btn_sequel_" + button, "spr_sequel_" + button + "_focus");
}

// Without a page for it, the answer gets one in words.
void Answer(DevicePage page, std::string_view words) {
  Click();
  if (!ShowDevicePage(page)) DialogWindowShow("common", words);
  GotoRoom("rm_menu");
}

class SneakPeek : public MenuRoom {
 public:
  void Init() override {
    Attach(Name(), "zv_rooms_hub");
    Set("txt_sequel_text",
        {.text = String("str_sequel_text_1") + '"' + String("window_title_ce") + "\"?", .disprawtext = true});
    for (int number = 1; number <= SLIDES; ++number) {
      auto& rest = REST[number - 1];
      Set(Slide(number), {.pos_x = rest.at.x,
                          .pos_y = rest.at.y,
                          .pos_z = rest.z,
                          .scale_x = SMALL,
                          .scale_y = SMALL,
                          .event_mdown = [this, number] { ScreenDown(number); }});
      Hover(Slide(number), "", CURSOR_LOUPE);
    }
    Bind("close", [this] { ScreenDown(screen_curr_); });
    Bind("left", [this] { ArrowDown(-1); });
    Bind("right", [this] { ArrowDown(1); });
    Bind("back", [] { Click(), GotoRoom("rm_menu"); });
    Bind("rate", [] { Answer(DevicePage::rating, "gladly"); });
    Bind("feedback", [] { Answer(DevicePage::feedback, "notreally"); });
    for (auto* words : {"gladly", "notreally"}) DefineQuestion(words, {}, {"ok", {}}, {});
    FitLabels(Name());
  }

 private:
  // False while a slide is on its way.
  bool Begin(double seconds_without_taps) {
    if (std::exchange(slide_animation_, true)) return false;
    Click();
    TapDown(seconds_without_taps);
    return true;
  }

  void ScreenDown(int number) {
    if (!Begin(0.7)) return;
    screen_curr_ = number;
    bool large = Get(Slide(number)).scale_x != 1;
    auto& rest = REST[number - 1];
    Set(BACKDROP, {.input = large});
    large ? SwitchOn(CONTROLS) : SwitchOff(CONTROLS);
    if (large) Animate(CONTROLS, Key::alp, {{0, 0}, {0.1, 0}, {0.4, 1}});
    Animate(BACKDROP, Key::alp, {{0.2, large ? DIMMED : 0}});
    Animate(Slide(number), Key::pos_xy, {{ZOOM_TIME, large ? CENTRE : rest.at, EASE_BOTH}});
    Animate(Slide(number), Key::pos_z, {{0.1, large ? FRONT : rest.z}});
    Animate(Slide(number), Key::scale_xy, {{ZOOM_TIME, large ? 1 : SMALL, EASE_BOTH}});
    Set(MARKER, {.pos_x = rest.dot});
    Animate(DOTS, Key::alp, {{ZOOM_TIME, double(large)}}, [this] { slide_animation_ = false; });
  }

  // The large one leaves sideways and is back on the line; its neighbour comes from there.
  void ArrowDown(int way) {
    if (!Begin(ARROW_TIME)) return;
    int old = std::exchange(screen_curr_, (screen_curr_ - 1 + way + SLIDES) % SLIDES + 1);
    auto &from = REST[old - 1], &to = REST[screen_curr_ - 1];
    Animate(Slide(old), Key::pos_xy, {{1, {CENTRE.x + 1100 * way, CENTRE.y}, EASE_BOTH}, {1, from.at}});
    Animate(Slide(old), Key::pos_z, {{0.8, FRONT}, {0.9, from.z}});
    Animate(Slide(old), Key::scale_xy, {{1, SMALL, EASE_BOTH}});
    Animate(MARKER, Key::pos_x, {{0.3, from.dot}, {0.3, to.dot}});
    Animate(MARKER, Key::alp, {{0.3, 0, EASE_BOTH}, {1, 1, EASE_BOTH}});
    Animate(CONTROLS, Key::alp, {{0.3, 0}, {1, 0}, {ARROW_TIME, 1}});
    Set(Slide(screen_curr_), {.pos_z = FRONT});
    Animate(Slide(screen_curr_), Key::pos_xy, {{ZOOM_TIME, CENTRE, EASE_BOTH}});
    Animate(Slide(screen_curr_), Key::scale_xy, {{0, 0.4}, {ARROW_TIME, 1, EASE_BOTH}},
            [this] { slide_animation_ = false; });
  }

  int screen_curr_ = 0;
  bool slide_animation_ = false;
};
const ModuleClass<SneakPeek> sneak_peek("levels/menu/rm_sequel/rm_sequel");
}  // namespace
