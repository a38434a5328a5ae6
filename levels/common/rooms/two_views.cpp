// Scrolls a zone between its two views, and keeps its hints true.
#include "levels/common/rooms/two_views.hpp"

#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SCROLL_TIME = 0.3;
PerLevel<std::map<std::string, HintRow>> own_hints;  // by event, as its row wrote it

std::string Part(const TwoViews& views, const std::string& part, int view) {
  return "obj_" + views.zone + "_" + part + std::to_string(view);
}

void LeadHints(const std::vector<std::string>& events, const std::string& over_arrow) {
  for (auto& event : events) {
    HintRow& hint = HintRows()[event];
    hint = own_hints->try_emplace(event, hint).first->second;
    if (!over_arrow.empty())
      hint = {
          .type = HintRow::click, .room = hint.room, .zz = hint.zz, .zz_gate = hint.zz_gate, .use_place = over_arrow};
  }
}

void Glow(const std::string& light, bool on) {
  SetCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  Animate(light, Key::alp, {{0, Get(light).alp}, {0.3, on ? 1 : 0}});
}
}  // namespace

void TwoViews::Bind(Place& place) const {
  for (int view : {1, 2}) {
    std::string light = place.Object("spr", "arrow" + std::to_string(view) + "_light");
    Set(Part(*this, "arrow", view), {.event_mdown = [this] { Scroll(); },
                                     .event_menter = [light] { Glow(light, true); },
                                     .event_mleave = [light] { Glow(light, false); }});
  }
  place.Add({Hooks{.PreOpen = [this] { Show(Shown()); }}});
  place.Listen(until, [this] {
    if (Shown() == 2) Scroll();
  });
}

int TwoViews::Shown() const { return Get(Part(*this, "back", 2)).input ? 2 : 1; }

void TwoViews::Show(int view) const {
  for (int each : {1, 2}) {
    bool has_arrow = each == view && !IsEventDone(until);
    Set(Part(*this, "back", each), {.visible = each == view, .input = each == view});
    Set(Part(*this, "arrow", each), {.alp = has_arrow ? 1 : 0, .visible = true, .input = has_arrow});
    LeadHints(each == 1 ? first : second, each == view ? "" : Part(*this, "arrow", view));
  }
  Set("obj_" + zone + "_moving", {.pos_y = view == 2 ? second_y : 0});
}

Act TwoViews::Scroll() const {
  Locked input;
  std::string holder = "obj_" + zone + "_moving";
  int from = Shown(), to = 3 - from;
  double start = Get(holder).pos_y;
  PlayAudio("sfx", "part_zz");
  Show(to);
  Set(Part(*this, "back", from), {.visible = true});
  Animate(Part(*this, "arrow", from), Key::alp, {{0, 1}, {SCROLL_TIME, 0}});
  Animate(Part(*this, "arrow", to), Key::alp, {{0, 0}, {SCROLL_TIME, Get(Part(*this, "arrow", to)).alp}});
  co_await Moved(holder, Key::pos_y, At{0, start}, At{SCROLL_TIME, Get(holder).pos_y});
  Show(to);
}
