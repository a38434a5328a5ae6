// What the rooms of achievements, keepsakes and coins have in common.
#include "levels/common/rewards/reward_room.hpp"

#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/cursors.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SOUND_FADE = 0.5, WINDOW_IN = 0.2, WINDOW_OUT = 0.03;
}  // namespace

void RewardRoom::Init() { RestWhenEffectsAreReduced(Name(), "obj_" + GetObjectName(Name()) + "_anims"); }

void RewardRoom::PreOpen() {
  Lock(false);  // the map has held the input until now
  ShowCursor(CURSOR_DEFAULT);
  CallEventHandler("update_performance_mode_" + GetObjectName(Name()));  // a chapter tells only its own rooms
}

void RewardRoom::Close() {
  StopMusEnv();
  if (!IsInMenu()) ExitBonusRm();
}

void RewardRoom::GoBack() { GotoRoom(IsInMenu() ? "rm_extra" : GetRecordedRoom()); }

void RewardRoom::Hide() {
  Click();
  GoBack();
}

void RewardRoom::Sound(std::string_view ambience, std::string_view track) {
  StopAudio("mus", "main_theme_mus", SOUND_FADE);
  EnvPlay({std::string(ambience)}, SOUND_FADE);
  PlayMusEnv(track, true);
}

void ShowInfoWindow(std::string_view window, Point at) {
  ShowCursor(CURSOR_LOUPE);
  Set(window, {.pos_x = at.x, .pos_y = at.y});
  Animate(window, Key::alp, {{WINDOW_IN, 1}});
}

void HideInfoWindow(std::string_view window) {
  ShowCursor(CURSOR_DEFAULT);
  Animate(window, Key::alp, {{WINDOW_OUT, 0}});
}

double RightEdge() { return 1024 + SideWidth(); }
