// Plays the game from text commands, one a line, without a window. The README lists them.
#pragma once
#include <functional>
#include <istream>
#include <ostream>
#include <string>
#include <string_view>

// Reads commands to the end or to `quit`; answers whether there was an error.
int RunHeadless(std::istream& commands, std::ostream& answers);

// One command, and its one line of answer: "ok", "ok VALUE" or "error: REASON".
std::string Command(std::string_view line);
void LetTimePass(double seconds);  // in ticks, as the window would

// Commands begin when this is true.
void WhenReady(std::function<bool()> ready);
