// The octopus box: with its eye back the octopus lets go of the lid, whose four enamels change places two at a time.
#include <algorithm>
#include <array>

#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/levelext/levelext_inv/levelext_items.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string BLIND = "anm_boxwithoctopus_octopus_xx", CLIMBING = "anm_boxwithoctopus_octopus_open",
                  LID = "anm_boxwithoctopus_open_cover", BOARD = "obj_boxwithoctopus_mmg";
constexpr int PARTS = 4;

std::string Part(int part) { return "spr_boxwithoctopus_mmg_part_" + std::to_string(part + 1); }

// The saved state says for each part in whose home it sits.
class Enamels : public Puzzle {
 public:
  Enamels() : Puzzle("boxwithoctopus") {}

 private:
  // Part 1 starts in home 3, part 2 in home 1, part 3 in home 4 and part 4 in home 2. Solved is 1,
  // 2, 3, 4.
  SavedFields Fields() const override { return {Arrangement("state", Value::List{3, 1, 4, 2})}; }

  int SeatOf(int part) const { return Saved("state").Items()[part].Int() - 1; }

  void BindPieces() override {
    for (int part = 0; part < PARTS; ++part) {
      // The homes are read off the scene, where every part lies in its own, so this must come
      // before ShowState moves them.
      homes_[part] = PositionOf(Part(part));
      BindPiece(Part(part), [this, part] { Press(part); });
    }
  }

  void ShowState() override {
    selected_.Clear();
    for (int part = 0; part < PARTS; ++part) SetPosition(Part(part), homes_[SeatOf(part)]);
  }

  // With another part chosen, a press exchanges the two. Otherwise it chooses this part, or lets
  // go of it if it was the chosen one.
  void Press(int part) {
    if (selected_.IsOtherThan(part)) return void(Exchange(part, *selected_));
    PlayAudio("sfx", "clk_chip2");
    selected_.Toggle(part, Part(part));
  }

  void Slide(int part, int seat, double seconds, int ease) {
    Animate(Part(part), Key::pos_xy, {{seconds, homes_[seat], ease}});
  }

  Act Exchange(int pressed, int other) {
    Locked input;
    selected_.Clear();
    PlayAudio("sfx", "chip_replace3");
    // Both goals are read from the saved state, so that must not change before the two slides have
    // started.
    Slide(pressed, SeatOf(other), 0.5, EASE_SLOW_END);
    Slide(other, SeatOf(pressed), 0.5, EASE_SLOW_START);
    co_await Wait(0.5);
    Value::List seats = Saved("state").Items();
    // The list is ordered by part and holds homes: exchanging parts 2 and 1 turns 3, 1, 4, 2 into
    // 1, 3, 4, 2.
    std::swap(seats[pressed], seats[other]);
    // The solved order isn't saved as a state but goes straight to Win.
    if (std::ranges::is_sorted(NumbersIn(seats))) co_await Win();
    else Save("state", seats);
  }

  Act Solve() override {
    selected_.Clear();
    // Goes by the part numbers and not by the saved state, so it works from any arrangement.
    for (int part = 0; part < PARTS; ++part) Slide(part, part, 0.4, 0);
    co_await Wait(0.8);
    co_await Win();
  }

  Act Finale() override {
    // The board has to be gone before the lid beneath it moves.
    co_await Moved(BOARD, Key::scale_xy, At{0, 1}, At{0.5, 0, EASE_BOTH});
    PlayAudio("sfx", "open_casket");
    co_await Clip(LID, "DoAnim");
  }

  std::array<Point, PARTS> homes_{};
  Selection selected_{"spr_boxwithoctopus_mmg_part_add"};
};

// The board grows from nothing to full size. The row's here sets the same end state directly, so
// the two must be changed together.
Act LetGo() {
  Swap(BLIND, CLIMBING);
  co_await Clip(CLIMBING, "DoAnim");
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.5, 1});
}
}  // namespace

// The rows hang together by their events: use_pieceofeye2 brings up the puzzle, and
// win_boxwithoctopus frees the lens. The eye itself asks for both of its pieces.
Holder levelext::BoxWithOctopus() {
  return {.name = "boxwithoctopus",
          .rows = {
              UseRow{.item = "pieceofeye",
                     .event = "use_pieceofeye2",
                     .target = "obj_boxwithoctopus_use_pieceofeye2",
                     .needs = Numbered("get_pieceofeye", 2),
                     .sound = "use_pieceofeye2_boxwithoctopus",
                     .play = LetGo,
                     .here = {Erase(BLIND, CLIMBING), Reveal("boxwithoctopus_perched"),
                              Put(BOARD, {.scale_x = 1, .scale_y = 1, .input = true})},
                     .refusal = {{.sound = "xx_organic",
                                  .play = Plays(BLIND, "DoAnim"),
                                  .text = "bbt_boxwithoctopus_use_pieceofeye2"}}},
              PuzzleRow{.puzzle = std::make_shared<Enamels>(),
                        .needs = {"use_pieceofeye2"},
                        .hint = BOARD,
                        .here = {Erase(BOARD, LID), Reveal("boxwithoctopus_lid_open")}},
              YieldRow{.item = "lens", .needs = {"win_boxwithoctopus"}},
          }};
}
