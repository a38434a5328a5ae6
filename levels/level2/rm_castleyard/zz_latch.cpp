// The latch of the castle's door. Behind its plate two pieces of the works are missing.
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"
#include "shared/interface/overlays.hpp"

namespace {
// Opens the castle's door in two steps. A click takes the plate off and enables the places for the
// two pieces, one of which comes from the stores and one from Tobin. When both are in, SwingOpen
// plays, the way to the first floor opens and the task inside_castle2 is done. Until then Rattle
// is the answer.
const std::string PLATE = "anm_latch_open_plate", LOCK = "anm_latch_lock", OPENING = "anm_latch_open_door",
                  WAY_IN = "grm_castleyard_firstfloor";

// The plate's event is needed, so no piece goes in while the plate is on. Both share one sound,
// whatever the number.
UseRow Piece(std::string number) {
  std::string piece = "anm_latch_part_" + number, clip = "anm_use_part_" + number;
  return {.item = "doormechanismpiece" + number,
          .needs = {"clk_doormechanismplate"},
          .sound = "use_doormechanismpiece1_castleyard",
          .clip = {piece, clip}};
}

// The still door and the moving one change places before the clip, so the two are not seen
// together.
Act SwingOpen() {
  Set("obj_latch_door", {.alp = 0});
  Set(OPENING, {.alp = 1});
  co_await Clip(OPENING, "anm_open_door");
}

// No coroutine: the lock's clip is started without waiting, and the shake is handed back to be
// awaited.
Act Rattle() {
  PlayClip(LOCK, "anm_hh_lock");
  return Shakes("obj_latch_door", {0.5, -0.3}, 1)();
}
}  // namespace

Zone castleyard::Latch() {
  return {
      .name = "latch",
      .rows = {
          PickRow{.item = "tow", .everywhere = {Plus("torch")}, .room = {Erase("castleyard_tow")}},
          ClickRow{
              .name = "plate",
              .event = "clk_doormechanismplate",
              .area = "obj_latch_clk",
              .sound = "clk_junk_metal",
              .play = Plays(PLATE, "anm_open_plate"),
              .room = {Erase("castleyard_plate")},
              .here = {Enable("obj_latch_use_doormechanismpiece1", "obj_latch_use_doormechanismpiece2"), Erase(PLATE)}},
          PiecesRow{.pieces = {Piece("1"), Piece("2")},
                    .sound = "open_door2",
                    .play = SwingOpen,
                    .room = {Erase("castleyard_door"), Opaque("spr_castleyard_op2"), Reveal(WAY_IN), OpenWay(WAY_IN)},
                    .then = [] { KeyTaskDone("inside_castle2"); },
                    .refusal = {{.sound = "xx_door1", .play = Rattle, .text = "bbt_latch_use_doormechanismpiece"}}},
      }};
}
