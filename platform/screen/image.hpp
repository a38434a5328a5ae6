// Inside the screen: the pixels of pictures and of texts.
#pragma once
#include <SDL_rect.h>

#include <string>

#include "platform/screen/picture.hpp"

// RGBA; nullptr when the file is missing. Several threads may read at once.
SDL_Surface* LoadPixels(Picture& picture);
void ReadSolid(Picture& picture);
// The same from a larger file, of which `part` is the picture: grown or cut by whole pixels to hold just that.
// Afterwards `part` lies on what it answers.
SDL_Surface* LoadLarge(const std::string& file, SDL_FRect& part);
SDL_Surface* WhiteDot();
bool SavePicture(const std::string& file, int width, int height, const void* rgba);  // as PNG

// A piece of text in white, to be tinted; with an outline the same in its thick form.
Picture* TextPicture(const std::string& text, const std::string& face, double height, double outline);
void SetTextSharpness(double pixels_in_a_unit);  // texts are written as large as they are shown
