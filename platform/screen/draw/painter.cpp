// Draws the whole list, or nothing if it looks like the last one.
#include "platform/screen/draw/painter.hpp"

#include <SDL.h>

#include <algorithm>

#include "platform/screen/draw/on_screen.hpp"
#include "platform/screen/image.hpp"

// Shows a display list through SDL, either as textured triangles in few calls or by a canvas whose
// picture is copied over. Paint and Save both fit the sizes to the view first, then load the
// atlas, and only then go through DrawAll. Draw gathers corners and indices in shared buffers by
// way of Add, and Flush sends them off and empties them whenever page, blend or clip changes. The
// last list and gamma are kept, so that an equal frame costs no drawing.
Painter::Painter(SDL_Renderer* renderer, bool by_canvas) : renderer_(renderer), atlas_(by_canvas ? nullptr : renderer) {
  if (by_canvas) canvas_.emplace();
}
Painter::~Painter() { SDL_DestroyTexture(sheet_); }

bool Painter::Paint(const DisplayList& list, const View& view, double gamma) {
  Fit(view);
  atlas_.Load(list);
  // Fit has dropped shown_ if the view is another one, so a new size is drawn even when list and
  // gamma are the same.
  if (shown_ && shown_->LooksLike(list) && gamma_ == gamma) return false;
  shown_ = list, gamma_ = gamma;
  DrawAll(list, gamma);
  return true;
}

void Painter::Fit(const View& view) {
  if (view == view_) return;
  // This has to come before NewSheet, which takes its width and height from view_.
  view_ = view;
  PaintAgain();
  SDL_DestroyTexture(sheet_);
  sheet_ = canvas_ ? NewSheet(true) : nullptr;
}

void Painter::DrawAll(const DisplayList& list, double gamma) {
  // The canvas counts each shape as one call; otherwise Flush counts up from 0, once for each
  // batch.
  calls_ = canvas_ ? static_cast<int>(list.shapes.size()) : 0;
  if (canvas_) {
    canvas_->Draw(list, view_, gamma, sheet_);
    SDL_RenderCopy(renderer_, sheet_, nullptr, nullptr);
    return;
  }
  if (std::ranges::any_of(list.shapes, [](auto& shape) { return shape.fade < 1; })) DrawFading(list);
  else Clear(), Draw(list, 0, list.shapes.size());
  Brighten(gamma);
}

// What fades as one picture is drawn over a copy of all that is behind it, and this copy laid on with its opacity.
void Painter::DrawFading(const DisplayList& list) {
  // The target of the moment is remembered because Save draws into a sheet of its own; it is set
  // again before the finished picture is laid down.
  SDL_Texture *shown = SDL_GetRenderTarget(renderer_), *whole = NewSheet(), *copy = NewSheet();
  SDL_SetTextureBlendMode(copy, SDL_BLENDMODE_BLEND);
  SDL_SetRenderTarget(renderer_, whole);
  Clear();
  // Each turn takes one run of equal fade: 1, 1, 0.5, 0.5, 1 gives shapes 0 to 1, then 2 to 3,
  // then 4.
  for (size_t from = 0, to = 0; from < list.shapes.size(); from = to) {
    float fade = list.shapes[from].fade;
    while (to < list.shapes.size() && list.shapes[to].fade == fade) ++to;
    if (fade < 1) {
      SDL_SetRenderTarget(renderer_, copy);
      // Where the run draws nothing, the copy equals what is behind it, and laying it back changes
      // nothing there.
      SDL_RenderCopy(renderer_, whole, nullptr, nullptr);
    }
    Draw(list, from, to);
    if (fade < 1) {
      SDL_SetRenderTarget(renderer_, whole);
      SDL_SetTextureAlphaMod(copy, Byte(fade));
      SDL_RenderCopy(renderer_, copy, nullptr, nullptr);
    }
  }
  SDL_SetRenderTarget(renderer_, shown);
  SDL_RenderCopy(renderer_, whole, nullptr, nullptr);
  SDL_DestroyTexture(whole);
  SDL_DestroyTexture(copy);
}

// Neighbours in the list that share page, way of drawing and clip rectangle go out in one call.
void Painter::Draw(const DisplayList& list, size_t from, size_t to) {
  SDL_Texture* page = nullptr;
  Blend blend = Blend::covers;
  Rect clip;
  for (size_t i = from; i < to; ++i) {
    const Shape& shape = list.shapes[i];
    const Placed& placed = *shape.picture->placed;
    if (placed.page->texture != page || blend != shape.blend || clip != shape.clip) {
      // What is waiting belongs to the old page, blend and clip, so it must go out before any of
      // them changes. On the first shape the buffers are empty and nothing is sent.
      Flush(page, blend);
      page = placed.page->texture, blend = shape.blend;
      if (clip != shape.clip) {
        clip = shape.clip;
        SDL_Rect pixels = Pixels(view_, clip);
        SDL_RenderSetClipRect(renderer_, &pixels);
      }
    }
    Add(list, shape, placed);
  }
  Flush(page, blend);
  // Without this the last clip would also cut the full-size copies and the brightening that
  // follow.
  SDL_RenderSetClipRect(renderer_, nullptr);
}

void Painter::Add(const DisplayList& list, const Shape& shape, const Placed& on) {
  // Corners of earlier shapes may still be waiting in the buffer, so this shape's indices start
  // behind them.
  int first = int(vertices_.size()), columns = shape.columns, rows = int(shape.corners) / columns;
  SDL_FPoint nudge = Nudge(view_, list, shape);
  auto within = [](float share) { return std::clamp(share, 0.f, 1.f); };  // a hair beyond, and nothing at all is drawn
  for (size_t i = 0; i < shape.corners; ++i) {
    const Corner& c = list.corners[shape.first_corner + i];
    SDL_FPoint pixel = Pixel(view_, c.x, c.y), on_page{within(on.u + c.u * on.w), within(on.v + c.v * on.h)};
    vertices_.push_back({{pixel.x + nudge.x, pixel.y + nudge.y}, ColourAt(shape, c), on_page});
  }
  for (int row = 0; row + 1 < rows; ++row)
    for (int column = 0; column + 1 < columns; ++column) {
      int corner = first + row * columns + column;
      // Two triangles for each mesh. A plain picture that comes first gives 0, 1, 2 and 1, 3, 2.
      for (int i : {corner, corner + 1, corner + columns, corner + 1, corner + columns + 1, corner + columns})
        indices_.push_back(i);
    }
}

void Painter::Flush(SDL_Texture* page, Blend blend) {
  // In the order of Blend, whose value is the index here.
  constexpr SDL_BlendMode MODES[] = {SDL_BLENDMODE_BLEND, SDL_BLENDMODE_ADD, SDL_BLENDMODE_MUL};
  if (indices_.empty()) return;
  // The mode belongs to the texture, and shapes of different blends may share a page, so it is set
  // for every batch.
  SDL_SetTextureBlendMode(page, MODES[int(blend)]);
  SDL_RenderGeometry(renderer_, page, vertices_.data(), int(vertices_.size()), indices_.data(), int(indices_.size()));
  vertices_.clear();
  indices_.clear();
  ++calls_;
}

void Painter::Clear() {
  SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
  SDL_RenderClear(renderer_);
}

// One rectangle over everything: in this way of drawing its colour adds to the light, its opacity takes from it.
void Painter::Brighten(double gamma) {
  if (gamma == 1) return;
  SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_MUL);
  // Byte cuts negative shares to 0, so only one of the two works at a time. Gamma 1.2 gives colour
  // 51 and opacity 0, which adds a fifth; 0.8 gives colour 0 and opacity 51, which takes a fifth
  // away. Above 2 nothing more is gained.
  SDL_SetRenderDrawColor(renderer_, Byte(gamma - 1), Byte(gamma - 1), Byte(gamma - 1), Byte(1 - gamma));
  SDL_RenderFillRect(renderer_, nullptr);
}

// The caller owns the sheet and must destroy it; it is null if it can't be made. The canvas writes
// its pixels into a streaming texture, while the others are drawn into as targets.
SDL_Texture* Painter::NewSheet(bool for_canvas) const {
  SDL_Texture* sheet =
      SDL_CreateTexture(renderer_, for_canvas ? SDL_PIXELFORMAT_XRGB8888 : SDL_PIXELFORMAT_RGBA32,
                        for_canvas ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_TARGET, view_.width, view_.height);
  if (!sheet) return nullptr;
  SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_NONE);
  SDL_SetTextureScaleMode(sheet, SDL_ScaleModeNearest);  // it is shown pixel by pixel; to smooth that takes long
  return sheet;
}

// Draws into a sheet of its own and leaves shown_ and gamma_ alone, so at an unchanged view the
// next Paint still compares with what it drew last.
bool Painter::Save(const DisplayList& list, const View& view, double gamma, const std::string& file) {
  Fit(view);
  SDL_Texture* sheet = NewSheet();
  std::vector<Uint32> pixels(size_t(view.width) * view.height);
  SDL_SetRenderTarget(renderer_, sheet);
  atlas_.Load(list);
  DrawAll(list, gamma);
  // The pixels must be read while the sheet is still the target.
  bool read =
      sheet && SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), 4 * view.width) == 0;
  SDL_SetRenderTarget(renderer_, nullptr);
  SDL_DestroyTexture(sheet);
  return read && SavePicture(file, view.width, view.height, pixels.data());
}
