// The secret dungeon. Marcus draws the guards away from the treasury; when I come back out of it, the Knight is there.
#include "levels/common/help/texts.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace secretdungeon {
namespace {
// Puts the room together from five zones and the scenes that change it for good. The distraction
// offers the gates and removes the first guards; get_relic shows the others and makes the Knight's
// scene due. That scene closes the gates and leaves a standing figure where the moving one was.
// From then on see_knight holds: the danger music returns on entering, and the flame blade leads
// to the fight.
const std::string GATES = "obj_secretdungeon_gates", GUARDS = "anm_secretdungeon_men2",
                  KNIGHT = "anm_secretdungeon_knight", STANDS = KNIGHT + "_stands", GRID = "spr_secretdungeon_grid_1",
                  NEAR = "vid_secretdungeon_knight", DANGER = "danger_moment_1_mus";

// The fades aren't awaited and run under the filmed scene, whose act is the one returned.
Act KnightComes() {
  Swap(GATES, KNIGHT);
  Animate(KNIGHT, Key::alp, {{0, 0}, {0.6, 1}});  // out of the shade
  // He is fully opaque at 0.6 seconds but reaches full color only at 1.3, so he shows first as a
  // dark shape.
  Animate(KNIGHT, Key::color_rgb, {{1.3, 1, EASE_BOTH}});
  return Watch({.animation = KNIGHT,
                .camera = {{.shift = {0, 0}, .until = 8.4, .zoom = 1, .film = NEAR}},
                .sound = "secretdungeon_knight",
                .subtitle = "sub_see_knight",
                .cues = {{2.7, DialogVideoSubtitleHide}}});  // with the shot in which he says it
}

// The scene brings this music itself, but only when it plays. On later visits the PreOpen hook has
// to start it.
void HeIsStillThere() {
  if (IsEventDone("see_knight")) PlayMusEnv(DANGER);
}

class SecretDungeon : public TableRoom {
  // GATES changes hands between the scenes: the first offers it, the second turns off its visible,
  // active and input. The flame blade's row needs see_knight, since there is nobody to fight
  // before; it enables the fight and goes there at once. Its kept_for names the use on the
  // skeletons, whose row names this one in return.
  RoomTable Table() override {
    return {.from = "firstfloor",
            .first_visit = [] { ShowBbt("bbt_phrase_after_opn_secretdungeon"); },
            .rows = {
                Ambience{"secretdungeon_env"},
                Idlers{{"anm_secretdungeon_men1", GUARDS}},
                CutScene{.name = "distractingmaneuver",
                         .due = CutScene::pressed,
                         .area = "obj_secretdungeon_clk",
                         .watch = Watches(
                             {.film = "vid_secretdungeon_distractingmaneuver", .sound = "secretdungeon_distraction"}),
                         .room = {Offer(GATES), Erase("anm_secretdungeon_men1"), Opaque(GRID)},
                         .here = {Shade("rm_secretdungeon", 1)},
                         .music = "danger2_mus",
                         .then = [] { KeyTaskAdd("sneak_treasury"); }},
                MagicBarrier(),
                LiftingGrid(),
                BloodDemon(),
                MysteriousDesign(),
                Basrelief(),
                EventRow{.event = "get_relic", .room = {Opaque(GUARDS)}},
                CutScene{.name = "knight",
                         .needs = {"get_relic"},
                         .watch = KnightComes,
                         .room = {Offer("obj_secretdungeon_use_flameblade"),
                                  Put(GATES, {.visible = false, .active = false, .input = false}),
                                  Put(GRID, {.alp = 0}), Reveal(STANDS), Erase(KNIGHT, NEAR)},
                         .music = DANGER},
                Hooks{.PreOpen = HeIsStillThere},
                UseRow{.item = "flameblade",
                       .event = "use_flameblade2",
                       .kept_for = "use_flameblade",
                       .look_alikes = {"relic"},
                       .needs = {"see_knight"},
                       .room = {Enable("gmg_secretdungeon_fightwithknight")},
                       .then = [] { GotoMg("fightwithknight"); },
                       .refusal = Refusal{}},
                Morph{"2_4"},
            }};
  }
};
// Made at start-up, this ties the class to the room's module path; nothing else here refers to the
// class.
const ModuleClass<SecretDungeon> room("levels/level2/rm_secretdungeon/rm_secretdungeon");
}  // namespace
}  // namespace secretdungeon
