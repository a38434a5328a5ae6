// The window of achievements: a roundel shines once it is earned, and then tells what for.
#include <algorithm>

#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rewards/reward_room.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int COUNT_LIST = 24;
constexpr double SWING = 0.025;
constexpr std::string_view WINDOW = "obj_achievements_window", TITLE = "txt_achievements_window_title",
                           DESCRIPTION = "txt_achievements_window";

std::string Picture(int slot) { return "spr_achievements_achiev_" + std::to_string(slot); }

// Above the roundel, or below where there is no room, and never over an edge.
Point WindowPlace(int slot, Size window) {
  Point roundel = PositionOnField(Picture(slot));
  double away = (window.h + DrawSize(Picture(slot)).h) / 2;
  Point at{std::min(roundel.x, RightEdge() - window.w / 2), std::min(roundel.y - away, 768 - window.h / 2)};
  if (at.x < window.w / 2) at.x = window.w / 2 + 10;
  if (at.y < window.h / 2) at.y = roundel.y + away;
  return at;
}

void InfoShow(int slot) {
  Set(TITLE, {.text = "str_achievements_name_" + GetNameAchiev(slot)});
  Set(DESCRIPTION, {.text = "str_achievements_description_" + GetNameAchiev(slot)});
  Size title = DrawSize(TITLE), description = DrawSize(DESCRIPTION);
  double below_title = Get(TITLE).pos_y + (title.h + description.h) / 2;
  Set(DESCRIPTION, {.pos_y = below_title});
  Size window{std::max(title.w, description.w) + 50, std::max((below_title + 37) * 2, 100.0)};
  FrameGridSet("achievements_window", window, DARK_FRAME);
  ShowInfoWindow(WINDOW, WindowPlace(slot, window));
}

void InfoHide() {
  Set({TITLE, DESCRIPTION}, {.text = ""});
  HideInfoWindow(WINDOW);
}

void Update() {
  for (int slot = 1; slot <= COUNT_LIST; ++slot) {
    std::string name = GetNameAchiev(slot);
    if (name.empty()) continue;
    bool earned = std::as_const(Root())["achievements"][name]["done"].Bool();
    Set(Picture(slot), {.visible = earned, .event_menter = [slot] { InfoShow(slot); }, .event_mleave = InfoHide});
  }
}

class Achievements : public RewardRoom {
 public:
  void Init() override {
    RewardRoom::Init();
    Animate("spr_achievements_tape", Key::ang, {{0, -SWING}, {2.7, SWING, EASE_BOTH}, {5.4, -SWING, EASE_BOTH}},
            {.loop = true});
    Animate("spr_achievements_light", Key::alp,
            {{0, 1},
             {1.2, 0.2, EASE_BOTH},
             {2.4, 0.7, EASE_BOTH},
             {3.7, 1, EASE_BOTH},
             {6.2, 0.3, EASE_BOTH},
             {8.9, 1, EASE_BOTH}},
            {.loop = true});
    Set("obj_achievements_btn_close", {.event_mdown = [this] { Hide(); }});
    Hover("obj_achievements_btn_close", "spr_achievements_btn_exit_focus");
  }

  void PreOpen() override {
    RewardRoom::PreOpen();
    Update();
    PlayAudio("mus", "ho_mus", true);
    EnvPlay({"tower_env"}, 1);
  }

  void PreClose() override { StopAudio("mus", "ho_mus", 1); }
};
const ModuleClass<Achievements> achievements("levels/menu/rm_achievements/rm_achievements");
}  // namespace
