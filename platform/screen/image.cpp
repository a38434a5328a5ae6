// Reads pictures and writes texts, as pixels.
#include "platform/screen/image.hpp"

#include <SDL_image.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <mutex>

#include "platform/screen/font.hpp"

namespace {
double text_sharpness = 1;

SDL_Surface* Rgba(SDL_Surface* loaded) {
  if (!loaded || loaded->format->format == SDL_PIXELFORMAT_RGBA32) return loaded;
  SDL_Surface* pixels = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(loaded);
  return pixels;
}

struct Pixel {
  Uint8 r, g, b, a;
};
Pixel* Row(SDL_Surface* pixels, int y) {
  return reinterpret_cast<Pixel*>(static_cast<Uint8*>(pixels->pixels) + y * pixels->pitch);
}

// A coarse picture gets as many pixels as it has units.
SDL_Surface* Stretched(SDL_Surface* pixels, int w, int h) {
  if (pixels->w == w && pixels->h == h) return pixels;
  SDL_Surface* stretched = SDL_CreateRGBSurfaceWithFormat(0, w, h, 32, SDL_PIXELFORMAT_RGBA32);
  SDL_SetSurfaceBlendMode(pixels, SDL_BLENDMODE_NONE);
  SDL_BlitScaled(pixels, nullptr, stretched, nullptr);
  SDL_FreeSurface(pixels);
  return stretched;
}

bool IsSeen(const Pixel& pixel) { return pixel.a > 0; }

std::vector<bool> SolidParts(SDL_Surface* pixels) {
  Pixel *first = Row(pixels, 0), *end = Row(pixels, pixels->h);
  if (std::all_of(first, end, IsSeen)) return {};
  std::vector<bool> solid(size_t(end - first));
  for (Pixel* from = first; from < end;) {
    Pixel* to = std::find_if_not(from, end, IsSeen);
    std::fill(solid.begin() + (from - first), solid.begin() + (to - first), true);
    from = std::find_if(to, end, IsSeen);
  }
  return solid;
}

// Smoothing mixes neighbours. An empty pixel beside a seen one takes its colour, or edges would get a dark rim.
void ColourEdges(SDL_Surface* pixels) {
  for (int y = 0, last = pixels->w - 1; y < pixels->h; ++y) {
    Pixel *row = Row(pixels, y), *above = Row(pixels, std::max(y - 1, 0)),
          *below = Row(pixels, std::min(y + 1, pixels->h - 1));
    auto any_seen = [&](int x) { return row[x].a | above[x].a | below[x].a; };
    for (int x = 0; x <= last; ++x) {
      int left = std::max(x - 1, 0), right = std::min(x + 1, last);
      if (row[x].a || !(any_seen(left) | any_seen(x) | any_seen(right))) continue;
      const Pixel around[] = {row[left],   row[right],   above[x],    below[x],
                              above[left], above[right], below[left], below[right]};
      row[x] = *std::ranges::find_if(around, IsSeen);
      row[x].a = 0;
    }
  }
}

SDL_Surface* Write(const std::string& text, const std::string& face, double height, double outline) {
  static std::mutex one_at_a_time;  // fonts can't be shared
  std::lock_guard lock(one_at_a_time);
  TTF_Font* font = FontOf(face, height, text);
  if (!font) return nullptr;
  TTF_SetFontOutline(font, int(std::lround(outline)));
  SDL_Surface* written = Rgba(TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}));
  TTF_SetFontOutline(font, 0);
  return written;
}
}  // namespace

SDL_Surface* LoadPixels(Picture& picture) {
  if (picture.write) return picture.write();
  SDL_Surface* pixels = picture.missing ? nullptr : Rgba(IMG_Load(picture.file.c_str()));
  if (!pixels) return nullptr;
  pixels = Stretched(pixels, int(picture.size.w), int(picture.size.h));
  if (!picture.solid) picture.solid = std::make_shared<std::vector<bool>>(SolidParts(pixels));
  if (!picture.solid->empty()) ColourEdges(pixels);
  return pixels;
}

SDL_Surface* LoadLarge(const std::string& file, SDL_FRect& part) {
  constexpr float ROUNDED = 0.02f;
  SDL_Surface* large = Rgba(IMG_Load(file.c_str()));
  if (!large) return nullptr;
  int left = int(std::floor(part.x + ROUNDED)), top = int(std::floor(part.y + ROUNDED));
  int right = int(std::ceil(part.x + part.w - ROUNDED)), bottom = int(std::ceil(part.y + part.h - ROUNDED));
  part.x -= float(left), part.y -= float(top);
  Pixel *first = Row(large, 0), *end = Row(large, large->h);
  bool has_gaps = !std::all_of(first, end, IsSeen);
  if (has_gaps) ColourEdges(large);
  if (left == 0 && top == 0 && right == large->w && bottom == large->h) return large;
  SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, right - left, bottom - top, 32, SDL_PIXELFORMAT_RGBA32);
  for (int y = 0; y < pixels->h; ++y)
    for (int x = 0; x < pixels->w; ++x) {
      int from_x = std::clamp(x + left, 0, large->w - 1), from_y = std::clamp(y + top, 0, large->h - 1);
      Pixel& pixel = Row(pixels, y)[x] = Row(large, from_y)[from_x];
      if (has_gaps && (from_x != x + left || from_y != y + top)) pixel.a = 0;
    }
  SDL_FreeSurface(large);
  return pixels;
}

void ReadSolid(Picture& picture) {
  SDL_FreeSurface(LoadPixels(picture));
  if (!picture.solid) picture.solid = std::make_shared<std::vector<bool>>();
}

SDL_Surface* WhiteDot() {
  SDL_Surface* dot = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32);
  *Row(dot, 0) = {255, 255, 255, 255};
  return dot;
}

bool SavePicture(const std::string& file, int width, int height, const void* rgba) {
  // SDL_image only reads the pixels.
  SDL_Surface* picture =
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<void*>(rgba), width, height, 32, 4 * width, SDL_PIXELFORMAT_RGBA32);
  bool saved = picture && IMG_SavePNG(picture, file.c_str()) == 0;
  SDL_FreeSurface(picture);
  return saved;
}

Picture* TextPicture(const std::string& text, const std::string& face, double height, double outline) {
  static std::map<std::tuple<std::string, std::string, double, double>, std::unique_ptr<Picture>> texts;
  double sharp = text_sharpness, thick = std::ceil(outline * sharp), letters = LetterHeight(height) * sharp;
  auto& picture = texts[{text, face, letters, thick}];
  if (picture) return picture.get();
  picture = std::make_unique<Picture>();
  picture->write = [=] { return Write(text, face, letters, thick); };
  if (TTF_Font* font = FontOf(face, letters, text)) {
    int w = 0, h = 0;  // letters may reach lower than the font's own height
    TTF_SizeUTF8(font, text.c_str(), &w, &h);
    picture->size = {(w + 2 * thick) / sharp, (h + 2 * thick) / sharp};
  }
  return picture.get();
}

void SetTextSharpness(double pixels_in_a_unit) { text_sharpness = pixels_in_a_unit; }
