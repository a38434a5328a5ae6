// Compares the looks of shapes from frame to frame.
#include "platform/screen/draw/still.hpp"

#include <algorithm>
#include <bit>

namespace {
constexpr int PATIENCE = 20;         // frames; longer than a clip shows one of its own
constexpr double PART_COST = 20000;  // to draw one more part takes as long as to draw so many units

uint64_t Mix(uint64_t so_far, uint64_t more) {
  so_far = (so_far ^ more) * 0x9E3779B97F4A7C15ull;
  return so_far ^ so_far >> 29;
}
uint64_t Both(float a, float b) { return uint64_t(std::bit_cast<uint32_t>(a)) << 32 | std::bit_cast<uint32_t>(b); }

// One number for all that makes the shape look as it does.
uint64_t LookOf(const DisplayList& list, const Shape& shape) {
  uint64_t look = Mix(int(shape.blend) + 4 * shape.picture->missing, reinterpret_cast<uintptr_t>(shape.picture));
  look = Mix(Mix(look, Both(shape.tint.r, shape.tint.g)), Both(shape.tint.b, shape.tint.a));
  look = Mix(look, Both(shape.fade, 0));
  look = Mix(Mix(look, Both(float(shape.clip.x), float(shape.clip.y))), Both(float(shape.clip.w), float(shape.clip.h)));
  for (size_t i = shape.first_corner; i < shape.first_corner + shape.corners; ++i)
    look = Mix(Mix(look, Both(list.corners[i].x, list.corners[i].y)), Both(list.corners[i].light, list.corners[i].alp));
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

Rect Around(const Rect& a, const Rect& b) {
  double x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}
double Area(const Rect& r) { return r.w * r.h; }

// Joins parts that are quicker to draw as one.
void Add(std::vector<Rect>& parts, Rect part) {
  for (size_t i = 0; i < parts.size();) {
    Rect both = Around(parts[i], part);
    if (Area(both) > Area(parts[i]) + Area(part) + PART_COST) {
      ++i;
      continue;
    }
    part = both;
    parts.erase(parts.begin() + static_cast<ptrdiff_t>(i));
    i = 0;  // the larger one may take in those that were left out
  }
  parts.push_back(part);
}
}  // namespace

void StillShapes::Look(const DisplayList& list) {
  std::unordered_map<uint64_t, int> before = std::exchange(frames_, {});
  frames_.reserve(list.shapes.size());
  looks_.clear();
  still_.clear();
  all_ = still_ones_ = 1;
  for (const Shape& shape : list.shapes) {
    uint64_t look = LookOf(list, shape);
    auto known = before.find(look);
    int frames = frames_[look] = known == before.end() ? 0 : known->second + 1;
    looks_.push_back(look);
    still_.push_back(frames >= PATIENCE);
    all_ = Mix(all_, look);
    if (still_.back()) still_ones_ = Mix(still_ones_, look);
  }
}

void StillShapes::Keep(const DisplayList& list) {
  kept_.clear();
  for (size_t i = 0; i < looks_.size(); ++i)
    if (still_[i]) kept_[looks_[i]] = {i, list.shapes[i].seen, true};
  kept_ones_ = still_ones_;
}

const std::vector<Rect>& StillShapes::Compare(const DisplayList& list) {
  parts_.clear();
  for (auto& [look, kept] : kept_) kept.there = false;
  std::vector<char> same(looks_.size());
  size_t last = 0;
  for (size_t i = 0; i < looks_.size(); ++i) {
    auto kept = kept_.find(looks_[i]);
    if (kept == kept_.end()) continue;
    kept->second.there = true;
    same[i] = kept->second.place >= last;  // else it has come to lie behind others
    last = std::max(last, kept->second.place);
  }
  for (auto& [look, kept] : kept_)
    if (!kept.there) Add(parts_, kept.seen);

  free_.assign(looks_.size(), false);
  Cells covered(WholeField());
  for (size_t i = looks_.size(); i-- > 0;) {
    const Rect& seen = list.shapes[i].seen;
    free_[i] = !same[i] && !covered.Marked(seen);
    if (free_[i]) continue;
    covered.Mark(seen);
    if (!same[i]) Add(parts_, seen);
  }
  return parts_;
}
