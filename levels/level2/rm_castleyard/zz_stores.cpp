// The stores under the lean-to: a barrel of lamp oil, a hiding place under a broken lid, and Tobin's painted chest.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"
#include "levels/level2/rm_castleyard/stores_puzzle.hpp"

namespace {
// Runs three hiding places side by side. The lid's part mends the lid and brings out the board,
// and solving StoresPuzzle clears that away and enables three finds. The chisel opens the barrel,
// where unlittorch becomes oiledtorch, to be lit later at Tobin's brazier. The goldflower from
// Tobin's thanks opens the chest.
const std::string BARREL = "anm_stores_use_chisel", OIL = "anm_stores_use_torch", LID = "anm_stores_use_star",
                  CHEST = "anm_stores_box_cover", BOARD = "obj_stores_mmg";
// Afar("cover") gives spr_castleyard_cover. The rows pass such names to .room, so that the yard
// shows what has changed in here.
std::string Afar(const std::string& part) { return "spr_castleyard_" + part; }

// Both clips start together, but only the oil's is awaited, so that one sets how long the act
// lasts.
Act Dip() {
  PlayClip("anm_stores_dip", "torch");
  co_await Clip(OIL, "torch");
}

// The lid's clip ends before the board appears. The board then stays at scale 0 until 0.8 seconds
// and grows to 1 by 1.1. The row sets the same scale of 1 with Put, so the board has its full size
// without the animation too.
Act MendLid() {
  co_await Clip(LID, "mmg");
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.8, 0}, At{1.1, 1});
}
}  // namespace

Zone castleyard::Stores() {
  // Shared by the torch and the goldflower, so that barrel and chest wait for the same thing.
  auto uncovered = BoardIsAway("stores", {"use_lidpart"});
  // The puzzle's row repeats as lasting states what its finale has played: the board gone and
  // anm_stores_mmg_open on the last frame of mmg_open. Only there are the three finds behind it
  // enabled. The chisel's row likewise enables the place where the torch is dipped.
  return {.name = "stores",
          .rows = {
              PickRow{.item = "chesthandle", .room = {Erase(Afar("part_carriages"))}},
              PickRow{.item = "leafpart1", .room = {Erase(Afar("cup2"))}},
              ReactionRow{"tow", "bbt_stores_lantern", {}},

              UseRow{.item = "lidpart",
                     .look_alikes = {"chesthandle"},
                     .play = MendLid,
                     .room = {Opaque(Afar("amulet3"))},
                     .here = {Enable(BOARD), Put(BOARD, {.scale_x = 1, .scale_y = 1}), Reveal("anm_stores_mmg_open"),
                              Erase(LID)},
                     .refusal = {{"xx_hide", Plays(LID, "mmg_xx")}}},
              PuzzleRow{.puzzle = StoresPuzzle(),
                        .needs = {"use_lidpart"},
                        .hint = BOARD,
                        .room = {Erase(Afar("mmg")), Opaque(Afar("house_op"))},
                        .here = {Erase(BOARD), LastFrame("anm_stores_mmg_open", "mmg_open"),
                                 Enable("spr_stores_doormechanismpiece1", "spr_stores_diamondradiant",
                                        "spr_stores_badgepart3")}},
              PickRow{.item = "doormechanismpiece1", .room = {Erase(Afar("part_of_the_castle"))}},
              PickRow{.item = "diamondradiant", .room = {Erase(Afar("crustal"))}},
              PickRow{.item = "badgepart3", .everywhere = {Plus("vassalbadge")}, .room = {Erase(Afar("part_amulet"))}},

              UseRow{.item = "chisel",
                     .play = Plays(BARREL, "chisel"),
                     .room = {Erase(Afar("cover"))},
                     .here = {Enable("obj_stores_use_unlittorch"), Erase(BARREL, "bbt_stores_oilcan")},
                     .refusal = {{"xx_wood_cover", Plays(BARREL, "hh_barrel")}}},
              UseRow{.item = "unlittorch",
                     .becomes = "oiledtorch",
                     .look_alikes = {"tow"},
                     .needs = {"use_chisel"},
                     .only_if = uncovered,
                     .play = Dip,
                     .here = {Offer("spr_stores_oiledtorch")},
                     .refusal = {{"xx_oil", Plays(OIL, "oil_hh")}}},
              PickRow{"oiledtorch"},

              UseRow{.item = "goldflower",
                     .look_alikes = {"fleurdelis"},
                     .only_if = uncovered,
                     .clip = {CHEST, "box_open"},
                     .room = {Offer("gho_castleyard_ofchest"), Opaque(Afar("op_chest")), Erase(Afar("lock"))},
                     .refusal = {{"xx_chest3", Plays(CHEST, "xx_box")}}},
          }};
}
