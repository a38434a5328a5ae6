// Inside the screen: draws a display list with the graphics library, in few calls, and what stands still only once.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/screen/draw/atlas.hpp"
#include "platform/screen/draw/canvas.hpp"
#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/draw/still.hpp"
#include "platform/screen/view.hpp"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Vertex;

class Painter {
 public:
  Painter(SDL_Renderer* renderer, bool by_canvas);
  ~Painter();
  bool Paint(const DisplayList& list, const View& view, double gamma);  // false, and nothing done, for the same again
  void ForgetPictures() { atlas_.ForgetAll(); }
  void PaintAgain() { shown_ = 0; }  // the window has lost its picture
  bool Save(const DisplayList& list, const View& view, double gamma, const std::string& file);
  void ReadAhead(const std::vector<Picture*>& pictures) { atlas_.Enter(pictures); }
  int DrawCalls() const { return calls_; }

 private:
  void DrawByCanvas(const DisplayList& list, double gamma, SDL_Texture* sheet);
  void DrawAll(const DisplayList& list);
  void DrawFading(const DisplayList& list);
  void KeepStillShapes(const DisplayList& list);
  bool DrawOverKept(const DisplayList& list);
  void Clear();
  template <class Wanted>
  void Draw(const DisplayList& list, const SDL_Rect& within, Wanted wanted);
  void Add(const DisplayList& list, const Shape& shape, const Placed& on);
  void Flush(SDL_Texture* page, Blend blend);
  void Brighten(double gamma);
  SDL_Texture* NewSheet(bool for_canvas) const;

  SDL_Renderer* renderer_;
  Atlas atlas_;
  std::optional<Canvas> canvas_;
  View view_;
  StillShapes still_;
  SDL_Texture* kept_ = nullptr;  // the still shapes, drawn together; or the canvas
  int kept_for_ = 0;             // frames
  uint64_t shown_ = 0;           // what the window shows
  double gamma_ = 1;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  int calls_ = 0;
};
