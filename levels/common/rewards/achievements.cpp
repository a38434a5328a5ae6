// Counts what the player does, gives the achievements, and shows them one after the other.
#include "levels/common/rewards/achievements.hpp"

#include <algorithm>
#include <deque>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {

constexpr const char* SHOW_TIMER = "tmr_int_achievement_give";
constexpr double BETWEEN_TOASTS = 0.5;

struct Toasts {
  std::deque<std::string> waiting;
  bool pause = false;  // one has just been shown
};
PerLevel<Toasts> toasts;

const std::vector<Value>& List() {
  static const auto list = ReadTable("assets/levels/common/rewards/achievements");
  return list;
}

Value& Saved() { return Root()["achievements"]; }

void ShowNext() {
  toasts->pause = !toasts->waiting.empty();
  if (!toasts->pause) return;
  auto name = toasts->waiting.front();
  toasts->waiting.pop_front();
  StartTimer(SHOW_TIMER, BETWEEN_TOASTS, ShowNext);
  ShowAchievements(name, GetPosAchiev(name));
}

}  // namespace

void InitAchievements() {
  auto& saved = Saved();
  if (saved.IsRecord()) return;
  for (auto* counter :
       {"get_collect", "get_collect2", "get_morph_collect", "win_mg", "win_mg_one_min", "win_ho", "ho_3", "secret"}) {
    saved["count"][counter] = 0;
  }
  saved["count"]["hard_mode"] = Value::List();
  saved["count"]["secret_names"] = Value::Record();
  for (auto& row : List()) saved[row["name"].Text()]["done"] = 0;
  saved["found"] = Value::List();
}

std::string GetNameAchiev(int position) {
  auto found = std::ranges::find_if(List(), [&](auto& row) { return row["position"].Int() == position; });
  return found == List().end() ? "" : (*found)["name"].Text();
}

int GetPosAchiev(std::string_view name) {
  auto found = std::ranges::find_if(List(), [&](auto& row) { return row["name"].Text() == name; });
  return found == List().end() ? -1 : (*found)["position"].Int();
}

void GiveAchiev(std::string_view name) {
  if (GetPosAchiev(name) < 0 || Saved()[name]["done"].Bool()) return;
  Saved()[name]["done"] = 1;  // at once, so that none is lost while it waits to be shown
  toasts->waiting.emplace_back(name);
  if (!toasts->pause) ShowNext();
}

void CountForAchiev(std::string_view counter) {
  auto& count = Saved()["count"][counter];
  count = count.Int() + 1;
  if (ProgressType() == "scr") return;  // scenes that are played again
  for (auto& row : List()) {
    if (row["counter"].Text() == counter && row["threshold"].Int() == count.Int()) GiveAchiev(row["name"].Text());
  }
}

void CountHardMode(int gamemode) {
  auto& modes = Saved()["count"]["hard_mode"];
  bool started = ProgressCommon("std")["gamestart"].Bool();
  if (!started) modes = Value::List();
  if (!std::ranges::count(modes.Items(), Value(gamemode))) modes.Push(gamemode);
}

void PassingHardCoreWin() {
  if (Saved()["count"]["hard_mode"] == Value(Value::List(1, int{HARDCORE}))) GiveAchiev("hard_mode");
}

void PassingSecretWin() {
  auto& count = Saved()["count"];
  auto& won = count["secret_names"]["win_" + GetObjectName(GetCurrentRoom())];
  if (won.Bool()) return;
  won = true;
  count["secret"] = count["secret"].Int() + 1;
}
