// Texts laid out in lines, with colours inside; measured without a window.
#pragma once
#include <string>
#include <vector>

#include "platform/scene/scene.hpp"

struct Colour {
  float r = 1, g = 1, b = 1;
  bool operator==(const Colour&) const = default;
};
struct TextPiece {
  std::string text;
  double x = 0, y = 0;  // top left corner, from the left end and the middle of the whole text's height
  Colour colour;
};
struct TextLayout {
  Size size;
  double left = 0;  // its left end, from the text's origin
  std::vector<TextPiece> pieces;
};
// What a text object shows: its text looked up, its parameters filled in, wrapped and aligned.
const TextLayout& LayOutText(const Properties& text, bool field = false);  // good until the next call
