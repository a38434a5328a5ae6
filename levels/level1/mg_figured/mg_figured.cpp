// The eight figurines: a carriage runs along their shelf, and exchanges the two above it for the two that it carries.
// When they stand in order, a door slides open.
#include <algorithm>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Figurines and the carriage's stops count from 1; slots and its two places from 0. Where none stands, false does.
constexpr int SLOTS = 8, PLACES = 2;
constexpr double SLOT_X[SLOTS] = {77, 203, 327, 451, 578, 699, 829, 949}, SLOT_Y = 245;
constexpr double CARETTE_POS[] = {0, 126, 261, 390, 515, 640, 768, 892}, AT_THE_SHELF = -131;
constexpr double SLIDE_TIME = 0.3, LIFT_TIME = 0.4;
const Value::List WIN_STATE = {7, 8, 2, 1, 3, 4, 6, 5}, EMPTY(PLACES, false);

const std::string SHELF = "obj_figured_figures", CARRIAGE = "obj_figured_place", CLAWS = "obj_figured_place_figures";
const std::string AMULET = "spr_figured_figueamulet", SEAL = "spr_figured_councillorsseal";
const std::pair<std::string, double> OPEN_DOOR[] = {{"spr_figured_door", 302}, {"spr_figured_door_shadow", 314}};
std::string Figurine(const Value& number) { return "spr_figured_figurine" + std::to_string(number.Int()); }

Fit OrNone(Fit fits) {
  return [fits](const Value& saved) { return saved == false || fits(saved); };
}

void Stand(const Value& figurine, const std::string& holder, Point at) {
  if (figurine == false) return;
  Attach(Figurine(figurine), holder);
  SetPosition(Figurine(figurine), at);
}

// It doesn't move on the screen. Answers where it is in its new holder.
Point HandOver(const Value& figurine, const std::string& holder) {
  Point at = PositionIn(Figurine(figurine), holder);
  Stand(figurine, holder, at);
  return at;
}

void FillShelf(const Value::List& figurines) {
  for (int slot = 0; slot < SLOTS; ++slot) Stand(figurines[slot], SHELF, {SLOT_X[slot], SLOT_Y});
}

void ShowSolved() {
  FillShelf(WIN_STATE);
  SwitchOff(CARRIAGE);
  SwitchOff("obj_figured_arrows");
  for (auto& [part, y] : OPEN_DOOR) Set(part, {.pos_y = y});
}

PickRow Prize(std::string item, const std::string& object) {
  auto leave_with_both = [] {
    if (AllDone({"get_figureamulet", "get_councillorsseal"})) GotoRoom("rm_tower");
  };
  return {.item = std::move(item), .object = object, .needs = {"win_figured"}, .then = leave_with_both};
}

class EightFigurines : public PuzzleScene {
  PuzzleTable Table() override {
    return {.here = {ShowSolved},
            .from = "tower",
            .story = {EventRow{.event = "win_figured", .here = {Enable(AMULET, SEAL)}}, Prize("figureamulet", AMULET),
                      Prize("councillorsseal", SEAL)}};
  }

  SavedFields Fields() const override {
    Fit figurine = OrNone(Whole(1, SLOTS));
    return {{"figures_state", Value::List{1, 3, 4, 7, 5, 8, 2, 6}, ListOf(SLOTS, figurine)},
            {"carette_state", 1, Whole(1, SLOTS - 1)},
            {"carette_figures", EMPTY, ListOf(PLACES, figurine)},
            {"place_pos", EMPTY, ListOf(PLACES, OrNone(ListOf(2, Between(-768, 768))))}};
  }
  bool FitsTogether() const override {
    Value::List all = Saved("figures_state").Items();
    for (int place = 0; place < PLACES; ++place)
      if (Saved("place_pos").At(place) != false) all.push_back(Saved("carette_figures").At(place));
      else if (Saved("carette_figures").At(place) != false) return false;
    std::erase(all, Value(false));
    return std::ranges::is_permutation(all, WIN_STATE);
  }

  void BindPieces() override {
    BindPiece(
        "obj_figured_arrow_left", [this] { Slide(-1); }, "spr_figured_arrow_left");
    BindPiece("obj_figured_arrow_top", OwnMove([this] { return Lift(); }), "spr_figured_arrow_top");
    BindPiece(
        "obj_figured_arrow_right", [this] { Slide(1); }, "spr_figured_arrow_right");
  }

  void ShowState() override {
    carette_state_ = Saved("carette_state").Int();
    StopAnimation(CARRIAGE, Key::pos_x);
    Set(CARRIAGE, {.pos_x = CARETTE_POS[carette_state_]});
    FillShelf(Saved("figures_state").Items());
    for (int place = 0; place < PLACES; ++place) {
      const Value& at = Saved("place_pos").At(place);
      Stand(Saved("carette_figures").At(place), CLAWS, {at.At(0).Number(), at.At(1).Number()});
    }
  }

  void Slide(int way) {
    int to = carette_state_ + way;
    if (to < 1 || to >= SLOTS) return;
    PlayAudio("sfx", "click_metal_slide");
    carette_state_ = to;
    Animate(CARRIAGE, Key::pos_x, {{SLIDE_TIME, CARETTE_POS[to]}});
  }

  Act Lift() {
    if (Get(CARRIAGE).pos_x != CARETTE_POS[carette_state_]) co_await Wait(SLIDE_TIME);  // it is on its way
    PlayAudio("sfx", "click_metal_slide1");
    co_await Moved(CLAWS, Key::pos_y, At{0, 0}, At{LIFT_TIME, AT_THE_SHELF, EASE_BOTH});
    bool wins = DropWins();
    if (wins) FillShelf(WIN_STATE);
    else Exchange();
    PlayAudio("sfx", "chip_change");
    co_await Moved(CLAWS, Key::pos_y, At{LIFT_TIME, 0, EASE_BOTH});
    if (wins) co_await Win();
  }

  // The last figurine goes into the last gap, and its neighbour isn't taken for it.
  bool DropWins() const {
    Value::List shelf = Saved("figures_state").Items();
    for (int place = 0; place < PLACES; ++place)
      if (Value& slot = shelf[carette_state_ - 1 + place]; slot == false) slot = Saved("carette_figures").At(place);
    return shelf == WIN_STATE;
  }

  void Exchange() {
    for (int place = 0; place < PLACES; ++place) {
      int slot = carette_state_ - 1 + place;
      Value taken = Saved("figures_state").At(slot);
      Save("figures_state", slot, Saved("carette_figures").At(place));
      Save("carette_figures", place, taken);
      if (taken == false) continue;
      Point at = HandOver(taken, CLAWS);
      Save("place_pos", place, Value::List{at.x, at.y});
    }
    Save("carette_state", carette_state_);
    FillShelf(Saved("figures_state").Items());
  }

  Act Solve() override {
    for (int slot = 0; slot < SLOTS; ++slot) {
      HandOver(WIN_STATE[slot], SHELF);
      Animate(Figurine(WIN_STATE[slot]), Key::pos_xy, {{0.4, {SLOT_X[slot], SLOT_Y}, EASE_BOTH}});
    }
    co_await Wait(0.4);
    co_await Win();
  }

  Act Finale() override {
    PlayAudio("sfx", "hide_opens1");
    for (auto& [part, y] : OPEN_DOOR) Animate(part, Key::pos_y, {{0.4, y}});
    co_await Fade(CARRIAGE, 1, 0, 0.4);
    Set(CARRIAGE, {.alp = 1, .visible = false});
    PlayAudio("sfx", "win_mg");
  }

  int carette_state_ = 1;  // it is saved with the next lift
};
const ModuleClass<EightFigurines> figured("levels/level1/mg_figured/mg_figured");
}  // namespace
