// The picture is cut into bands, which the cores share; each band gets all shapes that reach it, row by row.
#include "platform/screen/draw/canvas.hpp"

#include <SDL.h>

#include <cmath>

#include "platform/screen/draw/atlas.hpp"
#include "platform/screen/draw/on_screen.hpp"
#include "platform/screen/draw/span.hpp"

namespace {
// Draws a display list on the processor and copies the result into a locked texture. Canvas::Draw
// first has Lay turn each shape into pixels, on the calling thread; the crew then only reads these
// shapes. Each piece of work clears a small buffer, starts at the frontmost shape that hides its
// whole band, fills triangles or parallelograms span by span, and copies its rows out. Bands have
// no rows in common, so they need no lock among them. The pictures must be placed in memory
// beforehand, since Lay reads their pages.
constexpr int BAND = 16;  // rows

struct Vertex {
  float x, y;
  Shade shade;
};

// A shape in pixels.
struct Laid {
  Source source;
  SDL_Rect clip, reach;
  const Vertex* vertices;
  int columns, rows;
  bool is_flat;    // one piece with an even tint: nearly all are
  bool hides_all;  // within its reach
  float fade;
};

// With the pixels that smoothing reaches.
SDL_Rect AllPixels(const View& view, const Rect& part) {
  constexpr int REACH = 2;
  SDL_Rect pixels = Pixels(view, part);
  return {pixels.x - REACH, pixels.y - REACH, pixels.w + 2 * REACH, pixels.h + 2 * REACH};
}

// Corners come row by row, so 0 and 3 lie opposite each other. The diagonals share a middle when
// both sums agree: x of 0, 4, 1 and 5 gives 0 + 5 - 4 - 1 = 0.
bool IsParallelogram(const Vertex* v) {
  return std::abs(v[0].x + v[3].x - v[1].x - v[2].x) + std::abs(v[0].y + v[3].y - v[1].y - v[2].y) < 0.01f;
}

Laid Lay(const DisplayList& list, const Shape& shape, const View& view, Vertex* v) {
  const Placed& placed = *shape.picture->placed;
  const Page& page = *placed.page;
  int width = page.pixels->w, height = page.pixels->h - SLACK_ROWS;
  SDL_FPoint nudge = Nudge(view, list, shape);
  for (size_t i = 0; i < shape.corners; ++i) {
    const Corner& corner = list.corners[shape.first_corner + i];
    SDL_FPoint at = Pixel(view, corner.x, corner.y);
    SDL_Color tint = ColourAt(shape, corner);
    // The two columns and rows taken off are the page's border. On a page 102 wide that the
    // picture fills, u from 0 to 1 becomes 0.5 to 100.5.
    v[i] = {at.x + nudge.x,
            at.y + nudge.y,
            {(placed.u + corner.u * placed.w) * float(width - 2) + 0.5f,
             (placed.v + corner.v * placed.h) * float(height - 2) + 0.5f, tint.r / 255.f, tint.g / 255.f,
             tint.b / 255.f, tint.a / 255.f}};
  }
  auto same_tint = [&](const Vertex& other) {
    return std::equal(&other.shade[RED], other.shade.end(), &v->shade[RED]);
  };
  bool is_flat = shape.corners == 4 && IsParallelogram(v) && std::all_of(v, v + 4, same_tint);
  // Asks for exactly 1 and upright edges, because what lies behind such a shape is skipped
  // altogether.
  bool hides_all = is_flat && shape.picture->opaque && shape.blend == Blend::covers &&
                   v->shade[OPACITY] * shape.fade == 1 && v[0].y == v[1].y && v[0].x == v[2].x;
  SDL_Rect clip = Pixels(view, shape.clip), window{0, 0, view.width, view.height};
  if (!SDL_IntersectRect(&clip, &window, &clip)) clip = {};
  // The reach of a shape that hides all isn't widened, or it would claim rows that it doesn't
  // cover.
  return {{static_cast<const uint32_t*>(page.pixels->pixels), width, height, shape.blend},
          clip,
          hides_all ? Pixels(view, shape.seen) : AllPixels(view, shape.seen),
          v,
          shape.columns,
          int(shape.corners) / shape.columns,
          is_flat,
          hides_all,
          shape.fade};
}

struct Band {
  uint32_t* canvas;
  int pitch, top, bottom;

  uint32_t* Row(int row) const { return canvas + (row - top) * pitch; }

  // A white light over everything, or a black veil.
  void Brighten(int width, float gamma) const {
    static const std::vector<uint32_t> WHITE(4 * SPAN_SLACK, ~0u);
    float more = std::max(0.f, gamma - 1);
    Source all_over{WHITE.data(), 3, 3, gamma > 1 ? Blend::lights : Blend::covers};
    for (int row = top; row < bottom; ++row)
      LaySpan(Row(row), width, all_over, {1, 1, more, more, more, 1 - gamma}, {});
  }

  // The pixels whose middles lie within the corners. Two neighbours reckon their common edge alike, from its top.
  template <size_t N>
  void Fill(const Laid& shape, const std::array<const Vertex*, N>& corners) const {
    float least = corners[0]->y, most = least;
    for (auto* corner : corners) least = std::min(least, corner->y), most = std::max(most, corner->y);
    // A row counts if its middle lies from the top edge to just before the lower one: from 2.5 to
    // 5.5 these are rows 2, 3 and 4.
    int from = FirstPixel(least, std::max(top, shape.clip.y), bottom);
    int to = FirstPixel(most, 0, std::min(bottom, shape.clip.y + shape.clip.h));
    if (from >= to) return;

    const Vertex &a = *corners[0], &b = *corners[1], &c = *corners[2];
    double bx = b.x - a.x, by = b.y - a.y, cx = c.x - a.x, cy = c.y - a.y, area = bx * cy - cx * by;
    // Twice the triangle's area, with a sign. Close to 0 the slopes below would grow without
    // bounds.
    if (std::abs(area) < 1e-4) return;
    Shade across, down, first;
    // Each value is a plane through three corners. With b 4 to the right of a, c 2 below it, and a
    // value that grows by 1 towards b only, the area is 8 and the step across 1/8 * 2 = 0.25.
    for (size_t i = 0; i < across.size(); ++i) {
      double to_b = (b.shade[i] - a.shade[i]) / area, to_c = (c.shade[i] - a.shade[i]) / area;
      across[i] = float(to_b * cy - to_c * by), down[i] = float(to_c * bx - to_b * cx);
    }
    for (int row = from; row < to; ++row) {
      float y = float(row) + 0.5f, left = INFINITY, right = -INFINITY;
      for (size_t i = 0; i < N; ++i) {
        const Vertex *upper = corners[i], *lower = corners[(i + 1) % N];
        if (upper->y > lower->y) std::swap(upper, lower);
        // The lower end is left out, so a corner between two edges counts once, and a level edge
        // never gets to the division below.
        if (y < upper->y || y >= lower->y) continue;
        float x = upper->x + (y - upper->y) * (lower->x - upper->x) / (lower->y - upper->y);
        left = std::min(left, x), right = std::max(right, x);
      }
      int end = shape.clip.x + shape.clip.w, begin = FirstPixel(left, shape.clip.x, end);
      // If no edge met the row, left and right are still infinite; both calls then answer end, and
      // the count is 0.
      int count = FirstPixel(right, begin, end) - begin;
      if (count == 0) continue;
      // Reckoned from corner a for each row, so that rounding doesn't add up on the way down.
      for (size_t i = 0; i < first.size(); ++i)
        first[i] = a.shade[i] + across[i] * (float(begin) + 0.5f - a.x) + down[i] * (y - a.y);
      LaySpan(Row(row) + begin, count, shape.source, first, across);
    }
  }

  void Draw(const Laid& shape) const {
    if (shape.reach.y >= bottom || shape.reach.y + shape.reach.h <= top) return;
    const Vertex* v = shape.vertices;
    // Fill joins each corner to the next, so they must go round the outline: 3 comes before 2.
    if (shape.is_flat) return Fill<4>(shape, {v, v + 1, v + 3, v + 2});
    // The extra step of v passes the last column, which begins no cell: with 3 columns the inner
    // loop moves by 2, this one by 1 more.
    for (int row = 0; row + 1 < shape.rows; ++row, ++v)
      for (int column = 0; column + 1 < shape.columns; ++column, ++v) {
        const Vertex* below = v + shape.columns;
        auto [least, most] = std::minmax({v[0].y, v[1].y, below[0].y, below[1].y});
        if (most < float(top) || least > float(bottom)) continue;
        Fill<3>(shape, {v, v + 1, below});
        Fill<3>(shape, {v + 1, below + 1, below});
      }
  }

  // The width asked for is that of the field, not of the view; the height is only that of this
  // band.
  bool IsHiddenBy(const Laid& shape, const SDL_Rect& field) const {
    const SDL_Rect& reach = shape.reach;
    return shape.hides_all && reach.x <= field.x && reach.x + reach.w >= field.x + field.w && reach.y <= top &&
           reach.y + reach.h >= bottom;
  }

  // The first whose middle isn't before the edge, held between two bounds.
  static int FirstPixel(float edge, int least, int most) {
    edge -= 0.5f;
    // Turned round so that an edge that is no number ends here too. The bounds may have crossed,
    // hence the smaller one.
    if (!(edge > float(least))) return std::min(least, most);
    // Must come before the conversion, since infinity has no int. Below, 2.6 becomes 2.1 and is
    // rounded up to 3.
    if (edge >= float(most)) return most;
    return int(edge) + (float(int(edge)) < edge);
  }
};
}  // namespace

void Canvas::Draw(const DisplayList& list, const View& view, double gamma, SDL_Texture* sheet) {
  size_t corners = 0;
  for (const Shape& shape : list.shapes) corners += shape.corners;
  // Takes its full size at once: the laid shapes keep pointers into it, which growth would break.
  std::vector<Vertex> vertices(corners);
  std::vector<Laid> shapes;
  for (Vertex* next = vertices.data(); const Shape& shape : list.shapes)
    shapes.push_back(Lay(list, shape, view, std::exchange(next, next + shape.corners)));
  SDL_Rect field = Pixels(view, WholeField());
  void* shown = nullptr;
  int bytes_in_row = 0, pitch = view.width + SPAN_SLACK;
  if (SDL_LockTexture(sheet, nullptr, &shown, &bytes_in_row) != 0) return;
  // Rounded up: 1080 rows make 68 bands, the last with the 8 rows from 1072.
  crew_.Share(size_t(view.height + BAND - 1) / BAND, [&](size_t number) {
    thread_local std::vector<uint32_t> pixels, behind;  // small enough to stay in the core's cache
    pixels.assign(size_t(pitch) * BAND, 0);
    Band band{pixels.data(), pitch, int(number) * BAND, std::min(view.height, int(number + 1) * BAND)};
    // Searched from the front. If nothing hides the band, first ends at 0 and drawing starts with
    // the rearmost shape.
    size_t first = shapes.size();
    while (first > 0 && !band.IsHiddenBy(shapes[--first], field)) continue;
    for (size_t i = first; i < shapes.size();) {
      float fade = shapes[i].fade;
      // Neighbours of equal fade are drawn in full, then what was behind is mixed back in: at a
      // fade of 0.25, three quarters of it. So they don't show through one another.
      if (fade < 1) behind = pixels;
      do band.Draw(shapes[i]);
      while (++i < shapes.size() && shapes[i].fade == fade);
      if (fade < 1) MixSpan(pixels.data(), behind.data(), int(pixels.size()), 1 - fade);
    }
    if (gamma != 1) band.Brighten(view.width, float(gamma));
    for (int row = band.top; row < band.bottom; ++row)
      ShowSpan(static_cast<char*>(shown) + row * bytes_in_row, band.Row(row), view.width);
  });
  SDL_UnlockTexture(sheet);
}
