// What the baker has made and has yet to make. At the first start it goes on while one plays.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

// What the baker cut out of the pictures of a folder: where it was drawn, and the picture's path.
struct Baked {
  std::string path;
  Point centre;
  Size size;
};
const Baked* FindBaked(const std::string& picture);  // "levels/level1/rm_shore/spr_x"; nullptr when there is none
void ForgetBakedPlaces();

// A drawing whose pictures are missing or out of date.
struct Unbaked {
  std::string name;  // "levels/level1/rm_shore/zz_pelican"
  bool coming;       // a baker is at work, and will get to it
  bool late;         // a small picture of a room: needed only to be shown

  bool IsIn(const std::vector<std::string>& folders) const;
  bool Makes(std::string_view picture) const;  // by its path
};
std::vector<Unbaked> UnbakedDrawings();
void AskBakerFor(const std::vector<Unbaked>& drawings);  // before all others, in this order
