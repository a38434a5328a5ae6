// The end of a search: the completion dialog, and the way back from it. Without a name, the scene on screen.
#pragma once
#include <string>

void DialogHo_Show(std::string search = "");  // everything is found
void DialogHo_Hide(std::string search = "");  // the dialog was pressed away
