// Inside the screen: chance without a memory.
#pragma once
#include <cstdint>

// An even number from 0 to 1 that belongs to one particle and one of eight questions about it.
inline double Chance(uint64_t particle, uint64_t question) {
  uint64_t x = (particle * 8 + question + 1) * 0x9E3779B97F4A7C15ull;
  x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9ull;
  x = (x ^ (x >> 27)) * 0x94D049BB133111EBull;
  return static_cast<double>((x ^ (x >> 31)) >> 11) / 9007199254740992.0;
}
