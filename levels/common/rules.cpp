// The game's answers at the framework's fixed points.
#include "shared/rules.hpp"

#include "levels/common/chapters.hpp"
#include "levels/common/help/hints.hpp"
#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "levels/common/ways/gate_lights.hpp"
#include "levels/common/ways/sparkles.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/start_options.hpp"

namespace {
constexpr double ZONE_TAP_TIME = 0.5;
PerLevel<bool> follows_game_mode;

// Where places to look at aren't to be given away, their gates can't be seen. They can still be pressed.
void ShowGates(const std::string& module) {
  std::string room = GetObjectName(StoryName(module));
  bool shown = CustomSwitch("sparkle_area");
  std::vector<std::string> sparkling{module};
  for (auto& gate : Children("obj_" + room + "_gates")) {
    if (!Get(gate).inputhidden) continue;
    Set(gate, {.visible = shown});
    if (GetObjectPrefix(gate) == "gzz") sparkling.push_back("zz_" + gate.substr(("gzz_" + room + "_").size()));
  }
  TurnChildGfx(sparkling, module, shown);
}

void FollowGameMode() {
  if (std::exchange(*follows_game_mode, true)) return;
  for (auto& module : GetChapter().room_names)
    if (Exists("obj_" + GetObjectName(module) + "_gates"))
      AddSubscriber(
          "update_game_mode_" + GetObjectName(module), [module] { ShowGates(module); }, module);
}
}  // namespace

void rules::Init() {
  LoadStandardCursors();
  InitAchievements();
  InitCollections();
  for (int key = 0; auto& chapter : CHAPTERS) SetCheaterKeyF(++key, chapter.level, "", chapter.first_room);
}

void rules::ProfileInit() {
  InitAchievements();
  InitCollections();
}

void rules::ProgressReset(std::string_view type, bool restart) {
  Value& common = ProgressCommon(type);
  common["diary"] = {{"pages", Value::List()}, {"current", 0}, {"max", 0}};
  common["chapter"] = type == "ext" ? "levelext" : type == "scr" ? "levelscr" : "level1";
  Root().Erase("see_tutorial");
  if (type == "std" && restart) CountHardModeAnew();
}

void rules::GotoRoom(std::string_view room) {
  GrmLightOn(room);
  VideoResizeInRoom(room);
  Send("Command_Level_ResetZoomHO");
  Scale(true, room);
  PopupHide();
  DeleteHintFx();
}

void rules::GotoSubRoom() {
  Send("Command_Level_ResetZoomHO");
  TapDown(ZONE_TAP_TIME);
  Scale(false);
  PopupHide();
  DeleteHintFx();
}

void rules::CloseSubRoom() {
  TapDown(ZONE_TAP_TIME);
  Scale(true);
  PopupHide();
}

void rules::UpdateGameMode(int mode) {
  CountHardMode(mode);
  if (!IsInMenu()) {
    FollowGameMode();
    for (auto& module : GetChapter().room_names) CallEventHandler("update_game_mode_" + GetObjectName(module));
  }
  CallEventHandler("update_game_mode_inv_deploy");
  ChangeDifficultUpdateGameMode(mode == CASUAL ? "casual" : "hard");
}

void rules::EnterCredits() { EnterBonusRm("rm_credits"); }

// What hint and skip still have to wait, and how long was played, goes into the save.
void rules::ApplicationClose() {
  VolumeFadingOff();
  if (IsInMenu()) return;
  if (Puzzle* puzzle = CurrentPuzzle()) {
    puzzle->KeepSkipShare();
    Log("save skip for < " + puzzle->Event() + " > =  " + NumberText(ButtonSkipGetTime()));
  }
  PassingStop();
  if (!Exists(InterfaceWidget_BtnHint.name)) return;  // the replay of a puzzle has none
  ProgressCommon()["hinttimer"] = ButtonHintGetTime();
  Log("Save HINT = " + NumberText(ButtonHintGetTime()));
}
