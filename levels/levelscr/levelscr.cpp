// The replay level: one search or puzzle of the story, played again as its twin. A scene that has a class has its twin.
#include "levels/common/scenes/twin.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"

namespace {
const struct {
  std::string scene, chapter;
} SCENES[] = {
    {"ho_bookroom", "level1"},        {"ho_cabinetal", "level1"},
    {"ho_darkgrotto", "level1"},      {"ho_differences", "level2"},
    {"ho_ofcaptain", "levelext"},     {"ho_ofcarts", "level3"},
    {"ho_ofcave", "level3"},          {"ho_ofchest", "level2"},
    {"ho_offireplace", "level2"},     {"ho_ofhold", "levelext"},
    {"ho_ofhollow", "levelext"},      {"ho_ofroom", "levelext"},
    {"ho_ofshopwindow", "level3"},    {"ho_ofstoreroom", "level2"},
    {"ho_secretroom", "level3"},      {"ho_wheelhouse", "level1"},
    {"mg_carts", "level1"},           {"mg_entrering", "level3"},
    {"mg_fightwithknight", "level2"}, {"mg_fightwithpirate", "levelext"},
    {"mg_figured", "level1"},         {"mg_floor", "level2"},
    {"mg_journey", "level3"},         {"mg_ofchest_ext", "levelext"},
    {"mg_ofleaves", "level2"},        {"mg_oflighthouse", "levelext"},
    {"mg_ofwatch", "levelext"},       {"mg_removingcurse", "level3"},
    {"mg_swimin", "level1"},
};

Chapter Replays() {
  Chapter replays{.level = "levelscr",
                  .progress_type = "scr",
                  .start_room = "",
                  .room_names = {},
                  .progress = {{"opn_mysteryroom", ""}},
                  .menu_rooms = {"rm_credits", "rm_achievements"}};
  for (auto& [scene, chapter] : SCENES) {
    std::string twin = scene + std::string(TWIN);
    if (AddTwin(replays.level, chapter, scene)) replays.room_names.push_back(twin);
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
  if (GetObjectPrefix(GetRecordedRoom()) == "ho") WidgetAdd(InterfaceWidget_BtnHint, 12);
});
}  // namespace
