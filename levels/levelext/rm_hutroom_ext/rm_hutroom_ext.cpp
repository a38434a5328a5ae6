// Inside the pirates' hut: Ilvesa is tied to a chair, has a plan, and sends me out by the trapdoor.
#include "levels/common/help/texts.hpp"
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "levels/levelext/rm_hutroom_ext/stash_puzzle.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Builds the inside of the hut, from the captive's talk to the way down to the schooner. The talk
// gives the counter, the counter makes the stash's puzzle playable, the solved stash frees the
// trihedron, and the trihedron opens the hatch. WayAboard is a row of its own kind that adds
// further rows to the place and lets the hatch be used again later.
const std::string ROOM = "rm_hutroom_ext";

// The counter becomes tile 1 of the puzzle, whose saved tile starts at 1, so the first one left to
// turn is tile 2. The trihedron and the coin are enabled by the win, not by needs of their own.
Zone Stash() {
  return {.name = "stash",
          .rows = {
              UseRow{.item = "counter",
                     .play = Plays("anm_stash_use", "anm_use_tile"),
                     .room = {Erase("spr_hutroom_ext_stash_slot")},
                     .here = {Enable("obj_stash_mmg"), Reveal("anm_stash_tile_1"), Erase("anm_stash_use")},
                     .refusal = Refusal{}},
              PuzzleRow{.puzzle = StashPuzzle(),
                        .needs = {"use_counter"},
                        .lies_ready = false,
                        .hint = "obj_stash_mmg",
                        .room = {Erase("hutroom_ext_flap"), Reveal("spr_hutroom_ext_stash_op")},
                        .here = {Erase("obj_stash_state"), Reveal("anm_stash_open"), LastFrame("anm_stash_open"),
                                 Enable("spr_stash_trihedron", "spr_stash_collect2", "bbt_stash_inside")}},
              PickRow{.item = "trihedron", .room = {Erase("spr_hutroom_ext_stash_trihedron")}},
              Coin{.number = 28, .object = "spr_stash_collect2"},
          }};
}

// Started from the third line of her talk, so the sleeve moves while she speaks.
void ShakeOutSleeve() { PlayClip("anm_hutroom_ext_sleeve", "lifting1"); }

Act Escape() {
  // Runs on under the start of the film and leaves the room at 0, which is black. The PreOpen hook
  // in PiratesHut shades it to 1 again for who comes back.
  Animate(ROOM, Key::color_rgb, {{0, 1}, {1, 0}});
  Footage footage{.film = "vid_hutroom_ext_hideandswim"};
  co_await Watch(footage);
}

// The trapdoor is the only way from the woods to the schooner, so who comes back can go through it again.
struct WayAboard {
  // Static, so that it serves as a plain handler for both the trihedron and the hatch and holds on
  // to no row.
  static void GoDown() {
    Perform({.event = "see_hideandswim", .watch = Escape, .then = [] {
               ShowBbt("bbt_phrase_after_hideandswim");
               PlayMusEnv();
               if (!IsEventDone("see_leaving")) DialogVideoWidgetsHide();  // that is watched at once
               GotoRoom("rm_schooner");
             }});
  }
  // The event row takes the girl and her text away once the escape has been seen, and points the
  // hint at the hatch.
  void Bind(Place& place) const {
    const std::string HATCH = "grm_hutroom_ext_schooner";
    place.Add({UseRow{.item = "trihedron",
                      .sound = "",
                      .room = {OpenWay(HATCH), Erase("hutroom_ext_hatch"), Reveal("hutroom_ext_hatch_open")},
                      .then = GoDown},
               EventRow{.event = "see_hideandswim",
                        .room = {Erase("anm_hutroom_ext_girl", "bbt_hutroom_ext_ilvesa")},
                        .hint = HATCH}});
    // A later press on the hatch takes the same road as the first use of the trihedron, and so
    // also ends in rm_schooner.
    Set(HATCH, {.event_mdown = GoDown});
  }
};

// Runs after the talk, since the counter's own row needs see_illvesacaptive.
void FollowHerPlan() {
  Take("counter");
  KeyTaskAdd("free_ilvesa");
}

class PiratesHut : public TableRoom {
  RoomTable Table() override {
    // The scene waits for a press on the girl instead of starting by itself. Its name has a double
    // l, and the counter's needs must repeat that spelling.
    return {.from = "hutinwoods",
            .music = "danger_moment_1_mus",
            .first_visit = [] { ShowBbt("bbt_phrase_after_opn_hutroom_ext"); },
            .rows = {
                Ambience{"hutroom_env"},
                Hooks{.PreOpen = Shade(ROOM, 1)},
                CutScene{.name = "illvesacaptive",
                         .due = CutScene::pressed,
                         .watch = Talks("illvesacaptive",
                                        {{.character = "talk"}, {}, {.character = "get", .func_start = ShakeOutSleeve}},
                                        "anm_hutroom_ext_girl"),
                         .music = "danger1_mus",
                         .then = FollowHerPlan},
                PickRow{.item = "counter", .needs = {"see_illvesacaptive"}},
                Stash(),
                WayAboard{},
                Morph{"4_3"},
            }};
  }
};
const ModuleClass<PiratesHut> room("levels/levelext/rm_hutroom_ext/rm_hutroom_ext");
}  // namespace
