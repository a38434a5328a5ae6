// Inside the screen: the game's one font in any size.
#pragma once
#include <string>

typedef struct _TTF_Font TTF_Font;

TTF_Font* FontOf(double height);  // nullptr when there is no font
double TextWidth(TTF_Font* font, const std::string& text);
