// Pictures by path: their size and shape are known without a window.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

struct Placed;
struct SDL_Surface;

// A picture file, loaded at the first question about it. A missing one is a plain rectangle of 64 by 64 units and one
// log line, which waits while a baker may yet make it.
struct Picture {
  std::string path;  // as the game names it, without ending
  std::string file;
  bool missing = false;
  bool reported = false;                           // as missing
  bool awaited = false;                            // the baker was asked for it
  Size size;                                       // units
  std::function<SDL_Surface*()> write;             // a text has no file, but is written when it is first seen
  std::shared_ptr<const std::vector<bool>> solid;  // pixel by pixel, where anything is to be seen; empty: everywhere
  std::shared_ptr<Placed> placed;                  // on the graphics card
  bool opaque = false;                             // everywhere; known once it is placed
};
inline constexpr std::string_view WHITE_DOT = "zv_white_dot";  // a picture of 1 by 1 that needs no file
Picture* FindPicture(std::string_view path);                   // nullptr only for ""
bool FindAgain(Picture& picture);                              // it may have been baked meanwhile
void ForEachPicture(const std::function<void(Picture&)>& visit);
bool PictureExists(std::string_view path);
bool PictureCovers(Picture& picture, double x, double y);  // not fully transparent there; from its top left corner
