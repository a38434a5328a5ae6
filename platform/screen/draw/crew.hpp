// Inside the screen: threads that share work which falls into pieces. They wait in between, since to start them anew
// would take a good part of a frame.
#pragma once
#include <algorithm>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

inline size_t Cores() { return std::max(1u, std::thread::hardware_concurrency()); }

class Crew {
 public:
  explicit Crew(size_t cores) {  // the caller is one of them
    while (helpers_.size() + 1 < cores)
      helpers_.emplace_back([this](std::stop_token stop) {
        std::unique_lock lock(mutex_);
        while (begun_.wait(lock, stop, [this] { return next_ < pieces_; })) Work(lock);
      });
  }

  // Returns when all are done.
  void Share(size_t pieces, std::function<void(size_t piece)> work) {
    std::unique_lock lock(mutex_);
    work_ = std::move(work), next_ = 0, left_ = pieces_ = pieces;
    begun_.notify_all();
    Work(lock);
    ended_.wait(lock, [this] { return left_ == 0; });
  }

 private:
  void Work(std::unique_lock<std::mutex>& lock) {
    while (next_ < pieces_) {
      size_t piece = next_++;
      lock.unlock();
      work_(piece);
      lock.lock();
      if (--left_ == 0) ended_.notify_one();
    }
  }

  std::mutex mutex_;
  std::condition_variable_any begun_, ended_;
  std::function<void(size_t)> work_;
  size_t pieces_ = 0, next_ = 0, left_ = 0;
  std::vector<std::jthread> helpers_;  // last: they end first
};
