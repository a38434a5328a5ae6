// Brings pictures to the graphics card when they are first seen, and frees them when their film has ended or they were
// not seen for long.
#include "platform/screen/draw/atlas.hpp"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <thread>

#include "platform/run/engine.hpp"
#include "platform/screen/image.hpp"

namespace {
constexpr int PAGE = 1024, LARGEST_SHARED = 400, BORDER = 1;  // pixels
constexpr int MISSING_SIZE = 64;
constexpr double FORGOTTEN = 60;  // seconds

SDL_Surface* PlainRectangle() {
  SDL_Surface* plain = SDL_CreateRGBSurfaceWithFormat(0, MISSING_SIZE, MISSING_SIZE, 32, SDL_PIXELFORMAT_RGBA32);
  SDL_FillRect(plain, nullptr, SDL_MapRGBA(plain->format, 110, 116, 140, 255));
  return plain;
}

// One pixel more on each side, a copy of the edge: smoothing then never mixes in a neighbour.
SDL_Surface* WithBorder(SDL_Surface* pixels) {
  SDL_Surface* wide =
      SDL_CreateRGBSurfaceWithFormat(0, pixels->w + 2 * BORDER, pixels->h + 2 * BORDER, 32, SDL_PIXELFORMAT_RGBA32);
  for (int y = 0; y < wide->h; ++y) {
    auto* from = reinterpret_cast<Uint32*>(static_cast<Uint8*>(pixels->pixels) +
                                           std::clamp(y - BORDER, 0, pixels->h - 1) * pixels->pitch);
    auto* to = reinterpret_cast<Uint32*>(static_cast<Uint8*>(wide->pixels) + y * wide->pitch);
    std::copy_n(from, pixels->w, to + BORDER);
    to[0] = from[0];
    to[wide->w - 1] = from[pixels->w - 1];
  }
  return wide;
}

// A room brings dozens of files at once, so they are read on all cores.
std::vector<SDL_Surface*> ReadAll(const std::vector<Picture*>& pictures) {
  std::vector<SDL_Surface*> pixels(pictures.size());
  std::atomic<size_t> next = 0;
  auto read = [&] {
    for (size_t i = next++; i < pictures.size(); i = next++) pixels[i] = LoadPixels(*pictures[i]);
  };
  std::vector<std::jthread> helpers;
  while (helpers.size() + 1 < std::min<size_t>(pictures.size(), std::thread::hardware_concurrency()))
    helpers.emplace_back(read);
  read();
  helpers.clear();  // waits for them
  return pixels;
}

void NoteSeen(const DisplayList& list) {
  for (auto& shape : list.shapes)
    if (Placed* placed = shape.picture->placed.get()) placed->last_seen = SecondsRun(), placed->of_film = shape.of_film;
}
}  // namespace

Atlas::Atlas(SDL_Renderer* renderer) : renderer_(renderer) {}

Atlas::~Atlas() {
  for (Picture* picture : pictures_) picture->placed.reset();
  for (Page& page : pages_) SDL_DestroyTexture(page.texture);
}

void Atlas::Load(const DisplayList& list) {
  NoteSeen(list);
  FreeForgottenPages(std::ranges::any_of(list.shapes, &Shape::of_film));
  std::vector<Picture*> fresh;
  for (auto& shape : list.shapes)
    if (!shape.picture->placed) fresh.push_back(shape.picture);
  if (fresh.empty()) return;
  std::sort(fresh.begin(), fresh.end());
  fresh.erase(std::unique(fresh.begin(), fresh.end()), fresh.end());
  std::vector<SDL_Surface*> pixels = ReadAll(fresh);
  for (size_t i = 0; i < fresh.size(); ++i) {
    bool of_film = std::ranges::find(list.shapes, fresh[i], &Shape::picture)->of_film;
    Add(*fresh[i], pixels[i] ? pixels[i] : PlainRectangle(), of_film);
  }
  NoteSeen(list);
}

void Atlas::Add(Picture& picture, SDL_Surface* pixels, bool of_film) {
  picture.placed = std::make_shared<Placed>(Place(pixels, of_film));
  pictures_.push_back(&picture);
  SDL_FreeSurface(pixels);
}

// A film's pictures share no page, so that all of them can go at its end.
Placed Atlas::Place(SDL_Surface* pixels, bool of_film) {
  if (of_film || std::max(pixels->w, pixels->h) > LARGEST_SHARED) {
    Page* own = NewPage(pixels->w, pixels->h);
    SDL_UpdateTexture(own->texture, nullptr, pixels->pixels, pixels->pitch);
    return {own};
  }
  SDL_Surface* bordered = WithBorder(pixels);
  if (x_ + bordered->w > PAGE) x_ = 0, y_ += row_height_, row_height_ = 0;
  if (!shared_ || y_ + bordered->h > PAGE) {
    shared_ = NewPage(PAGE, PAGE);
    x_ = y_ = row_height_ = 0;
  }
  SDL_Rect part{x_, y_, bordered->w, bordered->h};
  SDL_UpdateTexture(shared_->texture, &part, bordered->pixels, bordered->pitch);
  x_ += bordered->w;
  row_height_ = std::max(row_height_, bordered->h);
  SDL_FreeSurface(bordered);
  constexpr float SIZE = PAGE;
  return {shared_, (part.x + BORDER) / SIZE, (part.y + BORDER) / SIZE, pixels->w / SIZE, pixels->h / SIZE};
}

Page* Atlas::NewPage(int width, int height) {
  SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
  return &pages_.emplace_back(texture);
}

// A shared page goes when most of what is on it is forgotten; the rest is read again when it is seen.
void Atlas::FreeForgottenPages(bool film_runs) {
  for (Page& page : pages_) page.in_use = page.forgotten = 0;
  for (Picture* picture : pictures_)
    if (Placed* placed = picture->placed.get()) {
      bool forgotten = (placed->of_film && !film_runs) || placed->last_seen + FORGOTTEN < SecondsRun();
      (forgotten ? placed->page->forgotten : placed->page->in_use) += placed->w * placed->h;
    }
  auto goes = [](const Page& page) { return page.forgotten >= page.in_use; };
  std::erase_if(pictures_, [&](Picture* picture) {
    if (picture->placed && goes(*picture->placed->page)) picture->placed.reset();
    return !picture->placed;
  });
  if (shared_ && goes(*shared_)) shared_ = nullptr;
  for (Page& page : pages_)
    if (goes(page)) SDL_DestroyTexture(page.texture);
  pages_.remove_if(goes);
}
