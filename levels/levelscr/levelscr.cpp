// The replay level: one search or puzzle of the story, played again as its twin.
#include "levels/common/scenes/twin.hpp"
#include "levels/levelscr/scenes.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {
Chapter Replays() {
  Chapter replays{.level = "levelscr",
                  .progress_type = "scr",
                  .start_room = "",
                  .room_names = {},
                  .progress = {{"opn_mysteryroom", ""}},
                  .menu_rooms = {"rm_credits", "rm_achievements"}};
  for (auto& [scene, chapter] : REPLAY_SCENES) {
    std::string twin = scene + std::string(TWIN);
    AddTwin(replays.level, chapter, scene);
    replays.room_names.push_back(twin);
    if (GetObjectPrefix(scene) == "ho") replays.progress.push_back({"opn_" + GetObjectName(twin), twin});
    replays.progress.push_back({"win_" + GetObjectName(twin), twin});
  }
  replays.start_room = replays.room_names.at(0);
  return replays;
}

const LevelModule levelscr("levelscr", [](std::string_view parameter) {
  WidgetsAdd(ReplayWidgets());
  LevelLoad(Replays(), parameter);
  UpdatePerformanceMode();
  if (GetObjectPrefix(GetRecordedRoom()) != "ho") return;
  WidgetAdd(InterfaceWidget_BtnHint, 12);
  ButtonHintReload(ProgressCommon()["hinttimer"].Number());
});
}  // namespace
