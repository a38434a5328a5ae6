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
std::string ListRow(int thing) { return "spr_bag_ho_taskpanel_" + Task(thing); }
bool IsFound(int thing) { return IsEventDone(EVENT) || HoTaskIsFound("bag", Thing(thing)); }
bool IsRunning() { return IsEventStart(EVENT) && !IsEventDone(EVENT); }

void ShowList() {
  std::vector<TaskRow> tasks;
  for (int i = 1; i <= THINGS; ++i) {
    HintGroup group{.objects = {Thing(i)}, .subroom = std::string(ITEM)};
    tasks.push_back({.name = Task(i), .hint = {group}});
  }
  Set(TEXT_ROWS, {.visible = false});
  Attach(PICTURES, "obj_int_taskminipanel");
  TaskMiniPanelShow(std::move(tasks), std::string(ITEM), {344, 0});
}

void Open() {
  if (IsEventDone(EVENT)) return;
  bool first = !IsEventStart(EVENT);
  if (first) InitHo("bag");
  ShowList();
  if (first) ShowTutorial("tutorial_page_13");
}

void PutListAway() {
  Detach(PICTURES);
  Set(TEXT_ROWS, {.visible = true});
}

// Found things have no row; the others close up, and only those in view can be found.
void PlaceRows(bool slowly) {
  int place = 0;
  for (int i = 1; i <= THINGS; ++i) {
    if (IsFound(i)) {
      Delete(ListRow(i));
      continue;
    }
    double y = TASKPANEL_UP + place * TASKPANEL_DIFF;
    auto offer = [thing = Thing(i), in_view = place < TASKPANEL_COUNT] { Set(thing, {.input = in_view}); };
    if (slowly) {
      Animate(ListRow(i), Key::pos_y, {{0.4, y, EASE_BOTH}}, offer);
    } else {
      Set(ListRow(i), {.pos_y = y});
      offer();
    }
    ++place;
  }
}

// After the last find the input stays held off until the prize is shown.
Act RowGoes(int thing) {
  std::optional<Locked> input;
  if (IsRunning()) input.emplace();
  co_await Moved(ListRow(thing), Key::alp, At{0, 1}, At{0.4, 1}, At{0.6, 0});
  PlaceRows(true);
}

void Find(int thing) {
  if (MiniHoTaskFind(Thing(thing), Task(thing), ITEM)) RowGoes(thing);
}

void Restore() {
  for (int i = 1; i <= THINGS; ++i)
    if (IsFound(i)) Delete(Thing(i));
  PlaceRows(false);
}
}  // namespace

void BagSearch::Bind(Place& place) const {
  for (int i = 1; i <= THINGS; ++i) Set(Thing(i), {.event_mdown = [i] { Find(i); }});
  place.Hint("win_bag", HintRow::win);
  place.Follow("win_bag", {.everywhere = {Give("furball", "spr_bag_win"), Erase("inv_bag_ho"), NoPlus("bag")}});
  place.Listen("win_bag", Restore);
  auto open = [&place] {
    if (place.IsOpen() && IsEventDone("win_bag_mg")) Open();
  };
  place.Listen("win_bag_mg", open);
  auto prize_taken = std::make_shared<Subscription>("Event_DialogHo_Hide", [](const Value& closed) {
    if (closed["ho_name"].TextView() != ITEM) return;
    TaskMiniPanelHide(ITEM);
    PutListAway();
  });
  place.Add({Hooks{.Open = open,
                   .PreClose =
                       [prize_taken] {
                         if (IsRunning()) TaskMiniPanelHide(ITEM);
                       },
                   .Close =
                       [] {
                         if (IsRunning()) PutListAway();
                       }}});
}
