// A puzzle is saved after every move, can be left and resumed, started again and skipped. Its class holds its rules and
// nothing else. It lies in a zone or a close-up (puzzle_row.hpp) or is a scene of its own (puzzle_scene.hpp).
#pragma once
#include <string>

#include "levels/common/puzzle/board.hpp"
#include "levels/common/scenes/resumable.hpp"
#include "platform/time/act.hpp"

class Puzzle : public Resumable {
 public:
  explicit Puzzle(std::string name = "") { SetShortName(std::move(name)); }  // "bag_mg": its event is win_bag_mg

  // For where it lies
  void InitPuzzle(Callback won);  // once a level
  void LayOut();                  // the board alone, as it was left
  void MiniGameShow();            // its rules, reset and skip buttons take the place of the hint; this begins it
  void MiniGameHide();            // the player leaves it

  // For the buttons
  Act Skip();
  virtual void Reset();
  std::string RulesText() const;  // "ifo_carts_part2"
  void KeepSkipShare();           // leaving doesn't refill the skip button

 protected:
  virtual void ShowState() = 0;          // places everything as it is saved, at once, with nothing selected
  virtual Act Solve() { return Win(); }  // a skip, under the lock: it ends with Win, or with the next stage
  virtual Act Finale() { co_return; }    // from the winning move to the win, under the lock
  virtual void Begin(bool /*first*/) {}  // the player has come to it
  virtual void Halt() {}                 // the player leaves or has won: what runs by itself stops
  virtual std::string GetInfo() const { return ""; }  // "part2": which of its rules hold now
  virtual std::string ResetCaption() const { return "str_int_button_reset"; }

  // The winning move isn't saved: who quits during the finale makes it again.
  Act Win();

 private:
  void PutButtonsAway();

  Callback won_;
  bool laid_out_ = false;
};

Puzzle* CurrentPuzzle();  // the one whose buttons are up, if any
