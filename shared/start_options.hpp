// How a run can begin elsewhere than in the menu: by option, or by a debug key.
#pragma once
#include <optional>
#include <string>
#include <string_view>

struct StartPlace {
  std::string level, parameter;
};
// At the program start the options --level, --from and --mode hold; without a profile one called PLAYER is made.
StartPlace ReadStartOptions(std::string_view level, std::string_view parameter);

struct Jump {
  std::string event, room;  // every event before it is done; "": none is
};
// What the level's start asks for: --from EVENT, or the number of the F key that led here.
std::optional<Jump> JumpAtStart(std::string_view parameter);

// F1 to F12 in cheat builds.
void SetCheaterKeyF(int number, std::string_view level, std::string_view event, std::string_view room);
void JumpByKey(int number);
