// One delay that everybody shares. It stands still while the map or the guide is open.
#pragma once
#include "platform/time/animate.hpp"

void PlayTimer(Callback end, double time = 0.3);  // in place of the one that runs
void StopTimer();
void HoldDelay(bool hold);  // while something lies over the whole game
