// Inside the time line: one thing that takes time, from its start to its end.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/time/timeline.hpp"

struct Run {
  enum What { move, clip, subtitle, timer, wait };
  struct Frame {
    Moment at;
    double value[3];
    int ease;
  };

  What what = wait;
  Object* object = nullptr;          // none: on the game's time
  Moment started = 0, ends = NEVER;  // on the object's time
  uint64_t order = 0;                // of starting; decides between two that are due at one moment; 0: not in use
  Callback end;                      // of a subtitle: what takes the line away

  // Of a moving property.
  Key key{};
  double* target[3] = {};
  int count = 0;
  bool loop = false, relative = false;
  double base[3] = {};
  std::vector<Frame> frames;
  size_t stretch = 0;   // the frame where the present stretch begins
  Moment seen = NEVER;  // when its value was last set, on the object's time

  size_t line = 0;  // of a film's subtitles; counts on when the film begins again
};

Run& StartRun(Run::What what, Object* object);
Run* FindRun(const Object& object, Run::What what);
void Schedule(Run& run);  // after `ends` was set
// Hands back the callback. What that holds may call the game when it goes, so let it go last.
Callback EndRun(Run& run);
Callback EndRun(Object& object, Run::What what);

void SetMoved(Run& move);  // the property gets its value of the present moment
void SetClipFrame(Object& object);
void SetTimeLeft(Object& object, const Run& timer);
void ClipDue(Object& object);
void SubtitleDue(Run& subtitle);
void TimerDue(Object& object);

// The callback runs soon, so that nobody waits for something that isn't there.
void MissingObject(std::string_view what, std::string_view name, Callback end);
