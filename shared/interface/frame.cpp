// Sizes frames and texts to each other.
#include "shared/interface/frame.hpp"

#include <algorithm>
#include <cmath>
#include <string>

#include "shared/interface/pieces.hpp"

namespace {
// Measures drawn text and derives a frame from it, or shrinks the text to a given room. FitFrame
// goes from text to frame size to grid points; FitText goes the other way, lowering the letter
// size and then evening out the lines. FitLabels applies FitText throughout a subtree.
constexpr double SMALLEST_LETTERS = 10;
constexpr Size BUTTON_RIM{48, 34};  // shadow and brass, both sides together

// Lines of about the same length, in place of long ones and a last word below them.
void BalanceLines(std::string_view text) {
  double height = DrawSize(text).h, enough = Get(text).maxwidth;
  // Less than two letter heights means a single line, which has nothing to balance.
  if (height < 2 * Get(text).fontsize) return;
  // Halves the interval between a width that is too small and one that is enough. From 400 it
  // tries 300 first; more height, or a word wider than that, makes 300 the lower limit. It stops
  // when the limits are at most 4 apart.
  for (double too_little = enough / 2; enough - too_little > 4;) {
    double middle = (enough + too_little) / 2;
    Set(text, {.maxwidth = middle});
    Size size = DrawSize(text);
    (size.h > height || size.w > middle ? too_little : enough) = middle;
  }
  // The last width tried may have failed, so the smallest one known to be enough is set again.
  Set(text, {.maxwidth = enough});
}

// A fixed size overrides the rest, and the upper limit is applied last. Text of 30 with border 120
// and least 184 gives 184.
double OneSide(double text, double border, double fixed, double least, double most) {
  if (fixed > 0) return fixed;
  double size = text + border;
  if (least > 0) size = std::max(size, least);
  if (most > 0) size = std::min(size, most);
  return size;
}
}  // namespace

Size GetParamsForGrid(const FrameRules& rules, Size text) {
  return {OneSide(text.w, rules.border.w, rules.fixed.w, rules.least.w, rules.most.w),
          OneSide(text.h, rules.border.h, rules.fixed.h, rules.least.h, rules.most.h)};
}

void FrameGridSet(std::string_view frame, Size size, const FrameRules& rules) {
  // The corners keep their size, so the frame can't be smaller than both plus the middle: 2 * 80 +
  // 2 = 162 for PAPER_FRAME.
  size.w = std::max(size.w, 2 * rules.corner.w + rules.middle.w);
  size.h = std::max(size.h, 2 * rules.corner.h + rules.middle.h);
  double hx = std::floor(size.w / 2), hy = std::floor(size.h / 2);
  const double COLUMNS[] = {-hx, -hx + rules.corner.w, hx - rules.corner.w, hx};
  const double ROWS[] = {-hy, -hy + rules.corner.h, hy - rules.corner.h, hy};
  std::string grid = "grd_" + std::string(frame);
  // Points run row by row, four to a row: i = 6 is column 2 of row 1.
  for (int i = 0; i < 16; ++i) SetGridPoint(grid, i, COLUMNS[i % 4], ROWS[i / 4]);
  SetArea(grid, AreaAround(size));

  static constexpr struct {
    const char* side;
    double x, y;
  } HOLDERS[] = {{"_mid", 0, 0},          {"_top", 0, -0.5},       {"_bot", 0, 0.5},
                 {"_lft", -0.5, 0},       {"_rgt", 0.5, 0},        {"_lft_top", -0.5, -0.5},
                 {"_rgt_top", 0.5, -0.5}, {"_lft_bot", -0.5, 0.5}, {"_rgt_bot", 0.5, 0.5}};
  for (auto& holder : HOLDERS) {
    std::string name = "pnt_" + std::string(frame) + holder.side;
    // Holders are optional. Their offsets are shares of the size, so "_rgt" of a frame 400 wide
    // lies at 200.
    if (Exists(name)) Set(name, {.pos_x = holder.x * size.w, .pos_y = holder.y * size.h});
  }
}

Size FitFrame(std::string_view frame, std::string_view text, const FrameRules& rules) {
  Size size = GetParamsForGrid(rules, DrawSize(text));
  FrameGridSet(frame, size, rules);
  return size;
}

void FitText(std::string_view text, double fontsize, Size room) {
  for (;; --fontsize) {
    Set(text, {.maxwidth = room.w, .fontsize = fontsize});
    Size size = DrawSize(text);
    // At the smallest letters the loop ends even if the text still doesn't fit.
    if ((size.w <= room.w && size.h <= room.h) || fontsize <= SMALLEST_LETTERS) return BalanceLines(text);
  }
}

void FitLabels(std::string_view root) {
  for (auto& child : Children(root)) {
    if (Exists(child, Kind::txt)) {
      const Properties& text = Get(child);
      Size button = DrawSize(root);
      // An area of the label's own takes precedence; otherwise a sprite parent gives its size less
      // the rim, so 200 by 80 leaves 152 by 46.
      if (text.inputrect_init) FitText(child, text.fontsize, {text.inputrect_w, text.inputrect_h});
      else if (Exists(root, Kind::spr))
        FitText(child, text.fontsize, {button.w - BUTTON_RIM.w, button.h - BUTTON_RIM.h});
    }
    FitLabels(child);
  }
}
