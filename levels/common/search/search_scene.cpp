// What all hidden-object scenes do.
#include "levels/common/search/search_scene.hpp"

#include "levels/common/help/hints.hpp"
#include "levels/common/search/finds.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

SearchScene::SearchScene(SearchTable table) : table_(std::move(table)) {
  for (auto& task : table_.tasks)
    if (task.hint.empty()) task.hint = {{.objects = {Object("spr", task.name)}}};
}

std::string SearchScene::Object(std::string_view prefix, std::string_view rest) const {
  return std::string(prefix) + "_" + table_.name + "_" + std::string(rest);
}
bool SearchScene::IsFound(std::string_view task) const { return HoTaskIsFound(table_.name, Object("spr", task)); }
Value& SearchScene::Record() const { return EventRecord("win_" + table_.name); }

void SearchScene::Init() {
  std::string scene = "ho_" + table_.name, won = "win_" + table_.name;
  GetChapter().exitroom[scene] = "rm_" + table_.room;
  HintRows()[won] = {.type = HintRow::win,
                     .room = "rm_" + table_.room,
                     .zz = scene,
                     .zz_gate = "gho_" + table_.room + "_" + table_.name};
  for (auto& task : table_.tasks)
    Set(Object("spr", task.name), {.event_mdown = [this, &task] {
          if (HoTaskFind(Object("spr", task.name), task.name)) Found(task.name);
        }});
  AddSubscriber(won, [this, won] {
    if (IsEventDone(won) && !table_.reward.empty()) InventoryItemAdd(table_.reward, Object("spr", "win"));
  });
  AddSubscriber(
      won,
      [this, won] {
        if (!IsEventStart(won)) return;
        ProcessHoStart(table_.name);
        Restore();
      },
      scene);
}

void SearchScene::PreOpen() {
  std::string opened = "opn_" + table_.name;
  if (!IsEventDone(opened)) {
    InitHo(table_.name);
    SetEventDone(opened);
    FirstVisit();
  }
  TaskPanelShow(table_.tasks);
  if (Exists(Object("obj", "taskpanel"))) TaskPanelHideTextPanel(table_.name);
  PlayMusEnv("ho_mus", true);
  EnvPlay(table_.ambience, 1);
}

void SearchScene::PreClose() { TaskPanelHide(); }

void SearchScene::Close() {
  PlayMusEnv();
  TaskPanelShowTextPanel(table_.name);
}
