// The tower, where Osric sleeps in his coffin and Marcus keeps watch over what he can still remember.
#include "levels/level1/rm_tower/tower_zones.hpp"
#include "shared/progress.hpp"

namespace tower {
namespace {
// Lists the tower's rows: a first cut scene that brings the talk and the pendant, a second that
// needs the first to be seen and leaves the coffin clickable, then the zones and finds. Three
// clips follow one another as the story moves on: EMPTY after the first scene, CLIMBING during the
// second, COFFIN from then on.
const std::string EMPTY = "anm_tower_empty", CLIMBING = "anm_tower_climbs", COFFIN = "anm_tower_coffin";

Act MeetMarcus() {
  Footage osric{.film = "vid_hutroom_evilappearance", .sound = "tower_evilappearance", .hushes = false};
  co_await Watch(osric);
  // Stands between the two awaits, so the clip appears once the film has run and is there while
  // the talk goes on.
  Set(EMPTY, {.visible = true});
  std::vector<Phrase> phrases{{.character = "hush"}, {.character = "talk"}, {.character = "get"}};
  co_await Talk("oldcouncellor", phrases);
}

// At the third visit, and at every second one after it.
void StartleCrows() {
  Value& state = EventRecord("opn_tower")["state"];
  // Taken before the state moves on. Anything but 1 turns into 1, so five visits find the state
  // unset, 1, 2, 1, 2, and the crows fly on the third and the fifth.
  bool fly = state == 2;
  state = state == 1 ? 2 : 1;
  if (fly) PlayClip("anm_tower_crows", "crows");
}

class Tower : public TableRoom {
  RoomTable Table() override {
    return {.from = "corridor",
            .rows = {
                Ambience{"tower_env"},
                CutScene{.name = "evilappearance",
                         .watch = MeetMarcus,
                         .everywhere = {Give("pendant", "spr_tower_pendant")},
                         .room = {Reveal(EMPTY)},
                         .comment = "bbt_phrase_after_oldcouncellor",
                         .music = "tention1_mus"},
                CutScene{.name = "evilsleep",
                         .needs = {"see_evilappearance"},
                         .sound = "see_evilsleep",
                         .play = StandsIn(CLIMBING, "climbs", {EMPTY}),
                         .room = {Erase(CLIMBING, EMPTY), Reveal(COFFIN), Enable("obj_tower_clk_coffin")},
                         .then = Put(COFFIN, {.frame = 0})},
                Hooks{.Open = StartleCrows},
                RemarkRow{"obj_tower_clk_coffin",
                          {.sound = "xx_wood_hide", .play = Plays(COFFIN, "knock"), .text = "bbt_tower_coffin"}},
                Figurines(),
                Armor(),
                CouncillorsTable(),
                Keepsake{"1_3"},
                Morph{"1_6"},
            }};
  }
};
const ModuleClass<Tower> room("levels/level1/rm_tower/rm_tower");
}  // namespace
}  // namespace tower
