// The sealed box in the wreck: four quarters of a picture fly together, each turning on its way, and must arrive
// upright.
#include "levels/level1/rm_shore/shipwreck_puzzle.hpp"

#include <cmath>
#include <string>

#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int PARTS = 4;
constexpr double QUARTER = -1.57;
const std::string HOLDER = "obj_shipwreck_mg", BUTTON = "spr_shipwreck_button";

struct Part {
  Point rest, half_way, middle;
  int first_turn, last_turn;  // in quarters, on the way to the middle
  int solution;               // the turns with which it arrives upright
};
constexpr std::array<Part, PARTS + 1> PART = {{
    {},
    {{259, -103}, {152, -104}, {67, -67}, 2, -1, 3},
    {{-264, -92}, {-154, -104}, {-67, -67}, -1, -2, 3},
    {{264, 90}, {153, 97}, {67, 67}, 2, 1, 1},
    {{-261, 98}, {-156, 97}, {-67, 67}, 1, -2, 1},
}};

std::string Object(int part) { return "obj_shipwreck_part_" + std::to_string(part); }
std::string Picture(int part) { return "spr_shipwreck_part_" + std::to_string(part); }
std::string Glow(int part) { return Picture(part) + "_focus"; }

class SealedBox : public Puzzle {
 public:
  SealedBox() : Puzzle("shipwreck") {}

 private:
  SavedFields Fields() const override { return {{"state", Value::List(PARTS, 0), ListOf(PARTS, Whole(0, 3))}}; }

  void BindPieces() override {
    for (int i = 1; i <= PARTS; ++i) {
      BindPiece(
          Object(i), [this, i] { Turn(i); }, Glow(i));
    }
    BindPiece("obj_shipwreck_button", [this] { Check(); });
  }

  int Turns(int part) const { return Saved("state").At(part - 1).Int(); }
  bool IsRight(int part) const { return Turns(part) == PART[part].solution; }
  bool IsSolved() const { return IsRight(1) && IsRight(2) && IsRight(3) && IsRight(4); }

  void ShowState() override {
    for (int i = 1; i <= PARTS; ++i) {
      StopAnimation(Object(i), Key::ang);
      Set(Object(i), {.pos_x = PART[i].rest.x, .pos_y = PART[i].rest.y, .ang = Turns(i) * QUARTER});
    }
  }

  // It breathes slowly.
  void Begin(bool) override {
    for (int i = 1; i <= PARTS; ++i) Animate(Glow(i), Key::ang, {{10.3, -6.28}}, {.loop = true});
    PlayClip("anm_shipwreck_black", "black");
    Animate("spr_shipwreck_mg", Key::alp, {{0, 1}, {3.3, 0.8, EASE_BOTH}, {6.6, 1, EASE_BOTH}}, {.loop = true});
    Animate(HOLDER, Key::ang, {{0, 0}, {5, 0.02, EASE_BOTH}, {15, -0.02, EASE_BOTH}, {20, 0, EASE_BOTH}},
            {.loop = true});
    Animate(HOLDER, Key::scale_xy, {{0, 1}, {2.5, 1.01, EASE_BOTH}, {7.5, 0.99, EASE_BOTH}, {10, 1, EASE_BOTH}},
            {.loop = true});
  }

  void Turn(int part) {
    PlayAudio("sfx", "turn_element");
    double from = Turns(part) * QUARTER;
    from += std::remainder(Get(Object(part)).ang - from, 4 * QUARTER);  // what an earlier turn still has before it
    Animate(Object(part), Key::ang, {{0, from}, {0.3, (Turns(part) + 1) * QUARTER}});
    Save("state", part - 1, (Turns(part) + 1) % 4);
  }

  Act Check() {
    Locked input;
    PlayAudio("sfx", "collide_elements");
    Animate(BUTTON, Key::alp, {{0, 1}, {0.3, 0}});
    for (int i = 1; i <= PARTS; ++i) {
      auto& part = PART[i];
      double start = Turns(i) * QUARTER, ang = start + part.first_turn * QUARTER;
      Animate(Object(i), Key::pos_xy, {{0, part.rest}, {0.5, part.half_way}, {1, part.middle}});
      Animate(Object(i), Key::ang, {{0, start}, {0.5, ang}, {1, ang + part.last_turn * QUARTER}});
    }
    co_await Wait(1.1);
    for (int i = 1; i <= PARTS; ++i) {
      Values light = IsRight(i) ? Values(0, 1, 0) : Values(1, 0, 0);
      Animate(Picture(i), Key::color_rgb, {{0, 1}, {0.3, light}, {0.6, 1}});
    }
    co_await Wait(0.3);
    if (IsSolved()) co_await Win();
    else co_await FlyBack();
  }

  Act FlyBack() {
    SaveResetState();
    PlayAudio("sfx", "wrong_reset");
    Animate(BUTTON, Key::alp, {{0, 0}, {0.3, 1}});
    for (int i = 1; i <= PARTS; ++i) {
      Animate(Object(i), Key::pos_xy, {{0, PART[i].middle}, {0.5, PART[i].half_way}, {1, PART[i].rest}});
      Animate(Object(i), Key::ang, {{0.7, 0}});
    }
    co_await Wait(1.1);
  }

  // The board shrinks into the box's lock, and the seal shuts behind it.
  Act Finale() override {
    PlayAudio("sfx", "right_combo");
    auto& lock = Get("obj_shipwreck_use_lockpick");
    Animate(HOLDER, Key::alp, {{0, 1}, {0.3, 0}});
    Animate(HOLDER, Key::scale_xy, {{0, 1}, {0.3, 0}});
    Animate(HOLDER, Key::pos_xy, {{0, 0}, {0.3, {lock.pos_x, lock.pos_y}}});
    Animate("obj_shipwreck_circle", Key::ang, {{0, 0}, {1.3, 6.28}});
    PlayAudio("sfx", "win_mmg");
    co_await Wait(0.3);
    Set("anm_shipwreck_mmg", {.alp = 0});
    Set("anm_shipwreck_chest", {.pos_z = 100, .alp = 1});
    co_await Clip("anm_shipwreck_chest", "stamp_close");
    Set(HOLDER, {.visible = false, .input = false});
  }

  Act Solve() override {
    for (int i = 1; i <= PARTS; ++i) Save("state", i - 1, PART[i].solution);
    ShowState();
    return Check();
  }
};
}  // namespace

std::shared_ptr<Puzzle> ShipwreckPuzzle() { return std::make_shared<SealedBox>(); }
