// The Sea Road: the player pegs out up to twenty moves, and the ship sails them while the krakens swim their rounds. It
// must end on the goal untouched, on two legs of Calum's chart.
#include <algorithm>
#include <cmath>
#include <optional>

#include "levels/common/help/texts.hpp"
#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "levels/level3/castle_rooms.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int SIZE = 6, MAX_QUEUE = 20, MAX_LINE = 10, CHECKS_A_MOVE = 10;
constexpr double CELL = 84, TIME_MOVE = 0.5, PALE = 0.55, BUMP = 24;
constexpr char LAND = '#', GOAL = 'x';

struct Cell {
  int x, y;
};
struct Order {
  std::string button;
  Cell step;
};
const Order LEFT{"left", {-1, 0}}, RIGHT{"right", {1, 0}}, UP{"up", {0, -1}}, DOWN{"down", {0, 1}},
    STOP{"stop", {0, 0}};

struct Kraken {
  std::string name;
  Point start;
  std::vector<Cell> way;  // a round, one step to each move of the ship
};
struct Stage {
  std::string map[SIZE];
  double chart_y;
  Cell start;
  Point start_pos;
  std::vector<Kraken> krakens;
  std::vector<Order> solution;
};
const Stage STAGES[] = {
    {.map = {"##....", ".#..#.", ".#....", ".##.##", "......", "x.#..."},
     .chart_y = 0,
     .start = {4, 0},
     .start_pos = {630, 59},
     .krakens = {{"spr_journey_kraken1", {207, -173}, {{-2, 0}, {-1, 0}, {2, 0}, {1, 0}}}},
     .solution = {LEFT, DOWN, STOP, DOWN, DOWN, DOWN, LEFT, LEFT, LEFT, DOWN}},
    {.map = {".#####", "......", "......", ".#..#.", "......", "....#x"},
     .chart_y = -505,
     .start = {0, 0},
     .start_pos = {297, 59},
     .krakens = {{"spr_journey_kraken2", {-45, -285}, {{-2, 0}, {0, 2}, {0, 2}, {2, 0}, {0, -2}, {0, -2}}},
                 {"spr_journey_kraken3", {-208, 47}, {{2, 0}, {0, -2}, {0, -2}, {-2, 0}, {0, 2}, {0, 2}}},
                 {"spr_journey_kraken4", {202, -283}, {{-2, 0}, {0, 2}, {2, 0}, {0, -2}}}},
     .solution = {STOP, DOWN, DOWN, RIGHT, STOP, STOP, RIGHT, RIGHT, DOWN, DOWN, RIGHT, RIGHT, DOWN}}};

const std::string SCENE = "mg_journey", SHIP = "spr_journey_pers", CHART = "obj_journey_back",
                  QUEUE = "obj_journey_queue", PEG = "spr_journey_queue_button", PEG_LIGHT = PEG + "_light",
                  PLANNED_SHIP = SHIP + "_planned";
std::string Button(const std::string& name) { return "spr_journey_buttons_" + name; }
std::string Planned(const Kraken& kraken) { return kraken.name + "_planned"; }

// Whoever went ashore in mid-voyage could never come back aboard.
std::vector<std::string> AllPlacesAshore() {
  std::vector<std::string> rooms(std::begin(CASTLE_ROOMS), std::end(CASTLE_ROOMS));
  rooms.insert(rooms.end(), {"harbor", "ship", "wizardstore", "smithy"});
  return rooms;
}

void Glide(const std::string& piece, Cell step) {
  Animate(piece, Key::pos_xy, {{TIME_MOVE, {Get(piece).pos_x + CELL * step.x, Get(piece).pos_y + CELL * step.y}}});
}

Until NextCheck() {
  return Until([](Callback end) { StartTimer("tmr_journey_intersection", TIME_MOVE / CHECKS_A_MOVE, std::move(end)); });
}

void InitAnimation() {
  for (auto arrow : {"spr_journey_arrow1", "spr_journey_arrow2"})
    Animate(arrow, Key::pos_y, {{0, 0}, {0.7, 6, EASE_BOTH}, {1.4, 0, EASE_BOTH}}, {.loop = true, .relative = true});
}

Act Arrive() {
  Footage arrival{.film = "vid_journey_arrivingtogoal", .sound = "ship_arrivingtogoal"};
  co_await Watch(arrival);
  ShowBbt("bbt_phrase_after_arrivingtogoal");
}

class Journey : public PuzzleScene {
  PuzzleTable Table() override {
    if (IsReplay()) return {};
    return {.ambience = {"journey_env"},
            .here = {Shade(SCENE, 0)},
            .map_locks = AllPlacesAshore(),
            .ending = Arrive,
            .exit = "infrontofcastle"};
  }

  SavedFields Fields() const override { return {{"stage", 1, Whole(1, std::size(STAGES)), SavedField::kept}}; }
  const Stage& Leg() const { return STAGES[Saved("stage").Int() - 1]; }

  void BindPieces() override {
    for (auto& order : {LEFT, RIGHT, UP, DOWN, STOP})
      Bind(order.button, [this, order] {
        if (queue_.size() == MAX_QUEUE) return Wobble(PEG + std::to_string(MAX_QUEUE));
        PlayAudio("sfx", "clk_chip1");
        Cell ship = PlannedShip();
        AddToQueue(order);
        ShowPlan(0.25);
        if (!CanGo(ship, order.step)) Wobble(PLANNED_SHIP);
      });
    Bind("play", [this] {
      PlayAudio("sfx", "clk_chip1");
      ReleaseQueue();
    });
    Bind("reset", [this] {
      PlayAudio("sfx", "clk_chip1");
      CutPlan(0);
      ShowPlan(0.25);
    });
    InitAnimation();
  }
  static void Bind(const std::string& name, Callback press) {
    BindPiece(Button(name), std::move(press), Button(name) + "_focus");
  }

  void ShowState() override {
    Set(CHART, {.pos_y = Leg().chart_y});
    Return(0);
    CutPlan(0);
    ShowPlan(0);
  }

  // In pale ink the chart shows where ship and krakens will be when the plan has been sailed. If one catches her on the
  // way, it shows that moment, and both are red, and so is the move. Land that holds her does the same.
  void ShowPlan(double seconds) {
    double shade = queue_.empty() ? 0 : PALE;
    bool is_held = ReddenHeldMoves();
    auto meeting = FirstMeeting();
    Point ship = PlaceOf(PlannedShip());
    if (meeting) ship = meeting->ship;
    else if (is_held) ship = {ship.x + BUMP * queue_.back().x, ship.y + BUMP * queue_.back().y};
    Animate(PLANNED_SHIP, Key::pos_xy, {{seconds, ship}});
    Set(PLANNED_SHIP, {.alp = meeting || is_held ? 1 : shade});
    Redden(PLANNED_SHIP, meeting || is_held);
    if (meeting) Redden(PEG + std::to_string(meeting->move + 1), true);
    for (auto& kraken : Leg().krakens) {
      size_t moves = meeting ? meeting->move : queue_.size();
      Point at = PlaceAfter(kraken, moves);
      if (meeting) at = Between(at, PlaceAfter(kraken, moves + 1), meeting->part);
      bool catches = meeting && meeting->kraken == kraken.name;
      Animate(Planned(kraken), Key::pos_xy, {{seconds, at}});
      Set(Planned(kraken), {.alp = catches ? 1 : shade});
      Redden(Planned(kraken), catches);
      Lead(Planned(kraken), kraken, moves);
    }
  }
  // Answers whether the last one is held, too.
  bool ReddenHeldMoves() const {
    Cell ship = Leg().start;
    bool is_held = false;
    for (size_t move = 0; move < queue_.size(); ship = After(ship, queue_[move++])) {
      is_held = !CanGo(ship, queue_[move]);
      Redden(PEG + std::to_string(move + 1), is_held);
    }
    return is_held;
  }
  Cell PlannedShip() const {
    Cell ship = Leg().start;
    for (Cell step : queue_) ship = After(ship, step);
    return ship;
  }
  static void Redden(const std::string& picture, bool red) {
    StopAnimation(picture, Key::color_rgb);
    Set(picture, {.color_r = 1, .color_g = red ? 0.35 : 1, .color_b = red ? 0.2 : 1});
  }
  static Point PlaceAfter(const Kraken& kraken, size_t moves) {
    Point at = kraken.start;
    for (size_t move = 0; move < moves; ++move) {
      Cell step = kraken.way[move % kraken.way.size()];
      at = {at.x + CELL * step.x, at.y + CELL * step.y};
    }
    return at;
  }
  Point PlaceOf(Cell ship) const {
    return {Leg().start_pos.x + CELL * (ship.x - Leg().start.x), Leg().start_pos.y + CELL * (ship.y - Leg().start.y)};
  }
  // The first time that a kraken would have her in its arms, between two squares too.
  struct Meeting {
    size_t move;
    double part;  // of this move
    std::string kraken;
    Point ship;
  };
  std::optional<Meeting> FirstMeeting() const {
    Cell ship = Leg().start;
    for (size_t move = 0; move < queue_.size(); ++move) {
      Cell next = After(ship, queue_[move]);
      for (int check = 1; check <= CHECKS_A_MOVE; ++check) {
        double part = static_cast<double>(check) / CHECKS_A_MOVE;
        Point hers = Between(PlaceOf(ship), PlaceOf(next), part);
        for (auto& kraken : Leg().krakens) {
          Point sea = PositionOnField(Parent(kraken.name));
          Point its = Between(PlaceAfter(kraken, move), PlaceAfter(kraken, move + 1), part);
          double reach = Get(SHIP).inputrect_w;
          if (std::abs(sea.x + its.x - hers.x) <= reach && std::abs(sea.y + its.y - hers.y) <= reach)
            return Meeting{move, part, kraken.name, hers};
        }
      }
      ship = next;
    }
    return {};
  }
  static Point Between(Point from, Point to, double part) {
    return {std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part)};
  }
  void HidePlan() {
    Set(PLANNED_SHIP, {.alp = 0});
    for (auto& kraken : Leg().krakens) Set(Planned(kraken), {.alp = 0});
  }

  // All goes back to where the plan begins, and the plan stays.
  void Return(double seconds) {
    Animate(SHIP, Key::pos_xy, {{seconds, Leg().start_pos}});
    for (auto& kraken : Leg().krakens) {
      Animate(kraken.name, Key::pos_xy, {{seconds, kraken.start}});
      Lead(kraken.name, kraken, 0);
    }
    for (size_t move = 1; move <= queue_.size(); ++move) FadeTo(PEG_LIGHT + std::to_string(move), 0);
  }

  // Its arrow points where it swims with this move.
  static Cell Lead(const std::string& picture, const Kraken& kraken, size_t move) {
    Cell step = kraken.way[move % kraken.way.size()];
    Set(picture + "_next", {.ang = std::atan2(-step.y, step.x)});
    return step;
  }

  void AddToQueue(const Order& order) {
    int place = queue_.size();
    queue_.push_back(order.step);
    std::string number = std::to_string(queue_.size()), picture = Get(Button(order.button)).res;
    Copy(PEG, number, QUEUE);
    Set(PEG + number, {.pos_x = place % MAX_LINE * 55 - 245, .pos_y = place / MAX_LINE * 55 + 220, .res = picture});
    Set(PEG_LIGHT + number, {.res = picture});
    BindPiece(PEG + number, [this, place] {
      PlayAudio("sfx", "clk_chip1");
      CutPlan(place);
      ShowPlan(0.25);
    });
  }
  // A press on a move takes it back, with all that were to follow.
  void CutPlan(size_t moves) {
    for (; queue_.size() > moves; queue_.pop_back()) Delete(PEG + std::to_string(queue_.size()));
  }

  Act ReleaseQueue() {
    Locked voyage(DEED);  // a press hurries it
    HidePlan();
    Cell ship = Leg().start;
    for (size_t move = 0; move < queue_.size(); ++move) {
      if (Cell step = queue_[move]; CanGo(ship, step)) {
        ship = After(ship, step);
        Glide(SHIP, step);
        PlayAudio("sfx", "ship_moves_" + std::to_string(Random(1, 6)));
      } else {
        Bump(step);
      }
      FadeTo(PEG_LIGHT + std::to_string(move + 1), 1);
      for (auto& kraken : Leg().krakens) Glide(kraken.name, Lead(kraken.name, kraken, move));
      for (int check = 0; check < CHECKS_A_MOVE; ++check) {
        co_await NextCheck();
        if (!IsCaught()) continue;
        Locked input;
        co_await Sink(move);
        co_return;
      }
      StopPieces();
    }
    Locked input;
    if (Leg().map[ship.y][ship.x] == GOAL) co_await WinStage();
    else co_await ReturnToPlan();
  }

  // Only its picture moves: the krakens reach for where it lies.
  static void Bump(Cell step) {
    for (auto [key, way] : {std::pair{Key::drawoff_x, step.x}, {Key::drawoff_y, step.y}})
      Animate(SHIP, key, {{0, 0}, {0.15, BUMP * way, EASE_SLOW_END}, {TIME_MOVE, 0, EASE_BOTH}});
  }

  // Land and the chart's edge hold it.
  bool CanGo(Cell ship, Cell step) const {
    Cell to{ship.x + step.x, ship.y + step.y};
    return to.x >= 0 && to.x < SIZE && to.y >= 0 && to.y < SIZE && Leg().map[to.y][to.x] != LAND;
  }
  Cell After(Cell ship, Cell step) const { return CanGo(ship, step) ? Cell{ship.x + step.x, ship.y + step.y} : ship; }
  bool IsCaught() const {
    return std::ranges::any_of(Leg().krakens, [](auto& kraken) { return DropTest(kraken.name, SHIP); });
  }
  void StopPieces() {
    StopAnimation(SHIP, Key::pos_xy);
    for (auto& kraken : Leg().krakens) StopAnimation(kraken.name, Key::pos_xy);
  }

  // The move that led into its arms flashes, and the plan stays up to it.
  Act Sink(size_t fatal) {
    PlayAudio("sfx", "kraken");
    StopPieces();
    std::string number = std::to_string(fatal + 1), light = PEG_LIGHT + number;
    for (auto& picture : {PEG + number, light}) Redden(picture, true);
    Animate(light, Key::alp, {{0.1, 1}, {0.3, 0}, {0.5, 1}, {0.7, 0}, {0.9, 1}});
    co_await Moved("spr_journey_blot", Key::alp, At{0.1, 1}, At{0.9, 1});
    Set("spr_journey_blot", {.alp = 0});
    CutPlan(fatal);
    co_await ReturnToPlan();
  }

  Act ReturnToPlan() {
    Return(0.4);
    co_await Wait(0.4);
    ShowPlan(0);
  }

  Act WinStage() {
    if (&Leg() != STAGES) co_return co_await Win();
    PlayAudio("sfx", "half_mg");
    Animate(CHART, Key::pos_y, {{0.7, STAGES[1].chart_y}});
    co_await Moved(SHIP, Key::pos_xy, At{0.7, STAGES[1].start_pos});
    Save("stage", 2);
    ShowState();
  }

  Act Solve() override {
    CutPlan(0);
    for (auto& order : Leg().solution) AddToQueue(order);
    co_await ReleaseQueue();
  }

  Act Finale() override {
    co_await Moved(SHIP, Key::pos_y, At{0.4, Get(SHIP).pos_y + 100});
    if (!IsReplay()) co_await Moved(SCENE, Key::color_rgb, At{1, 0});
  }

  std::vector<Cell> queue_;
};
const ModuleClass<Journey> journey("levels/level3/mg_journey/mg_journey");
}  // namespace
