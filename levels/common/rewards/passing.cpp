// Times how long the player needs for each search and puzzle, over all visits, and rewards the quick and the patient.
#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include "levels/common/rewards/achievements.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/usage.hpp"

namespace {

constexpr double ONE_MINUTE = 60, THREE_MINUTES = 180, TEN_MINUTES = 600;

// One for all searches, for the time between two finds.
constexpr const char* FIND_CLOCK = "tmr_achiev_finds";

PerLevel<std::map<std::string, std::vector<double>, std::less<>>> finds_of;  // by search: when

std::string Stopwatch(const std::string& name) { return "tmr_achiev_" + name; }
Value& PassRecord(const std::string& name) { return EventRecord("win_" + name); }

void StartWatch(const std::string& name) {
  auto watch = Stopwatch(name);
  if (Exists(watch)) return Set(watch, {.playing = true});
  double so_far = std::max(0.0, PassRecord(name)["time_passing"].Number());
  Create(Kind::timer, watch, "cmn_timers");
  Set(watch, {.playing = true, .time = so_far, .countup = true});
}

void StopWatch(const std::string& name) {
  auto watch = Stopwatch(name);
  if (!Exists(watch)) return;
  PassRecord(name)["time_passing"] = TimerReading(watch);
  Set(watch, {.playing = false});
}

// The whole time, once; nothing for a scene that was won without having been shown, as by a debug key.
std::optional<double> TakeTime(const std::string& name) {
  auto watch = Stopwatch(name);
  if (!Exists(watch)) return {};
  double seconds = TimerReading(watch);
  Delete(watch);
  return seconds;
}

}  // namespace

void PassingHoStart(std::string_view scene) { StartWatch(GetObjectName(scene)); }
void PassingHoStop(std::string_view scene) { StopWatch(GetObjectName(scene)); }

void PassingHoCheck(std::string_view scene) {
  auto name = GetObjectName(scene);
  if (!Exists(FIND_CLOCK)) {
    Create(Kind::timer, FIND_CLOCK, "cmn_timers");
    Set(FIND_CLOCK, {.playing = true, .countup = true});
  }
  auto& finds = (*finds_of)[name];
  finds.push_back(TimerReading(FIND_CLOCK));

  struct Quick {
    size_t finds;
    const char* achievement;
  };
  for (auto& quick : {Quick{3, "ho_three_obj_three"}, Quick{5, "ho_five_obj_five"}}) {
    if (finds.size() < quick.finds) continue;
    // The first ones count from when the scene was first seen.
    bool first = finds.size() == quick.finds;
    double seconds = first ? TimerReading(Stopwatch(name)) : finds.back() - finds[finds.size() - quick.finds];
    if (seconds <= static_cast<double>(quick.finds)) GiveAchiev(quick.achievement);
  }
}

void PassingHoWin(std::string_view scene) {
  auto name = GetObjectName(scene);
  if (!PassRecord(name)["hint_clk"].Bool()) CountForAchiev("win_ho");
  auto seconds = TakeTime(name);
  if (!seconds) return;
  if (*seconds <= THREE_MINUTES) CountForAchiev("ho_3");
  else Root()["achievements"]["count"]["ho_3"] = 0;
  if (*seconds > TEN_MINUTES) GiveAchiev("ho_ten_min");
  if (*seconds < ONE_MINUTE) GiveAchiev("ho_one_min");
}

void PassingMgStart(std::string_view puzzle) { StartWatch(std::string(puzzle)); }
void PassingMgStop(std::string_view puzzle) { StopWatch(std::string(puzzle)); }

void PassingMgWin(std::string_view puzzle) {
  std::string name(puzzle);
  ReportPuzzleWon(name);
  auto seconds = TakeTime(name);
  if (PassRecord(name)["skip_clk"].Bool()) return;
  CountForAchiev("win_mg");
  if (seconds && *seconds <= ONE_MINUTE) CountForAchiev("win_mg_one_min");
}

void PassingStop() {
  for (auto& row : GetChapter().progress)
    if (row.event.starts_with("win_")) StopWatch(row.event.substr(4));
}
