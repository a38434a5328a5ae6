// The way into a puzzle scene, and the way out after its win.
#include "levels/common/puzzle/puzzle_scene.hpp"

#include "levels/common/help/map.hpp"
#include "levels/common/scenes/twin.hpp"
#include "platform/run/device.hpp"
#include "shared/names.hpp"

void PuzzleScene::Init() {
  table_ = Table();
  SetShortName(GetObjectName(Name()));
  Place& view = InitView(table_.music, table_.ambience, table_.rows);
  view.Follow(Event(), {.here = table_.here});
  if (IsReplay()) return InitPuzzle(LeaveTwin);

  InitPuzzle([this] { EndStory(); });
  view.Add(table_.story);
  if (!table_.from.empty()) LeadHintThrough(table_.from);
}

void PuzzleScene::PreOpen() {
  if (!table_.drag_mode) SetDragMode(false);
  LayOut();
  BarMapRooms(true);
  PlayScene::PreOpen();
}

void PuzzleScene::Open() {
  PlayScene::Open();
  if (!IsWon()) MiniGameShow();
  else if (!IsReplay()) EndStory();
}

void PuzzleScene::PreClose() {
  if (!table_.drag_mode) SetDragMode(true);
  MiniGameHide();
  PlayScene::PreClose();
}

void PuzzleScene::Close() {
  BarMapRooms(false);
  leaving_.reset();
  PlayScene::Close();
}

void PuzzleScene::BarMapRooms(bool barred) const {
  for (auto& room : table_.map_locks) BarMapRoom(room, barred);
}

Act PuzzleScene::EndStory() {
  if (table_.ending) co_await table_.ending();
  if (table_.exit.empty()) co_return;
  leaving_.emplace();
  GotoRoom("rm_" + table_.exit);
}
