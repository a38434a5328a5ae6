// The Great Book on its lectern. Three runes undo its clasp, and then it can be searched.
#include "levels/level1/rm_corridor/corridor_zones.hpp"
#include "shared/progress.hpp"

namespace {
// Builds the zone of the book. Three runes, in any order, undo the clasp and enable the way into
// the book room; winning there reveals the paper. The paper also appears from afar a little
// earlier, by a count that is checked whenever the room opens.
const std::string CLASP = "anm_folio_open";
std::string Afar(const std::string& part) { return "spr_corridor_folio_" + part; }

// "1" gives the item "rune1", the picture "spr_folio_rune_1" and, from afar,
// "spr_corridor_folio_rune1".
UseRow Rune(std::string number) {
  std::string rune = "spr_folio_rune_" + number;
  return {.item = "rune" + number,
          .sound = "use_rune1_corridor",
          .fits = {.picture = rune, .seconds = 0.5, .scale = 1.1},
          .room = {Reveal(Afar("rune" + number))}};
}

// Used twice: before the clasp's clip, so the runes do not hang in the air while it opens, and in
// .here for later visits.
void RunesGoWithClasp() { Set({"spr_folio_rune_1", "spr_folio_rune_2", "spr_folio_rune_3"}, {.alp = 0}); }

Act UndoClasp() {
  RunesGoWithClasp();
  co_await Clip(CLASP, "anm_open_lock");
}

// From afar one sees that the book lies open at its last leaf.
void ShowLastLeaf() {
  // With 11 things found the paper stays as it is; from 12 on it shows, even if the book room is
  // not yet won.
  constexpr int BEFORE_LAST_LEAF = 12;
  if (EventRecord("win_bookroom")["found"].Size() >= BEFORE_LAST_LEAF) Set(Afar("paper"), {.visible = true});
}

// Bound to the outermost place, because the paper belongs to the corridor's picture and must be
// right before the folio is opened.
struct LastLeaf {
  void Bind(Place& zone) const { zone.Outermost().Add({Hooks{.PreOpen = ShowLastLeaf}}); }
};
}  // namespace

Zone corridor::Folio() {
  return {.name = "folio",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "pentagrampart1", .room = {Erase(Afar("star"))}},
              PickRow{.item = "diamond",
                      .everywhere = {Plus("pendant")},
                      .room = {Erase(Afar("diamond"))},
                      .here = {Erase("anm_folio_diamond")}},
              PiecesRow{.pieces = {Rune("1"), Rune("2"), Rune("3")},
                        .sound = "lock_opens",
                        .play = UndoClasp,
                        .room = {Enable("gho_corridor_bookroom"), Reveal(Afar("openbook"))},
                        .here = {RunesGoWithClasp, LastFrame(CLASP, "anm_open_lock")},
                        .refusal = {{"xx_book", Plays(CLASP, "anm_hh_lock")}},
                        .refusal_texts = Numbered("bbt_folio_use_rune", 3)},
              LastLeaf{},
              EventRow{.event = "win_bookroom", .room = {Erase(Afar("amulet")), Reveal(Afar("paper"))}},
          }};
}
