// Binds a piece, shakes it, lights what is solved, and moves the mark of a selection.
#include "levels/common/puzzle/board.hpp"

#include <algorithm>
#include <optional>

#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/pointer/pointer.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SHORT_PULL = 8;
struct Taken {
  Point from;
  std::string passed;  // the last piece that gave way to it
};
PerLevel<Taken> taken;

Act UnderLock(std::function<Act()> move) {
  Locked input;
  co_await move();
}

Act SlideBack(std::string piece) {
  Locked input;
  Set(piece, {.pos_z = 1});
  co_await Moved(piece, Key::pos_xy, At{0.15, taken->from, EASE_SLOW_END});
  Set(piece, {.pos_z = 0});
}
}  // namespace

void BindPiece(std::string_view piece, Callback press, std::string_view glow) {
  CursorOver(piece, CURSOR_HAND, glow);
  Set(piece, {.event_mdown = std::move(press)});
}

Callback OwnMove(std::function<Act()> move) {
  return [move = std::move(move)] { UnderLock(move); };
}

Act LeadByHand(std::string hand, Lead lead) {
  StartDrag(hand);
  if (!DragIsReal()) EndDrag();  // the press was made while a move held it back, and the button is up again
  bool led = false, held = DraggedObject() == hand, follows = held;
  Point at{};
  std::optional<Point> reached;
  while (follows && CurrentPuzzle()) {
    if (!held && DraggedObject() == hand) co_return;  // which leads another piece by now
    held = DraggedObject() == hand;
    if (held) at = PositionOf(hand);
    if (!InputIsLocked()) {
      std::vector<Way> ways = lead.ways();
      auto nearest = std::ranges::min_element(ways, {}, [&](auto& way) { return Distance(way.to, at); });
      bool can_go = !ways.empty();  // else it may have no place
      if (can_go && !reached) reached = lead.place();
      bool moved_on = can_go && !held && Distance(lead.place(), *reached) > 1;  // by another press, or a new beginning
      bool goes = can_go && !moved_on && Distance(nearest->to, at) < Distance(lead.place(), at);
      if (goes) {
        led = true;
        reached = nearest->to;
        nearest->go();
      }
      follows = held || goes;
    }
    co_await Wait(0.02);
  }
  if (DraggedObject() == hand) EndDrag();
  while (InputIsLocked() && CurrentPuzzle()) co_await Wait(0.02);  // the last move ends first
  if (lead.let_go && CurrentPuzzle()) lead.let_go(led);
}

void DropOnEachOther(const std::vector<std::string>& pieces, Callback let_go,
                     std::function<bool(int piece, int other)> exchange,
                     std::function<std::optional<Point>(int piece, int other)> pass) {
  auto number = [pieces](std::string_view piece) { return std::ranges::find(pieces, piece) - pieces.begin(); };
  for (auto& piece : pieces) {
    auto press = [piece, pressed = Get(piece).event_mdown](const PointerEvent& event) {
      pressed(event);
      Set(piece, {.drag = !InputIsLocked()});  // else this press has made a move
    };
    auto take = [piece] {
      Set(piece, {.drag = false});
      if (!DragIsReal()) return EndDrag();  // the press was made while a move held it back
      *taken = {PositionOf(piece), ""};
      Set(piece, {.pos_z = 1});
    };
    auto drop = [=] {
      Set(piece, {.pos_z = 0});
      if (taken->passed.empty() && Distance(PositionOf(piece), taken->from) < SHORT_PULL) return;
      std::string other = ReachedObject(PointerPosition());
      let_go();
      if (std::ranges::count(pieces, other) && other != taken->passed) {  // which may still be on its way from here
        if (exchange(number(piece), number(other))) return;
        Wobble(piece);
        FlashRed(other);
      }
      SlideBack(piece);
    };
    auto give_way = [=] {
      std::string held = DraggedObject();
      if (!pass || !std::ranges::count(pieces, held)) return;
      if (auto home = pass(number(held), number(piece))) *taken = {*home, piece};
    };
    Set(piece, {.event_mdown = press, .event_startdrag = take, .event_dragdrop = drop, .event_menter_drag = give_way});
  }
}

void Wobble(std::string_view piece) {
  PlayAudio("sfx", "clk_chip_wrong");
  FlashRed(piece);
  Animate(piece, Key::ang, {{0, 0}, {0.05, 0.18}, {0.16, -0.16}, {0.27, 0.11}, {0.38, -0.06}, {0.48, 0}},
          {.relative = true});
}

void FlashRed(std::string_view piece) {
  Animate(piece, Key::color_rgb, {{0, 1}, {0.08, Values(1, 0.4, 0.4)}, {0.3, Values(1, 0.4, 0.4)}, {0.6, 1}},
          {.relative = true});
}

void LightHomes(const std::map<std::string, bool>& lights) {
  bool kindled = false;
  for (auto& [light, home] : lights) {
    kindled |= home && Get(light).alp == 0;
    FadeTo(light, home);
  }
  if (kindled && CurrentPuzzle()) PlayAudio("sfx", "light5");
}

Until LastLight() { return Wait(0.4); }

Until StandsLit(std::string_view light) { return Moved(light, Key::alp, At{0, 0}, At{0.4, 1}, At{1.5, 1}); }

void Selection::Toggle(int piece, std::string_view picture) {
  if (piece_ == piece) return Clear();
  piece_ = piece;
  Attach(mark_, picture);
  Set(mark_, {.alp = 1});
}

void Selection::Clear() {
  piece_.reset();
  Set(mark_, {.alp = 0});
  Detach(mark_);
}
