// Frames that fit their text: nine-part pictures whose corners keep their size while the rest stretches.
#pragma once
#include <string_view>

#include "platform/scene/scene.hpp"

struct FrameRules {
  Size corner{}, middle{2, 2};    // of the picture's parts
  Size border{};                  // around the text, both sides together
  Size fixed{}, least{}, most{};  // 0: none
};
// The frames that the elements paper_frame, dark_frame and zone_frame make.
inline constexpr FrameRules PAPER_FRAME{.corner = {80, 80}, .border = {100, 90}};
inline constexpr FrameRules DARK_FRAME{.corner = {61, 26}, .middle = {8, 2}, .border = {61, 30}};
inline constexpr FrameRules ZONE_FRAME{.corner = {108, 108}, .border = {20, 20}};

Size GetParamsForGrid(const FrameRules& rules, Size text);  // the frame's size for a text of that size
// Lays out grd_<frame> about its origin and moves the holders pnt_<frame>_mid, _top, _lft_bot ... to its edges.
void FrameGridSet(std::string_view frame, Size size, const FrameRules& rules);
Size FitFrame(std::string_view frame, std::string_view text, const FrameRules& rules);  // both, for a text object

// Wraps a text and makes its letters smaller until it fits into room that can't grow.
void FitText(std::string_view text, double fontsize, Size room);
// The same for every label that lies on a button or has an area of its own, in a whole subtree. Widgets get it when
// they are added.
void FitLabels(std::string_view root);
