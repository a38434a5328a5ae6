// Inside the screen: draws a display list, by the graphics library in few calls or by the canvas.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/screen/draw/atlas.hpp"
#include "platform/screen/draw/canvas.hpp"
#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/view.hpp"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Vertex;

class Painter {
 public:
  Painter(SDL_Renderer* renderer, bool by_canvas);
  ~Painter();
  bool Paint(const DisplayList& list, const View& view, double gamma);  // false, and nothing done, for the same again
  void ForgetPictures() { atlas_.ForgetAll(); }
  void PaintAgain() { shown_.reset(); }  // the window has lost its picture
  bool Save(const DisplayList& list, const View& view, double gamma, const std::string& file);
  void ReadAhead(const std::vector<Picture*>& pictures) { atlas_.Enter(pictures); }
  int DrawCalls() const { return calls_; }

 private:
  void Fit(const View& view);
  void DrawAll(const DisplayList& list, double gamma);
  void DrawFading(const DisplayList& list);
  void Draw(const DisplayList& list, size_t from, size_t to);
  void Add(const DisplayList& list, const Shape& shape, const Placed& on);
  void Flush(SDL_Texture* page, Blend blend);
  void Clear();
  void Brighten(double gamma);
  SDL_Texture* NewSheet(bool for_canvas = false) const;

  SDL_Renderer* renderer_;
  Atlas atlas_;
  std::optional<Canvas> canvas_;
  SDL_Texture* sheet_ = nullptr;  // of the canvas
  View view_;
  double gamma_ = 1;
  std::optional<DisplayList> shown_;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  int calls_ = 0;
};
