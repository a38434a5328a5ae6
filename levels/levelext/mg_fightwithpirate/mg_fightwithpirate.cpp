// The game against Redbeard: each in turn takes a chain of equal chips off the grating, and the first with fifty wins.
// Then the tide comes for him, and the bonus chapter is over.
#include <algorithm>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rooms/shows.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "levels/levelext/mg_fightwithpirate/duel_board.hpp"
#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
using namespace duel;

// Redbeard worries from a lead of ten on.
constexpr int GOAL = 50, CLEAR_LEAD = 10;
constexpr size_t BLOW = 5;  // chips at once
// The bar's crop runs downwards from empty to full: 25 of 50 points give 599 - 412 * 0.5 = 393.
constexpr double PITCH = 86, FALL_PER_ROW = 42, BAR_EMPTY = 599, BAR_FULL = 187, STEP_TIME = 0.3;
const std::string SCENE = "mg_fightwithpirate", BOARD = "obj_fightwithpirate_board", TIMER = "tmr_fightwithpirate",
                  REDBEARD = "anm_fightwithpirate_captain";
const std::string CHIP_PICTURE = "assets/levels/levelext/mg_fightwithpirate/pieces/chip";
const std::string ME = "user", HE = "capitan";
// Cells count from 0 and the scene's names from 1: cell 8 is row 1, column 1, and ends in 2_2.
std::string Named(const std::string& prefix, int cell) {
  return prefix + std::to_string(RowOf(cell) + 1) + "_" + std::to_string(ColumnOf(cell) + 1);
}
std::string Holder(int cell) { return Named("obj_fightwithpirate_chip_", cell); }
std::string Grip(int cell) { return Holder(cell) + "_obj"; }
std::string Chip(int cell) { return Named("spr_fightwithpirate_chip_", cell); }
std::string Motion(int cell) { return Named("anm_fightwithpirate_chip_", cell) + "_state"; }
std::string Burst(int cell) { return Named("anm_fightwithpirate_chip_", cell) + "_explosion"; }
std::string Link(int cell) { return Named("anm_fightwithpirate_chip_anims_", cell); }
// Cell 8 has its middle at 252 + 86 = 338 and 135 + 86 = 221.
Point Middle(int cell) { return {252 + PITCH * ColumnOf(cell), 135 + PITCH * RowOf(cell)}; }

// All waits are on one timer, so that stopping it ends whatever is going on.
Until Pause(double seconds) {
  return Until([seconds](Callback end) { StartTimer(TIMER, seconds, std::move(end)); });
}

void ShowChip(int cell, int type) { Set(Chip(cell), {.alp = 1, .res = CHIP_PICTURE + std::to_string(type)}); }

void PlayOnAllChips(std::string_view clip) {
  for (int cell = 0; cell < CELLS; ++cell) PlayClip(Motion(cell), clip);
}

void ShowLink(int from, int to) {
  // Rows stand for up, level and down, columns for left, straight and right. A link to the right
  // takes 0 from the middle row. The centre is never asked for, because CanLink refuses a cell
  // that is already in the chain.
  constexpr double ANGLES[3][3] = {{3.08, -4.71, 1.5}, {-3.14, 0, 0}, {4.67, -1.45, 0}};
  int down = RowOf(to) - RowOf(from), right = ColumnOf(to) - ColumnOf(from);
  Set(Link(from), {.ang = ANGLES[down + 1][right + 1], .alp = 1});
  PlayClip(Link(from), down && right ? "compound2" : "compound1");
}

void ShowScore(const std::string& side, int score, double seconds) {
  double share = 1.0 * score / GOAL;
  Set("txt_fightwithpirate_" + side, {.text = std::to_string(score)});
  Animate("obj_fightwithpirate_interface_" + side + "_gambar_crop", Key::croprect_y,
          {{seconds, BAR_EMPTY + (BAR_FULL - BAR_EMPTY) * share}});
  // The last chain can pass the goal, as 48 + 5 = 53 does, so the moonlight is held at 1.
  if (side == ME) Animate("spr_fightwithpirate_moonlight", Key::alp, {{seconds, std::min(share, 1.0)}});
}

Act Outro() {
  Footage outro{.film = "vid_fightwithpirate_outroext", .sound = "redbeardhouse_outro_ext"};
  co_await Watch(outro);
  LetHappen("see_outroext");
  PassingHardCoreWin();
  EnterBonusRm("rm_credits");
}

class FightWithPirate : public PuzzleScene {
  PuzzleTable Table() override {
    // A replay has neither the music nor the dark end state. In the story, here shows a finished
    // game as Finale leaves it: no board, and the scene black.
    return {.music = IsReplay() ? "" : "mg_mus",
            .ambience = {"redbeardhouse_env", "red_beard_env"},
            .drag_mode = false,
            .here = IsReplay() ? States{} : States{Erase(BOARD), Shade(SCENE, 0)},
            .rows = {Hooks{.PreOpen = [this] { ClearGrating(); }}},
            .from = "redbeardhouse",
            .map_locks = {"schooner", "piratesettlement", "redbeardhouse", "saloon"},
            .ending = Outro};
  }

  // The board is saved as it was dealt: who comes back finds that one, with the points won since.
  SavedFields Fields() const override {
    // Scores are saved up to 49 at most. The chain that reaches 50 ends the game in Take without
    // being saved.
    return {{"match3_field", InRows(Deal(), COLUMNS), ListOf(ROWS, ListOf(COLUMNS, Whole(1, TYPES)))},
            {"user_gamebar", 0, Whole(0, GOAL - 1)},
            {"capitan_gamebar", 0, Whole(0, GOAL - 1)},
            {"turn", ME, [](const Value& turn) { return turn == Value(ME) || turn == Value(HE); }}};
  }
  int Score(const std::string& side) const { return Saved(side + "_gamebar").Int(); }

  void BindPieces() override {
    for (int cell = 0; cell < CELLS; ++cell) {
      CursorOver(Grip(cell), CURSOR_HAND);
      // The grip under the finger starts, watches and ends the drag, while the grips it passes
      // over extend the chain.
      Set(Grip(cell), {.event_startdrag = [=, this] { StartChain(cell); },
                       .event_drag = [=, this] { KeepOnBoard(cell); },
                       .event_dragdrop = [this] { Release(); },
                       .event_menter_drag = [=, this] { Extend(cell); }});
    }
  }

  // Fills board_ but draws no chip: they come with ShowBoard, when DropIn lets them fall.
  void ShowState() override {
    for (int cell = 0; cell < CELLS; ++cell)
      board_[cell] = Saved("match3_field").At(RowOf(cell)).At(ColumnOf(cell)).Int();
    for (auto& side : {ME, HE}) ShowScore(side, Score(side), 0);
    SitStill();
  }

  void ShowBoard() {
    for (int cell = 0; cell < CELLS; ++cell) {
      // Fall leaves holders away from home and fades may still run; both must be stopped first, or
      // they would overwrite what is set here.
      StopAnimation(Holder(cell), Key::pos_y);
      StopAnimation(Chip(cell), Key::alp);
      Set(Holder(cell), {.pos_y = Middle(cell).y});
      ShowChip(cell, board_[cell]);
    }
  }

  void ClearGrating() const {
    // An unfinished game opens with a bare grating, since its chips drop in after Begin.
    if (!IsWon()) PlayOnAllChips("empty");
  }

  void Begin(bool) override {
    HideWhatWasCalled();
    Match3Start();
  }
  void Halt() override {
    // Without its timer a turn never gets past its Pause, so no score is saved and no chip falls
    // after this. Whoever comes back starts from the saved board, scores and turn.
    StopTimer(TIMER);
    if (!chain_.empty()) Abandon();
  }

  // ---- Drawing a chain

  void StartChain(int first) {
    chain_ = {first};
    // Chips of other types go half transparent, to show what can be linked.
    for (int cell = 0; cell < CELLS; ++cell) Set(Chip(cell), {.alp = board_[cell] == board_[first] ? 1 : 0.5});
    PlayClip(Motion(first), "linked");
    PlayAudio("sfx", "clk_chip9");
  }

  void Extend(int cell) {
    // Refuses other types, cells that don't touch the head and cells already linked, so a chain
    // can't be shortened by going back.
    if (!CanLink(board_, chain_, cell)) return;
    if (chain_.size() == 1) PlayAudio("sfx", "electr", true);
    // Must come before push_back, because the link starts at the old head.
    ShowLink(chain_.back(), cell);
    PlayClip(Motion(cell), "linked");
    chain_.push_back(cell);
  }

  void KeepOnBoard(int cell) {
    // Leaving the panel drops the whole chain, however long it is.
    if (!DropTest(Grip(cell), "obj_fightwithpirate_panel")) Abandon();
  }

  void Abandon() {
    EndDrag();
    LetGo();
  }

  // Clears the traces of drawing and hands the chain over, leaving chain_ empty. Halt relies on
  // that to tell whether one is being drawn.
  Chain LetGo() {
    StopAudio("sfx", "electr");
    SetCursor(CURSOR_DEFAULT);
    for (int cell = 0; cell < CELLS; ++cell) {
      Set(Chip(cell), {.alp = 1});
      Set(Link(cell), {.alp = 0});
    }
    PlayOnAllChips("rest");
    return std::exchange(chain_, {});
  }

  void Release() {
    // One or two chips are let go without costing the turn.
    if (Chain chain = LetGo(); chain.size() >= SHORTEST_CHAIN) Take(ME, chain);
  }

  // ---- Redbeard

  void SitStill() const { PlayClip(REDBEARD, Score(ME) - Score(HE) < CLEAR_LEAD ? "sit" : "worry"); }
  void Gesture(std::string_view clip) {
    // The pose to return to is chosen when the clip ends, from the scores saved by then.
    PlayClip(REDBEARD, clip, [this] { SitStill(); });
  }

  // The grating jumps towards whoever it costs.
  void Strike(const std::string& side, size_t chips) {
    // Four chips push by 6, to the right when the player takes them and to the left when Redbeard
    // does.
    double force = 1.5 * static_cast<double>(chips);
    Nudges(BOARD, {side == ME ? force : -force, 0}, 0.25)();
    if (side == ME && chips >= BLOW) Gesture("wince");
  }

  // ---- The turns

  Act Match3Start() {
    // The lock lasts until NextTurn is done, so it also covers Redbeard's move if the saved turn
    // is his.
    Locked input;
    if (!HasMove(board_)) {
      // A fresh deal replaces the board alone; scores and turn stay. ShowState then reads it back
      // into board_.
      Save("match3_field", InRows(Deal(), COLUMNS));
      ShowState();
    }
    PlayClip("anm_fightwithpirate_start", "back_appearance");
    co_await Pause(ClipLength("anm_fightwithpirate_start", "back_appearance"));
    co_await DropIn();
    co_await NextTurn();
  }

  Act DropIn() {
    ShowBoard();
    PlayOnAllChips("drop_in");
    co_await Pause(0.8);
  }

  static Act Vanish() {
    PlayOnAllChips("vanishing_part");
    co_await Pause(0.5);
  }

  // Without a move the board is dealt anew, and Match3Start comes back here with the same turn. If
  // it is Redbeard's, he takes his chain. If it is the player's, nothing happens: the waiting acts
  // end one after another and give up their locks, and the drag handlers do the rest.
  Act NextTurn() {
    if (!HasMove(board_)) {
      co_await Vanish();
      co_await Match3Start();
    } else if (Saved("turn") == Value(HE)) {
      Gesture("move");
      co_await Take(HE, CaptainsChain(board_));
    }
  }

  // Side and chain are taken by value because Release doesn't wait for this act: references would
  // outlive what they point to.
  Act Take(std::string side, Chain chain) {
    Locked input;
    co_await Pause(side == ME ? 0.2 : 0.5);
    PlayAudio("sfx", "chips_explode");
    Strike(side, chain.size());
    for (int cell : chain) {
      Animate(Chip(cell), Key::alp, {{0, 1}, {STEP_TIME, 0}});
      PlayClip(Burst(cell), "extinction");
    }
    // The taken chips must have faded before Fall uses their holders for the new ones.
    co_await Pause(STEP_TIME);
    Fall(chain);
    co_await Pause(STEP_TIME);
    ShowBoard();

    int score = Score(side) + static_cast<int>(chain.size());
    // Points and turn are saved together before the next pause, so leaving then can't repeat or
    // skip a turn. 46 + 3 = 49 goes on, 46 + 4 = 50 ends the game.
    if (score < GOAL) {
      Save(side + "_gamebar", score);
      Save("turn", side == ME ? HE : ME);
    }
    ShowScore(side, score, STEP_TIME);
    co_await Pause(STEP_TIME);
    if (score < GOAL) co_await NextTurn();
    else if (side == ME) co_await Win();
    else co_await Lose();
  }

  // The holders of the taken chips bring the new ones from above. ShowBoard puts every holder back.
  void Fall(Chain taken) {
    auto slide = [](int cell, double from, double to) {
      Animate(Holder(cell), Key::pos_y, {{0, from}, {STEP_TIME, to, EASE_SLOW_START}});
    };
    // Sorted from the top, so that the highest holder brings the highest new chip.
    std::ranges::sort(taken);
    // Counts the taken cells in this column from this cell down, which is how many rows a chip
    // here falls.
    auto gaps_from = [&](int cell) {
      return static_cast<int>(
          std::ranges::count_if(taken, [=](int gap) { return gap >= cell && ColumnOf(gap) == ColumnOf(cell); }));
    };
    // Goes from the bottom up, so that each chip lands in a cell that has been emptied already.
    // With 14, 21 and 28 taken from column 0, cell 7 moves to 28 and cell 0 to 21, leaving 0, 7
    // and 14 at zero. Types count from 1, so zero can mean empty.
    for (int cell = CELLS - 1; cell >= 0; --cell) {
      int type = std::exchange(board_[cell], 0), rows = gaps_from(cell);
      if (std::ranges::count(taken, cell)) continue;
      board_[cell + rows * COLUMNS] = type;
      if (rows) slide(cell, Middle(cell).y, Middle(cell).y + FALL_PER_ROW * rows);
    }
    for (int bringer : taken) {
      // Looks for the topmost empty cell. The column has as many as were taken from it, so the
      // search ends in time.
      int cell = ColumnOf(bringer);
      while (board_[cell]) cell += COLUMNS;
      // The fade from Take may not have quite ended and would hide the new chip.
      StopAnimation(Chip(bringer), Key::alp);
      ShowChip(bringer, board_[cell] = RandomChip());
      // The holders start above the board, stacked in order: for 14, 21 and 28 at -212, -170 and
      // -128, bound for cells 0, 7 and 14.
      slide(bringer, -PITCH - FALL_PER_ROW * gaps_from(bringer), Middle(cell).y);
    }
  }

  // ---- The endings

  Act Lose() {
    PlayAudio("sfx", IsReplay() ? "loose" : "loose1");
    Gesture("laugh");
    Animate(SCENE, Key::color_rgb, {{0, 1}, {0.15, {1, 0.5, 0.5}}, {0.3, 0}, {0.6, 1}});
    return StartAgain();
  }

  void Reset() override { StartAgain(); }
  Act StartAgain() {
    Locked input;
    // The fields go back first but board_ waits until the chips have vanished; then ShowState
    // reads the new state and DropIn shows it.
    SaveResetState();
    co_await Vanish();
    ShowState();
    co_await DropIn();
  }

  Act Finale() override {
    co_await Vanish();
    PlayAudio("sfx", "win_mg");
    // In the story the scene goes black, ready for the film in Outro, while a replay keeps its
    // light.
    if (!IsReplay()) co_await Moved(SCENE, Key::color_rgb, At{1, 0});
  }

  // What lies on the grating now. It drifts from the saved match3_field with every chain and meets
  // it again at a new deal or a load.
  Board board_{};
  Chain chain_;  // the one that is being drawn
};
const ModuleClass<FightWithPirate> fight_with_pirate("levels/levelext/mg_fightwithpirate/mg_fightwithpirate");
}  // namespace
