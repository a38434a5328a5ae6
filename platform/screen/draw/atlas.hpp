// Inside the screen: pictures on the graphics card. Small ones share pages, so that many go out in one call. For the
// canvas they stay in memory, each a page of its own.
#pragma once
#include <SDL_rect.h>

#include <atomic>
#include <future>
#include <list>
#include <map>
#include <mutex>
#include <vector>

#include "platform/screen/draw/display_list.hpp"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

inline constexpr int SLACK_ROWS = 3;  // below a page in memory: it is read some pixels too far

struct Page {
  SDL_Texture* texture = nullptr;
  SDL_Surface* pixels = nullptr;  // in its place, with a border
  size_t bytes = 0;
  double in_use = 0, forgotten = 0;  // shares of it
};
struct Placed {
  Page* page;
  float u = 0, v = 0, w = 1, h = 1;  // the picture's part of the page, from 0 to 1
  double last_seen = 0;              // seconds
  bool of_film = false;
};

class Atlas {
 public:
  explicit Atlas(SDL_Renderer* renderer);  // none: in memory
  ~Atlas();
  void ForgetAll();
  void Load(const DisplayList& list);  // once a frame: afterwards all its pictures are placed
  void ReadAhead(const std::vector<Picture*>& pictures, bool of_film);  // beside the frames
  void Enter(const std::vector<Picture*>& place);                       // the same, once larger ones are taken up

 private:
  struct Read {
    Picture* picture;
    Picture copy;               // for the thread that reads
    std::atomic<bool> of_film;  // the drawing may change it while the thread reads
    SDL_Surface* pixels = nullptr;
    SDL_FRect part{};  // of the pixels, where the picture is
    bool opaque = false;
    std::once_flag once{};  // by whoever gets to it first
    std::atomic<bool> done = false;

    ~Read();
  };
  using Reads = std::vector<std::shared_ptr<Read>>;

  std::shared_ptr<Read> ReadOf(Picture& picture, bool of_film);
  void ReadAll(Reads reads, size_t cores) const;
  void Add(Read& read);
  Placed Place(Read& read);
  Page* NewPage(int width, int height);
  void FreeForgottenPages(bool film_runs);

  SDL_Renderer* renderer_;
  std::list<Page> pages_;
  std::map<Picture*, std::shared_ptr<Read>> reads_;  // not yet placed
  std::vector<Picture*> pictures_;                   // those that are placed
  Page* shared_ = nullptr;                           // the page being filled, row by row
  int x_ = 0, y_ = 0, row_height_ = 0;
  std::list<std::future<void>> readers_;  // last: their end is waited for first
};
