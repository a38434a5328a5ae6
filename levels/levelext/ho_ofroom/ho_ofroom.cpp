// The smugglers' loft: six pairs behind twelve harmless things that slide aside, and then the amulet in the lantern.
#include <algorithm>
#include <array>
#include <utility>

#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
struct Cover {
  int pair, number;
  Point slide;
  std::string Id() const { return std::to_string(pair) + "_" + std::to_string(number); }
  std::string Task() const { return "obj_" + Id(); }
  std::string Object() const { return "spr_ofroom_" + Id() + "_over"; }
  std::string Hint() const { return "obj_ofroom_" + Id() + "_hint"; }
  std::string Picture() const { return "spr_ofroom_task_" + Id(); }
  // Where it gets to from where it is: 1 opens it, -1 shuts it.
  Point Slid(double way) const { return {Get(Object()).pos_x + way * slide.x, Get(Object()).pos_y + way * slide.y}; }
};
// The two covers of a pair must stand next to each other, the first at an even index, or Partner
// finds the wrong one.
const std::array<Cover, 12> COVERS = {{
    {1, 1, {-65, -3}},
    {1, 2, {48, 24}},
    {2, 1, {-63, -14}},
    {2, 2, {66, -4}},
    {3, 1, {81, 9}},
    {3, 2, {3, 67}},
    {4, 1, {-2, 68}},
    {4, 2, {-91, 16}},
    {5, 1, {49, -1}},
    {5, 2, {-15, 50}},
    {6, 1, {-6, 80}},
    {6, 2, {43, -3}},
}};
// Flips the lowest bit of the index, so 4 gives 5 and 5 gives 4. The index comes from the address:
// the argument must be an element of COVERS itself, not a copy.
const Cover& Partner(const Cover& cover) { return COVERS[static_cast<size_t>(&cover - COVERS.data()) ^ 1]; }

const std::string COUNTER = "txt_ofroom_task";
constexpr double SLIDE = 0.5, ASIDE = 250;

class SmugglersLoft : public SearchScene {
  SearchTable Table() override {
    // Each cover is a task of its own, so the amulet waits for 12 finds, not 6.
    SearchTasks tasks{{.name = "obj_win", .after = COVERS.size()}};
    for (auto& cover : COVERS)
      tasks.push_back(
          {.name = cover.Task(), .pressed = false, .hint = {{cover.Hint(), Partner(cover).Hint()}, {cover.Hint()}}});
    return {.room = "coast",
            .reward = "shellamulet1",
            .ambience = {"ofroom_env"},
            .pictures = Pictures::instead,
            .tasks = tasks};
  }

  void BindPieces() override {
    for (auto& cover : COVERS) Set({cover.Object(), cover.Hint()}, {.event_mdown = [this, &cover] { Uncover(cover); }});
  }

  bool IsPaired(const Cover& cover) const { return IsFound(cover.Task()) && IsFound(Partner(cover).Task()); }

  void Restore() override {
    // A cover that was open alone isn't found, so it stays shut here. Slid adds to the present
    // position, so this must meet the covers in their shut places.
    for (auto& cover : COVERS)
      if (IsPaired(cover)) SetPosition(cover.Object(), cover.Slid(1));
    Offer();
    Count();
  }

  // What takes a press now, and where the hint may point.
  void Offer() {
    for (auto& cover : COVERS) {
      bool shut = &cover != waiting_ && !IsPaired(cover);
      Set(cover.Object(), {.input = shut});
      // While one cover is open the hint may point at its partner alone: other pairs are ruled out
      // here, and the open one by shut.
      Set(cover.Hint(), {.input = shut && (!waiting_ || waiting_->pair == cover.pair)});
    }
  }

  void Count() {
    // Both covers of an unfound pair are counted, hence the half: 10 covers make 5 pairs.
    auto apart = std::ranges::count_if(COVERS, [this](auto& cover) { return !IsPaired(cover); }) / 2;
    if (apart > 0) return Set(COUNTER, {.param0 = std::to_string(apart)});
    Set(COUNTER, {.text = "str_ofroom_task_win"});
    Set("bbt_ofroom_lantern", {.input = false});
  }

  Act Uncover(const Cover& cover) {
    // The first press stores its cover and gets null; the second empties waiting_ and gets the
    // first cover.
    const Cover* first = std::exchange(waiting_, waiting_ ? nullptr : &cover);
    Set(cover.Picture(), {.pos_x = first ? ASIDE : -ASIDE, .alp = 1});
    PlayAudio("sfx", "ho_slide_show");
    Animate(cover.Object(), Key::pos_xy, {{SLIDE, cover.Slid(1), EASE_BOTH}});
    if (first) {
      Locked input;
      co_await Wait(SLIDE);
      // PairFound isn't awaited, so input comes back while its pictures still move; it marks both
      // tasks before its first wait, so Offer already sees the pair. CloseBoth is awaited, because
      // a cover pressed in mid-slide would take its new goal from the wrong place.
      if (first == &Partner(cover)) PairFound(cover);
      else co_await CloseBoth(*first, cover);
    }
    Offer();
  }

  Act CloseBoth(const Cover& first, const Cover& second) {
    for (const Cover* cover : {&first, &second}) {
      // Slid counts back from where the cover is now, so the opening slide must have ended before
      // this.
      Animate(cover->Object(), Key::pos_xy, {{SLIDE, cover->Slid(-1), EASE_BOTH}});
      Animate(cover->Picture(), Key::alp, {{0, 1}, {0.3, 0}});
    }
    PlayAudio("sfx", "ho_slide_hide");
    co_await Wait(SLIDE);
  }

  // Who has found a pair goes on to the next meanwhile.
  Act PairFound(const Cover& second) {
    for (const Cover* cover : {&second, &Partner(second)}) {
      HoTaskFind(cover->Task());
      double aside = Get(cover->Picture()).pos_x;
      Animate(cover->Picture(), Key::pos_x, {{0, aside}, {0.3, aside}, {1.1, 0, EASE_BOTH}});
      Animate(cover->Picture(), Key::alp, {{0, 1}, {1.1, 1}, {1.4, 0}});
    }
    // The number changes while it can't be seen. 0.3 seconds of fading and 1.1 of hiding bring it
    // back from 1.4 on, when the pictures are gone.
    co_await Fade(COUNTER, Get(COUNTER).alp, 0, 0.3);
    Count();
    Animate(COUNTER, Key::alp, {{0, 0}, {1.1, 0}, {1.4, 1}});
  }

  const Cover* waiting_ = nullptr;  // open, without its partner; a load shuts it
};

const ModuleClass<SmugglersLoft> loft("levels/levelext/ho_ofroom/ho_ofroom");
}  // namespace
