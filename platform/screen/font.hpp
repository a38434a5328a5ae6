// Inside the screen: the game's font in any size, and others for the letters that it lacks.
#pragma once
#include <SDL_ttf.h>

#include <string>
#include <string_view>

// Of that face the one that has the text's first letter; nullptr when there is no font. A face is a text's `res`.
TTF_Font* FontOf(std::string_view face, double height, std::string_view text = {});
double LetterHeight(double fontsize);  // in units
double TextWidth(TTF_Font* font, const std::string& text);
