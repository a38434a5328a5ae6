// Inside the screen: most of a scene stands still most of the time. That is kept as one picture, and this tells how
// each frame differs from it.
#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "platform/screen/draw/display_list.hpp"

class StillShapes {
 public:
  void Look(const DisplayList& list);           // once a frame
  uint64_t Everything() const { return all_; }  // the same as long as everything looks the same
  bool operator[](size_t shape) const { return still_[shape]; }

  void Keep(const DisplayList& list);  // the shapes that stand still now are the kept picture
  bool IsKept() const { return still_ones_ == kept_ones_; }
  void ForgetKept() { kept_.clear(), kept_ones_ = 0; }

  // What makes the kept picture the present one: parts of the screen, drawn anew from the ground but without the free
  // shapes; then these, which nothing covers.
  const std::vector<Rect>& Compare(const DisplayList& list);
  bool IsFree(size_t shape) const { return free_[shape]; }

 private:
  struct Kept {
    size_t place;  // in the list
    Rect seen;
    bool there;  // still
  };

  std::vector<uint64_t> looks_;               // one number for each shape
  std::unordered_map<uint64_t, int> frames_;  // for how long each look has been there
  std::vector<char> still_, free_;
  std::unordered_map<uint64_t, Kept> kept_;  // by look
  std::vector<Rect> parts_;
  uint64_t all_ = 0, still_ones_ = 0, kept_ones_ = 0;
};
