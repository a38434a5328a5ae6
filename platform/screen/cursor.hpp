// Inside the screen: the pointer's look.
#pragma once

void ForgetCursors();  // at a level switch, when numbering begins again, and at the end
