// Inside the screen: how the field lies in the window.
#pragma once
#include "platform/scene/scene.hpp"

// The field's left top corner is at (left, 0), a unit is `scale` pixels.
struct View {
  int width = 0, height = 0;  // pixels
  double left = 0, scale = 1, margin_x = 0, margin_y = 0;
  Point ToField(double x, double y) const { return {(x - margin_x) / scale + left, (y - margin_y) / scale}; }
  Point ToPixels(double x, double y) const { return {(x - left) * scale + margin_x, y * scale + margin_y}; }
  bool operator==(const View&) const = default;
};
View FitField(int pixels_wide, int pixels_high);

void FitWindow();         // after its size or the field's has changed
void FollowDesktop();     // which has changed its size
void DrawWindowAgain();   // it has lost its picture
const View& ShownView();  // while the window is open
