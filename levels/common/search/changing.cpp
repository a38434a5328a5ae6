// The cross-fades of a changing thing, each started by the end of the last.
#include "levels/common/search/changing.hpp"

namespace {
// Runs two shapes' opacities against each other, so that one appears while the other goes. Each
// round is two changes, there and back, and the end of the second begins the next round.
std::string Disguise(const std::string& thing) { return thing + "_replace"; }

void Change(const std::string& thing, bool disguised, double fade, Callback end) {
  // The wait before the fade is 1.5 to 3 seconds, drawn anew for each change.
  double hold = Random(15, 30) / 10.0, own = disguised ? 0 : 1, other = 1 - own;
  Animate(thing, Key::alp, {{0, own}, {hold, own}, {hold + fade, other}});
  Animate(Disguise(thing), Key::alp, {{0, other}, {hold, other}, {hold + fade, own}}, std::move(end));
}
}  // namespace

void KeepChanging(const std::string& thing, bool disguised, std::optional<double> fade) {
  double time = fade ? *fade : Random(5, 10) / 10.0;
  // The optional itself is passed on, so an unset fade draws a new time next round.
  Change(thing, disguised, time,
         [=] { Change(thing, !disguised, time, [=] { KeepChanging(thing, disguised, fade); }); });
}

void StopChanging(const std::string& thing, const std::string& holder, Callback gone) {
  StopAnimation(Disguise(thing), Key::alp);
  Set(holder, {.input = false});
  Animate(holder, Key::alp, {{0, 1}, {0.6, 0}}, std::move(gone));
}
