// The menu level, in which the program begins and to which every chapter returns.
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/widget.hpp"

namespace {
// The first menu of a run says in the log which version this is.
void ProjectSet() {
  if (!MenuParameter().empty()) return;
  const std::string LINE(92, '*');
  Log(LINE);
  Log("Project < " + String("window_title_ce") + " > version: " + Config("version") + " ( " +
      (IsCheatBuild() ? "CHEATER" : "NONE") + " ).");
  Log(LINE);
}

const LevelModule menu("menu", [](std::string_view parameter) {
  WidgetsAdd(MenuWidgets());
  MenuLoad(parameter, {"rm_intro", "rm_obb", "rm_menu", "rm_moregames", "rm_credits", "rm_sequel", "rm_extra",
                       "rm_achievements", "rm_collectibles2", "rm_collectibles", "rm_mysteryroom"});
  UpdatePerformanceMode();
  ProjectSet();
  CheaterReset();
});
}  // namespace
