// Counts what the player does, gives the achievements, and shows them one after the other.
#include "levels/common/rewards/achievements.hpp"

#include <algorithm>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {

constexpr const char* SHOW_TIMER = "tmr_int_achievement_give";
constexpr double BETWEEN_TOASTS = 0.5, READING_TIME = 2;

struct Told {
  std::string name;
  double at = 0;
};
PerLevel<Told> last;

const std::vector<Value>& List() {
  static const auto list = ReadTable("assets/levels/common/rewards/achievements");
  return list;
}

Value& Saved() { return Root()["achievements"]; }

// A film lets them wait, and a chapter may end with it: so they do in the save. What it covers before anybody can have
// read it comes once more.
void ShowNext() {
  StartTimer(SHOW_TIMER, BETWEEN_TOASTS, ShowNext);
  if (!GetDialogVideoActive().value_or("").empty()) {  // a clip in the room covers nothing
    Told covered = std::exchange(*last, {});
    if (!covered.name.empty() && Now() - covered.at < READING_TIME) Saved()["waiting"].Push(covered.name);
    return;
  }
  auto toast = WidgetGetParams(InterfaceWidget_achievements);
  if (!toast || !toast->visible || std::as_const(Saved())["waiting"].Size() == 0) return;
  auto& waiting = Saved()["waiting"].ItemsToChange();
  *last = {waiting.front().Text(), Now()};
  waiting.erase(waiting.begin());
  if (int position = GetPosAchiev(last->name); position > 0) ShowAchievements(last->name, position);
}

}  // namespace

void InitAchievements() {
  StartTimer(SHOW_TIMER, BETWEEN_TOASTS, ShowNext);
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
  Saved()[name]["done"] = 1;
  Saved()["waiting"].Push(name);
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
  if (IsInMenu() || ProgressType() == "scr") return;  // no story is played with it yet
  auto& modes = Saved()["count"]["hard_mode"];
  if (!std::ranges::count(modes.Items(), Value(gamemode))) modes.Push(gamemode);
}

void CountHardModeAnew() {
  const Value modes = std::exchange(Saved()["count"]["hard_mode"], Value::List());
  Value& bonus = ProgressCommon("ext");
  bool other = std::ranges::any_of(modes.Items(), [](auto& mode) { return mode != Value(int{HARDCORE}); });
  if (bonus["gamestart"].Bool() && other) bonus["began_earlier"] = true;  // its first half may have been played so
}

void PassingHardCoreWin() {
  bool only_hardcore = Saved()["count"]["hard_mode"] == Value(Value::List(1, int{HARDCORE}));
  bool both_whole =
      Root()["progress"]["std"]["see_outro_lvl3"]["done"].Bool() && !ProgressCommon("ext")["began_earlier"].Bool();
  if (only_hardcore && both_whole) GiveAchiev("hard_mode");
}

void PassingSecretWin() {
  auto& count = Saved()["count"];
  auto& won = count["secret_names"]["win_" + GetObjectName(GetCurrentRoom())];
  if (won.Bool()) return;
  won = true;
  count["secret"] = count["secret"].Int() + 1;
}
