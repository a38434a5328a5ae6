// Inside the screen: pictures on the graphics card. Small ones share pages, so that many go out in one call.
#pragma once
#include <list>
#include <vector>

#include "platform/screen/draw/display_list.hpp"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

struct Page {
  SDL_Texture* texture;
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
  explicit Atlas(SDL_Renderer* renderer);
  ~Atlas();
  void Load(const DisplayList& list);  // once a frame: afterwards all its pictures are placed

 private:
  void Add(Picture& picture, SDL_Surface* pixels, bool of_film);
  Placed Place(SDL_Surface* pixels, bool of_film);
  Page* NewPage(int width, int height);
  void FreeForgottenPages(bool film_runs);

  SDL_Renderer* renderer_;
  std::list<Page> pages_;
  std::vector<Picture*> pictures_;  // those that are placed
  Page* shared_ = nullptr;          // the page being filled, row by row
  int x_ = 0, y_ = 0, row_height_ = 0;
};
