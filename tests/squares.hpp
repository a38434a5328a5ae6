// Scenery for a test's own rooms and scenes: black squares side by side.
#pragma once
#include <string>
#include <vector>

#include "levels/common/ways/gates.hpp"
#include "platform/platform.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"

// A gate leads to what the end of its name says.
inline void Lay(const std::string& place, std::vector<std::string> things) {
  Create(Kind::obj, place);
  double x = place.starts_with("zz_") ? -300 : 100;
  for (auto& thing : things) {
    Create(Kind::spr, thing, place);
    Set(thing, {.pos_x = x += 80, .pos_y = place.starts_with("zz_") ? 0 : 300, .res = "assets/shared/black"});
    std::string kind = GetObjectPrefix(thing).substr(1), to = thing.substr(thing.rfind('_') + 1);
    if (thing.starts_with("g"))
      Set(thing, {.event_mdown = [=] { kind == "zz" ? GotoZz(to) : GotoRoom(kind + "_" + to); }});
  }
}
