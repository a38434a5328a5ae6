// The coast: the wedding table is empty, Calum runs after his bride, and a felled tree bars the way behind him.
#include "levels/common/chapter_start.hpp"
#include "levels/levelext/rm_coast/coast_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"

namespace coast {
PickRow PieceOfEye(int number) {
  std::string piece = "pieceofeye" + std::to_string(number);
  return {.item = piece,
          .counts_as = "pieceofeye",
          .everywhere = {IfAllDone({"get_pieceofeye1", "get_pieceofeye2"}, {Plus("boxwithoctopus")})},
          .room = {Erase("spr_coast_" + piece)}};
}

Show Uncovers(Show play, std::string thing, double after, Point from) {
  return [=] {
    Set(thing, {.alp = 0, .visible = true, .active = true});
    Animate(thing, Key::alp, {{0, 0}, {after, 0}, {after + 0.15, 1}});
    Animate(thing, Key::pos_xy, {{0, from}, {after, from}, {after + 0.4, 0, EASE_SLOW_START}}, {.relative = true});
    return play();
  };
}

namespace {
const std::string LADDER = "anm_houseonrock_ladder_static", TUGGED = "anm_houseonrock_ladder_click";

Act TugLadder() {
  Set(LADDER, {.alp = 0});
  Set(TUGGED, {.alp = 1});
  co_await Clip(TUGGED, "DoAnim");
  Set(TUGGED, {.alp = 0});
  Set(LADDER, {.alp = 1, .frame = 0});
}

Zone HouseOnRock() {
  const std::string THROW = "anm_houseonrock_use_boomerang", ROLL = "anm_houseonrock_ladder_back",
                    MENDED = "anm_houseonrock_use_bar";
  return {.name = "houseonrock",
          .rows = {
              PieceOfEye(2),
              UseRow{.item = "boomerang",
                     .play = StandsIn(THROW, "DoAnim", {ROLL}),
                     .room = {Opaque("spr_coast_houseonrock_stairs2"), Erase("spr_coast_houseonrock_stairs")},
                     .here = {Enable("obj_houseonrock_use_step2"), Erase(THROW, ROLL), Opaque(LADDER)}},
              UseRow{.item = "step",
                     .event = "use_step2",
                     .target = "obj_houseonrock_use_step2",
                     .needs = {"get_step1", "get_step2", "use_boomerang"},
                     .sound = "use_step2_coast",
                     .clip = {MENDED, "DoAnim", {LADDER}},
                     .room = {Enable("gho_coast_ofroom"),
                              Opaque("spr_coast_houseonrock_stairs2_bar_1", "spr_coast_houseonrock_stairs2_bar_2")},
                     .here = {Erase(TUGGED)},
                     .refusal = {{.sound = "xx_rope1", .play = TugLadder, .text = "bbt_houseonrock_use_step2"}}},
          }};
}

Act FishForCrowbar() {
  Take("hone");
  Set("spr_hole_crowbar", {.active = true});
  Animate("spr_hole_crowbar", Key::pos_xy, {{0, 0}, {1, 0}, {2, {0, -90}}}, {.relative = true});
  Animate("spr_hole_crowbar", Key::scale_xy, {{0, 1}, {1, 1}, {2, 1.6}});
  Set("anm_hole_use_magnet", {.alp = 1});
  co_await Clip("anm_hole_use_magnet", "DoAnim");
}

Zone Hole() {
  return {.name = "hole",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "boxwithoctopus", .room = {Erase("spr_coast_hole_casket")}},
              PickRow{.item = "hone",
                      .everywhere = {IfDone("use_sawblade", {Plus("bucksaw")})},
                      .room = {Erase("spr_coast_hole_stone")}},
              UseRow{.item = "magnetonlace",
                     .play = FishForCrowbar,
                     .here = {Erase("anm_hole_click_scrap", "anm_hole_use_magnet"), Enable("spr_hole_crowbar")},
                     .then = Takes("crowbar"),
                     .refusal = {{"glow1", Plays("anm_hole_click_scrap", "DoAnim")}}},
              PickRow{.item = "crowbar", .needs = {"use_magnetonlace"}},
          }};
}

Zone FallenTree() {
  return {.name = "fallentree",
          .rows = {
              PickRow{.item = "anchoremblem", .room = {Erase("spr_coast_fallentree_anchor")}},
              PickRow{.item = "glue", .room = {Erase("spr_coast_fallentree_glue")}},
              ReactionRow{"crowbar", "obj_fallentree_use_sharpsaw", {}},
              UseRow{.item = "sharpsaw",
                     .clip = {"anm_fallentree_cut", "DoAnim", {"anm_fallentree_hh"}},
                     .room = {OpenWay("grm_coast_hutinwoods"), Opaque("spr_coast_fallentree_tree_2"),
                              Erase("spr_coast_fallentree_tree_1")},
                     .then = [] { KeyTaskDone("meet_calum"); },
                     .refusal = {{"xx_tree", Plays("anm_fallentree_hh", "DoAnim")}}},
          }};
}

// Calum calls a moment after the film.
Act StandStill() {
  Locked input;
  co_await Wait(0.5);
}

class Coast : public TableRoom {
  RoomTable Table() override {
    return {.rows = {
                EventRow{.event = "beg_levelext", .everywhere = {ShowPetLocked}},
                CutScene{.name = "introext",
                         .dawn = {{0.5, 1.5}},
                         .watch = Watches({.film = "vid_coast_introext", .sound = "introext"}),
                         .music = "",
                         .then = StandStill},
                Ambience{.sound = "coast_env", .needs = {"see_introext"}},
                CutScene{.name = "callcalum",
                         .needs = {"see_introext"},
                         .watch = Watches({.animation = "anm_coast_kalum",
                                           .camera = {{.shift = {-1185, -275}, .until = 3.3, .zoom = 2, .back = 0.3}},
                                           .sound = "coast_callumscall",
                                           .subtitle = "str_sub_callcalum_1"}),
                         .room = {Erase("anm_coast_kalum"), Reveal("obj_coast_gates")},
                         .music = "danger1_mus",
                         .then = [] { KeyTaskAdd("meet_calum"); }},
                LighthouseEntrance(),
                Signpost(),
                HouseOnRock(),
                Hole(),
                Telescope(),
                FallenTree(),
                Morph{"4_1"},
            }};
  }
};
const ModuleClass<Coast> room("levels/levelext/rm_coast/rm_coast");
}  // namespace
}  // namespace coast
