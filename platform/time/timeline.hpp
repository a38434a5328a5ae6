// Inside the engine: the one time line. Time moves from due moment to due moment, so the length of a tick changes nothing.
#pragma once
#include <functional>

#include "platform/scene/object.hpp"
#include "platform/time/animate.hpp"

inline constexpr Moment SECOND = 1'000'000'000;
inline constexpr Moment NEVER = INT64_MAX;
Moment ToMoment(double seconds);

void AdvanceTime(double seconds);
void StopAdvancing();   // a level switch ends the step
void FinishAnimations();  // brings every animated property to the present moment
void After(double seconds, Callback end, Object* clock_of = nullptr);  // on that object's time, else on the game's

Moment OwnTime(const Object& object);
void FreezeIfNeeded(Object& object);  // after `active`, the parent or the level's pause have changed
void SetLevelPaused(bool paused);

// What scene objects need when they are set, copied and deleted.
void MediaChanged(Object& object, const Props& set);
void CopyMedia(const Object& from, Object& to);
bool IsMoving(const Object& object);  // an animation of its place is under way
void DropRuns(Object& object);
void DropAllRuns();
