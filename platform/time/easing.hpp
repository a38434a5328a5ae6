// How far along its way something is at a share of its time.
#pragma once

inline double Eased(double t, int ease) {
  switch (ease) {
    case 1:
      return t * t;
    case 2:
      return t * (2 - t);
    case 3:
      return t * t * (3 - 2 * t);
    default:
      return t;
  }
}
