// The record of a search, its finds, and the way from the last one to the prize.
#include "levels/common/search/search.hpp"

#include <algorithm>

#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/scenes/twin.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/usage.hpp"

namespace {
// Holds the level's searches and leads each from its table to its prize. Resume loads or begins
// the record, builds the rows from it and shows the list; a press then goes through HoTaskFind,
// which writes the find and wins with the last one. What is found is read from the record and the
// event, not kept in the tasks. Win locks the input until the dialog message for this place
// arrives, or until the search is paused.
PerLevel<std::vector<Search*>> searches;

// Climbs from the object to its parents until one has the prefix "zz". Running out of parents
// gives "", which means that the object lies in the scene itself.
std::string ZoneAround(std::string object) {
  while (Exists(object) && GetObjectPrefix(object) != "zz") object = Parent(object);
  return Exists(object) ? object : "";
}

// A step counts only while the zone or close-up is open in which it is done.
HintGroup StepIn(const std::string& place, std::vector<std::string> objects) {
  // In a zone or close-up the place itself is the scope. In a scene it is the zone around the
  // first object that lies in one.
  std::string scope = GetObjectPrefix(place) == "ho" ? "" : place;
  for (auto& object : objects)
    if (scope.empty()) scope = ZoneAround(object);
  return {std::move(objects), scope};
}
}  // namespace

const std::vector<Search*>& Searches() { return *searches; }
bool IsSearchingOrSolving() { return CurrentPuzzle() || std::ranges::any_of(Searches(), &Search::IsListed); }

SearchTasks PlainTasks(const std::vector<std::string>& names) {
  SearchTasks tasks;
  for (auto& name : names) tasks.push_back({.name = name});
  return tasks;
}

// The list holds bare pointers, so a search has to leave it before it is gone.
Search::~Search() { std::erase(*searches, this); }

void Search::InitSearch(std::string place, SearchTasks tasks, const std::string& things) {
  place_ = std::move(place);
  tasks_ = std::move(tasks);
  SetShortName(GetObjectName(place_));
  searches->push_back(this);
  // The press handlers refer to the task and object inside tasks_, so the table must not grow,
  // shrink or be replaced after this.
  for (auto& task : tasks_) {
    // A task without objects gets one of its own name: "spr_net_" and "frog" give "spr_net_frog".
    if (task.objects.empty()) task.objects = {things + task.name};
    for (auto& object : task.objects)
      if (task.pressed)
        Set(object, {.inputgaps = true, .event_mdown = [this, &task, &object] { HoTaskFind(task.name, object); }});
  }
  AddSubscriber(
      Event(), [this] { Rebuild(); }, place_);
  faded_ = WhenOwn("Event_DialogHo_Show", [this] {
    ending_.reset();
    ReportUsage(Usage::search_won, ShortName());
    DialogHo_Show();
  });
  prize_pressed_ = WhenOwn("Event_DialogHo_Hide", [this] { DialogHo_Hide(); });
  BindPieces();
}

Subscription Search::WhenOwn(std::string_view message, std::function<void()> answer) {
  // The message names the search it is about; without this comparison each search would answer the
  // end of any other.
  return Subscription(message, [this, answer](const Value& about) {
    if (about["ho_name"].TextView() == place_) answer();
  });
}

const SearchTask* Search::Task(std::string_view name) const {
  auto task = std::ranges::find(tasks_, name, &SearchTask::name);
  return task == tasks_.end() ? nullptr : &*task;
}

size_t Search::ThingCount() const {
  size_t count = 0;
  for (auto& task : tasks_) count += task.objects.size();
  return count;
}

// ---- The record

Value Search::AsSaved(const Find& find) const {
  return {{"task", find.task}, {"object", TwinSpelling(find.object, ShortName())}};
}

bool Search::HoTaskIsFound(std::string_view object) const {
  // The asked name is respelt just as AsSaved respells it, so a twin's finds can be compared with
  // the record.
  Value saved = TwinSpelling(std::string(object), ShortName());
  // A won search counts every object as found, whatever its record lists.
  return IsWon() || std::ranges::any_of(Saved("found").Items(), [&](auto& find) { return find["object"] == saved; });
}

bool Search::IsFound(std::string_view name) const {
  const SearchTask* task = Task(name);
  return task && std::ranges::all_of(task->objects, [&](auto& object) { return HoTaskIsFound(object); });
}

bool Search::IsUnmarkedTask(std::string_view task) const {
  return IsFound(task) || Saved("unmark")[task]["done"].Bool();
}

void Search::InitHo() {
  SetEventStart(Event());
  SaveFirstState();
  Record()["found"] = Value::List();
  Record()["unmark"] = Value::Record();
  for (auto& task : tasks_)
    if (task.marked) Record()["unmark"][task.name]["done"] = 0;
}

// What the table doesn't know, or wouldn't have offered yet, is never obeyed, and a search that isn't won has something
// left to find.
void Search::KeepKnownFinds() {
  // Works through the saved finds in their order. A find is kept if its task is known, enough
  // finds were kept before it, and its object is still unseen; erasing it from `unseen` refuses a
  // second copy. The last unseen object is held back: of three things, at most two stay found.
  Value::List unseen, kept;
  for (auto& task : tasks_)
    for (auto& object : task.objects) unseen.push_back(AsSaved({task.name, object}));
  for (auto& find : Saved("found").Items()) {
    const SearchTask* task = Task(find["task"].TextView());
    if (task && kept.size() >= task->after && unseen.size() > 1 && std::erase(unseen, find)) kept.push_back(find);
  }
  Record()["found"] = std::move(kept);
}

// ---- After a load

void Search::Rebuild() {
  if (IsWon()) return ProcessHoStart();
  // The flag is set by the first call even when the search isn't running, so Restore happens at
  // most once, and not for a search that begins later.
  if (std::exchange(rebuilt_, true) || !IsRunning()) return;
  CanGoOn() ? KeepKnownFinds() : InitHo();
  ProcessHoStart();
  Restore();
}

void Search::ProcessHoStart() {
  for (auto& task : tasks_) {
    if (task.marked && IsUnmarkedTask(task.name)) Apply(task.unmarked);
    for (auto& object : task.objects)
      if (HoTaskIsFound(object)) IsTwin(place_) ? Detach(object) : Delete(object);
    if (IsFound(task.name)) Apply(task.found);
  }
}

// ---- Playing

void Search::Resume() {
  if (IsWon() || listed_) return;
  // The record has to be settled before the rows are built, since their counts and colours are
  // read from it.
  Rebuild();
  if (!IsRunning()) InitHo();
  std::vector<TaskRow> rows;
  for (auto& task : tasks_) rows.push_back(RowOf(task));
  OfferThings();
  listed_ = true;
  PassingHoStart(place_);
  ShowList(std::move(rows));
}

void Search::Pause() {
  // Closing the place and showing the dialog may both pause; the second call finds the list down
  // and does nothing.
  if (!std::exchange(listed_, false)) return;
  ending_.reset();
  PassingHoStop(place_);
  HideList();
}

TaskRow Search::RowOf(const SearchTask& task) const {
  TaskRow row{.name = task.name,
              .count = 0,
              .marked = task.marked && task.shown_marked && !IsUnmarkedTask(task.name),
              .listed = task.listed};
  // The groups go from the first step to the thing: the steps of the table, then all objects
  // together, then each by itself if there are several.
  for (auto& step : task.hint) row.hint.push_back(StepIn(place_, step));
  row.hint.push_back(StepIn(place_, task.objects));
  for (auto& object : task.objects) {
    // Adds one for each object still to be found, so the row shows what is left.
    row.count += !HoTaskIsFound(object);
    if (task.objects.size() > 1) row.hint.push_back(StepIn(place_, {object}));
  }
  return row;
}

void Search::OfferThings() const {
  for (auto& task : tasks_) {
    // Tasks without a mark or an `after` keep the input they have; nothing here turns it on or
    // off.
    if (!task.pressed || (!task.marked && task.after == 0)) continue;
    // With `after` at 2, the thing takes input from the second find on; a marked task must be
    // unmarked as well.
    bool offered = FindsMade() >= task.after && (!task.marked || IsUnmarkedTask(task.name));
    for (auto& object : task.objects)
      if (!HoTaskIsFound(object)) Set(object, {.input = offered});
  }
}

void Search::UnmarkTask(std::string_view name) {
  const SearchTask* task = Task(name);
  if (!task) return Log(place_ + " has no task " + std::string(name));
  Record()["unmark"][name]["done"] = 1;
  Unmark(name);
  Apply(task->unmarked);
  OfferThings();
}

void Search::HoTaskFind(std::string_view name, std::string_view object, bool no_anim) {
  const SearchTask* task = Task(name);
  if (!task) return Log(place_ + " has no task " + std::string(name));
  // An empty object name matches the first thing of the task that is left. Neither `after` nor a
  // mark is checked here: they hold back the press, not a call.
  auto thing = std::ranges::find_if(
      task->objects, [&](auto& other) { return (object.empty() || other == object) && !HoTaskIsFound(other); });
  if (!listed_ || thing == task->objects.end()) return;
  Find find{task->name, *thing};
  Record()["found"].Push(AsSaved(find));
  PassingHoCheck(place_);  // while the stopwatch still runs
  // The find is already in the record, so the count includes it. Win comes before the strike and
  // the hook Found, which therefore see a won search after the last find.
  if (FindsMade() == ThingCount()) Win();
  if (IsFound(name)) Apply(task->found);
  OfferThings();
  Strike(find, no_anim);
  Found(find);
}

void Search::FindAll() {
  for (auto& task : tasks_)
    for (auto& object : task.objects) HoTaskFind(task.name, object);
}

void Search::Win() {
  // The lock is taken before the event is done and Complete runs, so no further press comes
  // between the last find and the dialog.
  ending_.emplace();
  SetEventDone(Event());
  Complete();
}
