// The half-moon window, high in the wall. A well-thrown hook makes it the way in.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"

Zone castlewall::HalfCircleWindow() {
  return {.name = "halfcirclewindow",
          .rows = {
              UseRow{.item = "hookonchain", .here = {Enable("obj_halfcirclewindow_click")}},
          }};
}
