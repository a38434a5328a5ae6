// The tall rack: a bolt on its top shelf, and at the bottom a box that is nailed shut.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level3/rm_wizardstore/tallrack_puzzle.hpp"
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

namespace {
const std::string CAT = "anm_tallrack_use_pet", STICK = "anm_tallrack_use_stick", BOX = "anm_tallrack_use_forceps",
                  GRASP = "anm_tallrack_use_grasp", BOARD = "obj_tallrack_mmg", NAILS = "obj_tallrack_use_tongs";
std::string Afar(const std::string& part) { return "spr_wizardstore_tallrack_" + part; }

Act DrawNails() {
  co_await Clip(BOX, "anm_use_forceps");
  Animate(BOARD, Key::pos_xy, {{0, {90, 200}}, {0.5, 0, EASE_BOTH}});
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.5, 1, EASE_BOTH});
}
}  // namespace

Zone wizardstore::TallRack() {
  return {
      .name = "tallrack",
      .rows = {
          PetRow{.number = 5,
                 .by_cat = {.play = Plays(CAT, "DoAnim"), .before = {Conceal(STICK), Reveal(CAT)}},
                 .by_hand = {.sound = "use_stick",
                             .play = Plays(STICK, "anm_use_stick_get_bolt"),
                             .before = {Conceal(CAT), Reveal(STICK)}},
                 .room = {Reveal(Afar("bolt_down")), Erase(Afar("stick"), Afar("bolt"))},
                 .here = {Offer("spr_tallrack_smallbolt"), Erase(STICK, CAT, "bbt_tallrack_bolt")},
                 .then = Takes("smallbolt")},
          PickRow{.item = "smallbolt",
                  .everywhere = {IfDone("use_jaw", {Plus("skull")})},
                  .room = {Erase(Afar("bolt_down"))}},
          ReactionRow{.item = "workinggrasp",
                      .target = NAILS,
                      .answer = {.play = StandsIn(GRASP, "anm_use_grasps"),
                                 .then = Conceal(GRASP),
                                 .text = "bbt_tallrack_workinggrasp_wrongapply",
                                 .text_last = true}},
          ReactionRow{"grasphalf", NAILS, {"xx_nails"}},
          UseRow{
              .item = "tongs3",
              .target = NAILS,
              .look_alikes = {"shovel", "file"},
              .sound = "use_tongs_wizardstore",
              .play = DrawNails,
              .room = {Erase(Afar("box"))},
              .here = {Put(BOARD, {.pos_x = 0, .pos_y = 0, .scale_x = 1, .scale_y = 1, .input = true}),
                       Reveal("spr_tallrack_bottom_box_plate"), Erase(BOX)},
              .refusal = {{.sound = "xx_nails", .play = Plays(BOX, "anm_hh_box"), .text = "bbt_tallrack_use_tongs"}}},
          PuzzleRow{.puzzle = TallRackPuzzle(),
                    .needs = {"use_tongs3"},
                    .hint = BOARD,
                    .room = {Reveal(Afar("casket_op"))},
                    .here = {Erase(BOARD), LastFrame("anm_tallrack_casket", "anm_open_casket"),
                             Enable("spr_tallrack_bluntcircularknife")}},
          PickRow{.item = "bluntcircularknife", .room = {Erase(Afar("cleaver"))}},
      }};
}
