// The Heavy Curtain, with a shard on top of it. Cut open, it shows two hiding places.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level2/rm_servantsroom/drape_puzzle.hpp"
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"
#include "shared/interface/playscreen.hpp"

namespace {
// Describes the curtain's close-up as rows that open one another. The cut of the stylet leads two
// ways: to a pair of symbols that slide a cover off the board, whose puzzle frees the ankh, and to
// the black sun, which opens the cover over a pictogram. The shard does not wait for the cut; the
// pet or a pole brings it down. Changes made here are repeated on the room's small pictures, named
// by Afar.
const std::string CURTAIN = "anm_drape_drape", CAT = "anm_drape_use_cat", POLE = "anm_drape_clk_pole",
                  COVER = "anm_drape_cover_open", BOARD = "obj_drape_mmg", SUN_COVER = "anm_drape_sun_cover";
std::string Afar(const std::string& part) { return "spr_servantsroom_drape_" + part; }

// Leaves just one of cat and pole visible, by whether there is a pet. Both ways of getting the
// shard run it beforehand, so that the figure their clip plays on is the one shown.
void Arrange() {
  Set(CAT, {.visible = HasPet()});
  Set({POLE, Afar("pole")}, {.visible = !HasPet()});
}

// It needs the event that the stylet's row sets, so a symbol cannot be fitted before the curtain
// is cut.
UseRow Symbol(std::string number) {
  return {.item = "bloodsuckerssymbol" + number,
          .needs = {"use_stylet2"},
          .sound = "use_bloodsuckerssymbol1_servantsroom",
          .fits = {.picture = "spr_drape_amulet" + number, .from = {-14, -30}, .seconds = 0.5},
          .room = {Reveal(Afar("amulet" + number))}};
}

Act SlideOpen() {
  co_await Clip(COVER, "cover_open");
  // The board starts at its frame with scale 0 and reaches position 0 at full size in 0.4 seconds.
  // This move is not awaited, so it runs together with the growth below; keep the two durations
  // equal, as only the second is waited for.
  Animate(BOARD, Key::pos_xy, {{0, BOARD_HOME}, {0.4, 0}});
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.4, 1});
}
}  // namespace

Zone servantsroom::Drape() {
  // One condition, built on the events of both symbols, guards the pet's row, the stylet's and the
  // black sun's. Those events are what brings the board out.
  auto uncovered = BoardIsAway("drape", Numbered("use_bloodsuckerssymbol", 2));
  return {
      .name = "drape",
      .rows = {
          PetRow{.number = 4,
                 .only_if = uncovered,
                 .by_cat = {.play = Plays(CAT, "DoAnim"), .before = {Arrange}},
                 .by_hand = {.sound = "use_not_pet_servantsroom", .play = Plays(POLE, "vitrag"), .before = {Arrange}},
                 .room = {Erase(Afar("vitrag"), Afar("pole"))},
                 .here = {Opaque("spr_drape_shardofglasspainting2"), Enable("spr_drape_shardofglasspainting2"),
                          Erase(POLE, CAT)},
                 .then = Takes("shardofglasspainting2")},
          PickRow{"shardofglasspainting2"},

          UseRow{.item = "stylet",
                 .event = "use_stylet2",
                 .kept_for = "use_stylet",
                 .look_alikes = {"shardofglasspainting1", "shardofglasspainting2", "shardofglasspainting3"},
                 .only_if = uncovered,
                 .clip = {CURTAIN, "knife"},
                 .room = {Reveal(Afar("drape2")), Erase(Afar("drape1"))},
                 .here = {Enable("obj_drape_use_bloodsuckerssymbol1", "obj_drape_use_bloodsuckerssymbol2",
                                 "obj_drape_use_blacksun")},
                 .refusal = {{"clk_carpet", Plays(CURTAIN, "drape_xx")}}},

          PiecesRow{.pieces = {Symbol("1"), Symbol("2")},
                    .sound = "metal_slide_open_med",
                    .play = SlideOpen,
                    .room = {Erase(Afar("door2"), Afar("amulet1"), Afar("amulet2"))},
                    .here = {Put(BOARD, {.scale_x = 1, .scale_y = 1, .input = true}), Erase(COVER)},
                    .refusal = {{"xx_metal_slide_med", Plays(COVER, "hh_amulet1")}},
                    .refusal_texts = Numbered("bbt_drape_use_bloodsuckerssymbol", 2)},
          PuzzleRow{.puzzle = DrapePuzzle(),
                    .needs = {"use_bloodsuckerssymbol1", "use_bloodsuckerssymbol2"},
                    .hint = BOARD,
                    .room = {Erase(Afar("mmg"))},
                    .here = {Erase(BOARD), LastFrame("anm_drape_mmg_open"), Enable("spr_drape_ankh")}},
          PickRow{.item = "ankh", .everywhere = {Plus("orb")}, .room = {Erase(Afar("ankh"))}},

          UseRow{.item = "blacksun",
                 .needs = {"use_stylet2"},
                 .only_if = uncovered,
                 .clip = {SUN_COVER, "sun_open"},
                 .room = {Erase(Afar("sun")), Reveal(Afar("open"))},
                 .here = {Enable("spr_drape_pictogram3")},
                 .refusal = {{"xx_stone_plate2", Plays(SUN_COVER, "sun_open1")}}},
          PickRow{.item = "pictogram3", .room = {Erase(Afar("item"))}},
      }};
}
