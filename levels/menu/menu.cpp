// The menu level, in which the program begins and to which every chapter returns.
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/widget.hpp"

namespace {
const LevelModule menu("menu", [](std::string_view parameter) {
  WidgetsAdd(MenuWidgets());
  MenuLoad(parameter, {"rm_intro", "rm_obb", "rm_menu", "rm_moregames", "rm_credits", "rm_sequel", "rm_extra",
                       "rm_achievements", "rm_collectibles2", "rm_collectibles", "rm_mysteryroom"});
  UpdatePerformanceMode();
  ProjectSet();
});
}  // namespace
