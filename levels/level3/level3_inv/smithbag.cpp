// The smith's bag: two emblems lift its flap, and four serpents, made whole in turn on four tiles, open it.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/level3/level3_inv/level3_items.hpp"
#include "platform/platform.hpp"
#include "shared/cursors.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// BOARD takes the presses on the tiles and gets its input only once both emblems are in. GOALS
// holds the serpents on the flap.
const std::string FLAP = "anm_deploy_smithbag", FRONT = "anm_deploy_smithbag_mmg", BOARD = "obj_smithbag_mmg",
                  GOALS = "obj_smithbag_mmg_goals";
const std::string HOVER = "spr_smithbag_mmg_light", GLOW = "spr_smithbag_mmg_light_win";
const std::string PICTURES = "assets/levels/level3/level3_inv/smithbag/";
constexpr int TILES = 4, PATTERNS = 4;
// Red, green and blue factors, by pattern - 1. The flap and the tiles both read them, so a serpent
// has the same colour in both places.
constexpr double SKINS[PATTERNS][3] = {
    {1, 1, 1}, {0.5, 1, 0.75}, {1, 0.45, 0.4}, {0.8, 0.62, 0.8}};  // of the four serpents

// Tiles count from 0 in the code and from 1 in the names of pieces: Tile(0) is
// spr_smithbag_mmg_part1. Patterns count from 1 everywhere, so Goal adds nothing.
std::string Tile(int tile) { return "spr_smithbag_mmg_part" + std::to_string(tile + 1); }
std::string Goal(int pattern) { return "obj_smithbag_mmg_goal" + std::to_string(pattern); }
std::string Shining(int pattern) { return PICTURES + "pattern_" + std::to_string(pattern) + "_add"; }

// Stage n wants pattern n on all tiles: only then do all bodies that cross from tile to tile go on.
class Patterns : public Puzzle {
 public:
  Patterns() : Puzzle("smithbag") {}

 private:
  // At first stage 1 wants pattern 1, and the tiles show 1, 2, 3, 4, so just the first lies right.
  SavedFields Fields() const override {
    return {{"stage", 1, Whole(1, PATTERNS)}, {"state", Value::List{1, 2, 3, 4}, ListOf(TILES, Whole(1, PATTERNS))}};
  }
  int Stage() const { return Saved("stage").Int(); }
  int PatternOf(int tile) const { return Saved("state").Items()[tile].Int(); }

  // Asks whether the tiles would all be right if the changed one showed this pattern. Nothing is
  // saved or shown by asking, so Press can decide before it acts.
  bool IsWholeWith(int changed, int pattern) const {
    for (int tile = 0; tile < TILES; ++tile)
      if ((tile == changed ? pattern : PatternOf(tile)) != Stage()) return false;
    return true;
  }

  void BindPieces() override {
    for (int tile = 0; tile < TILES; ++tile) {
      auto enter = [tile] {
        SetCursor(CURSOR_HAND);
        // One light serves all four tiles, so it has to move to the entered tile before it is made
        // visible.
        Attach(HOVER, Tile(tile));
        Set(HOVER, {.alp = 1});
      };
      auto leave = [] {
        SetCursor(CURSOR_DEFAULT);
        Set(HOVER, {.alp = 0});
      };
      Set(Tile(tile), {.event_mdown = [this, tile] { Press(tile); }, .event_menter = enter, .event_mleave = leave});
    }
  }

  void ShowState() override {
    ShowGoal();
    for (int tile = 0; tile < TILES; ++tile) {
      // A tile may be caught in mid-turn. Its animation has to stop first, or it would go on
      // changing the scale that the next line puts right.
      StopAnimation(Tile(tile), Key::scale_xy);
      Set(Tile(tile), {.scale_x = 1, .scale_y = 1});
      ShowTile(tile, PatternOf(tile));
    }
  }

  void Begin(bool) override { FadeTo(GOALS, 1); }

  // All four serpents are worked into the flap. The done ones and the one that is wanted can be seen well.
  void ShowGoal() {
    Set("spr_smithbag_mmg_over", {.res = PICTURES + "boss_" + std::to_string(Stage())});
    for (int pattern = 1; pattern <= PATTERNS; ++pattern) {
      auto [red, green, blue] = SKINS[pattern - 1];
      // At stage 2 goals 1 and 2 are at full strength, while 3 and 4 stay at 0.3.
      Set(Goal(pattern), {.alp = pattern <= Stage() ? 1 : 0.3, .color_r = red, .color_g = green, .color_b = blue});
    }
    Set("spr_smithbag_mmg_wanted", {.res = Shining(Stage())});
    Attach("spr_smithbag_mmg_wanted", Goal(Stage()));
  }

  // The colour comes from the stage and the picture from the pattern, so a tile with a wrong
  // pattern still wears the wanted serpent's colour. Pattern 3 on tile 1 is pat_3_2.
  void ShowTile(int tile, int pattern) {
    auto [red, green, blue] = SKINS[Stage() - 1];
    Set(Tile(tile), {.color_r = red,
                     .color_g = green,
                     .color_b = blue,
                     .res = PICTURES + "pat_" + std::to_string(pattern) + "_" + std::to_string(tile + 1)});
  }

  void Press(int tile) {
    // Steps through 1, 2, 3, 4 and back to 1: 4 % 4 + 1 is 1.
    int pattern = PatternOf(tile) % PATTERNS + 1;
    PlayAudio("sfx", "clk_chip4");
    // The press that completes a stage is not saved here. Until DealNextStage writes new tiles,
    // the state holds the pattern from before it.
    if (IsWholeWith(tile, pattern)) return void(FinishStage(tile));
    // Saved before the turn is shown, so a second press during the turn counts on from the new
    // pattern.
    Save("state", tile, pattern);
    TurnOver(tile, pattern);
  }

  // A press may come while it still turns.
  Act TurnOver(int tile, int pattern) {
    Animate(Tile(tile), Key::scale_y, {{0.07, 1.08}, {0.2, 1}});
    co_await Moved(Tile(tile), Key::scale_x, At{0.07, 0.05, EASE_SLOW_START});
    ShowTile(tile, pattern);
    co_await Moved(Tile(tile), Key::scale_x, At{0.09, 1.05, EASE_SLOW_END}, At{0.14, 1});
  }

  Act FinishStage(int last_tile) {
    // Holds the input until this coroutine ends, through the glow, the new deal and the win.
    Locked input;
    co_await TurnOver(last_tile, Stage());
    PlayAudio("sfx", "clk_chip3");
    Set(GLOW, {.res = Shining(Stage())});
    Animate(GLOW, Key::alp, {{0, 0}, {0.3, 1}, {0.7, 1}, {1, 0}});
    co_await Wait(0.8);
    // Must be read before the deal, which raises the stage. Read after it, stage 3 would already
    // look like 4 and win with the last serpent undone.
    bool last = Stage() == PATTERNS;
    if (!last) DealNextStage();
    // With the 0.8 above this makes up the one second of the glow: new tiles are dealt while it
    // fades, and a win begins when it is out.
    co_await Wait(0.2);
    if (last) co_await Win();
  }

  // The first tile lies right. Should all of them, that wins nothing yet: only a press does.
  void DealNextStage() {
    // The stage goes first, because the next line gives its new number to tile 0, and ShowGoal and
    // ShowTile take their colours from it.
    Save("stage", Stage() + 1);
    for (int tile = 0; tile < TILES; ++tile) Save("state", tile, tile == 0 ? Stage() : Random(1, PATTERNS));
    ShowGoal();
    // Not awaited one by one, so the four tiles turn together.
    for (int tile = 0; tile < TILES; ++tile) TurnOver(tile, PatternOf(tile));
  }

  Act Finale() override {
    Set({BOARD, GOALS}, {.visible = false});
    PlayAudio("sfx", "open_bag1");
    co_await Clip(FRONT, "anm_open_bag");
  }
};

// The two emblems differ in item, clip and picture in the bar. Their sound is shared, and the
// refusal's text is found by the item's name.
UseRow Emblem(std::string item, std::string animation, std::string clip, std::string picture_in_bar) {
  return {
      .item = item,
      .sound = "use_crosshammers_smithbag",
      .clip = {animation, clip},
      .everywhere = {Reveal(picture_in_bar)},
      .refusal = {
          {.sound = "xx_bag4", .play = Plays(FLAP, "anm_xx"), .text = "bbt_smithbag_use_" + item, .text_last = true}}};
}
}  // namespace

// Neither emblem needs the other, so they may go in either order. With both in, the flap opens and
// BOARD gets its input. The puzzle needs both uses, and the screwdriver needs win_smithbag.
Holder level3::SmithBag() {
  return {
      .name = "smithbag",
      .has_more = WhilePiecesWait({"crossswords", "crosshammers"}),
      .rows = {
          PiecesRow{.pieces = {Emblem("crossswords", "anm_deploy_swords", "anm_swords", "spr_inv_smithbag_amulet_1"),
                               Emblem("crosshammers", "anm_deploy_maces", "anm_maces", "spr_inv_smithbag_amulet_2")},
                    .sound = "open_lock",
                    .clip = {FLAP, "anm_open_cap"},
                    .everywhere = {Erase("inv_smithbag_close_mg")},
                    .here = {Put(BOARD, {.input = true})}},
          ReactionRow{"powersymbolpiece1", "obj_smithbag_use_crossswords", {}},
          PuzzleRow{.puzzle = std::make_shared<Patterns>(),
                    .needs = {"use_crossswords", "use_crosshammers"},
                    .lies_ready = false,  // the flap isn't lifted yet
                    .hint = BOARD,
                    .everywhere = {Erase("inv_smithbag_close")},
                    .here = {Erase(BOARD, GOALS), LastFrame(FRONT)}},
          YieldRow{.item = "oldscrewdriver", .needs = {"win_smithbag"}},
      }};
}
