// A note's small picture gives way to a large one that grows out of it.
#include "levels/common/rooms/notes.hpp"

#include <algorithm>
#include <map>

#include "levels/common/rooms/states.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double ZOOM_TIME = 0.3;

struct Note {
  bool open = false;
  Point place;  // the large picture's own
};
PerLevel<std::map<std::string, Note, std::less<>>> notes;

std::string BigOf(std::string_view small) { return "spr_" + GetObjectName(small) + "_big"; }

void FadeSmall(const std::string& small, double from, double to) {
  for (auto& object : {small, small + "_shadow"})
    if (Exists(object)) Animate(object, Key::alp, {{0, from}, {ZOOM_TIME, to}});
}

Act OpenNote(std::string small) {
  Locked input;
  std::string big = BigOf(small);
  Point from = PositionOf(small), to = PositionOf(big);
  PlayAudio("sfx", "paperzoom");
  FadeSmall(small, 1, 0);
  // A press anywhere puts it down again.
  Set(big, {.alp = 1, .active = true, .input = true});
  SetArea(big, AreaAround({2000, 2000}));
  Animate(big, Key::pos_xy, {{0, from}, {ZOOM_TIME, to, EASE_BOTH}});
  co_await Moved(big, Key::scale_xy, At{0, 0}, At{ZOOM_TIME, 1, EASE_BOTH});
  (*notes)[small] = {true, to};
}

Act CloseNote(std::string small) {
  Locked input;
  std::string big = BigOf(small);
  Point from = PositionOf(big);
  Set(big, {.input = false});
  PlayAudio("sfx", "paperzoom_out");
  FadeSmall(small, 0, 1);
  Animate(big, Key::pos_xy, {{0, from}, {ZOOM_TIME, PositionOf(small), EASE_BOTH}});
  co_await Moved(big, Key::scale_xy, At{0, 1}, At{ZOOM_TIME, 0, EASE_BOTH});
  Set(big, {.pos_x = from.x, .pos_y = from.y, .alp = 0, .active = false, .input = false});
  (*notes)[small].open = false;
}
}  // namespace

void NoteScale(std::string_view event, std::string_view small) {
  event == "open" ? OpenNote(std::string(small)) : CloseNote(std::string(small));
}

void NoteScaleClose(std::string_view small) {
  auto found = notes->find(small);
  if (found == notes->end() || !found->second.open) return;
  found->second.open = false;
  std::string big = BigOf(small);
  Set(small, {.alp = 1, .input = true});
  Set(big, {.pos_x = found->second.place.x, .pos_y = found->second.place.y, .alp = 0, .input = false});
  if (std::string shadow = std::string(small) + "_shadow"; Exists(shadow)) Set(shadow, {.alp = 1});
}

bool NoteIsClose() {
  return std::ranges::none_of(*notes, [](auto& note) { return note.second.open; });
}
