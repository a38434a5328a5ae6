// The five things, their list of pictures, and the prize.
#include "levels/level1/level1_inv/bag_search.hpp"

#include <optional>

#include "levels/common/help/tutorial.hpp"
#include "levels/common/search/finds.hpp"
#include "platform/platform.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"

namespace {
constexpr std::string_view EVENT = "win_bag", ITEM = "inv_bag", PICTURES = "obj_bag_ho_taskpanel",
                           TEXT_ROWS = "obj_int_taskminipanel_tasks";
constexpr int THINGS = 5;
constexpr double TASKPANEL_UP = -70, TASKPANEL_DIFF = 70;
constexpr int TASKPANEL_COUNT = 3;

std::string Task(int thing) { return "obj_" + std::to_string(thing); }
std::string Thing(int thing) { return "spr_bag_ho_" + Task(thing); }
std::string Row(int thing) { return "spr_bag_ho_taskpanel_" + Task(thing); }
bool IsFound(int thing) { return IsEventDone(EVENT) || HoTaskIsFound("bag", Thing(thing)); }
}  // namespace

bool BagSearch::IsRunning() const { return IsEventStart(EVENT) && !IsEventDone(EVENT); }

void BagSearch::Init() {
  for (int i = 1; i <= THINGS; ++i) Set(Thing(i), {.event_mdown = [this, i] { Find(i); }});
}

void BagSearch::Open() {
  if (IsEventDone(EVENT)) return;
  bool first = !IsEventStart(EVENT);
  if (first) InitHo("bag");
  Show();
  if (first) ShowTutorial("tutorial_page_13");
}

void BagSearch::Show() {
  std::vector<TaskRow> tasks;
  for (int i = 1; i <= THINGS; ++i) {
    HintGroup group{.objects = {Thing(i)}, .subroom = std::string(ITEM)};
    tasks.push_back({.name = Task(i), .hint = {group}});
  }
  Set(TEXT_ROWS, {.visible = false});
  Attach(PICTURES, "obj_int_taskminipanel");
  TaskMiniPanelShow(std::move(tasks), std::string(ITEM), {344, 0});
}

void BagSearch::Hide() { TaskMiniPanelHide(ITEM); }

void BagSearch::PutAway() {
  Detach(PICTURES);
  Set(TEXT_ROWS, {.visible = true});
}

void BagSearch::Find(int thing) {
  if (MiniHoTaskFind(Thing(thing), Task(thing), ITEM)) RowGoes(thing);
}

// After the last find the input stays held off until the prize is shown.
Act BagSearch::RowGoes(int thing) {
  std::optional<Locked> input;
  if (IsRunning()) input.emplace();
  co_await Moved(Row(thing), Key::alp, At{0, 1}, At{0.4, 1}, At{0.6, 0});
  PlaceRows(true);
}

// Found things have no row; the others close up, and only those in view can be found.
void BagSearch::PlaceRows(bool slowly) {
  int place = 0;
  for (int i = 1; i <= THINGS; ++i) {
    if (IsFound(i)) {
      Delete(Row(i));
      continue;
    }
    double y = TASKPANEL_UP + place * TASKPANEL_DIFF;
    auto offer = [thing = Thing(i), in_view = place < TASKPANEL_COUNT] { Set(thing, {.input = in_view}); };
    if (slowly) {
      Animate(Row(i), Key::pos_y, {{0.4, y, EASE_BOTH}}, offer);
    } else {
      Set(Row(i), {.pos_y = y});
      offer();
    }
    ++place;
  }
}

void BagSearch::Restore() {
  for (int i = 1; i <= THINGS; ++i)
    if (IsFound(i)) Delete(Thing(i));
  PlaceRows(false);
}
