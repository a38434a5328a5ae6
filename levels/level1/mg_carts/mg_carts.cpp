// The cart's lock. First three stones cross a wheel of three rings and four spokes, past two sweepers that go in and
// out by one ring a move. Then five discs are turned until the picture that runs over them is whole.
#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/widget.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int STONES = 3, RINGS = 3, SPOKES = 4, DISCS = 5;
constexpr double TURN = 2 * std::numbers::pi, NEARLY_UPRIGHT = 0.25;

// Rings, spokes, stones and discs count from 1.
constexpr Point POSITIONS[] = {{}, {-151, -96}, {-216, -137}, {-282, -186}};  // of a stone on its arm, by ring
constexpr double ANGLES[] = {0, 0, 1.08, 3.24, 4.27};                         // of its arm, by spoke
constexpr Point CURSOR_1[] = {{}, {353, 400}, {286, 440}, {216, 480}};
constexpr Point CURSOR_2[] = {{}, {652, 397}, {722, 437}, {789, 476}};

struct Spot {
  int ring, spoke;
  auto operator<=>(const Spot&) const = default;
  bool IsOnBoard() const { return ring >= 1 && ring <= RINGS && spoke >= 1 && spoke <= SPOKES; }
  bool IsSwept() const { return spoke == 2 || spoke == 3; }
  bool IsSweptAt(int sweepers) const { return IsSwept() && ring == sweepers; }
  bool IsGoal() const { return spoke == SPOKES; }
  Value AsSaved() const { return Value::List{ring, spoke}; }
};
Spot SpotOf(const Value& saved) { return {saved.At(0).Int(), saved.At(1).Int()}; }

const std::string VIEW = "obj_carts_view", CASE = "spr_carts_case";  // it is painted once more, larger
constexpr double NEAR = 2.2;                                         // the view's scale at the discs
constexpr Point NEAR_AT{-590, 0};

const std::string FLAP = "anm_cart_open_part2", SWEEPER_1 = "spr_carts_cursor1", SWEEPER_2 = "spr_carts_cursor2";
const std::string NEXT_1 = "spr_carts_next1", NEXT_2 = "spr_carts_next2";
std::string Stone(int i) { return "spr_carts_stone" + std::to_string(i); }
std::string Arm(int i) { return "obj_carts_stone" + std::to_string(i); }
std::string Disc(int i) { return "spr_carts_round" + std::to_string(i); }

double Snapped(double ang) {
  return std::abs(std::remainder(ang, TURN)) < NEARLY_UPRIGHT ? 0 : ang - TURN * std::floor(ang / TURN);
}

double BearingOfPointer(int disc) {
  Point middle = PositionOnField(Disc(disc)), pointer = PointerPosition();
  return std::atan2(pointer.x - middle.x, pointer.y - middle.y);
}

void GlideCursors(int ring, double seconds) {
  Animate(SWEEPER_1, Key::pos_xy, {{seconds, CURSOR_1[ring]}});
  Animate(SWEEPER_2, Key::pos_xy, {{seconds, CURSOR_2[ring]}});
}

class Carts : public PuzzleScene {
  PuzzleTable Table() override { return {.ambience = {"foresthut_env"}, .drag_mode = IsReplay(), .exit = "foresthut"}; }

  SavedFields Fields() const override {
    auto on_board = [](const Value& saved) { return ListOf(2, Whole(1, SPOKES))(saved) && SpotOf(saved).IsOnBoard(); };
    auto direction = [](const Value& saved) { return saved == 1 || saved == -1; };
    Value::List stones{Spot{1, 1}.AsSaved(), Spot{2, 1}.AsSaved(), Spot{3, 1}.AsSaved()};
    return {{"stones_state", stones, ListOf(STONES, on_board)},
            {"cursor_state", RINGS, Whole(1, RINGS)},
            {"cursor_diff", 1, direction},
            {"round_ang", Value::List{0, 1, 3, 0.45, 1.33}, ListOf(DISCS, Between(0, TURN))},
            {"current_stage", 1, Whole(1, 2), SavedField::kept}};
  }
  bool FitsTogether() const override {
    auto spots = Spots();
    return std::set(spots.begin(), spots.end()).size() == STONES;
  }

  int Stage() const { return Saved("current_stage").Int(); }
  std::string GetInfo() const override { return "part" + std::to_string(Stage()); }
  std::vector<Spot> Spots() const {
    std::vector<Spot> spots;
    std::ranges::transform(Saved("stones_state").Items(), std::back_inserter(spots), SpotOf);
    return spots;
  }

  void BindPieces() override {
    for (int i = 1; i <= STONES; ++i) {
      BindPiece(Stone(i), [this, i] { ClickStone(i); });
    }
    for (int i = 1; i <= DISCS; ++i) {
      std::string suffix = "_" + std::to_string(i), handle = "obj_carts_drag_object" + suffix;
      Copy("obj_carts_drag_object", suffix, Disc(i));
      BindPiece(
          Disc(i), [handle] { StartDrag(handle); }, "spr_carts_turning" + std::to_string(i));
      Set(handle, {.event_startdrag = [this, i] { RoundStartRotation(i); },
                   .event_drag = [this, i] { RoundRotation(i); },
                   .event_dragdrop = [this, i] { RoundStopRotation(i); }});
    }
  }

  // The flap is open, so all three lie on the golden spoke. A skip or a reset saves them elsewhere.
  std::vector<Spot> SpotsToSee() const {
    std::vector<Spot> spots = Spots();
    if (Stage() == 1 || std::ranges::all_of(spots, &Spot::IsGoal)) return spots;
    return {{1, SPOKES}, {2, SPOKES}, {3, SPOKES}};
  }

  void ShowState() override {
    Deselect();
    for (int i = 0; Spot spot : SpotsToSee()) {
      Set(Arm(++i), {.ang = ANGLES[spot.spoke], .input = Stage() == 1});
      SetPosition(Stone(i), POSITIONS[spot.ring]);
      Set(Stone(i) + "_light", {.visible = spot.IsGoal()});
    }
    int ring = Saved("cursor_state").Int();
    SetPosition(SWEEPER_1, CURSOR_1[ring]);
    SetPosition(SWEEPER_2, CURSOR_2[ring]);
    Set({NEXT_1, NEXT_2}, {.ang = WayOfSweepers() > 0 ? 0 : TURN / 2});
    for (int i = 1; i <= DISCS; ++i) Set(Disc(i), {.ang = Saved("round_ang").At(i - 1).Number()});
    if (Stage() == 1) return;
    Set(VIEW, {.pos_x = NEAR_AT.x, .pos_y = NEAR_AT.y, .scale_x = NEAR, .scale_y = NEAR});
    Set(CASE, {.alp = 1});
    Delete(FLAP);
    Set("obj_carts_part2", {.input = true});
  }

  void Begin(bool first) override {
    if (first) LightUp();
  }
  static Act LightUp() {
    HideWhatWasCalled();
    Locked input;
    PlayAudio("sfx", "firelights");
    co_await Clip("anm_cart_start_game", "start_game");
  }
  void Halt() override { Deselect(); }

  // ---- The stones

  int WayOfSweepers() const {  // out or in by one ring
    int ring = Saved("cursor_state").Int();
    return ring == RINGS ? -1 : ring == 1 ? 1 : Saved("cursor_diff").Int();
  }

  void Deselect() {
    is_down_ = 0;
    for (auto& marker : std::exchange(markers_, {})) Delete(marker);
  }

  void ClickStone(int stone) {
    PlayAudio("sfx", "clk_chip");
    bool again = is_down_ == stone;
    Deselect();
    if (again) return;
    is_down_ = stone;
    auto [ring, spoke] = Spots()[stone - 1];
    for (Spot to : {Spot{ring - 1, spoke}, {ring + 1, spoke}, {ring, spoke - 1}, {ring, spoke + 1}}) {
      if (!to.IsOnBoard() || std::ranges::count(Spots(), to)) continue;
      std::string suffix = "_" + std::to_string(markers_.size() + 1);
      Copy("spr_carts_move", suffix, "obj_carts_point" + std::to_string(to.ring) + "_" + std::to_string(to.spoke));
      markers_.push_back("spr_carts_move" + suffix);
      BindPiece(markers_.back(), OwnMove([=, this] { return ClickMove(stone, to); }));
    }
    Copy("spr_carts_move_from", "_stone", Stone(stone));
    markers_.push_back("spr_carts_move_from_stone");
  }

  Act ClickMove(int stone, Spot to) {
    Deselect();
    std::vector<Spot> spots = Spots();
    int ring = Saved("cursor_state").Int(), way = WayOfSweepers();
    bool runs_into_them = spots[stone - 1].ring == ring + way && to.IsSweptAt(ring);  // where they are now
    if (!runs_into_them) ring += way;
    GlideCursors(ring, 0.2);
    co_await GlideStone(stone, to);
    spots[stone - 1] = to;

    for (int i = 1; i <= STONES; ++i)
      if (spots[i - 1].IsSweptAt(ring))
        for (auto& piece : {Stone(i), spots[i - 1].spoke == 2 ? SWEEPER_1 : SWEEPER_2}) Flash(piece);
    if (!markers_.empty()) co_return co_await ResetOnLose();
    if (std::ranges::all_of(spots, &Spot::IsGoal)) co_await OpenFlap();
    Save("stones_state", stone - 1, to.AsSaved());
    Save("cursor_state", ring);
    Save("cursor_diff", way);
    ShowState();
  }

  static Act GlideStone(int stone, Spot to) {
    PlayAudio("sfx", "chip_replace1");
    Animate(Stone(stone), Key::pos_xy, {{0.3, POSITIONS[to.ring]}});
    co_await Moved(Arm(stone), Key::ang, At{0.3, ANGLES[to.spoke]});
    Set(Stone(stone) + "_light", {.visible = to.IsGoal()});
    if (to.IsGoal()) PlayAudio("sfx", "light1");
  }

  void Flash(const std::string& caught) {
    std::string suffix = "_" + caught;
    Copy("spr_carts_caught", suffix, caught);
    markers_.push_back("spr_carts_caught" + suffix);
    Animate(markers_.back(), Key::alp, {{0, 1}, {0.2, 0.2}, {0.3, 1}, {0.5, 0.2}, {0.6, 1}});
  }

  Act ResetOnLose() {
    for (int i = 1; i <= STONES; ++i) {
      Animate(Arm(i), Key::ang, {{0.1, Get(Arm(i)).ang}, {0.6, 0}});
      Animate(Stone(i), Key::pos_xy, {{0.1, POSITIONS[i]}});
    }
    PlayAudio("sfx", "reset_mg");
    GlideCursors(RINGS, 0.6);
    co_await Wait(0.6);
    Reset();
  }

  Act OpenFlap() {
    PlayAudio("sfx", "panel_remove");
    ComeNear();
    co_await Clip(FLAP, "open_upperpart");
    Save("current_stage", 2);
    InfoUpdateText();
  }

  // ---- The discs

  static void ComeNear() {
    Animate(CASE, Key::alp, {{0.8, 0}, {1.5, 1}});
    Animate(VIEW, Key::pos_xy, {{0.8, Point{}}, {1.5, NEAR_AT, EASE_BOTH}});
    Animate(VIEW, Key::scale_xy, {{0.8, 1}, {1.5, NEAR, EASE_BOTH}});
  }

  void RoundStartRotation(int disc) {
    PlayAudio("sfx", "drag_disk");
    ang_old_ = BearingOfPointer(disc);
  }

  void RoundRotation(int disc) {
    double before = std::exchange(ang_old_, BearingOfPointer(disc));
    if (before == ang_old_) return;
    PlayAudio("sfx", "ratchet_" + std::to_string(Random(1, 4)));
    Set(Disc(disc), {.ang = Get(Disc(disc)).ang + ang_old_ - before});
  }

  void RoundStopRotation(int disc) {
    PlayAudio("sfx", "drop_disk");
    Value::List angles = Saved("round_ang").Items();
    angles[disc - 1] = Snapped(Get(Disc(disc)).ang);
    Set(Disc(disc), {.ang = angles[disc - 1].Number()});
    if (std::ranges::count(angles, Value(0)) == DISCS) Win();
    else Save("round_ang", angles);
  }

  // A skip solves one stage.
  Act Solve() override {
    Deselect();
    if (Stage() == 1) {
      for (int i = 1; i <= STONES; ++i) {
        Animate(Arm(i), Key::ang, {{0.3, ANGLES[SPOKES]}});
        Animate(Stone(i), Key::pos_xy, {{0.3, POSITIONS[i]}});
      }
      co_await OpenFlap();
      co_return ShowState();
    }
    for (int i = 1; i <= DISCS; ++i) Animate(Disc(i), Key::ang, {{0.3, 0}});
    co_await Wait(0.3);
    co_await Win();
  }

  Act Finale() override { co_return PlayAudio("sfx", "win_mg"); }

  int is_down_ = 0;  // the selected stone
  std::vector<std::string> markers_;
  double ang_old_ = 0;
};
const ModuleClass<Carts> carts("levels/level1/mg_carts/mg_carts");
}  // namespace
