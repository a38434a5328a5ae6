// The first floor, where I hear Alessandra give her order. Three ways lead on from it, and all are shut.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"

namespace firstfloor {
namespace {
// Declares the first floor as one table, with six zones from other files and the scenes that open
// its ways. The order scene comes first and adds the task descend_dungeon. After win_floor the
// slabs sink and the way to the secret dungeon opens, and after use_flameblade the large door
// does. The task is closed by a hook when the room opens, not by the scene of the slabs.
const std::string STAIRWAY = "vid_firstfloor_floorplate_stairway", DOOR = "anm_firstfloor_door";

// The camera is not awaited, so it moves on under the film, which starts 0.3 seconds after it. The
// last wait holds the picture for 0.7 seconds before the scene can end.
Act SlabsSinkIntoStairs() {
  StartCamera({.shift = {-380, -538}, .until = 2.8, .zoom = 1.7, .back = 0.4});
  co_await Wait(0.3);
  co_await Film(STAIRWAY);
  co_await Wait(0.7);
}

void SeeThatTheWayIsFound() {
  // The order of the two questions matters: before win_floor is done FirstTime is not asked at
  // all, so an early visit cannot use it up.
  if (IsEventDone("win_floor") && FirstTime("opn_firstfloor", "state")) KeyTaskDone("descend_dungeon");
}

class FirstFloor : public TableRoom {
  RoomTable Table() override {
    // Both opening scenes end by giving a still picture for the moving one: the open floor or door
    // is revealed, and the film or clip that showed it opening is erased.
    return {.from = "castleyard",
            .rows = {
                CutScene{.name = "orderofalessandra",
                         .dawn = {{0, 1}},
                         .watch = Watches(
                             {.film = "vid_firstfloor_orderofalessandra", .sound = "firstfloor_alessandrasorder"}),
                         .music = "danger3_mus",
                         .then = [] { KeyTaskAdd("descend_dungeon"); }},
                Ambience{.sound = "firstfloor_env", .needs = {"see_orderofalessandra"}},
                Idlers{{"anm_firstfloor_skeletons", "anm_floorplate_light", "anm_servicedoor_light", "anm_leaves_light",
                        "anm_brushes_light", "anm_emblem_back"}},
                FloorPlate(),
                Hooks{.PreOpen = SeeThatTheWayIsFound},
                CutScene{.name = "opn_secretdungeon",
                         .needs = {"win_floor"},
                         .sound = "move_stone_plate",
                         .play = SlabsSinkIntoStairs,
                         .room = {OpenWay("grm_firstfloor_secretdungeon"),
                                  Reveal("spr_firstfloor_floorplate_open_basement"), Erase(STAIRWAY)},
                         .comment = ""},  // the line of its name is for who has gone down
                ServiceDoor(),
                Leaves(),
                Brushes(),
                Emblem(),
                Guards(),
                CutScene{.name = "firstfloor_door",
                         .needs = {"use_flameblade"},
                         .sound = "door_open_large",
                         .play = Plays(DOOR, "door"),
                         .room = {Reveal("obj_firstfloor_leaves_open"), Erase(DOOR)}},
                Morph{"2_3"},
            }};
  }
};
const ModuleClass<FirstFloor> room("levels/level2/rm_firstfloor/rm_firstfloor");
}  // namespace
}  // namespace firstfloor
