// One time line for everything that takes time. Each thing lives on its object's own time, which stands still while the
// object is inactive; a queue of due moments says what comes next.
#include "platform/time/timeline.hpp"

#include <algorithm>
#include <cmath>
#include <deque>
#include <queue>

#include "platform/data/log.hpp"
#include "platform/time/run.hpp"

namespace {
struct Due {
  Moment at;
  uint64_t order;
  Run* run;
  bool operator>(const Due& other) const { return at != other.at ? at > other.at : order > other.order; }
};

Moment now = 0;
uint64_t last_order = 0;
bool paused = false, stopped = false;
std::priority_queue<Due, std::vector<Due>, std::greater<>> due;  // may hold runs that have ended or were held since
std::deque<Run> pool;
std::vector<Run*> spare;

Moment TimeOf(const Run& run) { return run.object ? OwnTime(*run.object) : now; }

void RunDue(Run& run) {
  switch (run.what) {
    case Run::clip:
      return ClipDue(*run.object);
    case Run::subtitle:
      return SubtitleDue(run);
    case Run::timer:
      return TimerDue(*run.object);
    case Run::move:
      SetMoved(run);
      if (run.key == Key::pos_z) KeepOrder(*run.object);
      [[fallthrough]];
    case Run::wait:
      if (Callback end = EndRun(run)) end();
  }
}

bool ShouldFreeze(const Object& object) {
  if (!object.properties.active) return true;
  if (object.properties.unheld) return false;
  if (object.parent && object.parent->frozen) return true;
  return paused && (object.parent ? object.name == "zv_level_internal" : object.name != "zv_application");
}
}  // namespace

Run& StartRun(Run::What what, Object* object) {
  if (spare.empty()) spare.push_back(&pool.emplace_back());
  Run& run = *spare.back();
  spare.pop_back();
  run.what = what;
  run.object = object;
  run.order = ++last_order;
  run.started = TimeOf(run);
  run.ends = run.seen = NEVER;
  if (object) object->runs.push_back(&run);
  return run;
}

Run* FindRun(const Object& object, Run::What what) {
  for (Run* run : object.runs)
    if (run->what == what) return run;
  return nullptr;
}

void Schedule(Run& run) {
  if (run.ends != NEVER && !(run.object && run.object->frozen))
    due.push({now + run.ends - TimeOf(run), run.order, &run});
}

Callback EndRun(Run& run) {
  if (run.object) std::erase(run.object->runs, &run);
  run.order = 0;
  spare.push_back(&run);
  return std::exchange(run.end, {});
}

Callback EndRun(Object& object, Run::What what) {
  Run* run = FindRun(object, what);
  return run ? EndRun(*run) : Callback();
}

void After(double seconds, Callback end, Object* clock_of) {
  Run& run = StartRun(Run::wait, clock_of);
  run.ends = run.started + WaitingTime(seconds);
  run.end = std::move(end);
  Schedule(run);
}

Handler Once(Callback end) {
  if (!end) return {};
  return [end = std::make_shared<Callback>(std::move(end))] {
    if (auto call = std::exchange(*end, {})) call();
  };
}

void MissingObject(std::string_view what, std::string_view name, Callback end) {
  Log("no object to " + std::string(what) + ": " + std::string(name));
  if (end) After(0, std::move(end));
}

Moment ToMoment(double seconds) {
  constexpr double AN_AGE = 1e9;  // a damaged save may hold any number
  return std::llround(std::fmin(std::fmax(seconds, -AN_AGE), AN_AGE) * SECOND);
}
Moment WaitingTime(double seconds) { return seconds > 0 ? std::max<Moment>(1, ToMoment(seconds)) : SECOND / 60; }
double Now() { return static_cast<double>(now) / SECOND; }

Moment OwnTime(const Object& object) { return object.frozen ? object.clock : now - object.clock; }
double OwnSeconds(Object& object) { return static_cast<double>(OwnTime(object)) / SECOND; }
double EmitterSeconds(Object& object) { return static_cast<double>(OwnTime(object) - object.emitter_started) / SECOND; }

void FreezeIfNeeded(Object& object) {
  bool freeze = ShouldFreeze(object);
  if (freeze == object.frozen) return;
  object.clock = freeze ? OwnTime(object) : now - object.clock;
  object.frozen = freeze;
  if (!freeze)
    for (Run* run : object.runs) Schedule(*run);
  for (Object* child : object.children) FreezeIfNeeded(*child);
}

void SetLevelPaused(bool pause) {
  paused = pause;
  ForEachRoot([](Object& root) { FreezeIfNeeded(root); });
  if (Object* level = FindQuietly("zv_level_internal")) FreezeIfNeeded(*level);
}

void AdvanceTime(double seconds) {
  Moment until = now + ToMoment(seconds);
  stopped = false;
  while (!stopped && !due.empty() && due.top().at <= until) {
    Due next = due.top();
    due.pop();
    Run& run = *next.run;
    if (run.order != next.order || run.ends == NEVER) continue;
    now = std::max(now, next.at);
    if (run.object && (run.object->frozen || OwnTime(*run.object) < run.ends))
      continue;  // held since; it was queued anew
    RunDue(run);
  }
  if (!stopped) now = until;
}

void StopAdvancing() { stopped = true; }

void FinishAnimations() {
  for (Run& run : pool) {
    if (!run.order || run.what != Run::move) continue;
    SetMoved(run);
    if (run.key == Key::pos_z) KeepOrder(*run.object);
  }
}

void Refresh(Object& object) {
  for (Run* run : object.runs) {
    if (run->what == Run::move) SetMoved(*run);
    else if (run->what == Run::clip) SetClipFrame(object);
    else if (run->what == Run::timer) SetTimeLeft(object, *run);
  }
}

void DropRuns(Object& object) {
  while (!object.runs.empty()) object.dropped.push_back(EndRun(*object.runs.back()));
}

void DropAllRuns() {
  std::vector<Callback> dropped;
  for (Run& run : pool)
    if (run.order) dropped.push_back(EndRun(run));
  due = {};
}
