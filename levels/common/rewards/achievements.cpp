// Counts what the player does, gives the achievements, and shows them one after the other.
#include "levels/common/rewards/achievements.hpp"

#include <algorithm>

#include "levels/common/search/search.hpp"
#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {

constexpr const char* SHOW_TIMER = "tmr_int_achievement_give";
constexpr double BETWEEN_TOASTS = 0.5;

PerLevel<bool> could_be_told;

const std::vector<Value>& List() {
  static const auto list = ReadTable("assets/levels/common/rewards/achievements");
  return list;
}

Value& Saved() { return Root()["achievements"]; }

// Who looks into something that he carries may stay there for long.
bool CanBeTold() {
  bool looks_closer = GetIntShown() == InterfaceWidget_Deploy_Inv.name;
  bool is_free = PlayerIsFree() || (looks_closer && !InputIsLocked() && DraggedObject().empty());
  return is_free && !IsSearchingOrSolving() && !IsInSubRoom();  // a press on the toast would close the close-up
}

// A film may follow the win that earned one, and a chapter may end with it. So they wait in the save until nothing has
// been under way for a moment.
void ShowNext() {
  StartTimer(SHOW_TIMER, BETWEEN_TOASTS, ShowNext);
  bool could_before = std::exchange(*could_be_told, CanBeTold());
  auto toast = WidgetGetParams(InterfaceWidget_achievements);
  bool can_show = could_before && *could_be_told && toast && toast->visible;
  if (!can_show || std::as_const(Saved())["waiting"].Size() == 0) return;
  auto& waiting = Saved()["waiting"].ItemsToChange();
  auto name = waiting.front().Text();
  waiting.erase(waiting.begin());
  if (int position = GetPosAchiev(name); position > 0) ShowAchievements(name, position);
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
  Saved()["count"]["hard_mode"] = Value::List();
  Value& bonus = ProgressCommon("ext");
  if (bonus["gamestart"].Bool()) bonus["began_earlier"] = true;  // whatever its first half was played with is forgotten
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
