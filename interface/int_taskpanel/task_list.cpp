// Finds are struck off and fade away, and the hint chooses among the rest.
#include "interface/int_taskpanel/task_list.hpp"

#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/pickup_effect.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
// A search may hold more tasks than this. Those past the twelfth are still counted and hinted at,
// but Start, FadeAway and Gone touch no row objects for them.
constexpr size_t ROWS = 12;
constexpr RowColour NORMAL{1, 0.8549, 0.6941};
// Points on one timeline that starts with the find: the thing is fully opaque until 0.5, the glow
// on its row peaks at 0.7, and both are gone at 1.
constexpr double STAYS = 0.5, FLASH = 0.7, GONE = 1;
}  // namespace

std::string TaskPanelGetTaskId(std::string_view scene, std::string_view task) {
  return "tsk_" + StoryName(scene) + "_" + std::string(task);
}

std::string PicturePanel(std::string_view scene) { return "obj_" + std::string(scene) + "_taskpanel"; }

// "txt_int_taskpanel_task_3"
std::string TaskList::RowObject(std::string_view kind, size_t index) const {
  return std::string(kind) + look_.panel + "_task_" + std::to_string(index + 1);
}

void TaskList::Init() {
  for (size_t i = 0; i < ROWS; ++i) Set(RowObject("txt_int_", i), {.outline = look_.outline});
}

// search_ doubles as the sign that a list is up, since Shown() only tests it for emptiness. With
// an empty name Stop and GetHoHint would do nothing.
void TaskList::Start(std::string search, std::vector<TaskRow> tasks) {
  search_ = std::move(search);
  rows_.clear();
  for (TaskRow& task : tasks) {
    // The name must be read before the next line moves the task into its row.
    std::string text = TaskPanelGetTaskId(GetObjectName(search_), task.name);
    rows_.push_back({std::move(task), std::move(text)});
  }
  // Runs over the unused rows too, so that a shorter list blanks what a longer one left behind.
  for (size_t i = 0; i < ROWS; ++i) Draw(i);
  Appear();
}

void TaskList::Stop() {
  if (!Shown()) return;
  search_.clear();
  rows_.clear();
  // Things in mid-fade go at once. The member is emptied before the loop, so nothing that Delete
  // sets off can change the list being walked.
  for (auto& object : std::exchange(fading_, {})) Delete(object);
  Disappear();
}

// Finished rows are skipped, so a surplus find gets null and is ignored. The pointer leads into
// rows_ and holds only until that vector changes.
const TaskList::Row* TaskList::OpenRow(std::string_view task) const {
  auto row = std::find_if(rows_.begin(), rows_.end(), [&](auto& r) { return r.task.name == task && r.task.count > 0; });
  return row == rows_.end() ? nullptr : &*row;
}

bool TaskList::AllFound() const {
  // Counts drop when a fade begins, not when it ends, so this alone doesn't mean that the last
  // thing is out of sight. Gone also asks for an empty fading_.
  return std::all_of(rows_.begin(), rows_.end(), [](auto& row) { return row.task.count == 0; });
}

// ---- Rows

void TaskList::Draw(size_t index) const {
  std::string text = RowObject("txt_int_", index),
              line = "spr_" + look_.panel + "_task_line_" + std::to_string(index + 1);
  // An unlisted task shows no words, yet AllFound still waits for it.
  if (index >= rows_.size() || !rows_[index].task.listed) {
    Set(text, {.text = ""});
    Set(line, {.visible = false});
    return;
  }
  const Row& row = rows_[index];
  bool done = row.task.count == 0;
  Set(text, {.text = row.task.count > 1 ? "str_int_taskpanel_pattern_multiple" : "str_int_taskpanel_pattern",
             .param3 = String(row.text),
             .param4 = row.task.count});
  if (done) Set(line, {.scale_x = (DrawSize(text).w + 16) / DrawSize(line).w, .visible = true});
  else Set(line, {.visible = false});
  Set(RowObject("obj_int_", index), {.pos_z = done ? -1 : 0});
  Paint(index);
}

void TaskList::Paint(size_t index) const {
  const TaskRow& task = rows_[index].task;
  // A mark wins over completion: a finished row that is marked keeps the marked colour.
  RowColour colour = task.marked ? look_.marked : task.count == 0 ? look_.completed : NORMAL;
  Set(RowObject("txt_int_", index), {.param0 = colour.red, .param1 = colour.green, .param2 = colour.blue});
}

void TaskList::Mark(std::string_view task, bool marked) {
  for (size_t i = 0; i < rows_.size(); ++i)
    if (rows_[i].task.name == task) {
      rows_[i].task.marked = marked;
      Paint(i);
    }
}

// ---- Finds

void TaskList::Find(std::string_view task, const std::string& object, bool no_anim) {
  const Row* open = OpenRow(task);
  if (!open) return;
  size_t index = static_cast<size_t>(open - rows_.data());
  // Taken off at once, while the row is redrawn only in Gone. Two quick finds on a count of 2
  // leave 0, and a third is refused though both still fade.
  --rows_[index].task.count;
  fading_.push_back(object);
  if (no_anim || LevelIsLoading() || !Exists(object)) Gone(object, index);
  else FadeAway(object, index);
}

// The thing stays where it is, above everything, and dissolves into sparks of its own shape.
void TaskList::FadeAway(const std::string& object, size_t index) {
  AttachInPlace(object, InterfaceWidget_Top_Name);
  Set(object, {.input = false});
  AddSparks(object, "pfx_int_" + look_.panel + "_collect_" + object);
  PlayAudio("sfx", "hide_sfx");
  Animate(object, Key::alp, {{0, 1}, {STAYS, 1}, {GONE, 0}}, [this, object, index] {
    if (!look_.gone_sound.empty()) PlayAudio("sfx", look_.gone_sound);
    Gone(object, index);
  });
  if (index < ROWS)
    Animate(RowObject("spr_int_", index), Key::alp, {{0, 0}, {FLASH, 1, EASE_SLOW_END}, {GONE, 0, EASE_SLOW_END}});
}

void TaskList::Gone(const std::string& object, size_t index) {
  if (index < ROWS) Draw(index);  // a scene with its own pictures may ask for more things
  // The name must not be a reference into fading_ itself, or it would be spoilt here before Delete
  // reads it. Find passes its caller's string, FadeAway a captured copy.
  std::erase(fading_, object);
  Delete(object);
  if (fading_.empty() && AllFound()) Send("Event_DialogHo_Show", {{"ho_name", search_}});
}

// FadeAway has hung these on the top widget, so they would outlive the list if they weren't
// deleted here.
void TaskList::Destroy() {
  for (auto& object : fading_) Delete(object);
}

// ---- Hints

std::string TaskList::Scope() const { return GetCurrentSubRoom(); }

std::optional<HoHint> TaskList::GetHoHint() const {
  if (!Shown()) return {};
  std::string scope = Scope();
  auto usable = [](const std::string& object) { return Exists(object) && Get(object).input; };
  std::vector<std::vector<std::string>> choices;
  for (auto& row : rows_) {
    if (row.task.count == 0) continue;
    for (const HintGroup& group : row.task.hint) {
      if (group.subroom != scope) continue;
      std::vector<std::string> targets;
      std::copy_if(group.objects.begin(), group.objects.end(), std::back_inserter(targets), usable);
      // Of two candles with one pressable, whole_groups drops the pair, and without it the one is
      // offered. After a refusal the row's next group is tried.
      if (targets.empty() || (look_.whole_groups && targets.size() < group.objects.size())) continue;
      choices.push_back(std::move(targets));
      // One choice a row, so a task with many groups has no more entries in the draw than one with
      // a single group.
      break;
    }
  }
  std::string way_out = std::string(ZONE_CLOSE_BUTTON) + scope;
  // Inside a zone with nothing to press, the hint points at its close button. In the scene itself
  // the scope is empty and there is no hint.
  if (choices.empty() && !scope.empty() && Exists(way_out)) choices.push_back({way_out});
  if (choices.empty()) return {};
  HoHint hint;
  for (auto& object : choices[static_cast<size_t>(Random(0, static_cast<int>(choices.size()) - 1))])
    hint.spots.push_back({PositionIn(object, AimOf(object), "zv_application"), object});
  return hint;
}

void TaskList::ShowHoHint() const {
  auto hint = GetHoHint();
  if (!hint) {
    Log("Warning! No available tasks for hinterface.");
    return Send("Event_HoHint_NoObjects");
  }
  Value spots;
  for (auto& spot : hint->spots) spots.Push({{"pos_x", spot.at.x}, {"pos_y", spot.at.y}, {"obj_name", spot.object}});
  Send("Command_Effect_ShowHoHint", {{"hint", spots}});
}
