// The Sea Road: the player pegs out up to twenty moves, and the ship sails them while the krakens swim their rounds. It
// must end on the goal untouched, on two legs of Calum's chart.
#include <algorithm>
#include <cmath>

#include "levels/common/help/texts.hpp"
#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "levels/level3/castle_rooms.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
// A move of 0.5 is checked ten times, once every 0.05. Pegs lie in lines of ten, so a full queue
// fills two.
constexpr int SIZE = 6, MAX_QUEUE = 20, MAX_LINE = 10, CHECKS_A_MOVE = 10;
constexpr double CELL = 84, TIME_MOVE = 0.5;
constexpr char LAND = '#', GOAL = 'x';

// Used both for a place on the map and for a step between places. Down is positive y, as in the
// rows of the map.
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
  // The steps of a round must add up to nothing, since the round starts over from wherever it
  // ends. Kraken 1 goes -2, -1, 2, 1 and is back.
  std::vector<Cell> way;  // a round, one step to each move of the ship
};
// The start is the ship's cell for the rules, start_pos the same place for the picture. The two
// must be changed together. The map is read as map[y][x].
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
                  QUEUE = "obj_journey_queue", PEG = "spr_journey_queue_button", PEG_LIGHT = PEG + "_light";
std::string Button(const std::string& name) { return "spr_journey_buttons_" + name; }

// Whoever went ashore in mid-voyage could never come back aboard.
std::vector<std::string> AllPlacesAshore() {
  std::vector<std::string> rooms(std::begin(CASTLE_ROOMS), std::end(CASTLE_ROOMS));
  rooms.insert(rooms.end(), {"harbor", "ship", "wizardstore", "smithy"});
  return rooms;
}

// The end is reckoned from where the piece is at the call, so an earlier glide has to be over by
// then. ReleaseQueue stops the pieces after each move for this.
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
    // A replay gets an empty table, so it locks no places on the map and plays no arrival.
    if (IsReplay()) return {};
    return {.ambience = {"journey_env"},
            .here = {Shade(SCENE, 0)},
            .map_locks = AllPlacesAshore(),
            .ending = Arrive,
            .exit = "infrontofcastle"};
  }

  SavedFields Fields() const override { return {{"stage", 1, Whole(1, std::size(STAGES)), SavedField::kept}}; }
  // Stages are saved from 1: stage 2 is STAGES[1]. The reference points into that array, which
  // WinStage relies on.
  const Stage& Leg() const { return STAGES[Saved("stage").Int() - 1]; }

  void BindPieces() override {
    for (auto& order : {LEFT, RIGHT, UP, DOWN, STOP})
      Bind(order.button, [this, order] {
        // With twenty moves pegged out, a further press does nothing, not even a sound.
        if (queue_.size() == MAX_QUEUE) return;
        PlayAudio("sfx", "clk_chip1");
        AddToQueue(order);
      });
    Bind("play", [this] {
      PlayAudio("sfx", "clk_chip1");
      ReleaseQueue();
    });
    Bind("reset", [this] {
      PlayAudio("sfx", "clk_chip1");
      ClearQueue();
    });
    InitAnimation();
  }
  static void Bind(const std::string& name, Callback press) {
    BindPiece(Button(name), std::move(press), Button(name) + "_focus");
  }

  // Puts the current leg back to its beginning: chart, ship, krakens with their first arrows, and
  // no pegs. A failed voyage ends here too, so its moves have to be pegged out anew.
  void ShowState() override {
    Set(CHART, {.pos_y = Leg().chart_y});
    SetPosition(SHIP, Leg().start_pos);
    for (auto& kraken : Leg().krakens) {
      SetPosition(kraken.name, kraken.start);
      Lead(kraken, 0);
    }
    ClearQueue();
  }

  // Its arrow points where it swims with this move.
  static Cell Lead(const Kraken& kraken, size_t move) {
    Cell step = kraken.way[move % kraken.way.size()];
    // The y is negated because it grows downwards here, while atan2 counts it upwards. A step of
    // {0, 2} gives minus a quarter turn.
    Set(kraken.name + "_next", {.ang = std::atan2(-step.y, step.x)});
    return step;
  }

  void AddToQueue(const Order& order) {
    int place = queue_.size();
    queue_.push_back(order.step);
    std::string number = std::to_string(queue_.size()), picture = Get(Button(order.button)).res;
    // The copy must come first, as the two Sets below address the pieces it makes. Pegs are
    // numbered from 1.
    Copy(PEG, number, QUEUE);
    // The thirteenth peg has place 12, so it is third in the second line: x is 2 * 55 - 245 =
    // -135, y is 55 + 220 = 275.
    Set(PEG + number, {.pos_x = place % MAX_LINE * 55 - 245, .pos_y = place / MAX_LINE * 55 + 220, .res = picture});
    Set(PEG_LIGHT + number, {.res = picture});
  }

  void ClearQueue() {
    for (auto& peg : Children(QUEUE)) Delete(peg);
    queue_.clear();
  }

  // Sails the moves one by one. The ship's cell is tracked apart from its picture, starting from
  // the leg's start. An empty queue moves nothing and ends in ShowState.
  Act ReleaseQueue() {
    Locked input;
    Cell ship = Leg().start;
    for (size_t move = 0; move < queue_.size(); ++move) {
      Cell step = queue_[move], target{ship.x + step.x, ship.y + step.y};
      // Against land or the edge the ship stays where it is, but the move is spent and the krakens
      // swim on. So such an order works like a stop.
      if (IsWater(target)) {
        ship = target;
        Glide(SHIP, step);
        PlayAudio("sfx", "ship_moves_" + std::to_string(Random(1, 6)));
      }
      FadeTo(PEG_LIGHT + std::to_string(move + 1), 1);
      for (auto& kraken : Leg().krakens) Glide(kraken.name, Lead(kraken, move));
      // Looks all through the move and not just at its end, so a kraken that crosses the ship
      // between two cells catches it too.
      for (int check = 0; check < CHECKS_A_MOVE; ++check) {
        co_await NextCheck();
        if (!IsCaught()) continue;
        co_await Sink(move);
        co_return;
      }
      StopPieces();
    }
    // Asked only after the last move, so a ship that passes over the goal and sails on has not
    // arrived.
    if (Leg().map[ship.y][ship.x] == GOAL) co_await WinStage();
    else ShowState();
  }

  bool IsWater(Cell cell) const {
    // The bounds come first, so the map is never read outside its rows. The goal counts as water,
    // being anything but land.
    return cell.x >= 0 && cell.x < SIZE && cell.y >= 0 && cell.y < SIZE && Leg().map[cell.y][cell.x] != LAND;
  }
  bool IsCaught() const {
    return std::ranges::any_of(Leg().krakens, [](auto& kraken) { return DropTest(kraken.name, SHIP); });
  }
  void StopPieces() {
    StopAnimation(SHIP, Key::pos_xy);
    for (auto& kraken : Leg().krakens) StopAnimation(kraken.name, Key::pos_xy);
  }

  // The move that led into its arms is red for a moment.
  Act Sink(size_t fatal) {
    PlayAudio("sfx", "kraken");
    StopPieces();
    // Moves count from 0 and pegs from 1, so move 3 reddens peg 4.
    std::string number = std::to_string(fatal + 1);
    Set({PEG + number, PEG_LIGHT + number}, {.color_g = 0.35, .color_b = 0.2});
    co_await Moved("spr_journey_blot", Key::alp, At{0.1, 1}, At{0.3, 1});
    Set("spr_journey_blot", {.alp = 0});
    // Comes last because it deletes the pegs, and the red one has to be seen until the blot is
    // gone.
    ShowState();
  }

  Act WinStage() {
    // An address other than that of the first stage means the second leg, and that wins the
    // puzzle.
    if (&Leg() != STAGES) co_return co_await Win();
    PlayAudio("sfx", "half_mg");
    // The save still says stage 1 here, so the second leg is named outright. ShowState reads the
    // leg from the save, so it must follow the Save below.
    Animate(CHART, Key::pos_y, {{0.7, STAGES[1].chart_y}});
    co_await Moved(SHIP, Key::pos_xy, At{0.7, STAGES[1].start_pos});
    Save("stage", 2);
    ShowState();
  }

  // The player's pegs go first, since the solution counts from the leg's start and must have room.
  // It sails the current leg only.
  Act Solve() override {
    ClearQueue();
    for (auto& order : Leg().solution) AddToQueue(order);
    co_await ReleaseQueue();
  }

  Act Finale() override {
    co_await Moved(SHIP, Key::pos_y, At{0.4, Get(SHIP).pos_y + 100});
    if (!IsReplay()) co_await Moved(SCENE, Key::color_rgb, At{1, 0});
  }

  // The steps alone, in the order of the pegs: entry 0 belongs to peg 1.
  std::vector<Cell> queue_;
};
const ModuleClass<Journey> journey("levels/level3/mg_journey/mg_journey");
}  // namespace
