// Inside the screen: draws a display list with the graphics library, in few calls, and what stands still only once.
#pragma once
#include <string>
#include <vector>

#include "platform/screen/atlas.hpp"
#include "platform/screen/display_list.hpp"
#include "platform/screen/still.hpp"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Vertex;

// How the field lies on the screen: its left top corner is at field (left, 0), a unit is `scale` pixels.
struct View {
  int width = 0, height = 0;  // pixels
  double left = 0, scale = 1, margin_x = 0, margin_y = 0;
  Point ToField(double x, double y) const { return {(x - margin_x) / scale + left, (y - margin_y) / scale}; }
  bool operator==(const View&) const = default;
};
View FitField(int pixels_wide, int pixels_high);

class Painter {
 public:
  explicit Painter(SDL_Renderer* renderer);
  ~Painter();
  void Paint(const DisplayList& list, const View& view, double gamma);
  bool Save(const DisplayList& list, const View& view, const std::string& file);
  int DrawCalls() const { return calls_; }

 private:
  bool KeepStillShapes(const DisplayList& list);
  void Clear();
  template <class Wanted>
  void Draw(const DisplayList& list, Wanted wanted);
  void Add(const DisplayList& list, const Shape& shape, const Placed& on);
  void Flush(SDL_Texture* page, bool glows);
  void Brighten(double gamma);
  SDL_Texture* NewSheet() const;

  SDL_Renderer* renderer_;
  Atlas atlas_;
  View view_;
  StillShapes still_;
  SDL_Texture* kept_ = nullptr;  // the still shapes, drawn together
  uint64_t kept_shapes_ = 0;     // which they are
  int kept_for_ = 0;             // frames
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  int calls_ = 0;
};
