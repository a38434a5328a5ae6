// The drawer of coins. One that is new since the last visit appears in a light; over a full drawer the lamp flares.
#include "levels/common/rewards/collections.hpp"
#include "levels/common/rewards/reward_room.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr std::string_view TRACK = "common/audio/mus_env/aud_track5_mus_env";
const std::string SPARKLE = "anm_collectbles2_collect_show";

std::string Picture(int coin) { return "spr_collectibles_2_collect" + std::to_string(coin); }
bool IsNew(int coin) { return IsGetCollect2(coin) && !CoinRecord(coin)["is_show"].Bool(); }

bool IsFull() {
  for (int coin = 1; coin <= COINS; ++coin)
    if (!IsGetCollect2(coin) || IsNew(coin)) return false;
  return true;
}

void Pulse(std::string_view light) { Animate(light, Key::alp, {{0, 0}, {1.5, 1}, {3, 0}}, {.loop = true}); }

void BackAnim() {
  PlayAudio("sfx", "anim_forest_edge");
  Pulse("spr_collectibles2_light");
  if (IsFull()) Pulse("spr_collectibles2_win_light");
  Set("spr_collectibles2_win_light", {.visible = IsFull()});  // the next player's drawer may be empty
}

Act Reveal(int coin) {
  Locked input;
  std::string picture = Picture(coin), glow = picture + "_add", suffix = "_" + std::to_string(coin);
  Copy(picture, "_add", "obj_collectibles_2_parts");
  Set(glow, {.blendmode = 2});
  Copy(SPARKLE, suffix, picture);
  Animate(picture, Key::alp, {{0, 0}, {0.2, 0}, {0.5, 1}});
  Animate(glow, Key::alp, {{0, 0}, {0.2, 1}, {0.5, 0}});
  co_await Clip(SPARKLE + suffix, "light_collect");
  Delete({SPARKLE + suffix, glow});
  CoinRecord(coin)["is_show"] = true;
  if (IsFull()) BackAnim();
}

class Coins : public RewardRoom {
 public:
  void Init() override {
    RewardRoom::Init();
    Set("obj_collectibles2_btn_exit", {.event_mdown = [this] { Hide(); }});
  }

  void PreOpen() override {
    RewardRoom::PreOpen();
    Sound("alessandraschamber_env", TRACK);
    for (int coin = 1; coin <= COINS; ++coin)
      Set(Picture(coin), {.alp = double(!IsNew(coin)), .visible = IsGetCollect2(coin)});
    BackAnim();
  }

  void Open() override {
    for (int coin = 1; coin <= COINS; ++coin)
      if (IsNew(coin)) Reveal(coin);
    if (IsFull()) BackAnim();
  }

  void PreClose() override { StopAudio("mus_env", TRACK, 0.5); }
};
const ModuleClass<Coins> coins("levels/menu/rm_collectibles2/rm_collectibles2");
}  // namespace
