// Inside the screen: what is to be seen now, as one flat list of textured shapes from back to front. It knows nothing
// of the library that draws it.
#pragma once
#include <vector>

#include "platform/scene/scene.hpp"
#include "platform/screen/picture.hpp"

struct Tint {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Tint&) const = default;
};
struct Corner {
  float x, y, u, v;          // place on the field, place on the picture from 0 to 1
  float light = 1, alp = 1;  // on top of the tint
  bool operator==(const Corner&) const = default;
};
// How a shape meets what lies behind it: it covers it, is added to it, or makes it brighter in its own colours.
enum class Blend { covers, glows, lights };
struct Shape {
  Picture* picture;
  Tint tint;
  Blend blend;
  Rect clip, seen;               // on the field; the upright rectangle that it can touch
  size_t first_corner, corners;  // of the list: 4 for a plain picture, else rows of a net
  int columns;                   // 2 for a plain picture
  bool crisp = false;            // a text, which blurs unless it stands on whole pixels
  bool of_film = false;
  float fade = 1;  // below 1: with its neighbours of the same fade, it is laid as one picture on what is behind them
  bool operator==(const Shape&) const = default;
};
struct DisplayList {
  std::vector<Shape> shapes;
  std::vector<Corner> corners;
  std::vector<Picture*> soon_in_film, hidden;  // only to be read meanwhile
  bool LooksLike(const DisplayList& other) const { return shapes == other.shapes && corners == other.corners; }
};

Rect WholeField();  // wide or narrow, as the player has set it
void FillDisplayList(DisplayList& list, std::string_view root = "zv_application");
void LeaveOutWhatIsHidden(DisplayList& list);               // behind black or a film; it is only kept at hand
std::vector<Picture*> PicturesIn(std::string_view object);  // that would be seen if it were shown
