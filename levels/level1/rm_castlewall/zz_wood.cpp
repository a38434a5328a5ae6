// The woodpile, taller than its close-up: a sign lies on top, and at its foot a stone plate hides the cabinet's key.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/rooms/two_views.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"
#include "levels/level1/rm_castlewall/wood_puzzle.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"

namespace {
// Builds the zone of the woodpile, which is shown in two views. The top gives the bat sign to the
// cat or to the hand; the foot has the plate that the moon sign opens, then the puzzle, then the
// cabinet's key. Welcome listens to drops made in the room and turns to the view where the item is
// wanted. The two halves do not depend on each other.
const std::string ON_TOP = "obj_wood_use_pet", CAT = "anm_wood_use_cat", LOGS = "anm_wood_clk_wood",
                  PLATE = "anm_wood_open_plate", STILL_PLATE = "spr_wood_plate", STACK = "obj_wood_mmg";
std::string Afar(const std::string& part) { return "spr_castlewall_wood_" + part; }

// Each view lists the events that belong to it: moon sign and key below, cat and bat sign above.
// The second view counts until the bat sign is taken.
const TwoViews VIEWS{.zone = "wood",
                     .second_y = 500,
                     .first = {"use_moonsign", "get_cabinetkey"},
                     .second = {"use_pet2", "get_batsign"},
                     .until = "get_batsign"};

// Who comes with the cat or the moon sign in hand is shown its place.
struct Welcome {
  // The handler keeps a reference to the zone, so the zone has to outlive it. It looks at hits on
  // the woodpile in the outermost place, that is, at drops made before the close-up is open.
  void Bind(Place& zone) const {
    zone.OnDrop([&zone](std::string_view operation) {
      // The cat turns the view only between two events: after the movement behind the window is
      // seen, and before the cat has been used here.
      bool comes = operation == "use_pet" && zone.Outermost().IsHit(PET_USE_OBJ, "gzz_castlewall_wood");
      if (comes && IsEventDone("see_movementbehindwindow") && !IsEventDone("use_pet2")) VIEWS.Show(2);
      if (operation == "use_moonsign" && zone.Outermost().IsHit("inv_moonsign", "gzz_castlewall_wood")) VIEWS.Show(1);
      // False even when a view was shown: the handler only turns the view and leaves the drop
      // itself to the others.
      return false;
    });
    // The cursor is chosen at each opening, since the cat may have joined between two visits.
    zone.Add({Hooks{.PreOpen = [] { CursorOver(ON_TOP, HasPet() ? CURSOR_USE : CURSOR_HAND); }}});
  }
};

// STILL_PLATE is shaken in place of PLATE, which is hidden meanwhile and brought back at the end.
// The Show is held in a local so that it lives until its act is over.
Act Knock() {
  Set(STILL_PLATE, {.alp = 1});
  Set(PLATE, {.alp = 0});
  Show wobble = Shakes(STILL_PLATE, {0.5, -0.3}, 1.003);
  co_await wobble();
  Set(STILL_PLATE, {.alp = 0});
  Set(PLATE, {.alp = 1});
}

Act OpenPlate() {
  co_await Clip(PLATE, "moon");
  // The stack comes out of the opened plate: it waits at this point until 0.3 and reaches 0 at
  // 0.6. Opacity and scale keep the same times, 0 until 0.3 and 1 at 0.6, so awaiting the move
  // alone covers all three. The row's .here sets the same end values.
  Point from = PositionOf(PLATE + "2");
  for (Key key : {Key::alp, Key::scale_xy}) Animate(STACK, key, {{0, 0}, {0.3, 0}, {0.6, 1}});
  co_await Moved(STACK, Key::pos_xy, At{0, from}, At{0.3, from}, At{0.6, 0});
}
}  // namespace

// The cat's and the hand's pictures exclude each other: each way conceals the other's before it
// plays, and .here erases both.
Zone castlewall::Wood() {
  return {
      .name = "wood",
      .frame = UNDER_FRAME,
      .rows = {
          Coin{5},
          VIEWS,
          Welcome{},
          PetRow{.number = 2,
                 .gate_needs = {"see_movementbehindwindow"},
                 .by_cat = {.play = Plays(CAT, "DoAnim"), .before = {Conceal(LOGS), Reveal(CAT)}},
                 .by_hand = {.area = ON_TOP,
                             .sound = "wood_stress",
                             .play = Plays(LOGS, "itemget"),
                             .before = {Conceal(CAT), Reveal(LOGS)}},
                 .detour = {"obj_wood_use_pet_bot", [] { return VIEWS.Scroll(); }},
                 .here = {Enable("spr_wood_batsign"), Erase(CAT, LOGS, "obj_wood_use_pet_bot")},
                 .then = Takes("batsign"),
                 .refusal = Refusal{}},
          PickRow{.item = "batsign", .room = {Erase(Afar("wings"))}},
          UseRow{.item = "moonsign",
                 .look_alikes = {"fangs"},
                 .play = OpenPlate,
                 .room = {Opaque("spr_castlewall_moon"), Erase(Afar("stone")), Opaque(Afar("stone_2"))},
                 .here = {Erase(PLATE, "obj_wood_clk_moonsign"), LastFrame(PLATE + "1"),
                          Put(STACK, {.pos_x = 0, .pos_y = 0, .scale_x = 1, .scale_y = 1, .alp = 1, .input = true})},
                 .refusal = {{"xx_stone_plate_smal", Knock}}},
          PuzzleRow{.puzzle = WoodPuzzle(),
                    .needs = {"use_moonsign"},
                    .room = {Erase(Afar("cover"))},
                    .here = {Erase(STACK, PLATE + "2"), Enable("spr_wood_cabinetkey")}},
          PickRow{.item = "cabinetkey", .room = {Erase(Afar("key"))}},
      }};
}
