// Which tips are shown, and what the player's answers to them mean.
#include "levels/common/help/tutorial.hpp"

#include <algorithm>
#include <map>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/trace.hpp"

namespace {
// Decides whether a tip may appear and turns the player's answer into a lasting choice.
// TutorialSetParams must come first, as it fills the table that the other functions look names up
// in. ShowTutorial notes the page it puts up as `currentpage`; Tutorial_Click reads that name
// back, marks the page shown, saves the answer and offers the page named in its `next`. That page
// passes through ShowTutorial again, so the answer just given already decides about it.
enum Wanted { NONE = -1, ALL = 0, ONLY_IMPORTANT = 1 };

// The transparent std::less<> lets a string_view be looked up without building a string.
PerLevel<std::map<std::string, Value, std::less<>>> pages;

Value& Record() { return Root()["see_tutorial"]; }
Value& State() { return Record()["state"]; }
int PagesWanted() { return State()["no"].Int(); }

std::vector<TutorialArrow> ArrowsOf(const Value& page) {
  std::vector<TutorialArrow> arrows;
  for (std::string n : {"1", "2"})
    if (page.Has("target" + n))
      arrows.push_back({page["target" + n].Text(), {page["dx" + n].Number(), page["dy" + n].Number()}});
  return arrows;
}

bool Allowed(const Value& page) {
  if (GetGameMode() != CASUAL && (GetGameMode() != CUSTOM || !CustomSwitch("tutorial"))) return false;
  // NONE matches neither side, so after `skipall` even a page marked `always` stays away.
  return PagesWanted() == ALL || (PagesWanted() == ONLY_IMPORTANT && page["always"].Bool());
}
}  // namespace

void TutorialSetParams() {
  for (auto& row : ReadTable("assets/levels/common/help/tutorial")) (*pages)[row["page"].Text()] = row;
  // The table is read at every call, but an existing record is kept, and with it the tips already
  // seen and the answers given.
  if (Record().IsRecord()) return;
  Record() = {{"done", 0}, {"start", 0}};
  State() = {{"no", 0}, {"currentpage", "tutorial_page_1"}};
  for (auto& [name, page] : *pages) State()["pages"][name] = {{"shown", 0}};
}

void ShowTutorial(std::string_view name) {
  if (pages->empty()) return LogTrace("[ common_impl ][ TUTORIAL ] Error: table is empty.");
  auto found = pages->find(name);
  if (found == pages->end() || !Allowed(found->second) || TutorialIsShown(name)) return;
  const Value& page = found->second;
  auto arrows = ArrowsOf(page);
  // A page without arrows is never late, and one with two arrows still appears while either target
  // exists.
  bool is_late = !arrows.empty() && std::ranges::none_of(arrows, [](auto& arrow) { return Exists(arrow.target); });
  if (is_late) return;  // all that it would point at has been taken
  State()["currentpage"] = name;
  // Once the player has answered `no`, only important pages come, and these can't be declined.
  bool can_decline = PagesWanted() == ALL;
  Set("obj_int_tutorial_buttons_mid", {.visible = can_decline, .input = can_decline});
  bool asks_first = name == "tutorial_page_1";
  TutorialShow("str_" + std::string(name), asks_first, {page["x"].Number(), page["y"].Number()}, arrows);
}

void Tutorial_Click(std::string_view button) {
  std::string page = State()["currentpage"].Text();
  TutorialHide();
  TutorialSetShown(page);
  if (button != "empty") Record()["start"] = 1;
  else if (!Record()["start"].Bool()) LogTrace("[common_impl][TUTORIAL] Error: that button not exist");
  if (button == "no" || button == "skipall") {
    // Saved before the next page is offered: after `no` it appears only if marked `always`, after
    // `skipall` not at all.
    State()["no"] = button == "no" ? int(ONLY_IMPORTANT) : int(NONE);
    Record()["done"] = 1;
  }
  if (auto found = pages->find(page); found != pages->end() && found->second.Has("next"))
    ShowTutorial(found->second["next"].Text());
}

void TutorialSetShown(std::string_view page) {
  // The check keeps names outside the table from getting a record.
  if (pages->contains(page)) State()["pages"][page]["shown"] = 1;
}

bool TutorialIsShown(std::string_view page) { return pages->contains(page) && State()["pages"][page]["shown"].Bool(); }
