// The lighthouse door: its star plate can be looked at closely, mended, and solved by one who has seen the sky.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/levelext/rm_coast/coast_zones.hpp"
#include "levels/levelext/rm_coast/star_puzzle.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string BOARD = "obj_lighthouseentrance_mmg", PIECES = "anm_lighthouseentrance_anm_use_stars",
                  SHUT = "anm_lighthouseentrance_anm_hh_door", PLATE = "anm_lighthouseentrance_anm_open_mg",
                  DOOR = "anm_lighthouseentrance_anm_open_door";
constexpr Point ON_THE_DOOR = {-19, -159};

Act ZoomBoard(bool open) {
  Locked input;
  Animate(BOARD, Key::pos_xy, {{0, open ? ON_THE_DOOR : Point{}}, {0.5, open ? Point{} : ON_THE_DOOR, EASE_BOTH}});
  co_await Moved(BOARD, Key::scale_xy, At{0.5, open ? 1.0 : 0.0, EASE_BOTH});
  Set(BOARD, {.input = open});
}

struct BoardOpensAndCloses {
  void Bind(Place&) const {
    Set("obj_lighthouseentrance_open_mmg", {.event_mdown = [] { ZoomBoard(true); }});
    Set("obj_lighthouseentrance_close_mg", {.event_mdown = [] { ZoomBoard(false); }});
  }
};

Act MendSky() {
  if (!Get(BOARD).input) {
    co_await ZoomBoard(true);
    co_await Wait(0.2);
  }
  PlayAudio("sfx", "use_lockpart1_coast");
  Set(PIECES, {.alp = 1});
  co_await Clip(PIECES, "anm_use_stars");
}

void WalkIn() {
  CloseSubRoom();
  GotoMg("oflighthouse");
}
}  // namespace

Zone coast::LighthouseEntrance() {
  const std::string PLACE = "obj_lighthouseentrance_use_lockpart";
  const Refusal NO_STARS{.text = "bbt_lighthouseentrance_use_lens_wrong"};
  const std::vector<std::string> NEEDS = {"use_lockpart", "opn_telescope"};
  State open = Put(BOARD, {.pos_x = 0, .pos_y = 0, .scale_x = 1, .scale_y = 1, .input = true});
  State ready = IfAllDone(
      NEEDS, {open, Enable("obj_lighthouseentrance_chips"), Opaque(DOOR, PLATE, "spr_lighthouseentrance_note"),
              Erase("bbt_lighthouseentrance_stars", "obj_lighthouseentrance_close_mg",
                    "obj_lighthouseentrance_open_mmg", SHUT, "obj_lighthouseentrance_clk_door")});
  return {
      .name = "lighthouseentrance",
      .rows = {
          PieceOfEye(1),
          BoardOpensAndCloses{},
          RemarkRow{
              "obj_lighthouseentrance_clk_door",
              {.sound = "xx_door1", .play = Plays(SHUT, "anm_hh_door"), .text = "bbt_lighthouseentrance_use_lockpart"}},
          ReactionRow{"lens", PLACE, NO_STARS},
          ReactionRow{"turningknob", PLACE, NO_STARS},
          UseRow{.item = "lockpart",
                 .needs = {"get_lockpart1", "get_lockpart2"},
                 .sound = "",  // the pieces are heard as they go in
                 .play = MendSky,
                 .here = {open,
                          Opaque("spr_lighthouseentrance_plate_star1", "spr_lighthouseentrance_star7",
                                 "spr_lighthouseentrance_star19"),
                          Erase(PIECES, "spr_lighthouseentrance_slots", "entrance_slots"), ready}},
          EventRow{.event = "opn_telescope", .here = {ready}},
          PuzzleRow{.puzzle = StarPuzzle(),
                    .needs = NEEDS,
                    .hint = BOARD,
                    .room = {Enable("gmg_coast_oflighthouse"), Erase("spr_coast_lighthouseentrance_mg"),
                             Disable("gzz_coast_lighthouseentrance")},
                    .here = {Erase(BOARD, PLATE)},
                    .then = WalkIn},
          EventRow{.event = "win_oflighthouse",
                   .room = {Erase("gmg_coast_oflighthouse"), Enable("gzz_coast_lighthouseentrance")},
                   .here = {Erase("entrance_lids")}},
          CutScene{.name = "opendoor",
                   .needs = {"win_oflighthouse"},
                   .opens_zone = true,
                   .sound = "open_door",
                   .clip = {DOOR, "anm_open_door"},
                   .room = {OpenWay("grm_coast_lighthouse_ext"), Opaque("spr_coast_lighthouseentrance_op"),
                            Erase("coast_door")}},
          EventRow{.event = "see_opendoor", .uses_up = true},
      }};
}
