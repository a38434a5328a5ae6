// Lips, lids, fires, feet, runners and wings. A face has its lids shut in its first pose, and its lips wide open in the
// last.
#include "platform/time/habits.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/time/chance.hpp"

namespace {
constexpr double SYLLABLE = 0.33, FLARE = 0.75;            // seconds
constexpr double BLINK = 0.13, FROM_BLINK_TO_BLINK = 1.9;  // seconds, on average
constexpr double BOUND = 26, ROLL = 0.025;                 // how high a step lifts a runner, how far it turns him

bool Speaks(const std::vector<double>& times, double seconds) {
  return std::ranges::count_if(times, [&](double time) { return time <= seconds; }) % 2;
}

bool Blinks(int rhythm, double since) {
  double turn = std::floor(since / FROM_BLINK_TO_BLINK);
  double late = 0.3 + 0.6 * Chance(1000 * static_cast<uint64_t>(rhythm) + static_cast<uint64_t>(turn), 0);
  double lids = since - (turn + late) * FROM_BLINK_TO_BLINK;
  return lids >= 0 && lids < BLINK;
}

// From 0 to 1 and back, each time otherwise.
double Unsteady(double turns, int rhythm) { return std::clamp(0.5 + 0.75 * Gust(turns + 0.37 * rhythm), 0.0, 1.0); }
}  // namespace

Pose WithHabits(const Habits& habits, Pose pose, double seconds, double since, double way) {
  if (Speaks(habits.speaks, seconds)) pose.phase += (1 - pose.phase) * Unsteady(seconds / SYLLABLE, habits.rhythm);
  if (habits.blinks && Blinks(habits.rhythm, since)) pose.phase = 0;
  if (habits.steps > 0) pose.phase = Fraction(pose.phase + way / habits.steps);
  if (habits.beats > 0) pose.phase = 1 - std::abs(1 - 2 * Fraction((pose.phase + since / habits.beats) / 2));
  if (habits.runs > 0) {
    double stride = std::sin(std::numbers::pi * since / habits.runs);
    pose.y -= BOUND * pose.scale_y * std::abs(stride);
    pose.ang += ROLL * stride;
  }
  pose.alp *= 1 - habits.flickers * Unsteady(seconds / FLARE, habits.rhythm);
  return pose;
}
