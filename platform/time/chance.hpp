// Inside the engine: chance without a memory.
#pragma once
#include <cmath>
#include <cstdint>
#include <numbers>

// An even number from 0 to 1 that belongs to one particle and one of eight questions about it.
inline double Chance(uint64_t particle, uint64_t question) {
  uint64_t x = (particle * 8 + question + 1) * 0x9E3779B97F4A7C15ull;
  x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9ull;
  x = (x ^ (x >> 27)) * 0x94D049BB133111EBull;
  return static_cast<double>((x ^ (x >> 31)) >> 11) / 9007199254740992.0;
}

inline double Fraction(double x) { return x - std::floor(x); }
inline double Wave(double turns) { return std::sin(2 * std::numbers::pi * turns); }

// From -1 to 1 like a wave, but no two in a row are alike.
inline double Gust(double turns) {
  return 0.62 * Wave(turns) + 0.25 * Wave(turns * 0.382 + 0.3) + 0.13 * Wave(turns * 2.317 + 0.6);
}
