// Inside the screen: work that falls into pieces which don't touch.
#pragma once
#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

inline size_t Cores() {
  static const size_t CORES = std::max(1u, std::thread::hardware_concurrency());
  return CORES;
}

// Returns when all are done.
void ShareOut(size_t pieces, size_t cores, const auto& work) {
  std::atomic<size_t> next = 0;
  auto take = [&] {
    for (size_t i = next++; i < pieces; i = next++) work(i);
  };
  std::vector<std::jthread> helpers;
  while (helpers.size() + 1 < std::min(pieces, cores) && next < pieces) helpers.emplace_back(take);
  take();
}
