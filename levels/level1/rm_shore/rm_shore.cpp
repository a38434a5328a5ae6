// The shore: I wake beside the wreck, an old man drags my brother into the thicket, and three ways have to be opened.
#include "levels/common/chapter_start.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"

namespace shore {
// The satchel takes the flower's petals: a tip when it turns up after one of them, or a second one is found for it.
void TipForSatchel(int petals) {
  int found = IsEventDone("get_rosepart") + IsEventDone("get_tulippart") + IsEventDone("get_chamomilepart");
  if (IsEventDone("get_bag") && found >= petals) ShowTutorial("tutorial_page_8");
}

PickRow Petal(PickRow pick) {
  pick.everywhere = {Plus("bag")};
  pick.then = [] { TipForSatchel(2); };
  return pick;
}

namespace {
Footage OldManLeaves() {
  return {.animation = "anm_shore_oldkidnapper",
          .camera = {{.shift = {-280, -120}, .until = 7, .film = "vid_shore_oldkidnapper"}},
          .sound = "shore_oldkidnapper",
          .subtitle = "sub_see_oldkidnapper",
          .cues = {{0, [] { PlayClip("anm_shore_struggle", "DoAnim"); }}, {4, DialogVideoSubtitleHide}}};
}

class Shore : public TableRoom {
  RoomTable Table() override {
    return {
        .rows = {
            EventRow{.event = "beg_level1", .everywhere = {ShowPetLocked}},
            CutScene{
                .name = "intro", .dawn = {{0.5, 2}}, .watch = Watches({.film = "vid_shore_intro", .sound = "intro"})},
            Ambience{.sound = "shore_env", .needs = {"see_intro"}},
            CutScene{.name = "oldkidnapper",
                     .due = CutScene::pressed,
                     .watch = Watches(OldManLeaves()),
                     .room = {Erase("anm_shore_oldkidnapper", "bbt_shore_damien"),
                              Reveal("spr_shore_thicket_twiks", "obj_shore_gates")},
                     .music = "danger2_mus",
                     .then = [] { KeyTaskAdd("through_thicket", Tip("tutorial_page_1")); }},
            Thicket(),
            BoardedDoor(),
            Shipwreck(),
            Grotto(),
            Pelican(),
            // The kitten that wasn't wanted has slipped away meanwhile.
            CutScene{.name = "pet_hide",
                     .needs = {"get_pet"},
                     .only_if = std::not_fn(HasPet),
                     .due = CutScene::entering,
                     .room = {Erase("anm_shore_cat", "spr_shore_cat_ball", "obj_shipwreck_pet")},
                     .comment = "bbt_shore_pet_hide"},
            Morph{"1_1"},
        }};
  }
};
const ModuleClass<Shore> room("levels/level1/rm_shore/rm_shore");
}  // namespace
}  // namespace shore
