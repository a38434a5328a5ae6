// Does jobs at once, as many as JOBS says: in their order, each after those that it needs, and what is wanted before
// the rest.
#pragma once
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <functional>
#include <iostream>

#include "document.hpp"

struct Job {
  vector<string> needs;                     // the names of other jobs
  std::deque<std::function<void()>> tasks;  // each in a process of its own, so that a fault can't harm the others
  std::function<void(const Job&)> done = [](auto&) {};
  size_t running = 0;
  double seconds = 0;  // of one core
  bool good = true;
};

class Jobs {
 public:
  void Add(const string& name, Job job) {
    if (jobs_.emplace(name, std::move(job)).second) order_.push_back(name);
  }

  // The file may come and change meanwhile; it holds names of jobs.
  void Run(const fs::path& wanted) {
    std::map<pid_t, Job*> running;
    while (true) {
      if (Job* job = running.empty() || HasRoomFor(running.size() + 1) ? Next(wanted) : nullptr) {
        running[Start(*job)] = job;
        continue;
      }
      if (running.empty()) return;
      int status = 0;
      rusage used{};
      if (auto ended = running.extract(wait3(&status, 0, &used))) End(*ended.mapped(), status == 0, used);
    }
  }

 private:
  // The game may be built and played meanwhile.
  static bool HasRoomFor(size_t jobs) {
    static const size_t MOST = std::stoul(std::getenv("JOBS"));
    constexpr size_t EACH = 800'000;  // kilobytes, for the largest pictures
    std::ifstream memory("/proc/meminfo");
    std::map<string, size_t> kilobytes;
    for (string name, unit; memory >> name >> kilobytes[name];) std::getline(memory, unit);
    return jobs <= MOST && kilobytes["MemAvailable:"] >= EACH;
  }

  Job* Next(const fs::path& wanted) {
    for (auto& names : {Words(ReadText(wanted)), order_})
      for (auto& name : names)
        if (Job* job = NextFor(name)) return job;
    return nullptr;
  }

  // That job, or one that it needs; none when it has nothing to start now.
  Job* NextFor(const string& name) {
    auto found = jobs_.find(name);
    if (found == jobs_.end() || found->second.tasks.empty()) return nullptr;
    Job& job = found->second;
    bool waits = false;
    for (auto& need : job.needs) {
      if (!jobs_.contains(need)) continue;
      if (Job* first = NextFor(need)) return first;
      const Job& other = jobs_.at(need);
      waits |= other.running || !other.tasks.empty();
      job.good &= other.good;
    }
    return waits ? nullptr : &job;
  }

  static pid_t Start(Job& job) {
    auto task = std::move(job.tasks.front());
    job.tasks.pop_front();
    ++job.running;
    pid_t child = fork();
    if (child < 0) throw std::runtime_error("no further process can be started");
    if (child > 0) return child;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    try {
      if (job.good) task();
      _exit(0);
    } catch (std::exception& fault) {
      std::cerr << fault.what() << std::endl;
      _exit(1);
    }
  }

  static void End(Job& job, bool good, const rusage& used) {
    job.good &= good;
    for (auto time : {used.ru_utime, used.ru_stime}) job.seconds += double(time.tv_sec) + double(time.tv_usec) / 1e6;
    if (--job.running == 0 && job.tasks.empty()) job.done(job);
  }

  std::map<string, Job> jobs_;
  vector<string> order_;
};
