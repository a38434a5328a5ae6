// Takes the play screen away for an overlay that fills the screen, and brings it back.
#pragma once

void HideCurrentInterface();  // the buttons, the bar, the pet, and the open zone; the room takes no input
void ShowCurrentInterface();  // under the plain lock: whoever calls it frees the input when the overlay is gone
