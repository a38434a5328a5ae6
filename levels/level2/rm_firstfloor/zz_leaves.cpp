// The Panel of Leaves. With its three missing leaves it is a puzzle.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

namespace {
// Lists the steps from a panel with gaps to an opened one. The three leaves offer the gate to the
// puzzle, win_ofleaves shows the door open, and get_prisonersmark takes the gate away. The gate
// thus outlasts the win, for as long as the item behind it hasn't been taken.
const std::string PUZZLE_GATE = "gmg_firstfloor_ofleaves";
std::string Afar(const std::string& part) { return "spr_firstfloor_leaves_" + part; }

Act FitLeaf(std::string leaf, std::string patch) {
  constexpr Point FROM{25, 5};
  // This act isn't awaited, so the leaf doesn't wait for its patch. Both come from the same
  // offset, and the caller waits for the leaf's act.
  FitIn({patch, FROM});
  return FitIn({leaf, FROM});
}

// The patch names don't follow one pattern: leaf 2 lies over spr_leaves_path1, the others over
// patch2 and patch3. So the ending is passed in whole.
UseRow Leaf(std::string number, std::string under, std::string from_afar) {
  std::string leaf = "spr_leaves_amulet" + number, patch = "spr_leaves_" + under;
  // The play lambda must capture by value, since it runs after Leaf has returned and its local
  // names are gone.
  return {.item = "leafpart" + number,
          .sound = "use_leafpart3_firstfloor",
          .play = [=] { return FitLeaf(leaf, patch); },
          .room = {Reveal(Afar(from_afar))},
          .here = {Opaque(leaf, patch)}};
}
}  // namespace

Zone firstfloor::Leaves() {
  return {.name = "leaves",
          .rows = {
              PickRow{.item = "fleurdelis", .room = {Erase(Afar("amulet"))}},
              PiecesRow{.pieces = {Leaf("1", "patch2", "cup"), Leaf("2", "path1", "fangs"), Leaf("3", "patch3", "bat")},
                        .room = {Offer(PUZZLE_GATE)},
                        .here = {Erase("bbt_leaves_use_leafpart", "bbt_leaves_door")},
                        .refusal = {{.sound = "xx_metal_touch",
                                     .play = Plays("anm_leaves_hh", "func_4669"),
                                     .text = "bbt_leaves_use_leafpart"}}},
              EventRow{.event = "win_ofleaves",
                       .room = {Erase("firstfloor_leaves_door"), Reveal(Afar("open"), Afar("sorted"))}},
              EventRow{.event = "get_prisonersmark", .room = {Erase(PUZZLE_GATE, Afar("item"))}},
          }};
}
