// The part of build/bench that plays the game: the bot goes through each chapter, with window and sound, and stops to
// watch every place and film that is new. Each is a line on standard error; the worst of each kind are the result.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <thread>

#include "levels/common/chapters.hpp"
#include "platform/run/headless.hpp"
#include "platform/scene/object.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/rooms.hpp"
#include "shared/start_options.hpp"

namespace {
using Clock = std::chrono::steady_clock;
constexpr std::chrono::duration<double> FRAME(1 / 60.0);
constexpr int ARRIVING = 40, SETTLING = 30, STAYING = 21;  // frames
constexpr int FILM_STRIDE = 8, BETWEEN_PLACES = 120;       // ticks to a frame
constexpr int LONGEST_CHAPTER = 20000 * 60;

struct Cost {
  double ms = 0, tick_ms = 0, cpu_ms = 0;  // the last of all threads
};

double Since(Clock::time_point start) {
  return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// Until its last pixel stands.
Cost Frame(int ticks = 1) {
  LetTimePass((ticks - 1) * FRAME.count());
  auto start = Clock::now();
  std::clock_t cpu = std::clock();
  Tick(FRAME.count());
  UpdateSound();
  double tick_ms = Since(start);
  DrawFrame();
  FinishFrame();
  return {Since(start), tick_ms, 1000.0 * double(std::clock() - cpu) / CLOCKS_PER_SEC};
}

double Megabytes() {
  double all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * getpagesize() / (1 << 20);
}

std::string PlayingFilm(const Object& object) {
  const Properties& p = object.properties;
  if (!p.visible) return "";
  if (object.kind == Kind::vid && p.playing && p.endtrig) return object.name;
  for (Object* child : object.children)
    if (auto film = PlayingFilm(*child); !film.empty()) return film;
  return "";
}
std::string PlayingFilm() { return PlayingFilm(*Find("zv_application")); }

class Tour {
 public:
  void Step(int tick) {
    std::string place = GetRecordedRoom() == GetCurrentRoom() ? cheater::BotGetCurrentPlace() : GetRecordedRoom();
    if (std::string film = PlayingFilm(); !film.empty() && seen_.insert(film).second) Watch(film, true);
    else if (seen_.insert(place).second) Watch(place, false);
    else if (tick % BETWEEN_PLACES) Tick(FRAME.count());
    else Frame(), Note("MB", Megabytes(), place);
  }

  void Report(benchmark::State& state) const {
    std::string names;
    for (auto& [what, worst] : worst_) state.counters[what] = worst.first, names += what + ":" + worst.second + " ";
    state.SetLabel(names);
  }

 private:
  // The way in has the pace of a real screen, since pictures are read beside the frames.
  void Watch(const std::string& name, bool is_film) {
    cheater::BotHold(true);
    std::vector<Cost> frames;
    Cost longest;
    for (int i = 0; is_film ? PlayingFilm() == name : i < ARRIVING + SETTLING + STAYING; ++i) {
      auto next = Clock::now() + FRAME;
      Cost cost = Frame(is_film && i > ARRIVING ? FILM_STRIDE : 1);
      if (cost.ms > longest.ms) longest = cost;
      if (is_film || i >= ARRIVING + SETTLING) frames.push_back(cost);
      if (is_film || i < ARRIVING) std::this_thread::sleep_until(next);
    }
    cheater::BotHold(false);
    auto median = [&](double Cost::*of) {
      std::ranges::sort(frames, {}, of);
      return frames[frames.size() / 2].*of;
    };
    std::fprintf(stderr, "%-36s frame %5.1f ms, of all cores %5.1f ms; longest %5.1f ms, its tick %5.1f ms; %3.0f MB\n",
                 name.c_str(), median(&Cost::ms), median(&Cost::cpu_ms), longest.ms, longest.tick_ms, Megabytes());
    Note(is_film ? "film" : name.substr(0, name.find('_')), median(&Cost::ms), name);
    Note(is_film ? "longest_of_film" : "longest", longest.ms, name);
    Note("MB", Megabytes(), name);
  }

  void Note(const std::string& what, double value, const std::string& where) {
    worst_[what] = std::max(worst_[what], {value, where});
  }

  std::set<std::string> seen_;
  std::map<std::string, std::pair<double, std::string>> worst_;
};

// Its time is that of the chapter's start. One engine plays them all, so that memory which stays would show.
void WholeChapter(benchmark::State& state) {
  if (!Running()) {
    SetConfig("cheats", "1");
    SetConfig("bot.screenshot_steps_wait", "0");
    SetConfig("bot.all_objs_touch", "0");
    SetConfig("start.level", "level1");
    SetConfig("start.mode", "advanced");
    StartEngine({.window = true, .sound = true, .seed = 1});
  }
  LevelSwitch("menu", "game");
  for (int i = 0; i < ARRIVING; ++i) Frame();
  const std::string& level = CHAPTERS[state.range(0) - 1].level;
  for (auto unused : state) {
    JumpByKey(int(state.range(0)));
    do Frame();
    while (IsInMenu());
  }
  Tour tour;
  cheater::BotToggle();
  auto goes_on = [&] { return TimeScale() != 1 && !LevelIsLoading() && GetChapter().level == level; };
  for (int tick = 0; tick < LONGEST_CHAPTER && goes_on(); ++tick) tour.Step(tick);
  tour.Report(state);
}
BENCHMARK(WholeChapter)->DenseRange(1, 4)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();
}  // namespace
