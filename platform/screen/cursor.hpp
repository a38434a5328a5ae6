// Inside the screen: the pointer's look.
#pragma once

void GrowCursors(double scale);  // the game's own, with the picture
void ForgetCursors();            // at a level switch, when numbering begins again, and at the end
