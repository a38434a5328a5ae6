// Countdowns and stopwatches.
#include <algorithm>

#include "platform/time/run.hpp"

void TimerChanged(Object& object, const Props& set) {
  if (!set.time && !set.playing && !set.countup) return;
  auto& p = object.properties;
  if (set.time) object.timer_length = p.time;
  else if (set.playing && p.playing && !p.countup) p.time = object.timer_length;
  EndRun(object, Run::timer);
  if (!p.playing) return;
  Run& run = StartRun(Run::timer, &object);
  if (p.countup) run.started -= ToMoment(p.time);
  else run.ends = run.started + WaitingTime(p.time);
  Schedule(run);
}

void SetTimeLeft(Object& object, const Run& timer) {
  Moment now = OwnTime(object), shown = object.properties.countup ? now - timer.started : timer.ends - now;
  object.properties.time = static_cast<double>(std::max<Moment>(0, shown)) / SECOND;
}

void TimerDue(Object& object) {
  EndRun(object, Run::timer);
  object.properties.time = 0;
  object.properties.playing = false;
  Handler end = object.properties.endtrig;  // it may replace itself or delete the object
  end({object.name});
}

void StartTimer(std::string_view timer, double seconds, Callback end) {
  if (!Exists(timer, Kind::timer)) return MissingObject("start timer", timer, std::move(end));
  Set(timer, {.playing = true, .time = seconds, .endtrig = Once(std::move(end))});
}

void StopTimer(std::string_view timer) { Set(timer, {.playing = false, .endtrig = Handler()}); }
double TimerReading(std::string_view timer) { return Get(timer).time; }
