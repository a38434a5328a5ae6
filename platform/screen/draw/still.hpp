// Inside the screen: tells which shapes of a display list stand still, so that they can be kept in one texture, and
// whether anything moves at all.
#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "platform/screen/draw/display_list.hpp"

class StillShapes {
 public:
  void Look(const DisplayList& list);  // once a frame
  bool operator[](size_t shape) const { return still_[shape]; }
  uint64_t All() const { return all_; }          // the same as long as the same shapes stand still
  uint64_t Picture() const { return picture_; }  // the same as long as everything looks the same

 private:
  std::unordered_map<uint64_t, int> frames_;  // for how long each look has been there
  std::vector<char> still_;
  uint64_t all_ = 0, picture_ = 0;
};
