// What one sees happen on the shore, each from its first moment to its last.
#include "levels/level1/rm_shore/shore_acts.hpp"

#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string ROOM = "rm_shore", MAP = "spr_pelican_map";
constexpr double SKIPPED_FADE = 0.2;
}  // namespace

Act WipeShard() {
  Set("anm_boardeddoor_shard_shine", {.visible = false});
  co_await Clip("anm_boardeddoor_handkerchief", "anm_use_handkerchief");
}

Act PullNails() {
  Animate("anm_boardeddoor_lights", Key::alp, {{0, 1}, {0.5, 0}});
  co_await Clip("anm_boardeddoor_board", "anm_use_forceps");
}

Act GraspAtFish() {
  Set("vid_shipwreck_fish_add", {.visible = true});
  co_await Film("vid_shipwreck_fish_add");
  Set("vid_shipwreck_fish_add", {.visible = false});
}

Act CatchFish() {
  Set("vid_shipwreck_fish", {.visible = false});
  Set({"vid_shipwreck_fish_normal", "vid_shipwreck_fish_add"}, {.visible = true});
  PlayFilm("vid_shipwreck_fish_add");
  co_await Film("vid_shipwreck_fish_normal");
}

Act LureKitten() {
  Set("anm_shipwreck_cat_ball", {.alp = 1});
  Set({"anm_shipwreck_cat", "anm_shipwreck_grass"}, {.alp = 0});
  co_await Clip("anm_shipwreck_cat_ball", "use_ball");
}

Act OfferFishToKitten() {
  ShowBbt("bbt_shipwreck_use_fish_wrong");
  Locked input;
  Set("anm_shipwreck_cat_fish", {.visible = true});
  Set("anm_shipwreck_cat", {.visible = false});
  PlayAudio("sfx", "fish_to_kitten");
  co_await Clip("anm_shipwreck_cat_fish", "use_fish");
  Set("anm_shipwreck_cat_fish", {.visible = false});
  Set("anm_shipwreck_cat", {.visible = true});
}

Act TurnTalisman() {
  Set("anm_shipwreck_mmg_use", {.alp = 1});
  Set("anm_shipwreck_mmg_static", {.alp = 0});
  co_await Clip("anm_shipwreck_mmg_use", "mmg_open1");
}

Act ScareBats() {
  co_await Clip("anm_grotto_shadow", "lamp");
  co_await Film("vid_grotto_bats");
}

Act FitHeart() {
  Set("anm_pelican_chest_closed", {.visible = false});
  Set("anm_pelican_use_heart", {.visible = true});
  co_await Clip("anm_pelican_use_heart", "use_heart");
}

// The map goes to its button, not into the bar.
Act TakeMap() {
  if (IsEventDone("get_mainmap")) co_return;
  PlayAudio("sfx", "get_inv_sfx");
  {
    Locked input;
    Set(MAP, {.input = false});
    Point from = PositionOnField(MAP), to = PositionOnField("spr_int_button_map_button");
    Attach(MAP, "zv_interface_transporter");
    Animate(MAP, Key::pos_xy, {{0, from}, {0.8, to, EASE_SLOW_START}});
    co_await Moved(MAP, Key::scale_xy, At{0, 1}, At{0.2, 0.4, EASE_SLOW_START}, At{0.8, 0, EASE_SLOW_START});
  }
  LetHappen("get_mainmap");
}

Act SeeIntro() {
  StopAllMus();
  StopAllEnv();
  PlayAudio("sfx", "intro");
  PlayAudio("voc", "intro_voc");
  Animate(ROOM, Key::color_rgb, {{0, 0}, {0.5, 0}, {2, 1}});
  bool skipped = false;
  co_await WatchedFilm("vid_shore_intro", skipped);
  for (auto widget : {InterfaceWidget_Inventory, InterfaceWidget_BtnHint, InterfaceWidget_BtnMap,
                      InterfaceWidget_BtnMenu, InterfaceWidget_BtnGuide, InterfaceWidget_Button_Task})
    WidgetSetVisible(widget, true, true);
  StopAnimation(ROOM, Key::color_rgb);
  LetHappen("see_intro");
  if (skipped) {
    StopAudio("sfx", "intro", SKIPPED_FADE);
    StopAudio("voc", "intro_voc", SKIPPED_FADE);
  }
  ShowBbt("bbt_phrase_after_intro");
  EnvPlay({"shore_env"}, 1);
  PlayMusEnv();
}

Act SeeOldMan() {
  BBTHide();
  DialogVideoWidgetsHide();
  StopAllMus();
  PlayAudio("sfx", "shore_oldkidnapper");
  PlayAudio("voc", "shore_oldkidnapper_voc");
  Animate(ROOM, Key::scale_xy, {{0, 1}, {0.3, 1.3}, {3.4, 1.3}, {3.6, 1}});
  Animate(ROOM, Key::pos_xy, {{0, 0}, {0.3, {-280, -120}}, {3.4, {-280, -120}}, {3.6, 0}});
  DialogVideoSubtitleShow("sub_see_oldkidnapper");
  bool skipped = false;
  co_await WatchedClip("anm_shore_oldkidnapper", "DoAnim", skipped);
  DialogVideoWidgetsShow();
  DialogVideoSubtitleHide();
  ShowBbt("bbt_phrase_after_oldkidnapper");
  LetHappen("see_oldkidnapper");
  KeyTaskAdd("through_thicket", [] { ShowTutorial("tutorial_page_1"); });
  StopAnimation(ROOM, Key::scale_xy);
  StopAnimation(ROOM, Key::pos_xy);
  Set(ROOM, {.pos_x = 0, .pos_y = 0, .scale_x = 1, .scale_y = 1});
  if (skipped) {
    StopAudio("sfx", "shore_oldkidnapper", SKIPPED_FADE);
    StopAudio("voc", "shore_oldkidnapper_voc", SKIPPED_FADE);
  }
  PlayMusEnv("danger2_mus");
}
