// What the game tells a phone or tablet about how it is played. A desktop is told nothing.
#pragma once
#include <string_view>

enum class Usage {
  intro_starts = 2,
  intro_ends = 3,
  name_asked = 4,
  profile_made = 5,
  story_goes_on = 6,
  mode_chosen = 7,
  scene_starts = 11,  // a film or a dialogue
  scene_ends = 12,
  place_opened = 13,
  search_won = 14,
  puzzle_won = 15,
  thing_taken = 16,
  guide_pressed = 17,
  task_pressed = 18,
  hint_pressed = 19,
};
void ReportUsage(Usage what, std::string_view text = "");
void ReportEnd(Usage what, std::string_view name, bool skipped);

void NoteSkipPress();  // the next puzzle that is won counts as skipped
void ReportPuzzleWon(std::string_view puzzle);

// A search or puzzle reports for itself that it was opened ("open") or left, each such thing once a level.
void LogEvent(std::string_view event, std::string_view status, bool won = false);
