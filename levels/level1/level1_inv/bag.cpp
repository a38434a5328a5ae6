// Mother's satchel. Three petals open its lock's board, the board opens the satchel, a key the secret pocket.
#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/search/mini_search.hpp"
#include "levels/level1/level1_inv/bag_dots.hpp"
#include "levels/level1/level1_inv/level1_items.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Describes the satchel as a chain of rows: three petals open the lock, the solved board opens the
// bag, a search inside gives the furball, and the key opens the pocket with the last two items.
// The .needs of a row hold it back until its turn. The animations show a step as it happens, while
// .everywhere and .here list what remains of it, so a change to how OpenLock or OpenBag ends calls
// for the same change in the lists of its row.
const std::string BOARD = "obj_bag_mmg", POCKET = "anm_bag_pocket";
constexpr Point IN_THE_LOCK = {-94, 26}, IN_FRONT = {0, -42};
constexpr double BOARD_SCALE = 0.9;

// Keeps the petals alike in sound and movement; they differ only in the item, its picture in the
// lock and its picture in the bar.
UseRow Petal(std::string item, std::string picture, std::string picture_in_bar) {
  return {.item = item,
          .sound = "use_rosepart_bag",
          .fits = {.picture = picture, .from = {-20, -15}, .seconds = 0.6, .scale = 1.05, .held = 0.3},
          .everywhere = {Opaque(picture_in_bar)}};
}

// The petals turn out of their hollows, and the board comes out of the lock.
Act OpenLock() {
  Set("anm_bag_hh", {.alp = 0});
  Set("spr_bag_close1", {.alp = 1});
  co_await Clip("anm_bag_open_mmg", "anm_open_mmg");
  // Until 0.6 the board waits in the lock, without size and invisible; from 0.6 to 0.9 it moves,
  // grows and appears at once. All three tracks end together, so awaiting the last is enough.
  Animate(BOARD, Key::pos_xy, {{0, IN_THE_LOCK}, {0.6, IN_THE_LOCK}, {0.9, IN_FRONT}});
  Animate(BOARD, Key::scale_xy, {{0, 0}, {0.6, 0}, {0.9, BOARD_SCALE}});
  co_await Moved(BOARD, Key::alp, At{0, 0}, At{0.6, 0}, At{0.9, 1});
}

Act OpenBag() {
  PlayAudio("sfx", "win_mmg");
  // The way of OpenLock backwards: the solved board stands still until 0.3 and is back in the lock
  // at 0.6.
  Animate(BOARD, Key::scale_xy, {{0, BOARD_SCALE}, {0.3, BOARD_SCALE}, {0.6, 0}});
  Animate(BOARD, Key::pos_xy, {{0, IN_FRONT}, {0.3, IN_FRONT}, {0.6, IN_THE_LOCK}});
  co_await Moved(BOARD, Key::alp, At{0, 1}, At{0.3, 1}, At{0.6, 0});
  // The pictures change only when the board is out of sight, and before the clip that opens the
  // bag begins.
  Set("obj_bag_open1", {.alp = 1});
  Set("obj_bag_close1", {.alp = 0});
  PlayAudio("sfx", "open_bag");
  co_await Clip("anm_bag_open_bag", "anm_open_bag");
}

void PartFromBag() {
  // Both items call this, and they can be taken in either order; the words come only when neither
  // is left.
  if (AllDone({"get_blackheart", "get_matches"})) ShowBbt("bbt_deploy_inv_bag_after");
}
}  // namespace

// The search and the key both wait for win_bag_mg, so in this table neither holds back the other,
// while the blackheart and the matches wait for use_key. Two petals out of three don't start the
// board, since it needs all of them.
Holder level1::Bag() {
  // Later rows take back what earlier ones set: the petals show BOARD and switch off obj_bag_use,
  // then the puzzle erases the board and switches obj_bag_use on again. Applied the other way
  // round, they would leave the open bag without input.
  return {.name = "bag",
          .has_more = WhilePiecesWait({"rosepart", "tulippart", "chamomilepart"}),
          .rows = {
              PiecesRow{.pieces = {Petal("rosepart", "spr_bag_parts_rose", "inv_bag_basis_rose"),
                                   Petal("tulippart", "spr_bag_parts_tulip", "inv_bag_basis_tulip"),
                                   Petal("chamomilepart", "spr_bag_parts_chamomile_1", "inv_bag_basis_chamomile")},
                        .target = "obj_bag_use_parts",
                        .sound = "metal_open_mech_tin",
                        .play = OpenLock,
                        .everywhere = {Reveal("inv_bag_basis2")},
                        .here = {Erase("anm_bag_hh"), Put("obj_bag_use", {.input = false}), Opaque("spr_bag_close1"),
                                 LastFrame("anm_bag_open_mmg"), Put(BOARD, {.alp = 1, .input = true})},
                        .then = Tip("tutorial_page_10"),
                        .refusal = {{.sound = "xx_bag", .play = Plays("anm_bag_hh", "anm_hh")}},
                        .refusal_texts = Numbered("bbt_deploy_inv_bag_use_parts", 3)},
              PuzzleRow{.puzzle = BagDots(OpenBag),
                        .needs = {"use_rosepart", "use_tulippart", "use_chamomilepart"},
                        .everywhere = {Erase("inv_bag_basis"), Opaque("inv_bag_basis2")},
                        .here = {Erase(BOARD, "obj_bag_close1"), Put({"obj_bag_use", "obj_bag_ho"}, {.input = true}),
                                 Opaque("obj_bag_open1"), LastFrame("anm_bag_open_bag")}},
              SearchRow{.needs = {"win_bag_mg"},
                        .list_at = {424, 0},
                        .column = true,
                        .things = "spr_bag_ho_",
                        .tutorial = "tutorial_page_13",
                        .tasks = PlainTasks({"obj_1", "obj_2", "obj_3", "obj_4", "obj_5"}),
                        .everywhere = {Give("furball", "spr_bag_win"), Erase("inv_bag_ho"), NoPlus("bag")},
                        .here = {Erase("spr_bag_wool")}},
              UseRow{.item = "key",
                     .needs = {"win_bag_mg"},
                     .clip = {POCKET, "anm_open_pocket"},
                     .everywhere = {Opaque("inv_bag_basis2_open")},
                     .here = {Put("obj_bag_close2", {.input = true}), Enable("spr_bag_blackheart", "spr_bag_matches")},
                     .refusal = {{"xx_bag1", Plays(POCKET, "anm_hh_pocket")}}},
              ReactionRow{"key", "obj_bag_use_key"},  // before its turn it goes back without a word
              PickRow{.item = "blackheart",
                      .needs = {"use_key"},
                      .everywhere = {Erase("inv_bag_blackhead")},
                      .then = PartFromBag},
              // With oil in it, or oil at hand, the lamp can use the matches.
              PickRow{.item = "matches",
                      .needs = {"use_key"},
                      .everywhere = {Erase("inv_bag_matches"), IfDone("get_fuelflask", {Plus("lamp")})},
                      .then = PartFromBag},
          }};
}
