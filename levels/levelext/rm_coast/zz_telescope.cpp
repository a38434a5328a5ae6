// The telescope stand: a cat that may come along, a locked drawer, and the sky for one who mends the telescope.
#include "levels/common/chapter_start.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/levelext/rm_coast/coast_zones.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"

namespace {
const std::string CAT = "anm_telescope_pet", UNDER_CAT = "spr_telescope_lockpart2", SHUT = "anm_telescope_box",
                  DRAWER = "anm_telescope_box_open", VIEW = "anm_telescope2_twist";

void Answer(bool yes) {
  if (!yes) Offer(UNDER_CAT)();
  Perform({.event = "get_pet", .sound = "get_pet", .play = Plays(CAT, "get"), .then = [yes] {
             if (yes) PetReturn();
           }});
}

struct CatWaits {
  void Bind(Place& place) const {
    Set({CAT, "gfx_telescope_pet"}, {.event_mdown = [] { PetAsk(Answer); }});
    place.Hint("get_pet", HintRow::get).get_obj = "gfx_telescope_pet";
    auto hint_without_cat = [&place] {
      if (!HasPet()) place.Hint("use_pet", HintRow::click).use_place = UNDER_CAT;
    };
    auto leave_piece = [] { HasPet() ? Delete(UNDER_CAT) : Offer(UNDER_CAT)(); };
    place.Add({EventRow{.event = "get_pet",
                        .everywhere = {ShowPetButton, [] { PetActive(HasPet()); }, hint_without_cat},
                        .room = {Erase("spr_coast_telescope_pet"), leave_piece},
                        .here = {Erase(CAT)},
                        .uses_up = true}});
  }
};

void Focus() {
  if (IsEventDone("opn_telescope")) return;
  Perform({.event = "opn_telescope", .sound = "ratchet", .play = Plays(VIEW, "anm_twist"), .then = [] {
             ShowBbt("bbt_telescope2_after_focus");
           }});
}

Zone Sky() {
  return {.name = "telescope2",
          .stays = true,
          .rows = {Hooks{.Open = Focus},
                   EventRow{.event = "opn_telescope", .here = {LastFrame(VIEW)}, .hint = "anm_telescope2_stars"}}};
}
}  // namespace

Zone coast::Telescope() {
  State mended = IfAllDone({"use_turningknob", "use_lens"},
                           {Erase("bbt_telescope_tube_half"), Enable("gzz_telescope_telescope2")});
  return {.name = "telescope",
          .frame = UNDER_FRAME,
          .rows = {
              CatWaits{},
              Coin{.number = 25, .object = "spr_telescope_collect2"},
              UseRow{.item = "turningknob",
                     .clip = {"anm_telescope_use_turningknob", "anm_twister"},
                     .room = {Opaque("spr_coast_telescope_wheel")},
                     .here = {Erase("bbt_telescope_tube"), mended}},
              ClickRow{.name = "lens",
                       .event = "clk_lens",
                       .sound = "clk_lens",
                       .play = Plays("anm_telescope_clk_lens", "anm_lenc_bad"),
                       .room = {Erase("spr_coast_telescope_lens_bad")},
                       .here = {Erase("anm_telescope_clk_lens", "bbt_telescope_tube_cracked"),
                                Enable("obj_telescope_use_lens")}},
              UseRow{.item = "lens",
                     .needs = {"clk_lens"},
                     .clip = {"anm_telescope_use_lens", "anm_lenc_new"},
                     .room = {Opaque("spr_coast_telescope_lens_new")},
                     .here = {Erase("bbt_telescope_tube"), mended}},
              Sky(),
              UseRow{.item = "drawerhandle",
                     .look_alikes = {"crowbar"},
                     .play = Plays(SHUT, "anm_handle"),
                     .room = {Opaque("spr_coast_telescope_pen")},
                     .here = {Opaque(DRAWER), Erase(SHUT), Enable("obj_telescope_clk_drawerhandle")},
                     .refusal = {{"xx_hide_wood2", Plays(SHUT, "anm_close_xx")}}},
              ReactionRow{"turningknob", "obj_telescope_use_drawerhandle", {}},
              ReactionRow{"lace", "obj_telescope_use_drawerhandle", {}},
              ClickRow{.name = "drawerhandle",
                       .event = "clk_drawerhandle",
                       .needs = {"use_drawerhandle"},
                       .sound = "open_drawer",
                       .play = Uncovers(Plays(DRAWER, "anm_open"), "spr_telescope_pickaxe", 0.2, {0, -8}),
                       .room = {Erase("spr_coast_telescope_pen", "coast_drawer"),
                                Opaque("spr_coast_telescope_op", "spr_coast_telescope_object")},
                       .here = {LastFrame(DRAWER), Offer("spr_telescope_pickaxe")}},
              PickRow{.item = "pickaxe", .room = {Erase("spr_coast_telescope_object")}, .then = StepBack},
          }};
}
