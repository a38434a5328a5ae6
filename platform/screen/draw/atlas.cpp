// Brings pictures to the graphics card when they are first seen or expected, and frees them when their film has ended
// or they were not seen for long.
#include "platform/screen/draw/atlas.hpp"

#include <SDL.h>

#include <algorithm>

#include "platform/run/engine.hpp"
#include "platform/screen/draw/crew.hpp"
#include "platform/screen/image.hpp"
#include "platform/screen/large.hpp"

namespace {
constexpr int PAGE = 1024, LARGEST_SHARED = 400, BORDER = 1;  // pixels
constexpr int MISSING_SIZE = 64;
constexpr double FORGOTTEN = 60, FORGOTTEN_IN_A_CROWD = 2;  // seconds
constexpr double CROWD = 128 << 20;                         // bytes, of pictures of the usual size

SDL_Surface* PlainRectangle() {
  SDL_Surface* plain = SDL_CreateRGBSurfaceWithFormat(0, MISSING_SIZE, MISSING_SIZE, 32, SDL_PIXELFORMAT_RGBA32);
  SDL_FillRect(plain, nullptr, SDL_MapRGBA(plain->format, 110, 116, 140, 255));
  return plain;
}

// One pixel more on each side, a copy of the edge: smoothing then never mixes in a neighbour.
SDL_Surface* WithBorder(SDL_Surface* pixels, int slack_rows = 0) {
  SDL_Surface* wide = SDL_CreateRGBSurfaceWithFormat(0, pixels->w + 2 * BORDER, pixels->h + 2 * BORDER + slack_rows, 32,
                                                     SDL_PIXELFORMAT_RGBA32);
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

bool IsOpaque(SDL_Surface* pixels) {
  auto* first = static_cast<const SDL_Color*>(pixels->pixels);
  return std::all_of(first, first + pixels->w * pixels->h, [](SDL_Color pixel) { return pixel.a == 255; });
}

void Free(const Page& page) {
  if (page.texture) SDL_DestroyTexture(page.texture);
  SDL_FreeSurface(page.pixels);
}

void NoteSeen(const DisplayList& list) {
  for (auto& shape : list.shapes)
    if (Placed* placed = shape.picture->placed.get()) placed->last_seen = SecondsRun(), placed->of_film = shape.of_film;
}
}  // namespace

Atlas::Atlas(SDL_Renderer* renderer) : renderer_(renderer) {}

Atlas::~Atlas() {
  for (Picture* picture : pictures_) picture->placed.reset();
  for (Page& page : pages_) Free(page);
}

Atlas::Read::~Read() { SDL_FreeSurface(pixels); }

void Atlas::ForgetAll() {
  for (Picture* picture : pictures_) picture->placed.reset();
  pictures_.clear();
  for (auto& reader : readers_) reader.wait();
  reads_.clear();
  for (Page& page : pages_) Free(page);
  pages_.clear();
  shared_ = nullptr;
}

// Pages of what is exchanged stay until they are forgotten.
void Atlas::Enter(const std::vector<Picture*>& place) {
  if (auto drawings = DrawingsNowLarge(place); !drawings.empty())
    std::erase_if(pictures_, [&](Picture* picture) {
      if (picture->placed && drawings.contains(DrawingOf(*picture))) picture->placed.reset();
      return !picture->placed;
    });
  ReadAhead(place, false);
}

void Atlas::Load(const DisplayList& list) {
  NoteSeen(list);
  ReadAhead(list.soon_in_film, true);
  ReadAhead(list.hidden, false);
  bool film_runs = !list.soon_in_film.empty() || std::ranges::any_of(list.shapes, &Shape::of_film);
  FreeForgottenPages(film_runs);
  Reads needed;
  for (auto& shape : list.shapes) {
    if (shape.picture->placed) continue;
    auto read = ReadOf(*shape.picture, shape.of_film);
    read->of_film = shape.of_film;  // the room may show it too
    if (!read->done && !std::ranges::count(needed, read)) needed.push_back(read);
  }
  if (!needed.empty()) ReadAll(needed, Cores());
  std::erase_if(reads_, [&](auto& entry) {
    Read& read = *entry.second;
    if (!read.done) return false;
    if (film_runs || !read.of_film) Add(read);  // else the film has ended before it was read
    return true;
  });
  readers_.remove_if(
      [](auto& reader) { return reader.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
}

// Not texts: their fonts are in use meanwhile.
void Atlas::ReadAhead(const std::vector<Picture*>& pictures, bool of_film) {
  Reads reads;
  for (Picture* picture : pictures)
    if (picture->placed) picture->placed->last_seen = SecondsRun();
    else if (!picture->write && !picture->missing && !reads_.contains(picture))
      reads.push_back(ReadOf(*picture, of_film));
  if (!reads.empty()) readers_.push_back(std::async(std::launch::async, &Atlas::ReadAll, this, reads, Cores() / 2));
}

std::shared_ptr<Atlas::Read> Atlas::ReadOf(Picture& picture, bool of_film) {
  auto& read = reads_[&picture];
  if (!read) read = std::make_shared<Read>(&picture, picture, of_film);
  return read;
}

// A room brings dozens of files at once. The large ones begin, or the others would wait for them in the end.
void Atlas::ReadAll(Reads reads, size_t cores) const {
  std::ranges::stable_sort(reads, {}, [](auto& read) { return -read->copy.size.w * read->copy.size.h; });
  auto read_file = [this](Read& read) {
    if (auto large = LargeOf(read.copy)) {
      read.part = large->usual;
      read.pixels = LoadLarge(large->file, read.part);
      if (!read.copy.solid && !read.of_film) ReadSolid(read.copy);  // or the first press would wait for it
    }
    if (!read.pixels) read.pixels = LoadPixels(read.copy), read.part = {};
    if (!read.pixels) read.pixels = PlainRectangle();
    if (read.part.w == 0) read.part = {0, 0, float(read.pixels->w), float(read.pixels->h)};
    read.part.x /= float(read.pixels->w), read.part.w /= float(read.pixels->w);
    read.part.y /= float(read.pixels->h), read.part.h /= float(read.pixels->h);
    read.opaque = IsOpaque(read.pixels);
    if (!renderer_) SDL_FreeSurface(std::exchange(read.pixels, WithBorder(read.pixels, SLACK_ROWS)));
    read.done = true;
  };
  Crew(std::min(cores, reads.size())).Share(reads.size(), [&](size_t i) {
    std::call_once(reads[i]->once, read_file, *reads[i]);
  });
}

void Atlas::Add(Read& read) {
  Picture& picture = *read.picture;
  picture.solid = read.copy.solid, picture.opaque = read.opaque;
  picture.placed = std::make_shared<Placed>(Place(read));
  picture.placed->last_seen = SecondsRun(), picture.placed->of_film = read.of_film;
  pictures_.push_back(&picture);
  if (renderer_) SDL_FreeSurface(read.pixels);
  read.pixels = nullptr;
}

// A film's pictures share no page, so that all of them can go at its end.
Placed Atlas::Place(Read& read) {
  SDL_Surface* pixels = read.pixels;
  SDL_FRect part = read.part;
  if (!renderer_)
    return {&pages_.emplace_back(nullptr, pixels, size_t(pixels->pitch) * pixels->h), part.x, part.y, part.w, part.h};
  if (read.of_film || std::max(pixels->w, pixels->h) > LARGEST_SHARED * LargeScale()) {
    Page* own = NewPage(pixels->w, pixels->h);
    SDL_UpdateTexture(own->texture, nullptr, pixels->pixels, pixels->pitch);
    return {own, part.x, part.y, part.w, part.h};
  }
  SDL_Surface* bordered = WithBorder(pixels);
  if (x_ + bordered->w > PAGE) x_ = 0, y_ += row_height_, row_height_ = 0;
  if (!shared_ || y_ + bordered->h > PAGE) {
    shared_ = NewPage(PAGE, PAGE);
    x_ = y_ = row_height_ = 0;
  }
  SDL_Rect room{x_, y_, bordered->w, bordered->h};
  SDL_UpdateTexture(shared_->texture, &room, bordered->pixels, bordered->pitch);
  x_ += bordered->w;
  row_height_ = std::max(row_height_, bordered->h);
  SDL_FreeSurface(bordered);
  float wide = float(pixels->w) / PAGE, high = float(pixels->h) / PAGE;
  return {shared_, float(room.x + BORDER) / PAGE + part.x * wide, float(room.y + BORDER) / PAGE + part.y * high,
          part.w * wide, part.h * high};
}

Page* Atlas::NewPage(int width, int height) {
  SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
  return &pages_.emplace_back(texture, nullptr, size_t(4) * width * height);
}

// A shared page goes when most of what is on it is forgotten; the rest is read again when it is seen.
void Atlas::FreeForgottenPages(bool film_runs) {
  size_t bytes = 0;
  for (Page& page : pages_) page.in_use = page.forgotten = 0, bytes += page.bytes;
  double crowd = CROWD * LargeScale() * LargeScale(),
         patience = double(bytes) > crowd ? FORGOTTEN_IN_A_CROWD : FORGOTTEN;
  for (Picture* picture : pictures_)
    if (Placed* placed = picture->placed.get()) {
      bool forgotten = (placed->of_film && !film_runs) || placed->last_seen + patience < SecondsRun();
      (forgotten ? placed->page->forgotten : placed->page->in_use) += placed->w * placed->h;
    }
  auto goes = [](const Page& page) { return page.forgotten >= page.in_use; };
  std::erase_if(pictures_, [&](Picture* picture) {
    if (picture->placed && goes(*picture->placed->page)) picture->placed.reset();
    return !picture->placed;
  });
  if (shared_ && goes(*shared_)) shared_ = nullptr;
  for (Page& page : pages_)
    if (goes(page)) Free(page);
  pages_.remove_if(goes);
}
