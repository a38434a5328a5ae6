// The Book of Prisoners: each page is read aloud and then searched; under the last one lies the prisoner's sign.
#include <array>

#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr size_t PER_PAGE = 4, LAST_PAGE = 4;
constexpr double READING_TIME = 6;
const std::array<std::string, 12> THINGS = {"book",      "crystal",  "vial",      "spider",  //
                                            "key",       "pen",      "bag",       "fish",    //
                                            "butterfly", "elephant", "horseshoe", "signboard"};

const std::string READING = "obj_bookroom_clk_voice", TIMER = "tmr_bookroom_timer";
std::string Page(size_t n) { return "obj_bookroom_page" + std::to_string(n); }
std::string List(size_t n) { return "obj_bookroom_taskpanel_page" + std::to_string(n); }
std::string Voice(size_t n) { return "bookroom_" + std::to_string(n) + "_voc"; }
std::string Picture(const std::string& thing) { return "spr_bookroom_taskpanel_" + thing; }

class BookRoom : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "prisonersign", .after = THINGS.size()}};
    for (size_t i = 0; i < THINGS.size(); ++i) tasks.push_back({.name = THINGS[i], .after = i - i % PER_PAGE});
    return {.room = "corridor",
            .reward = "prisonersign",
            .ambience = {"corridor_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.Open = [this] { BeginReading(); }, .PreClose = [this] { BreakOffReading(); }}}};
  }

  void BindPieces() override {
    Set(READING, {.event_mdown = [this] { ShowThings(); }});
  }

  size_t CurrentPage() const { return FindsMade() / PER_PAGE + 1; }

  void Restore() override {
    for (auto& thing : THINGS)
      if (IsFound(thing)) Delete(Picture(thing));
    for (size_t n = 1; n < CurrentPage(); ++n) Delete({Page(n), List(n)});
    Set({Page(CurrentPage()), List(CurrentPage())}, {.alp = 1, .input = true});
  }

  void BeginReading() {
    if (!has_read_) ReadAloud();
  }

  void BreakOffReading() {
    if (CurrentPage() < LAST_PAGE) StopAudio("voc", Voice(CurrentPage()));
    if (Get(READING).input) ShowThings();
  }

  void ReadAloud() {
    size_t page = CurrentPage();
    if (page == LAST_PAGE) return;
    has_read_ = true;
    if (page > 1) StopAudio("voc", Voice(page - 1));
    PlayAudio("voc", Voice(page));
    Set(READING, {.input = true});
    StartTimer(TIMER, READING_TIME, [this] { ShowThings(); });
  }

  static void EndReading() {
    Set(READING, {.input = false});
    StopTimer(TIMER);
  }

  // One may look for them while their list still comes up.
  void ShowThings() {
    EndReading();
    std::string things = List(CurrentPage()) + "_tasks";
    Animate("txt_bookroom_page" + std::to_string(CurrentPage()), Key::alp, {{0, 1}, {0.3, 0}});
    Set(things, {.alp = 1});
    Animate(things, Key::pos_y, {{0, 200}, {0.3, 200}, {0.8, 0}});
  }

  void Found(const Find& find) override {
    Animate(Picture(find.task), Key::alp, {{0, 1}, {0.2, 0}});
    if (FindsMade() % PER_PAGE == 0) Turn(CurrentPage() - 1);
  }

  Act Turn(size_t page) {
    Locked input;
    std::string film = "vid_bookroom_page" + std::to_string(page);
    EndReading();  // a quick eye finds all four before the list names them
    co_await Wait(1);
    PlayAudio("sfx", "turn_page");
    Set(film, {.visible = true});
    Set("spr_bookroom_image_" + std::to_string(page) + "_2", {.visible = false});
    Animate(List(page), Key::alp, {{0, 1}, {0.4, 0}});
    Animate(List(page + 1), Key::alp, {{0, 0}, {0.4, 1}});
    co_await Film(film);
    Set(film, {.visible = false});
    Restore();
    ReadAloud();
  }

  bool has_read_ = false;  // since the level began: after a load the open page is read again
};

const ModuleClass<BookRoom> book_room("levels/level1/ho_bookroom/ho_bookroom");
}  // namespace
