// While a puzzle is played, its rules, reset and skip buttons take the place of the hint. Leaving it doesn't refill the
// skip button: the share still to wait stays with the puzzle.
#include "levels/common/puzzle/minigame.hpp"

#include "levels/common/rewards/achievements.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Holds the name of the puzzle being played, which links the functions here: MiniGameShow sets it,
// RulesText reads it and MiniGameHide clears it. The skip button's state travels in the
// `skiptimer` of the event win_<puzzle>, saved on leaving and loaded on return.
PerLevel<std::string> current;

std::string NameOr(std::string_view puzzle) {
  return puzzle.empty() ? GetObjectName(GetCurrentRoom()) : std::string(puzzle);
}
}  // namespace

std::string CurrentMiniGame() { return *current; }

bool MiniGameShow(std::string_view given) {
  std::string puzzle = NameOr(given), event = "win_" + puzzle;
  PassingMgStart(puzzle);
  *current = puzzle;
  // Asked before SetEventStart, which would make every visit look like a later one.
  bool first = !IsEventStart(event);
  if (first) {
    SetEventStart(event);
    // The first visit starts with the whole wait, 1; later ones go on from the saved share.
    EventRecord(event)["skiptimer"] = 1;
  }
  ButtonHintHide();
  ButtonInfoShow();
  ButtonResetShow();
  ButtonSkipShow();
  ButtonSkipReload(EventRecord(event)["skiptimer"].Number());
  return first;
}

bool MiniGameHide(std::string_view given) {
  std::string puzzle = NameOr(given), event = "win_" + puzzle;
  PassingMgStop(puzzle);
  // A puzzle already marked won stops here, with its buttons still up and its name still set, so
  // the hiding has to come before the mark.
  if (!IsEventStart(event) || IsEventDone(event)) return false;
  EventRecord(event)["skiptimer"] = ButtonSkipGetTime();
  ButtonInfoHide();
  ButtonResetHide();
  ButtonSkipHide();
  ButtonHintShow();
  current->clear();
  return true;
}

std::string RulesText() {
  std::string puzzle = *current;
  if (puzzle.empty())
    puzzle = IsInSubRoom() && GetObjectPrefix(GetCurrentRoom()) != "mg" ? GetObjectName(GetCurrentSubRoom())
                                                                        : GetObjectName(GetCurrentRoom());
  // Looked up by the full name, before the ending is cut off below.
  Room* room = FindRoom("mg_" + puzzle);
  std::string part = room ? room->GetInfo() : "";
  // Drops the four characters of `_scr`, so in that progress bag_scr gives ifo_bag.
  if (ProgressType() == "scr" && puzzle.ends_with("_scr")) puzzle.resize(puzzle.size() - 4);
  return "ifo_" + puzzle + (part.empty() ? "" : "_" + part);
}
