// The shared delay.
#include "levels/common/delay.hpp"

#include "platform/platform.hpp"

namespace {
// Keeps one timer name, so that starting, stopping and holding all act on the same timer.
constexpr const char* SHARED_TIMER = "tmr_common_anm";
}

void PlayTimer(Callback end, double time) { StartTimer(SHARED_TIMER, time, std::move(end)); }
void StopTimer() { StopTimer(SHARED_TIMER); }
void HoldDelay(bool hold) { Set(SHARED_TIMER, {.active = !hold}); }
