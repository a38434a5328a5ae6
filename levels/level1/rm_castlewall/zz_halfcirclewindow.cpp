// The half-moon window, high in the wall. A well-thrown hook makes it the way in.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"
#include "levels/level1/rm_castlewall/window_puzzle.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Only who has seen the movement behind the window has the task.
void HookHolds() {
  if (IsEventDone("see_movementbehindwindow")) KeyTaskDone("inside_castle");
  PlayAudio("sfx", "win_mmg");
}
}  // namespace

Zone castlewall::HalfCircleWindow() {
  return {.name = "halfcirclewindow",
          .rows = {
              UseRow{.item = "hookonchain", .here = {Enable("obj_halfcirclewindow_click")}},
              PuzzleRow{.puzzle = WindowPuzzle(),
                        .needs = {"use_hookonchain"},
                        .room = {OpenWay("grm_castlewall_corridor"), Reveal("anm_castlewall_chain")},
                        .then = HookHolds},
          }};
}
