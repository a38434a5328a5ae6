// The map button, large or small.
#include "shared/interface/buttons.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
// Swaps the map button between its two forms. The unwanted form goes off before the other comes
// on, so a switch never leaves both showing.
struct MapButton : Widget {
  void SetMapSize(bool mini) {
    SwitchOff(mini ? "obj_int_button_map_button" : "obj_int_button_map_button_mini");
    SwitchOn(mini ? "obj_int_button_map_button_mini" : "obj_int_button_map_button");
  }
};
const WidgetClass<MapButton> map_button("int_button_map");
}  // namespace

void SetButtonMapSize(bool mini) {
  if (auto* button = Added<MapButton>()) button->SetMapSize(mini);
}
