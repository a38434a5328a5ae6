// Inside the screen: the pixels of pictures and of texts.
#pragma once
#include <string>

#include "platform/screen/picture.hpp"

// RGBA; nullptr when the file is missing. Several threads may read at once.
SDL_Surface* LoadPixels(Picture& picture);
void ReadSolid(Picture& picture);
SDL_Surface* WhiteDot();
bool SavePicture(const std::string& file, int width, int height, const void* rgba);  // as PNG

// A piece of text in white, to be tinted; with an outline the same in its thick form.
Picture* TextPicture(const std::string& text, const std::string& face, double height, double outline);
void SetTextSharpness(double pixels_in_a_unit);  // texts are written as large as they are shown
