// The shared delay.
#include "levels/common/delay.hpp"

#include "platform/platform.hpp"

namespace {
constexpr const char* SHARED_TIMER = "tmr_common_anm";
}

void PlayTimer(Callback end, double time) {
  if (!Exists(SHARED_TIMER)) Create(Kind::timer, SHARED_TIMER, "cmn_timers");
  StartTimer(SHARED_TIMER, time, std::move(end));
}

void StopTimer() {
  if (Exists(SHARED_TIMER)) StopTimer(SHARED_TIMER);
}

void HoldDelay(bool hold) {
  if (Exists(SHARED_TIMER)) Set(SHARED_TIMER, {.active = !hold});
}
