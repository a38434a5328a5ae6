// The river: the boat changes between three lanes while islands, rocks and logs come down by a timetable, a step a
// second. The third bump begins the trip again.
#include <algorithm>
#include <cmath>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/rooms/drop.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SPEED = 230, ARROW_DIFF = 156, START_WAY = 159, END_WAY = -163, BELOW_THE_SCREEN = 1000;
constexpr double GRACE = 2.5;  // seconds after a bump in which no other counts
constexpr int FULL_TIME = 65, LIVES = 3;
constexpr int RUN_UP = 10;  // a load goes back so many steps, for the barriers that were on their way

enum Lane { LEFT = 1, CENTER, RIGHT };
constexpr struct {
  int step;
  Lane lane;
  const char* picture;
} BARRIERS[] = {
    {3, RIGHT, "island"},   {4, RIGHT, "rock"},     {5, CENTER, "rock"},  {7, RIGHT, "log"},     {9, LEFT, "rock"},
    {10, LEFT, "island"},   {13, RIGHT, "log"},     {15, RIGHT, "rock"},  {16, LEFT, "island"},  {18, CENTER, "log"},
    {20, RIGHT, "island"},  {22, LEFT, "rock"},     {25, CENTER, "rock"}, {26, LEFT, "log"},     {30, RIGHT, "island"},
    {31, LEFT, "rock"},     {34, CENTER, "island"}, {35, RIGHT, "log"},   {39, RIGHT, "island"}, {42, CENTER, "rock"},
    {45, RIGHT, "rock"},    {47, LEFT, "log"},      {49, CENTER, "rock"}, {51, LEFT, "island"},  {52, RIGHT, "rock"},
    {55, CENTER, "island"}, {55, LEFT, "log"},
};

const std::string LAYERS = "assets/levels/level1/mg_swimin/layers/", SCENE = "mg_swimin", RIVER = "obj_swimin_river";
const std::string BOAT = "obj_swimin_boat", HULL = "spr_swimin_boat", ROWER = "anm_swimin_character";
const std::string ARROWS = "obj_swimin_arrows", TO_LEFT = "spr_swimin_left", TO_RIGHT = "spr_swimin_right";
const std::string BANKS = "obj_swimin_sdes", WATER = "obj_swimin_water", BLOCKS = "obj_swimin_blocks";
const std::string TREES = "obj_swimin_trees", MARKER = "spr_swimin_waybar_boat";
const std::string COURSE = "obj_swimin_course";  // what is passed only once
const std::string STEP_TIMER = "tmr_swimin_movement", CHECK_TIMER = "tmr_swimin_check";
std::string Life(int i) { return "spr_swimin_damage_" + std::to_string(i); }  // the first goes first

double LaneX(int lane) { return 512 + (lane - CENTER) * ARROW_DIFF; }
Values CastleShade(double near) { return Values(1 - 0.36 * near, 1 - 0.1 * near, 1); }

// No two things on the river are quite the same size.
void Drift(const std::string& thing, const std::string& picture, double from, Callback end = {}) {
  double scale = 1 + Random(-2, 2) / 100.0;
  Set(thing, {.scale_x = scale, .scale_y = scale, .input = false, .res = LAYERS + picture});
  Animate(thing, Key::pos_y, {{0, from}, {(BELOW_THE_SCREEN - from) / SPEED, BELOW_THE_SCREEN}}, std::move(end));
}

void RestartTree(const std::string& tree, double from) {
  Drift(tree, "tree" + std::to_string(Random(1, 4)), from, [tree] { RestartTree(tree, -300); });
}

void TreeAnimation() {
  int count = 0;
  for (double bank : {-135, 1117})
    for (double y : {100, 320, 600, -100, 320, -600}) {
      std::string tree = "spr_swimin_tree_" + std::to_string(++count);
      if (!Exists(tree)) Create(Kind::spr, tree, TREES);
      Set(tree, {.pos_x = bank + Random(-19, 20)});
      RestartTree(tree, y);
    }
}

void StartAnimation() {
  for (auto [band, length] : {std::pair{BANKS, 949.0}, {WATER, 922.0}})
    Animate(band, Key::pos_y, {{0, 0}, {length / SPEED, length}}, {.loop = true});
  Animate(HULL, Key::scale_xy, {{0, 1}, {0.5, 1.01}, {1, 1}, {1.3, 0.99}, {1.7, 1}}, {.loop = true});
}

void DamageAnimation() {
  PlayAudio("sfx", "boat_impact");
  std::vector<At> flashes;
  for (int i = 0; i <= 12; ++i) flashes.push_back({0.2 * i, i % 2 ? Values(1, 0, 0) : Values(1)});
  Animate(ROWER, Key::color_rgb, flashes);
}

// A lane change that is under way ends here, with all that was to follow it.
void StopSteering() {
  StopAnimation(BOAT, Key::pos_x);
  StopAnimation(ARROWS, Key::alp);
}

class River : public PuzzleScene {
  PuzzleTable Table() override {
    return {.ambience = {"river_env"},
            .here = {Put(ARROWS, {.visible = false, .input = false})},
            .rows = {Hooks{.PreOpen = [this] { StartAll(); }}},
            .map_locks = {"shore", "hutroom", "foresthut", "lighthouse"},
            .exit = "castlewall"};
  }

  SavedFields Fields() const override {
    return {{"current_time", 0, Whole(Earliest(), FULL_TIME - RUN_UP)},
            {"current_side", int{CENTER}, Whole(LEFT, RIGHT)},
            {"health", LIVES, Whole(1, LIVES)}};
  }
  int Earliest() const { return IsReplay() ? -RUN_UP : 0; }  // a replay gets its whole run-up, even from the start
  int Side() const { return Saved("current_side").Int(); }
  int Health() const { return Saved("health").Int(); }

  void BindPieces() override {
    for (auto [arrow, way] : {std::pair{TO_LEFT, -1}, {TO_RIGHT, 1}}) {
      BindPiece(arrow, OwnMove([this, way] { return ClickArrow(way); }));
    }
  }

  void ShowState() override {
    current_time_ = Saved("current_time").Int();
    StopSteering();
    Set(BOAT, {.pos_x = LaneX(Side())});
    Set(ARROWS, {.alp = 1});
    SetArrows();
    Animate(ROWER, Key::color_rgb, {{0, 1}});
    for (int i = 1; i <= LIVES; ++i) {
      StopAnimation(Life(i), Key::alp);
      Set(Life(i), {.alp = i > LIVES - Health()});
    }
  }

  void Reset() override {
    Puzzle::Reset();
    StartAll();
  }

  void StartAll() {
    if (IsWon()) return;
    for (auto& barrier : Children(BLOCKS)) Delete(barrier);
    Set(BLOCKS, {.active = true});
    StartAnimation();
    TreeAnimation();
    Animate(COURSE, Key::pos_y, {{0, SPEED * current_time_}, {1.0 * FULL_TIME - current_time_, SPEED * FULL_TIME}});
    CheckFunction();
    StartBarriers();
    ProgressMove();
  }

  void Begin(bool) override { HideWhatWasCalled(); }
  void Halt() override {
    StopTimer(STEP_TIMER);
    StopTimer(CHECK_TIMER);
  }

  void ProgressMove() const {
    double part = std::max(0.0, 1.0 * current_time_ / FULL_TIME), left = FULL_TIME - current_time_;
    Animate(MARKER, Key::pos_y, {{0, std::lerp(START_WAY, END_WAY, part)}, {left, END_WAY}});
    Animate(RIVER, Key::color_rgb, {{0, CastleShade(part)}, {left, CastleShade(1)}});
  }

  void StartBarriers() {
    for (auto [step, lane, picture] : BARRIERS) {
      if (step != current_time_) continue;
      size_t number = Children(BLOCKS).size() + 1;
      std::string barrier = "spr_swimin_barrier_" + std::to_string(number);
      Create(Kind::spr, barrier, BLOCKS);
      Set(barrier, {.pos_x = LaneX(lane) + Random(-4, 5), .pos_z = -1.0 * number});
      SetArea(barrier, AreaAround({160, 160}));
      Drift(barrier, picture, -500);
    }
    Save("current_time", std::max(Earliest(), ++current_time_ - RUN_UP));
    if (current_time_ >= FULL_TIME) Win();
    else StartTimer(STEP_TIMER, 1, [this] { StartBarriers(); });
  }

  void SetArrows() const {
    Set(TO_LEFT, {.visible = Side() > LEFT, .input = Side() > LEFT});
    Set(TO_RIGHT, {.visible = Side() < RIGHT, .input = Side() < RIGHT});
    Set(ARROWS, {.pos_x = LaneX(Side())});
  }

  Act ClickArrow(int way) {
    Save("current_side", Side() + way);
    PlayAudio("sfx", "clk_arrow_movement");
    Animate(ARROWS, Key::alp, {{0, 1}, {0.1, 0}});
    co_await Moved(BOAT, Key::pos_x, At{0.3, LaneX(Side())});
    SetArrows();
    co_await Fade(ARROWS, 0, 1, 0.1);
  }

  void CheckFunction() {
    bool bumps = std::ranges::any_of(Children(BLOCKS), [](auto& barrier) { return ApplyObj(barrier, HULL); });
    StartTimer(CHECK_TIMER, bumps ? 0.1 + GRACE : 0.1, [this] { CheckFunction(); });
    if (!bumps) return;
    if (Health() == 1) return void(Lose());
    DamageAnimation();
    Animate(Life(LIVES - Health() + 1), Key::alp, {{0, 1}, {0.3, 0}});
    Save("health", Health() - 1);
  }

  Act Lose() {
    Locked input;
    Halt();
    StopSteering();
    Set(BLOCKS, {.active = false});
    for (auto& band : {BANKS, WATER, COURSE}) StopAnimation(band, Key::pos_y);
    StopAnimation(HULL, Key::scale_xy);
    co_await Fade(SCENE, 1, 0, 0.3);
    Reset();
    co_await Fade(SCENE, 0, 1, 0.3);
  }

  Act Finale() override { co_return PlayAudio("sfx", "win_mg"); }

  int current_time_ = 0;  // the next step
};
const ModuleClass<River> swimin("levels/level1/mg_swimin/mg_swimin");
}  // namespace
