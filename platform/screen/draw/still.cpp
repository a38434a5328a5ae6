// A shape stands still when it has looked the same for a while and covers nothing that moves.
#include "platform/screen/draw/still.hpp"

#include <algorithm>
#include <bit>

namespace {
constexpr int PATIENCE = 20;  // frames; longer than a clip shows one of its own

uint64_t Mix(uint64_t so_far, uint64_t more) {
  so_far = (so_far ^ more) * 0x9E3779B97F4A7C15ull;
  return so_far ^ so_far >> 29;
}
uint64_t Both(float a, float b) { return uint64_t(std::bit_cast<uint32_t>(a)) << 32 | std::bit_cast<uint32_t>(b); }

// One number for all that makes the shape look as it does.
uint64_t LookOf(const DisplayList& list, const Shape& shape) {
  uint64_t look = Mix(shape.glows, reinterpret_cast<uintptr_t>(shape.picture));
  look = Mix(Mix(look, Both(shape.tint.r, shape.tint.g)), Both(shape.tint.b, shape.tint.a));
  look = Mix(Mix(look, Both(float(shape.clip.x), float(shape.clip.y))), Both(float(shape.clip.w), float(shape.clip.h)));
  for (size_t i = shape.first_corner; i < shape.first_corner + shape.corners; ++i)
    look = Mix(look, Both(list.corners[i].x, list.corners[i].y));
  return look;
}

// The screen in 64 by 64 cells, one bit each.
class Cells {
 public:
  explicit Cells(const Rect& screen) : screen_(screen) {}

  void Mark(const Rect& part) {
    for (int row = Row(part.y); row <= Row(part.y + part.h); ++row) rows_[row] |= Columns(part);
  }
  bool Marked(const Rect& part) const {
    for (int row = Row(part.y); row <= Row(part.y + part.h); ++row)
      if (rows_[row] & Columns(part)) return true;
    return false;
  }

 private:
  static int Cell(double share) { return std::clamp(int(share * 64), 0, 63); }
  int Row(double y) const { return Cell((y - screen_.y) / screen_.h); }
  uint64_t Columns(const Rect& part) const {
    int first = Cell((part.x - screen_.x) / screen_.w), last = Cell((part.x + part.w - screen_.x) / screen_.w);
    return ~0ull >> (63 - (last - first)) << first;
  }

  Rect screen_;
  uint64_t rows_[64] = {};
};
}  // namespace

void StillShapes::Look(const DisplayList& list) {
  std::unordered_map<uint64_t, int> before = std::exchange(frames_, {});
  frames_.reserve(list.shapes.size());
  still_.assign(list.shapes.size(), false);
  all_ = 0, picture_ = 1;
  Cells moving(WholeField());
  for (size_t i = 0; i < list.shapes.size(); ++i) {
    const Shape& shape = list.shapes[i];
    uint64_t look = LookOf(list, shape);
    picture_ = Mix(picture_, look);
    auto known = before.find(look);
    int frames = frames_[look] = known == before.end() ? 0 : known->second + 1;
    if (frames < PATIENCE || moving.Marked(shape.seen)) {
      moving.Mark(shape.seen);
    } else {
      still_[i] = true;
      all_ = Mix(all_, look);
    }
  }
}
