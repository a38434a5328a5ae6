// The last evening. Three knots of beams tie up the sun; each lets go when its runes lie so that no two beams cross.
// Then ten runes are turned up in pairs, the sun sets, and the story is over.
#include <algorithm>
#include <cmath>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Stages and runes count from 1.
constexpr int BOARDS = 3, PAIRS_STAGE = 4, RUNES_COUNT[] = {0, 9, 12, 14, 10};
constexpr int SYMBOLS[] = {0, 1, 2, 3, 4, 5, 3, 4, 2, 1, 5};
constexpr double WEB_DELTA = 1088;  // the length of a beam's picture
constexpr double THREAD_END = 190;  // how far a last thread reaches from its rune, as drawn

struct Beam {
  int low, high;  // its runes
  bool Meets(Beam other) const {
    return low == other.low || low == other.high || high == other.low || high == other.high;
  }
};
// clang-format off
const std::vector<Beam> LINK[] = {
    {},
    {{1, 2}, {1, 6}, {2, 3}, {2, 9}, {3, 7}, {4, 5}, {4, 6}, {5, 6}, {7, 8}, {8, 9}},
    {{1, 2}, {1, 3}, {2, 4}, {2, 8}, {2, 11}, {3, 4}, {3, 9}, {4, 5}, {4, 7}, {5, 8}, {6, 8}, {6, 11}, {6, 12}, {7, 8},
     {7, 10}},
    {{1, 2}, {1, 6}, {1, 7}, {1, 10}, {2, 3}, {3, 4}, {4, 5}, {4, 8}, {4, 9}, {5, 6}, {7, 8}, {7, 13}, {8, 14}, {9, 10},
     {9, 12}, {10, 11}}};
// clang-format on

const std::string SCENE = "mg_removingcurse", GAMES = "obj_removingcurse_games", START = "anm_removingcurse_start";

std::string Holder(int stage) { return "obj_removingcurse_game_" + std::to_string(stage); }
std::string Sky(int stage) { return "obj_removingcurse_sky" + std::to_string(stage); }
std::string Rune(int stage, int rune) { return Holder(stage) + "_rune_" + std::to_string(rune); }
std::string Handle(int stage, int rune) { return Holder(stage) + "_drag_" + std::to_string(rune); }
std::string Suffix(int stage, Beam beam) {
  return "_" + std::to_string(stage) + "_beam_" + std::to_string(beam.high) + "_" + std::to_string(beam.low);
}
std::string RimRune(int rune) { return "spr_removingcurse_game_4_rune_" + std::to_string(rune); }
std::string Thread(int rune) { return "spr_removingcurse_rune" + std::to_string(rune) + "_thread"; }
std::string Turning(int rune) { return "anm_removingcurse_rune" + std::to_string(rune); }

Point Where(int stage, int rune) { return PositionOf(Rune(stage, rune)); }
void Note(Value::List& knot, int rune, Point at) {
  const Value saved = Value::List{at.x, at.y};
  knot[rune - 1] = saved;
}
Point PointerOnBoard() {
  return {std::clamp(PointerPosition().x, 50.0, 975.0), std::clamp(PointerPosition().y, 82.0, 580.0)};
}

// From a to b, and from c to d. A beam that only ends on the other doesn't cross it.
bool LineIntersect(Point a, Point b, Point c, Point d) {
  auto side = [](Point from, Point to, Point p) {
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
  };
  auto overlap = [&](double Point::*axis) {
    auto inside = [&](Point p) { return (p.*axis - c.*axis) * (p.*axis - d.*axis); };
    return inside(a) != 0 && inside(b) != 0 && (inside(a) < 0 || inside(b) < 0);
  };
  if (side(c, d, a) == 0 && side(c, d, b) == 0) return overlap(&Point::x) || overlap(&Point::y);
  return side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
}

// Else one could heap them all in a corner, and no two beams would cross.
bool LiesUnderAnother(int stage, int rune) {
  for (int other = 1; other <= RUNES_COUNT[stage]; ++other)
    if (other != rune && Where(stage, other) == Where(stage, rune)) return true;
  return false;
}

void LineDraw(int stage) {
  for (Beam beam : LINK[stage]) {
    Point from = Where(stage, beam.high), to = Where(stage, beam.low);
    Set("spr_removingcurse_game" + Suffix(stage, beam), {.pos_x = (from.x + to.x) / 2,
                                                         .pos_y = (from.y + to.y) / 2,
                                                         .scale_x = Distance(from, to) / WEB_DELTA,
                                                         .ang = -std::atan2(to.y - from.y, to.x - from.x)});
  }
}

// Beams that cross burn, the others are as blue as the night. Answers whether all are blue.
bool LineCrossCheck(int stage) {
  auto cross = [stage](Beam a, Beam b) {
    return !a.Meets(b) && a.low < b.high &&
           LineIntersect(Where(stage, a.low), Where(stage, a.high), Where(stage, b.low), Where(stage, b.high));
  };
  bool untied = true;
  for (Beam beam : LINK[stage]) {
    bool burns = LiesUnderAnother(stage, beam.low) || LiesUnderAnother(stage, beam.high) ||
                 std::ranges::any_of(LINK[stage], [&](Beam other) { return cross(beam, other) || cross(other, beam); });
    Set("anm_removingcurse_game" + Suffix(stage, beam), {.color_r = burns ? 1 : 0.1764, .color_g = burns ? 1 : 0.5294});
    untied &= !burns;
  }
  return untied;
}

void Lay(int stage, int rune, Point at) {
  Set({Rune(stage, rune), Handle(stage, rune)}, {.pos_x = at.x, .pos_y = at.y});
}

Act Outro() {
  Footage outro{.film = "vid_removingcurse_outro", .sound = "hall_outro"};
  co_await Watch(outro);
  LetHappen("see_outro_lvl3");
  EnterBonusRm("rm_credits");
}

class RemovingCurse : public PuzzleScene {
  PuzzleTable Table() override {
    return {.music = "ho_game1_mus",
            .drag_mode = false,
            .here = {Erase(GAMES), Shade(SCENE, IsReplay()), Put(SCENE, {.input = false})},
            .from = "hall",
            .map_locks = {"infrontofcastle", "castleonfire", "hall"},
            .ending = Outro};
  }

  SavedFields Fields() const override {
    auto boards = [](const Value& saved) {
      bool fits = saved.IsList() && saved.Size() == BOARDS;
      auto in_reach = [](const Value& at) { return ListOf(2, Between(50, 975))(at) && Between(82, 606)(at.At(1)); };
      for (int stage = 1; fits && stage <= BOARDS; ++stage)
        fits = ListOf(RUNES_COUNT[stage], in_reach)(saved.At(stage - 1));
      return fits;
    };
    return {{"game", 1, Whole(1, PAIRS_STAGE), SavedField::kept},
            {"runes", knots_, boards},
            Flags("runes_done", RUNES_COUNT[PAIRS_STAGE])};
  }
  bool FitsTogether() const override {
    for (int a = 1; a <= RUNES_COUNT[PAIRS_STAGE]; ++a)
      for (int b = 1; b < a; ++b)
        if (SYMBOLS[a] == SYMBOLS[b] && IsGone(a) != IsGone(b)) return false;
    return true;
  }

  int GetStage() const { return Saved("game").Int(); }
  std::string GetInfo() const override { return GetStage() == PAIRS_STAGE ? "2" : "1"; }

  void BindPieces() override {
    for (int stage = 1; stage <= BOARDS; ++stage) {
      for (Beam beam : LINK[stage]) Copy("spr_removingcurse_game", Suffix(stage, beam), Holder(stage));
      Value::List knot(RUNES_COUNT[stage]);
      for (int rune = 1; rune <= RUNES_COUNT[stage]; ++rune) {
        Note(knot, rune, Where(stage, rune));
        CursorOver(Handle(stage, rune), CURSOR_HAND, Rune(stage, rune) + "_focus");
        Set(Handle(stage, rune), {.event_mdown = [=] { Lift(stage, rune); },
                                  .event_drag = [=] { RuneDrag(stage, rune); },
                                  .event_dragdrop = [=, this] { RuneDrop(stage, rune); }});
      }
      knots_.emplace_back(knot);
    }
    for (int rune = 1; rune <= RUNES_COUNT[PAIRS_STAGE]; ++rune) {
      BindPiece(
          RimRune(rune), [=, this] { RuneClick(rune); }, RimRune(rune) + "_focus");
    }
  }

  void ShowState() override {
    int now = GetStage();
    for (int stage = 1; stage <= PAIRS_STAGE; ++stage) {
      Set(Holder(stage), {.alp = stage == now ? 1 : 0, .active = stage == now, .input = stage == now});
      Set(Sky(stage), {.alp = stage <= now ? 1 : 0});
    }
    if (now == PAIRS_STAGE) return ShowPairs();
    for (int rune = 0; auto& at : Saved("runes").At(now - 1).Items())
      Lay(now, ++rune, {at.At(0).Number(), at.At(1).Number()});
    LineDraw(now);
    LineCrossCheck(now);
  }

  // What was saved may be solved already.
  void Begin(bool) override {
    if (GetStage() == PAIRS_STAGE ? RunesLeft() == 0 : LineCrossCheck(GetStage())) Solve();
  }

  // ---- The knots

  static void Lift(int stage, int rune) {
    Set(Rune(stage, rune), {.pos_z = 15});
    Animate(Rune(stage, rune), Key::scale_xy, {{0.12, 1.3, EASE_SLOW_END}});
    PlayAudio("sfx", "clk_chip1");
  }

  static void RuneDrag(int stage, int rune) {
    SetPosition(Rune(stage, rune), PointerOnBoard());
    LineDraw(stage);
    ShowCursor(CURSOR_HAND);
  }

  void RuneDrop(int stage, int rune) {
    Point at = PointerOnBoard();
    Lay(stage, rune, at);
    Set({Rune(stage, rune), Handle(stage, rune)}, {.pos_z = 10});
    Animate(Rune(stage, rune), Key::scale_xy, {{0.15, 1, EASE_BOTH}});
    LineDraw(stage);
    ShowCursor(CURSOR_DEFAULT);
    PlayAudio("sfx", "clk_chip");
    if (LineCrossCheck(stage)) return void(ChangeGame());
    Value::List knot = Saved("runes").At(stage - 1).Items();
    Note(knot, rune, at);
    Save("runes", stage - 1, knot);
  }

  // The runes fade, and when they come back, they are the next ones.
  Act ChangeGame() {
    Locked input;
    int next = GetStage() + 1;
    Animate(Sky(next), Key::alp, {{0.6, 1, EASE_BOTH}});
    if (next == PAIRS_STAGE) {
      PlayAudio("sfx", "see_magic1");
      Animate(Holder(BOARDS), Key::alp, {{0.6, 0, EASE_BOTH}});
      co_await Clip(START, "mmg_2_start");
    } else {
      PlayAudio("sfx", "whoosh_magic");
      Animate(GAMES, Key::alp, {{0.6, 0, EASE_BOTH}, {1.2, 1, EASE_BOTH}});
      co_await Wait(0.6);
    }
    Save("game", next);
    ShowState();
    InfoUpdateText();
  }

  // ---- The pairs

  bool IsGone(int rune) const { return Saved("runes_done").At(rune - 1) == true; }
  long RunesLeft() const { return std::ranges::count(Saved("runes_done").Items(), Value(false)); }

  // With each pair the sun sinks further in its noose, the hall grows darker, and he comes a step nearer to her.
  static void Sink(double seconds, long runes_left) {
    double gone = 1 - 1.0 * runes_left / RUNES_COUNT[PAIRS_STAGE];
    auto glide = [=](const std::string& name, Key key, double to) { Animate(name, key, {{seconds, to, EASE_BOTH}}); };
    Point sun{512, 334 + 35 * gone};
    glide("removingcurse_sun", Key::pos_y, sun.y);
    glide("anm_removingcurse_midplane", Key::pos_y, sun.y - 310);
    glide("removingcurse_osric", Key::pos_x, 797.5 - 40 * gone);
    glide(Sky(PAIRS_STAGE), Key::color_rgb, 1 - 0.4 * gone);
    for (int rune = 1; rune <= RUNES_COUNT[PAIRS_STAGE]; ++rune) {
      Point at = PositionOnField(RimRune(rune));
      glide(Thread(rune), Key::ang, -std::atan2(sun.y - at.y, sun.x - at.x));
      glide(Thread(rune), Key::scale_x, (Distance(sun, at) - 54) / THREAD_END);
    }
  }

  void ShowPairs() {
    first_rune_ = 0;
    Set(START, {.alp = 0});
    Sink(0, RunesLeft());
    PlayClip("anm_removingcurse_midplane", "mmg_2_midplane");
    for (int rune = 1; rune <= RUNES_COUNT[PAIRS_STAGE]; ++rune) {
      Set(RimRune(rune), {.scale_x = 1, .scale_y = 1, .alp = IsGone(rune) ? 0 : 1, .input = !IsGone(rune)});
      PlayClip(Turning(rune), "symbol");
    }
  }

  Act RuneClick(int rune) {
    PlayAudio("sfx", "clk_chip6");
    int first = std::exchange(first_rune_, first_rune_ ? 0 : rune);
    if (!first) co_return PlayClip(Turning(rune), "mmg_2_symbol_turn1");
    Locked input;
    co_await Clip(Turning(rune), rune == first ? "mmg_2_symbol_turn2" : "mmg_2_symbol_turn1");
    if (SYMBOLS[first] != SYMBOLS[rune]) co_await WrongRunes(first, rune);
    else if (first != rune) co_await TrueRunes(first, rune);
  }

  static Act WrongRunes(int first, int second) {
    PlayAudio("sfx", "loose");
    PlayClip(Turning(first), "mmg_2_symbol_turn2");
    co_await Clip(Turning(second), "mmg_2_symbol_turn2");
  }

  Act TrueRunes(int first, int second) {
    PlayAudio("sfx", "disapier");
    for (int rune : {first, second}) {
      Set(RimRune(rune), {.input = false});
      Animate(RimRune(rune), Key::alp, {{0.3, 0, EASE_BOTH}});
      Animate(RimRune(rune), Key::scale_xy, {{0.3, 1.5, EASE_BOTH}});
    }
    Sink(0.6, RunesLeft() - 2);
    co_await Wait(0.6);
    if (RunesLeft() == 2) co_return co_await Win();
    for (int rune : {first, second}) Save("runes_done", rune - 1, true);
  }

  // A skip passes one stage.
  Act Solve() override { return GetStage() == PAIRS_STAGE ? Win() : ChangeGame(); }

  Act Finale() override {
    Set(START, {.pos_y = Get("removingcurse_sun").pos_y - 334, .alp = 1});
    PlayClip(START, "sun_set_free");
    if (!IsReplay()) Animate(SCENE, Key::color_rgb, {{0.6, 0, EASE_BOTH}});
    co_await Moved(GAMES, Key::alp, At{0.6, 0, EASE_BOTH});
  }

  Value::List knots_;   // as the scene file ties them
  int first_rune_ = 0;  // it lies face up
};
const ModuleClass<RemovingCurse> removingcurse("levels/level3/mg_removingcurse/mg_removingcurse");
}  // namespace
