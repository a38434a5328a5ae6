// Plays the game from text commands, one a line, without a window. The README lists them.
#pragma once
#include <functional>
#include <istream>
#include <optional>
#include <ostream>
#include <string>
#include <string_view>

// Reads commands to the end or to `quit`; answers whether there was an error.
int RunHeadless(std::istream& commands, std::ostream& answers);

// One command, and its one line of answer: "ok", "ok VALUE" or "error: REASON".
std::string Command(std::string_view line);
void LetTimePass(double seconds);  // in ticks, as the window would

// What the game can be asked beyond the engine's own questions: "room", "event get_lamp".
struct Query {
  Query(std::string_view name, std::function<std::string(std::string_view words)> answer);
};
// Commands begin when this is true.
void WhenReady(std::function<bool()> ready);
