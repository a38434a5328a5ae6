// The harbour across the bay, still golden and empty. Marcus tells me to find a ship.
#include "levels/level3/rm_harbor/harbor_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace harbor {
namespace {
// Lays out the harbour as one table of rows: scenes, the five zones and single events. Marcus
// appears on entering; his instructions need that scene's event, wait for a press and end by
// adding the key task "get_on_board". The zones come from functions of their own, and the scene
// that opens the way to the smithy stands among them and waits for "win_entrering". The event rows
// after the shop change what is seen of the ship and the castle once events such as "opn_ship" or
// "win_journey" are done.
const std::string MARCUS = "anm_harbor_marcus", COMING = "anm_harbor_marcus_appear",
                  EAGLE = "anm_harbor_eagleanimation", SMITHY_DOOR = "anm_harbor_smithyentrance_open_door";

// Talk, swap and vanishing follow one another, because each co_await holds back the lines after
// it. Three phrases go in, and only the first names a character animation; the other two keep the
// defaults.
Act HearMarcus() {
  std::vector<Phrase> phrases{{.character = "talk"}, {}, {}};
  co_await Talk("marcusinstructions", phrases, MARCUS);
  // Taken after the talk, so this lock does not cover the phrases. As a local it lasts until the
  // coroutine ends, and so also through the awaited clip.
  Locked input;
  PlayAudio("sfx", "anim_markus");
  Swap(MARCUS, COMING);
  co_await Clip(COMING, "marcus_disapperas");
}

// Rows are tied together by strings: the scene "marcus_appear" is waited for as
// "see_marcus_appear", so renaming a scene means changing each .needs that mentions it. COMING
// serves both for his arrival and for his leaving, which is why the first scene only conceals it
// and the second erases it along with MARCUS.
class Harbor : public TableRoom {
  RoomTable Table() override {
    return {.music = "danger_moment_1_mus",
            .map_time = "part2",
            .rows = {
                Ambience{"harbor_env"},
                CutScene{.name = "marcus_appear",
                         .due = CutScene::entering,
                         .sound = "anim_markus",
                         .play = Plays(COMING, "marcus"),
                         .room = {Conceal(COMING), Reveal(MARCUS)},
                         .comment = "bbt_phrase_after_floatingaway"},
                CutScene{.name = "marcusinstructions",
                         .needs = {"see_marcus_appear"},
                         .due = CutScene::pressed,
                         .cursor = CURSOR_DIALOG_CHARACTER,
                         .watch = HearMarcus,
                         .room = {Erase(MARCUS, COMING, "bbt_harbor_marcus_first")},
                         .music = "danger1_mus",
                         .then = [] { KeyTaskAdd("get_on_board"); }},
                StatueBase(),
                StoreDoor(),
                SmithyEntrance(),
                CutScene{.name = "smithyentrances_open",
                         .needs = {"win_entrering"},
                         .due = CutScene::entering,
                         .sound = "open_door",
                         .clip = {SMITHY_DOOR, "DoAnim"},
                         .room = {OpenWay("grm_harbor_smithy")}},
                WeedyWall(),
                Shop(),
                // What is seen of the ship from here.
                EventRow{.event = "opn_ship", .room = {Opaque(EAGLE)}},
                EventRow{.event = "use_sleepingpotionpulverizer", .room = {Erase(EAGLE)}},
                EventRow{.event = "get_druidsymbol1", .room = {Erase("spr_harbor_ship_object")}},
                EventRow{.event = "win_journey", .room = {Reveal("obj_harbor_ablaze"), Erase("bbt_harbor_castle")}},
                Keepsake{"3_1"},
                Morph{"3_2"},
            }};
  }
};
const ModuleClass<Harbor> room("levels/level3/rm_harbor/rm_harbor");
}  // namespace
}  // namespace harbor
