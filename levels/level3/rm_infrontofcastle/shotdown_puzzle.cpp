// The ring in the captain's medallion: two chips change places, until all twelve stand at their signs.
#include "levels/level3/rm_infrontofcastle/shotdown_puzzle.hpp"

#include <optional>

#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Lets the player exchange chips on a ring until each stands at the place of its own number. The
// saved list "angle" holds the place of each chip, and a chip's holder is turned by that place
// times STEP. Press selects a chip, puts it down again, or hands two chips to Exchange, which
// saves the new list unless it equals Solved(), and then wins. ShowState goes back to the saved
// list with nothing selected, and both TurnBack and Solve begin with it.
constexpr int COUNT = 12, FIXED = 2;
constexpr int START[COUNT] = {2, 4, 3, 7, 8, 10, 1, 12, 5, 9, 6, 11};  // the chip's number, place by place
// Turn for each place: a chip at place 6 stands at 6 * -0.53 = -3.18.
constexpr double STEP = -0.53;

std::string Chip(int chip) { return "spr_shotdown_mmg_chip" + std::to_string(chip + 1); }
std::string Holder(int chip) { return "obj_shotdown_mmg_chip" + std::to_string(chip + 1); }
std::string Light(int chip) { return Chip(chip) + "_add"; }

Value Solved() {
  Value places = Value::List(COUNT, 0);
  for (int chip = 0; chip < COUNT; ++chip) places.ItemsToChange()[chip] = chip;
  return places;
}

class RingOfChips : public Puzzle {
 public:
  RingOfChips() : Puzzle("shotdown") {}

 private:
  // For each chip, how many steps it is turned.
  SavedFields Fields() const override {
    // START lists chips by place, but the saved list is places by chip, so it is turned round
    // here. START[0] = 2 gives first[1] = 0, and START[6] = 1 gives first[0] = 6.
    Value first = Value::List(COUNT, 0);
    for (int place = 0; place < COUNT; ++place) first.ItemsToChange()[START[place] - 1] = place;
    return {Arrangement("angle", first)};
  }

  // The chip at index FIXED gets no press handler, so nothing could bring it home. A saved list
  // with it anywhere but at its own place could not be solved.
  bool FitsTogether() const override { return Saved("angle").At(FIXED).Int() == FIXED; }

  void BindPieces() override {
    for (int chip = 0; chip < COUNT; ++chip)
      if (chip != FIXED) BindPiece(Chip(chip), [this, chip] { Press(chip); });
  }

  void ShowState() override {
    selected_.reset();
    for (int chip = 0; chip < COUNT; ++chip) {
      Set(Holder(chip), {.ang = Saved("angle").At(chip).Int() * STEP});
      // A fade still running would go on changing the light after the next line sets it to 0, so
      // it is stopped first.
      StopAnimation(Light(chip), Key::alp);
      Set(Light(chip), {.alp = 0});
    }
  }

  static Act TurnTo(Value places, double seconds) {
    for (int chip = 0; chip < COUNT; ++chip)
      Animate(Holder(chip), Key::ang, {{seconds, places.At(chip).Int() * STEP, EASE_BOTH}});
    // The wait is half a second whatever seconds says. The callers ask for 0.5 or 0.3, so their
    // turns are over by then; a longer turn would still be moving when the caller goes on.
    co_await Wait(0.5);
  }

  void Press(int chip) {
    PlayAudio("sfx", "clk_chip8");
    Attach(Holder(chip), Parent(Holder(chip)));  // in front of the others
    // With nothing selected this chip becomes the selected one; if it was selected already, it is
    // put down. In both cases its light fades to match and no chip moves.
    if (!selected_ || selected_ == chip) {
      selected_ = selected_ ? std::nullopt : std::optional(chip);
      Animate(Light(chip), Key::alp, {{0.2, selected_ ? 1.0 : 0.0, EASE_BOTH}});
      return;
    }
    Exchange(chip, *selected_);
  }

  // Input stays locked while the chips turn, so no press can come between the exchange and its
  // result. The selection is dropped only after the turn.
  Act Exchange(int chip, int other) {
    Locked input;
    Value places = Saved("angle");
    std::swap(places.ItemsToChange()[chip], places.ItemsToChange()[other]);
    PlayAudio("sfx", "chip_replace1");
    co_await TurnTo(places, 0.5);
    selected_.reset();
    // Only the chip selected first was lit; the second press comes straight here without lighting
    // its chip.
    Set(Light(other), {.alp = 0});
    if (places != Solved()) co_return Save("angle", places);
    co_await Win();
  }

  void Reset() override { TurnBack(); }

  // ShowState comes before SaveResetState, so the chips are settled at the old places first.
  // "angle" is read again afterwards, and the chips turn from there to the places then saved.
  Act TurnBack() {
    Locked input;
    ShowState();
    SaveResetState();
    co_await TurnTo(Saved("angle"), 0.3);
  }

  Act Solve() override {
    ShowState();
    co_await TurnTo(Solved(), 0.3);
    co_await Win();
  }

  Act Finale() override {
    PlayAudio("sfx", "open_amu");
    // Not awaited, so the chips fade between 0.6 and 1.2 seconds while the clip below plays.
    Animate("obj_shotdown_mmg_chips", Key::alp, {{0.6, 1}, {1.2, 0}});
    co_await Clip("anm_shotdown_mmg_winitem", "mmg_winitem");
    PlayAudio("sfx", "win_mmg");
  }

  std::optional<int> selected_;  // chips and places count from 0
};
}  // namespace

std::shared_ptr<Puzzle> ShotDownPuzzle() { return std::make_shared<RingOfChips>(); }
