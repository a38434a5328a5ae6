// How far along its way something is at a share of its time.
#pragma once
#include "platform/time/animate.hpp"

inline double Eased(double t, int ease) {
  switch (ease) {
    case EASE_SLOW_START:
      return t * t;
    case EASE_SLOW_END:
      return t * (2 - t);
    case EASE_BOTH:
      return t * t * (3 - 2 * t);
    default:
      return t;
  }
}
