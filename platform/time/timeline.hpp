// Inside the engine: the one time line. Time moves from due moment to due moment, so the length of a tick changes
// nothing.
#pragma once

#include "platform/scene/object.hpp"
#include "platform/time/animate.hpp"

inline constexpr Moment SECOND = 1'000'000'000;
inline constexpr Moment NEVER = INT64_MAX;
Moment ToMoment(double seconds);
Moment WaitingTime(double seconds);  // none counts as 1/60 s, so that nothing fires inside the call that starts it

void AdvanceTime(double seconds);
void StopAdvancing();     // a level switch ends the step
void FinishAnimations();  // brings every animated property to the present moment
void After(double seconds, Callback end, Object* clock_of = nullptr);  // on that object's time, else on the game's

Moment OwnTime(const Object& object);
void FreezeIfNeeded(Object& object);  // after `active`, the parent or the level's pause have changed
void SetLevelPaused(bool paused);

// What scene objects need when they are set, copied and deleted.
void ClipChanged(Object& object, const Props& set);
void CopyClip(Object& from, Object& to);
void TimerChanged(Object& object, const Props& set);
void DropRuns(Object& object);
void DropAllRuns();
