// Tobin's painted chest: six pairs under twelve sliding covers, and then a diamond under the skull.
#include <algorithm>
#include <array>

#include "levels/common/parallax.hpp"
#include "levels/common/scenes/twin.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a game of pairs over twelve covers. A press goes to Try, which slides the cover away and
// either keeps it open or compares it with the one waiting; the saved `current_obj` alone tells
// which case it is. Settle books a match, and Offer works out afresh from the saved record what
// may be pressed. When all pairs are found, the skull takes a press, and lifting it gives way to
// the diamond.
struct Cover {
  std::string pair;
  int number;
  Point slide;
  std::string Task() const { return pair + "_" + std::to_string(number); }
  std::string Object() const { return "spr_ofchest_" + Task() + "_over"; }
  std::string Hint() const { return "obj_ofchest_" + Task() + "_hint"; }
};
constexpr size_t PAIRS = 6;
// Partners must stay side by side, with the first at an even index, because the hints find a
// partner by its index.
const std::array<Cover, 2 * PAIRS> COVERS = {{
    {"bone", 1, {-7, 87}},
    {"bone", 2, {-19, -48}},
    {"candlestick", 1, {18, 56}},
    {"candlestick", 2, {108, 12}},
    {"fish", 1, {62, 22}},
    {"fish", 2, {-3, 52}},
    {"magnifier", 1, {30, -110}},
    {"magnifier", 2, {-120, 43}},
    {"pin", 1, {-111, 51}},
    {"pin", 2, {64, 15}},
    {"spoke", 1, {64, -44}},
    {"spoke", 2, {-56, 25}},
}};

const std::string SKULL = "spr_ofchest_lasttask_over", DIAMOND = "spr_ofchest_lasttask", EYE = "spr_ofchest_eye",
                  EYE_TIMER = "tmr_ofchest_eye", POINTS = "obj_ofchest_taskpanel_points",
                  COUNTER = "txt_ofchest_found_pairs";
std::string Slot(int n) { return "spr_ofchest_taskpanel" + std::to_string(n) + "_add"; }

void ShowInSlot(int n, const Cover& cover) {
  Set("spr_ofchest_taskpanel" + std::to_string(n), {.res = "assets/levels/level2/ho_ofchest/layers/inv/" + cover.pair});
}

// Counts from where the cover is now, not from a fixed home. Each opening therefore needs exactly
// one shutting: bone 1 moves by (-7, 87) and back by (7, -87).
Point Slid(const Cover& cover, double way) {
  return {Get(cover.Object()).pos_x + way * cover.slide.x, Get(cover.Object()).pos_y + way * cover.slide.y};
}

// 1 opens it, -1 shuts it.
void Slide(const Cover& cover, double way) {
  PlayAudio("sfx", "ho_slide_show");
  Animate(cover.Object(), Key::pos_xy, {{0.3, Slid(cover, way)}});
}

// Keeps itself going: the end of the 0.2 move starts a 0.05 timer, which calls this again, so the
// eye takes a new aim about four times a second.
void FollowPointer() {
  Point look = Look({48, 659}, {-14, -12}, {10, 10});
  Animate(EYE, Key::pos_xy, {{0.2, look}}, [] { StartTimer(EYE_TIMER, 0.05, FollowPointer); });
}

void Wake() {
  for (int i = 1; i <= 4; ++i)
    Animate("spr_ofchest_crystal_add_" + std::to_string(i), Key::alp, {{0, 1}, {1, 0}, {2, 1}}, {.loop = true});
  FollowPointer();
}

// At a given moment the loop waits either on the move or on the timer, so both have to be stopped.
void RestEye() {
  StopAnimation(EYE, Key::pos_xy);
  StopTimer(EYE_TIMER);
}

class PaintedChest : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "lasttask", .hint = {{SKULL}}}};
    for (size_t i = 0; i < COVERS.size(); ++i) {
      // Flipping the lowest bit swaps neighbours: 0 with 1, 2 with 3, 10 with 11.
      std::string own = COVERS[i].Hint(), partner = COVERS[i ^ 1].Hint();
      // The hint has two forms, both covers or this one alone. The second matters while the
      // partner lies open, for Offer then turns off the partner's hint object.
      tasks.push_back({.name = COVERS[i].Task(), .pressed = false, .hint = {{own, partner}, {own}}});
    }
    return {.room = "castleyard",
            .reward = "diamondbriolette",
            .ambience = {"castleyard_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = Wake, .Close = RestEye}}};
  }

  SavedFields Fields() const override {
    Fit state = [](const Value& saved) { return saved["objects"].IsList(); };
    return {{"state", {{"objects", Value::List()}}, state}, {"open", false, Flag()}};
  }
  // At the end of a replay the pairs are dropped from the record; `open` is not touched here.
  void HoComplete() override {
    if (IsReplay()) Record().Erase("state");
  }

  void BindPieces() override {
    // The handler keeps a reference to the cover, which holds because COVERS lives as long as the
    // program.
    for (auto& cover : COVERS) Set({cover.Object(), cover.Hint()}, {.event_mdown = [this, &cover] { Try(cover); }});
    Set(SKULL, {.event_mdown = [this] { LiftSkull(); }});
  }

  // Saving and comparing both go through this one spelling; a name written in another way would
  // not be found again by Waiting.
  Value AsSaved(const Cover& cover) const { return TwinSpelling(cover.Object(), ShortName()); }

  // The one that is open and waits for its partner.
  const Cover* Waiting() const {
    // The pointer leads into COVERS itself, so callers can compare addresses to tell covers apart.
    for (auto& cover : COVERS)
      if (Saved("state")["current_obj"] == AsSaved(cover)) return &cover;
    return nullptr;
  }

  // Puts an open cover straight into its slid place, without sound or movement, and shows its
  // picture in the first slot as KeepOpen had left it.
  void Restore() override {
    if (const Cover* open = Waiting()) {
      Point at = Slid(*open, 1);
      SetPosition(open->Object(), at);
      ShowInSlot(1, *open);
      Set(Slot(1), {.alp = 1});
      Set(POINTS, {.alp = 0});
    }
    Count(FindsMade() / 2);
    Offer();
  }

  static void Count(size_t pairs) {
    // With two pairs found the counter shows 4 and points 1 and 2 are lit.
    Set(COUNTER, {.param0 = std::to_string(PAIRS - pairs)});
    for (size_t i = 1; i <= pairs; ++i) Set("spr_ofchest_taskpanel_point_" + std::to_string(i) + "_add", {.alp = 1});
  }

  bool IsPaired(const Cover& cover) const {
    // Other pairs pass at once, so this comes down to both covers of the same pair being found.
    return std::ranges::all_of(COVERS, [&](auto& other) { return other.pair != cover.pair || IsFound(other.Task()); });
  }

  // What takes a press now, and where the hint may point.
  void Offer() {
    const Cover* open = Waiting();
    for (auto& cover : COVERS) {
      // Neither the waiting cover nor an emptied one takes a press, so a cover cannot be compared
      // with itself.
      bool shut = &cover != open && !IsPaired(cover);
      double tone = IsPaired(cover) ? 0.55 : 1;  // an emptied one looks dull
      Set(cover.Object(), {.color_r = tone, .color_g = tone, .color_b = tone, .input = shut});
      // With none open, the hint may point at any unpaired cover; with bone 1 open, only at bone
      // 2.
      Set(cover.Hint(), {.input = shut && (!open || open->pair == cover.pair)});
    }
    // Twelve finds mean that all the pairs are made. From here on, the skull and the diamond take
    // presses by turns, depending on whether the skull is lifted.
    if (FindsMade() < COVERS.size()) return;
    bool lifted = Saved("open").Bool();
    Set(SKULL, {.alp = lifted ? 0 : 1, .input = !lifted});
    Set(DIAMOND, {.input = lifted});
    Set({COUNTER, POINTS}, {.visible = false});
    Set("txt_ofchest_lasttask", {.alp = 1});
  }

  void Try(const Cover& cover) {
    Slide(cover, 1);
    // Waiting is asked before KeepOpen saves this cover, or the first press would find itself as
    // its own partner.
    if (const Cover* first = Waiting()) Compare(*first, cover);
    else KeepOpen(cover);
  }

  Act KeepOpen(const Cover& cover) {
    Value state = Saved("state");
    state["current_obj"] = AsSaved(cover);
    state["current_task"] = cover.pair;
    // Saved before the first wait, so a second press during the slide already finds this cover
    // waiting.
    Save("state", state);
    Offer();
    co_await Wait(0.3);
    ShowInSlot(1, cover);
    Animate(Slot(1), Key::alp, {{0, 0}, {0.3, 1}});
    Animate(POINTS, Key::alp, {{0, 1}, {0.3, 0}});
  }

  Act Compare(const Cover& first, const Cover& second) {
    // Holds off presses until the covers are shut again and Offer has run.
    Locked input;
    co_await Wait(0.3);
    ShowInSlot(2, second);
    bool match = first.pair == second.pair;
    Animate(Slot(1), Key::alp, {{0, 1}, {0.6, 1}, {0.9, 0}});
    Animate(Slot(2), Key::alp, {{0, 0}, {0.3, 1}, {0.6, 1}, {0.9, 0}});
    // The points come back after the pictures: from 0.9 to 1.1 on a match, from 0.6 to 0.9 on a
    // miss.
    Animate(POINTS, Key::alp, {{0, 0}, {match ? 0.9 : 0.6, 0}, {match ? 1.1 : 0.9, 1}});
    if (match) BringTogether();
    co_await Wait(0.9);
    Settle(first, second);
    // Lets the points finish, as a match keeps them until 1.1 and only 0.9 has been waited.
    if (match) co_await Wait(0.2);
    Slide(first, -1);
    Slide(second, -1);
    co_await Wait(0.3);
    Offer();
  }

  void BringTogether() {
    // Settle has not booked this pair yet, hence the one added: with four finds made, 4 / 2 + 1
    // lights the third point.
    Count(FindsMade() / 2 + 1);
    for (int n : {1, 2}) {
      double home = n == 1 ? -150 : 150;
      // The pictures wait at -150 and 150, meet at 0 by 0.6 and stay there. The two keys at 0.9
      // jump them home just as they have faded out, ready for the next pair.
      Animate(Slot(n), Key::pos_x, {{0, home}, {0.3, home}, {0.6, 0}, {0.9, 0}, {0.9, home}});
    }
  }

  // Both outcomes clear the waiting cover; a match also adds two finds, one for each cover. After
  // a miss the next press starts a new pair.
  void Settle(const Cover& first, const Cover& second) {
    Value state = Saved("state");
    state.Erase("current_obj");
    if (first.pair == second.pair)
      for (const Cover* cover : {&first, &second}) {
        state["objects"].Push(AsSaved(*cover));
        HoTaskFind(cover->Task());
      }
    Save("state", state);
  }

  Act LiftSkull() {
    Locked input;
    PlayAudio("sfx", "open_skull");
    co_await Fade(SKULL, 1, 0, 0.3);
    // Saved before Offer, which reads it to turn the skull off and the diamond on.
    Save("open", true);
    Offer();
  }
};

const ModuleClass<PaintedChest> painted_chest("levels/level2/ho_ofchest/ho_ofchest");
}  // namespace
