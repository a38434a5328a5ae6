// The acts behind the shows. Each takes its arguments by value, since it outlives the call.
#include "levels/common/rooms/shows.hpp"

#include "shared/interface/inventory.hpp"

namespace {
Act OneFilm(std::string film) { co_await Film(film); }

Act InTurn(Show first, Show second) {
  co_await first();
  if (second) co_await second();
}

Act Shake(std::string object, Point by, double scale) {
  Animate(object, Key::pos_xy, {{0, 0}, {0.075, by}, {0.225, {-by.x, -by.y}}, {0.3, 0}}, {.relative = true});
  Animate(object, Key::scale_xy, {{0, 1}, {0.075, scale}, {0.225, scale}, {0.3, 1}}, {.relative = true});
  co_await Wait(0.3);
}

Act Nudge(std::string object, Point by, double seconds) {
  Animate(object, Key::pos_xy, {{0, 0}, {seconds / 2, by, EASE_SLOW_END}, {seconds, 0, EASE_SLOW_START}},
          {.relative = true});
  co_await Wait(seconds);
}

Act StandIn(std::string animation, std::string clip, std::vector<std::string> gone) {
  for (auto& object : gone) Set(object, {.visible = false});
  Set(animation, {.alp = 1, .visible = true});
  co_await Clip(animation, clip);
}

Act CutIn(std::string animation, std::string clip, std::string resting) {
  Swap(resting, animation);
  co_await Clip(animation, clip);
  Swap(animation, resting);
}

Act LendOut(std::string item, Show play, std::string picture) {
  InventoryItemRemove(item);
  co_await play();
  Copy(picture, "_back", Parent(picture));
  InventoryItemAdd(item, picture + "_back");
}
}  // namespace

Show PlaysFilm(std::string film) {
  return [=] { return OneFilm(film); };
}

Show Shakes(std::string object, Point by, double scale) {
  return [=] { return Shake(object, by, scale); };
}

Show Nudges(std::string object, Point by, double seconds) {
  return [=] { return Nudge(object, by, seconds); };
}

Show StandsIn(std::string animation, std::string clip, std::vector<std::string> gone) {
  return [=] { return StandIn(animation, clip, gone); };
}

Show CutsIn(std::string animation, std::string clip, std::string resting) {
  return [=] { return CutIn(animation, clip, resting); };
}

Show LendsOut(std::string item, Show play, std::string picture) {
  return [=] { return LendOut("inv_" + item, play, picture); };
}

Act FitIn(Inlay fit) {
  Animate(fit.picture, Key::alp, {{0, 0}, {0.3, 1}});
  Animate(fit.picture, Key::pos_xy, {{0, fit.from}, {fit.held, fit.from}, {fit.seconds, 0}}, {.relative = true});
  if (fit.scale != 1) Animate(fit.picture, Key::scale_xy, {{0, fit.scale}, {fit.held, fit.scale}, {fit.seconds, 1}});
  co_await Wait(fit.seconds);
}

Show LastingClip::Before(Show play) const {
  if (animation.empty()) return play;
  return [clip = StandsIn(animation, name, instead_of), play] { return InTurn(clip, play); };
}

States LastingClip::With(States here) const {
  if (animation.empty()) return here;
  States all{Reveal(animation), Opaque(animation), LastFrame(animation, name)};
  for (auto& object : instead_of) all.push_back(Erase(object));
  all.insert(all.end(), here.begin(), here.end());
  return all;
}
