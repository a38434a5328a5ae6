// How a chapter is played, one move at a time: where a task is done, the way there, and what to do on the spot. All
// follows from the hint rows, the gates' names and the task lists. It only looks; whoever asks makes the move: the
// bot, or one of the tests' players.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

std::string GateName(const std::string& from, const std::string& to);                   // "gzz_shore_thicket"
std::vector<std::string> GatesBetween(const std::string& from, const std::string& to);  // those that exist

struct Whereabouts {
  std::string room;                  // "rm_shore", "ho_darkgrotto"; "" is any room that has the bar
  std::vector<std::string> zones{};  // the outermost first
  std::string close_up{};            // "inv_bag"
};
Whereabouts Here();
Whereabouts WhereToDo(std::string_view event);

struct Move {
  std::string object;               // what is pressed or carried; "" when one would have to move and doesn't know how
  std::string onto{};               // where it is carried
  double turn = 0;                  // or how far it is dragged round its middle, against the clock
  std::function<bool()> when{};     // in what runs by itself, the moment for it; without an object one only waits
  std::function<bool()> only_if{};  // where the dice decide whether it is needed
  double x = 0, y = 0;              // the point on the field where it is put down, if not onto something
  std::function<std::vector<Point>()> stroke{};  // or a line that is drawn on it, chosen when its turn comes
  std::string AsCommand() const { return onto.empty() ? "press " + object : "drag " + object + " " + onto; }
};
std::optional<Move> MoveTowards(const Whereabouts& place);  // nothing when one is there
std::vector<Move> MovesFor(std::string_view event);         // at its place; a puzzle or search that is up comes first

inline constexpr std::string_view SKIP_BUTTON = "obj_int_button_skip_button", SKIP_FILM = "obj_int_dialog_video_skip";

bool SomethingIsUnderWay();  // the player can only wait, or answer
// What lies over the game and wants a press, the topmost first. A question is answered as one says.
std::vector<std::string> AnswersWanted(bool yes);
