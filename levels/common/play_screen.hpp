// Takes the play screen away for an overlay that fills the screen, and brings it back.
#pragma once

// The bar, the pet and the buttons beside them: they fade out and take no press, and are back at once.
namespace play_screen {
void InterfaceSetVisible(bool visible = true);
}

void HideCurrentInterface();  // those, and the open zone; the room takes no input
void ShowCurrentInterface();  // under the plain lock: whoever calls it frees the input when the overlay is gone
