// Living pictures are spread over a net whose knots move. Where each one is follows from the clock alone.
#include "platform/screen/draw/living.hpp"

#include <algorithm>
#include <cmath>

#include "platform/time/chance.hpp"

namespace {
double Swell(double turns) { return 0.5 - 0.5 * Wave(turns + 0.25); }  // from 0 to 1 and back

// The picture lying flat, in meshes of about that size; then each knot is moved.
Net Woven(Size picture, Size mesh, const auto& move) {
  int columns = 2 + static_cast<int>(picture.w / mesh.w), rows = 2 + static_cast<int>(picture.h / mesh.h);
  Net net{columns, {}};
  for (int i = 0; i < columns * rows; ++i) {
    Point on{i % columns / (columns - 1.0), i / columns / (rows - 1.0)};
    move(net.knots.emplace_back(Point{(on.x - 0.5) * picture.w, (on.y - 0.5) * picture.h}, on));
  }
  return net;
}

// A bend runs from the fixed edge to the free one. Cloth has folds too, which wander across it and catch the light.
Net Swaying(const Life& life, Size picture, double turns) {
  bool hangs = life.fixed == Life::top || life.fixed == Life::bottom;
  bool backwards = life.fixed == Life::bottom || life.fixed == Life::right;
  double cloth = std::min(1.0, life.waves);
  return Woven(picture, {picture.w / 11, picture.h / 11}, [&](Knot& knot) {
    auto [across, out] = knot.on_picture;
    if (!hangs) std::swap(across, out);
    if (backwards) out = 1 - out;
    double free = out * std::sqrt(out), bend = Gust(turns - 0.2 * out - 0.15 * across);
    double fold = 2 * turns - life.waves * (0.8 * across + 0.6 * out), strength = cloth * (0.7 + 0.3 * bend);
    double aside = life.amount * free * (bend + 0.3 * strength * Wave(fold));
    double along = life.amount * free * (0.3 * strength * Wave(fold + 0.25) - 0.15 * bend * bend);
    if (backwards) along = -along;
    knot.at.x += hangs ? aside : along;
    knot.at.y += hangs ? along : aside;
    knot.light = 1 - 0.2 * strength * std::sqrt(out) * Swell(fold);
  });
}

// Comes out of nothing and goes into nothing, one part after the other; its twin is half a way ahead.
Net Drifting(const Life& life, Size picture, double turns) {
  double way = Fraction(turns);
  return Woven(picture, {picture.w / 7, picture.h / 3}, [&](Knot& knot) {
    auto [x, y] = knot.on_picture;
    knot.at.x += life.by.x * (way - 0.5) + life.amount * Wave(turns + 0.7 * y + 0.9 * x);
    knot.at.y += life.by.y * (way - 0.5) + life.amount * Wave(turns + 1.3 * x) / 2;
    knot.alp = std::min(1.0, 1.2 * Swell(way + 0.12 * Swell(way) * Wave(1.1 * x + 0.4 * y)));
  });
}

// Comes in quickly and bright, goes back slowly and fades; one end is ahead of the other.
Net Lapping(const Life& life, Size picture, double turns) {
  return Woven(picture, {picture.w / 15, picture.h}, [&](Knot& knot) {
    double own = turns - life.waves * knot.on_picture.x;
    double way = Swell(own + 0.08 * Swell(own)) - 0.5;
    knot.at.x += life.by.x * way;
    knot.at.y += life.by.y * way;
    knot.alp = 1 - life.fade * Swell(own - 0.35);
  });
}

// The tip dances and leaps; the light sinks when the flame ducks.
Net Flickering(const Life& life, Size picture, double turns) {
  double leap = 0.6 * Gust(turns) + 0.4 * Gust(2.71 * turns + 0.4);
  return Woven(picture, {picture.w, life.amount ? picture.h / 6 : picture.h}, [&](Knot& knot) {
    double up = 1 - knot.on_picture.y;
    knot.at.x += life.amount * up * up * Gust(1.37 * turns - 0.6 * up);
    knot.at.y -= life.amount * up * leap;
    knot.alp = 1 - life.fade * std::clamp(0.5 - 0.7 * leap, 0.0, 1.0);
  });
}

// Rows slide against each other while waves come nearer; far ones, at the top, are small and close together.
Net Rippling(const Life& life, Size picture, double turns) {
  return Woven(picture, {48, std::max(3.0, life.size / 6)}, [&](Knot& knot) {
    double near = 0.4 + 0.6 * knot.on_picture.y, x = knot.at.x / 260;
    double row = std::log(near) / 0.6 * picture.h / life.size + 0.35 * Wave(x + 0.21 * turns);
    double wave = row - turns, cross = 0.61 * row + 0.73 * turns + 0.8 * x;
    knot.at.x += life.amount * near * (0.7 * Wave(wave) + 0.3 * Wave(cross));
    knot.at.y += std::min(life.amount / 3, life.size / 10) * near * Wave(wave + 0.25);
    knot.light = 1 - life.fade * Swell(wave) * Swell(cross);
  });
}
}  // namespace

std::vector<Net> NetsOf(const Life& life, Size picture, double seconds) {
  double turns = seconds / life.period + life.phase;
  switch (life.motion) {
    case Life::sway:
      return {Swaying(life, picture, turns)};
    case Life::drift:
      return {Drifting(life, picture, turns), Drifting(life, picture, turns + 0.5)};
    case Life::lap:
      return {Lapping(life, picture, turns)};
    case Life::flicker:
      return {Flickering(life, picture, turns)};
    case Life::ripple:
      return {Rippling(life, picture, turns)};
    default:
      return {};
  }
}

// Each mote lives again and again, every time in another place. The larger ones are nearer, and so quicker.
std::vector<Pose> MotesOf(const Life& life, Size picture, const Rect& area, double seconds) {
  std::vector<Pose> motes;
  for (uint64_t i = 0; i < static_cast<uint64_t>(life.count); ++i) {
    double lives = seconds / life.period * (0.75 + Chance(i, 0) / 2) + life.phase + Chance(i, 1), age = Fraction(lives);
    auto chance = [&](uint64_t question) { return Chance(i + 1009 * static_cast<uint64_t>(lives + 1), question); };
    double near = 0.5 + chance(2) / 2, scale = near * life.size / std::max(picture.w, picture.h);
    auto place = [&](double from, double room, double way, uint64_t question) {
      double start = from + std::max(0.0, -way) + chance(question) * std::max(0.0, room - std::abs(way));
      return start + way * age + life.amount * Gust(age + 9 * chance(question + 1));
    };
    double twinkle = 1 - life.fade * Swell(4 * age + chance(7));
    motes.push_back({.x = place(area.x, area.w, life.by.x * near, 3),
                     .y = place(area.y, area.h, life.by.y * near, 5),
                     .ang = life.spin * (age + chance(7)) * (chance(3) < 0.5 ? 1 : -1),
                     .scale_x = scale,
                     .scale_y = life.spin ? scale * Wave(2 * age + chance(4)) : scale,
                     .alp = std::min(1.0, 2.5 * Swell(age)) * twinkle});
  }
  return motes;
}
