// Search lists: the task panel of a hidden-object scene, and the small panel of a search in a zone or a close-up.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

struct HintGroup {
  std::vector<std::string> objects;
  std::string subroom{};  // the zone or close-up in which they lie
};
struct TaskRow {
  std::string name;
  int count = 1;        // still to find
  bool marked = false;  // waits for an action before it can be found
  bool listed = true;   // else it is waited for, but has no words
  std::vector<HintGroup> hint{};
};
struct HoHint {
  struct Spot {
    Point at;
    std::string object;
  };
  std::vector<Spot> spots;
};

void TaskPanelShow(std::vector<TaskRow> rows);  // of the scene on screen
void TaskPanelHide();
void TaskPanelTaskComplete(std::string_view scene, std::string_view task, std::string_view object,
                           bool no_anim = false);
void TaskPanelTaskMark(std::string_view scene, std::string_view task);
void TaskPanelTaskUnmark(std::string_view scene, std::string_view task);
void StdFlyAnimation(std::string_view object, std::string_view target, std::function<void()> end, double red_time = 0);
void TaskPanelHoHintShow();
std::optional<HoHint> TaskPanelGetHoHint();
void TaskPanelShowTitle();
void TaskPanelHideTitle();
void TaskPanelShowTextPanel(std::string_view scene);
void TaskPanelHideTextPanel(std::string_view scene);  // the scene's own pictures take the place of the words ...
void TaskPanelAddPictures(std::string_view scene);    // ... or of their title

void TaskMiniPanelShow(std::vector<TaskRow> rows, std::string owner, Point at);  // "zz_net", "inv_bag"
void TaskMiniPanelHide(std::string_view owner);
void TaskMiniPanelTaskComplete(std::string_view owner, std::string_view task, std::string_view object,
                               bool no_anim = false);
void TaskMiniPanelTaskMark(std::string_view search, std::string_view task);
void TaskMiniPanelTaskUnmark(std::string_view search, std::string_view task);
void TaskMiniPanelHoHintShow();
std::optional<HoHint> TaskMiniPanelGetHoHint();

// A scene's picture list lies in the small panel, in place of the words, until the next search is shown.
void TaskMiniPanelShowTextPanel(std::string_view scene);
void TaskMiniPanelHideTextPanel(std::string_view scene);

// A search that only counts, in a corner of its zone. Its event keeps what was found.
struct CountedSearch {
  std::string task, zone;            // "get_pearls", "chest"
  std::vector<std::string> objects;  // in the order in which the hint names them
  std::string picture;               // the object whose picture stands beside the count
  std::function<void()> won{};
  bool dialog = true;  // the completion dialog comes before the end
  std::optional<Point> at{};
};
void MiniHoShow(CountedSearch search);
void MiniHoFound(const std::string& object, std::string_view in_room = "");  // and its small copy in the room view
void MiniHoHide();
// After a load: the small copies in the room view, `base`_1 to `base`_9, of what was found are gone.
void UpdateLocation(std::string_view task, const std::string& base);

// "tsk_bookroom_book": a row's name in the panel and its text; the replayed scene has the chapter's texts.
std::string TaskPanelGetTaskId(std::string_view scene, std::string_view task);
