// The sign plate, which slides from a puzzle when it is whole, and the guards' box beneath it.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"
#include "levels/level3/rm_infrontofcastle/signplate_puzzle.hpp"

namespace {
const std::string PLATE = "anm_signplate_plate", BOARD = "obj_signplate_mmg", BOX = "anm_signplate_close_box";
std::string Afar(const std::string& part) { return "spr_infrontofcastle_signplate_" + part; }

UseRow Half(std::string number, std::string side, std::string clip, std::string from_afar) {
  std::string half = "anm_signplate_use_" + side;
  return {.item = "signplatepart" + number,
          .sound = "use_signplatepart1_infrontofcastle",
          .clip = {half, clip},
          .room = {Reveal(Afar(from_afar))}};
}

Act SlideOpen() {
  co_await Clip(PLATE, "anm_plate_open");
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.4, 0}, At{0.7, 1});
}

Act OpenBox() {
  co_await Clip(BOX, "anm_box_amulet");
  co_await Clip(BOX, "anm_box_open");
}
}  // namespace

Zone infrontofcastle::SignPlate() {
  auto uncovered = BoardIsAway("signplate", Numbered("use_signplatepart", 2));
  return {
      .name = "signplate",
      .frame = UNDER_FRAME,
      .rows = {
          PickRow{.item = "caduceuspart2", .everywhere = {Plus("caduceus")}, .room = {Erase(Afar("caducei_partt_2"))}},
          PiecesRow{
              .pieces = {Half("1", "left", "anm_amulet_left", "amulet"),
                         Half("2", "right", "anm_ammulet_right", "amulet2")},
              .any_place = true,
              .sound = "slide_wood_smal1",
              .play = SlideOpen,
              .room = {Put("obj_infrontofcastle_signplate_left", {.pos_x = -30}),
                       Put("obj_infrontofcastle_signplate_right", {.pos_x = 30})},
              .here = {Put(BOARD, {.scale_x = 1, .scale_y = 1, .input = true}), FirstFrame(PLATE, "anm_mmg_open")},
              .refusal = {{"xx_wood_hide", Plays(PLATE, "anm_xx_plate")}},
              .refusal_texts = Numbered("bbt_signplate_use_signplatepart", 2)},
          PuzzleRow{.puzzle = SignPlatePuzzle(),
                    .needs = {"use_signplatepart1", "use_signplatepart2"},
                    .hint = BOARD,
                    .room = {Erase(Afar("mmg"))},
                    .here = {Erase(BOARD), LastFrame(PLATE, "anm_mmg_open"), Enable("spr_signplate_gear2")}},
          Gear("2", Afar("gear_2")),
          UseRow{.item = "guardemblem",
                 .look_alikes = {"captainbadge"},
                 .only_if = uncovered,
                 .play = OpenBox,
                 .room = {Reveal(Afar("open_box"), Afar("amulet_big")), Erase(Afar("close"))},
                 .here = {Offer("spr_signplate_trident"), LastFrame(BOX, "anm_box_open")},
                 .refusal = {{"xx_chest2", Plays(BOX, "anm_xx_box")}}},
          PickRow{.item = "trident", .room = {Erase(Afar("amulet_big"))}},
      }};
}
