// The corridor behind the window. I overhear what is planned for Damien, and every door between us is locked.
#include "levels/level1/rm_corridor/corridor_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/sound/audio.hpp"

namespace corridor {
namespace {
// Builds the corridor's room table: its scenes, its five zones and its extras. The overheard scene
// comes first, and the look at the hall door waits for it and adds the task. For the tower and the
// throne hall, using the sign in the zone opens the close-up, and a scene here then plays the door
// from afar and opens the way.
const std::string DOOR = "anm_corridor_halldoor_open", HATCH = "anm_corridor_tower_open";

// The camera is started, not awaited, so the waits must follow its own times: 1.4 until it is at
// the door, then the sound, then the time of its way back. Both waits read the Camera, so a
// changed time needs no second edit.
Act LookAtHallDoor() {
  const Camera TO_THE_DOOR{.shift = {51, -1}, .until = 1.4};
  StartCamera(TO_THE_DOOR);
  co_await Wait(TO_THE_DOOR.until);
  PlayAudio("sfx", "zoomout");
  co_await Wait(TO_THE_DOOR.back);
}

// HATCH is revealed by the hatch's own zone when the prisoner's sign is used; the tower scene
// relies on that to have something to play.
class Corridor : public TableRoom {
  RoomTable Table() override {
    return {.from = "castlewall",
            .rows = {
                Ambience{"corridor_env"},
                CutScene{.name = "overheardinstructions",
                         .dawn = {{0, 1}},
                         .watch = Watches({.film = "vid_corridor_overheardinstructions"}),
                         .comment = "",
                         .music = "danger3_mus",
                         .ambience = ""},
                CutScene{.name = "corridor_zoom",
                         .needs = {"see_overheardinstructions"},
                         .sound = "zoomin",
                         .play = LookAtHallDoor,
                         .comment = "bbt_phrase_after_overheardinstructions",
                         .then = [] { KeyTaskAdd("go_thronehall"); }},
                HatchToTower(),
                CutScene{.name = "corridor_tower",
                         .needs = {"use_prisonersign"},
                         .clip = {HATCH, "anm_open_tower"},
                         .room = {OpenWay("grm_corridor_tower")}},
                HallDoor(),
                CutScene{.name = "corridor_open",
                         .needs = {"use_rulersign"},
                         .sound = "open_hatch",
                         .clip = {DOOR, "anm_open_thronehall"},
                         .room = {OpenWay("grm_corridor_thronehall")}},
                Folio(),
                HighCabinet(),
                Triptych(),
                Keepsake{"1_1"},
                Morph{"1_7"},
            }};
  }
};
// Nothing here reads this constant; constructing it ties the class to the room's path.
const ModuleClass<Corridor> room("levels/level1/rm_corridor/rm_corridor");
}  // namespace
}  // namespace corridor
