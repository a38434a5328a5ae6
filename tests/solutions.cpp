// How every puzzle is won by its own moves, from its first state.
#include <sstream>

#include "levels/common/puzzle/puzzle.hpp"
#include "levels/levelext/mg_fightwithpirate/duel_board.hpp"
#include "shared/progress.hpp"
#include "tests/player.hpp"

namespace {
std::vector<Move> Presses(const std::string& prefix, const std::vector<std::string>& endings) {
  std::vector<Move> presses;
  for (auto& ending : endings) presses.push_back({prefix + ending});
  return presses;
}

// A stone, and which of its markers; then the discs.
std::vector<Move> CartsSolution() {
  std::vector<Move> moves;
  for (std::string step : {"3 1", "3 3", "1 1", "3 3", "1 3", "1 3", "2 2", "3 1", "2 2", "2 3", "2 3"})
    moves.insert(moves.end(), {{"spr_carts_stone" + step.substr(0, 1)}, {"spr_carts_move_" + step.substr(2)}});
  for (auto [disc, turn] : {std::pair{"2", -1.0}, {"3", -3.0}, {"4", -0.45}, {"5", -1.33}})
    moves.push_back({.object = "spr_carts_round" + std::string(disc), .turn = turn});
  return moves;
}

// From the start: each arrow once the barrier of that number has gone by.
std::vector<Move> RiverSolution() {
  std::vector<Move> moves{{"obj_int_button_reset_impl"}, {"spr_swimin_left"}};
  const std::pair<int, std::string> TURNS[] = {{3, "right"}, {8, "right"}, {10, "left"},  {11, "right"},
                                               {13, "left"}, {16, "left"}, {20, "right"}, {21, "right"},
                                               {23, "left"}, {25, "right"}};
  for (auto& [number, side] : TURNS) {
    auto gone_by = [barrier = "spr_swimin_barrier_" + std::to_string(number)] {
      return Exists(barrier) && Get(barrier).pos_y > Get("obj_swimin_boat").pos_y + 130;
    };
    moves.push_back({.object = "spr_swimin_" + side, .when = gone_by});
  }
  moves.push_back({.object = "", .when = [] { return IsEventDone("win_swimin") || IsInMenu(); }});
  return moves;
}

// A lift at each of these stops. The last one sets down a single figurine.
std::vector<Move> FiguredSolution() {
  std::vector<std::string> arrows;
  for (int at = 1; int stop : {3, 5, 6, 5, 7, 6, 5, 1, 4, 2}) {
    arrows.insert(arrows.end(), std::abs(stop - at), stop < at ? "left" : "right");
    arrows.push_back("top");
    at = stop;
  }
  return Presses("obj_figured_arrow_", arrows);
}

// Each piece to its own slot; the last one is left there.
std::vector<Move> StoresSolution() {
  std::vector<Move> moves;
  for (int piece = 1; piece < 12; ++piece)
    moves.push_back({"spr_stores_mmg_detail" + std::to_string(piece), "obj_stores_mmg_appply" + std::to_string(piece)});
  return moves;
}

std::vector<Move> PortraitSolution() {
  std::vector<Move> moves;
  for (int piece = 1; piece <= 8; ++piece)
    moves.push_back({"spr_portrait_piece_" + std::to_string(piece), "spr_portrait_piece_used" + std::to_string(piece)});
  return moves;
}

// The tiles are numbered in the order in which they point at each other.
std::vector<Move> StashSolution() {
  std::vector<Move> moves;
  for (int tile = 2; tile <= 17; ++tile) moves.push_back({"spr_stash_tile_" + std::to_string(tile) + "_front"});
  return moves;
}

// A chip, and the first letters of its arrows.
std::vector<Move> SaloonDoorSolution() {
  const std::map<char, std::string> ARROW = {{'d', "down"}, {'r', "right"}, {'u', "up"}, {'l', "left"}};
  std::vector<std::string> presses;
  for (char step : std::string("3d4dr3r5uu3u4l1d4ld1ll3dru2ulu6ur1r5d6d1r5rd1llu"))
    presses.push_back(ARROW.contains(step) ? "arrow_" + ARROW.at(step) : std::string("chip") + step);
  return Presses("spr_saloondoor_mmg_", presses);
}

// Two leaves to each exchange.
std::vector<Move> LeavesSolution() {
  return Presses("spr_ofleaves_part_",
                 {"1_2", "3_2", "1_2", "2_2", "3_2", "2_2", "2_4", "2_2", "2_4", "2_3", "3_3", "3_2", "3_1",
                  "3_4", "3_1", "2_1", "1_4", "1_2", "3_2", "1_2", "2_2", "1_2", "1_4", "1_3", "3_3", "1_3",
                  "2_3", "1_3", "3_4", "1_4", "2_4", "1_4", "1_4", "1_1", "1_3", "1_1", "1_2", "1_1", "2_4",
                  "2_1", "2_3", "2_1", "2_2", "2_1", "3_4", "3_1", "3_3", "3_1", "3_2", "3_1"});
}

// From one shaft to another.
std::vector<Move> FloorSolution() {
  std::vector<std::string> columns;
  for (int move : {41, 43, 43, 43, 14, 24, 34, 31, 34, 32, 43, 13, 13, 13, 14, 21, 31, 21, 21, 23, 42, 32, 32, 12})
    columns.insert(columns.end(), {std::to_string(move / 10), std::to_string(move % 10)});
  return Presses("obj_floor_column", columns);
}

std::vector<Move> DuelSolution() {
  std::vector<Move> moves;
  for (std::string round : {"1211", "2212112", "1212212112"}) {
    for (char lamp : round) moves.push_back({std::string("spr_fightwithknight_btn_") + lamp});
    moves.push_back({"anm_fightwithknight_btn_win"});
  }
  return moves;
}

// In each stage every tile is pressed until it shows the pattern; the last one all the way round, if it was dealt so.
std::vector<Move> SmithbagSolution() {
  std::vector<Move> moves;
  for (int stage = 1; stage <= 4; ++stage)
    for (int tile = 1; tile <= 4; ++tile) {
      auto is_wrong = [=] {
        const Value& saved = EventRecord("win_smithbag");
        return !IsEventDone("win_smithbag") && saved["stage"].Int() == stage &&
               (tile == 4 || saved["state"].Items()[tile - 1].Int() != stage);
      };
      moves.insert(moves.end(), 4, {.object = "spr_smithbag_mmg_part" + std::to_string(tile), .only_if = is_wrong});
    }
  return moves;
}

// A tile, and the button once for each quarter it lacks.
std::vector<Move> TallRackSolution() {
  const std::string QUARTERS = "0330133022311030";
  std::vector<Move> moves;
  for (size_t tile = 0; tile < QUARTERS.size(); ++tile) {
    if (QUARTERS[tile] != '0') moves.push_back({"spr_tallrack_mmg_tile" + std::to_string(tile + 1)});
    moves.insert(moves.end(), QUARTERS[tile] - '0', Move{"spr_tallrack_mmg_button"});
  }
  return moves;
}

// Three knots, then the pairs.
std::vector<Move> CurseSolution() {
  const int DROPS[][4] = {{1, 5, 400, 150}, {1, 8, 950, 450},  {2, 1, 650, 450},  {2, 5, 200, 300},  {2, 6, 450, 450},
                          {2, 9, 600, 200}, {2, 10, 100, 300}, {2, 11, 400, 500}, {2, 12, 200, 400}, {3, 1, 800, 150},
                          {3, 2, 600, 350}, {3, 4, 150, 350},  {3, 6, 600, 250},  {3, 8, 250, 550},  {3, 9, 100, 400}};
  std::vector<Move> moves;
  for (auto [knot, rune, x, y] : DROPS)
    moves.push_back({.object = "obj_removingcurse_game_" + std::to_string(knot) + "_drag_" + std::to_string(rune),
                     .x = 1.0 * x,
                     .y = 1.0 * y});
  for (int rune : {1, 9, 2, 8, 3, 6, 4, 7, 5, 10})
    moves.push_back({"spr_removingcurse_game_4_rune_" + std::to_string(rune)});
  return moves;
}

// Each leg is pegged out, then sailed.
std::vector<Move> JourneySolution() {
  return Presses("spr_journey_buttons_", {"left",  "down", "stop", "down",  "down",  "down",  "left", "left", "left",
                                          "down",  "play", "stop", "down",  "down",  "right", "stop", "stop", "right",
                                          "right", "down", "down", "right", "right", "down",  "play"});
}

// The longest chain that can be seen, of eight at most.
std::vector<Point> LongestChain() {
  auto chip = [](int cell) {
    return "spr_fightwithpirate_chip_" + std::to_string(duel::RowOf(cell) + 1) + "_" +
           std::to_string(duel::ColumnOf(cell) + 1);
  };
  duel::Board board;
  for (int cell = 0; cell < duel::CELLS; ++cell) {
    const std::string& picture = Get(chip(cell)).res;  // none where one has just gone
    board[cell] = picture.empty() ? 0 : picture.back();
  }
  duel::Chain longest;
  std::function<void(duel::Chain, int)> follow = [&](duel::Chain chain, int cell) {
    chain.push_back(cell);
    if (chain.size() > longest.size()) longest = chain;
    for (int next = 0; next < duel::CELLS && longest.size() < 8; ++next)
      if (duel::CanLink(board, chain, next)) follow(chain, next);
  };
  for (int cell = 0; cell < duel::CELLS; ++cell) follow({}, cell);
  std::vector<Point> stroke;
  for (int cell : longest) stroke.push_back(PositionOnField(chip(cell)));
  return stroke;
}

// Enough turns to lose a game or two first.
std::vector<Move> PirateSolution() {
  return {60,
          {.object = "obj_fightwithpirate_chips",
           .only_if = [] { return CurrentPuzzle() != nullptr; },
           .stroke = LongestChain}};
}

// A counter by its number, or so many turns forward or back.
std::vector<Move> RingOfSignsSolution() {
  std::vector<Move> moves;
  std::istringstream steps(
      "3 10 ++++++ 3 ++ 9 ++++ 9 -- 1 -- 1 - 11 +++ 11 - 2 -- 2 --- 12 +++++ 12 +++++ 5 ++ 5 + 7 --- 7 --- 4 ------ 10 "
      "4 +++");
  for (std::string step; steps >> step;)
    if (std::isdigit(step[0])) moves.push_back({"spr_ofchest_ext_symbol" + step});
    else
      moves.insert(moves.end(), step.size(),
                   {step[0] == '+' ? "spr_ofchest_ext_arrow_light1" : "spr_ofchest_ext_arrow_light2"});
  return moves;
}

// A gear and its next place; without a gear, the cover to open.
std::vector<Move> ClockSolution() {
  const int STEPS[][2] = {{0, 5},   {1, 16},  {15, 15}, {0, 1},  {3, 17},  {1, 1},   {2, 16},  {3, 3},  {6, 17},
                          {2, 2},   {0, 2},   {13, 16}, {6, 6},  {0, 5},   {13, 13}, {0, 3},   {4, 16}, {0, 2},
                          {10, 17}, {4, 4},   {0, 4},   {9, 16}, {10, 10}, {0, 3},   {12, 17}, {9, 9},  {0, 4},
                          {14, 16}, {12, 12}, {0, 5},   {7, 17}, {14, 14}, {0, 3},   {5, 16},  {7, 7},  {0, 2},
                          {11, 17}, {5, 5},   {0, 4},   {8, 16}, {11, 11}, {0, 3},   {8, 8}};
  std::vector<Move> moves;
  for (auto [gear, to] : STEPS)
    if (gear) moves.push_back({"spr_ofwatch_gear" + std::to_string(gear), "obj_ofwatch_place" + std::to_string(to)});
    else moves.push_back({"spr_ofwatch_cover" + std::to_string(to) + "_1"});
  return moves;
}
}  // namespace

const Solutions& PuzzleSolutions() {
  static const Solutions SOLUTIONS = {
      {"win_lighthouseentrance", Presses("spr_lighthouseentrance_star", {"5", "10", "15", "12", "9", "8", "11", "16",
                                                                         "18", "19", "14", "9", "4", "1"})},
      {"win_tallrack", TallRackSolution()},
      {"win_removingcurse", CurseSolution()},
      {"win_ofleaves", LeavesSolution()},
      {"win_oflighthouse", Presses("spr_oflighthouse_tile_",
                                   {"2_2", "4_1", "1_3", "2_3", "3_3", "5_3", "4_4", "5_2", "2_1", "3_2", "4_2",
                                    "5_4", "2_4", "5_1", "1_4", "4_5", "1_2", "3_4", "3_5", "4_3", "3_1", "5_5"})},
      {"win_ofchest_ext", RingOfSignsSolution()},
      {"win_ofwatch", ClockSolution()},
      {"win_floor", FloorSolution()},
      {"win_journey", JourneySolution()},
      {"win_entrering",
       Presses("spr_entrering_plate", {"1", "2", "2", "4", "3", "6", "4", "8", "5", "9", "7", "8", "8", "9"})},
      {"win_fightwithknight", DuelSolution()},
      {"win_fightwithpirate", PirateSolution()},
      {"win_smithbag", SmithbagSolution()},
      {"win_boxwithoctopus", Presses("spr_boxwithoctopus_mmg_part_", {"2", "1", "4", "2", "3", "4"})},
      {"win_drape",
       Presses("spr_drape_part", {"2_3", "3_3", "4_3", "4_2", "3_2", "2_2", "2_1", "3_1", "3_2", "2_2", "2_3",
                                  "3_3", "3_4", "2_4", "2_3", "1_3", "1_4", "1_5", "1_6", "1_7", "2_7"})},
      {"win_portrait", PortraitSolution()},
      {"win_stores", StoresSolution()},
      {"win_eagle", Presses("obj_eagle_mmg_item_", {"2", "1", "2", "3", "4", "1", "3"})},
      {"win_signplate", Presses("obj_signplate_mmg_button", {"1_1", "1_4", "2_1", "2_2", "3_3", "3_2", "4_1", "4_4"})},
      {"win_shotdown", Presses("spr_shotdown_mmg_chip", {"1", "2", "2", "4", "4", "7", "5", "8", "6", "10", "8", "12",
                                                         "9", "12", "10", "12", "11", "12"})},
      {"win_wood",
       Presses("obj_wood_mmg_",
               {"part_1",      "arrow_right", "arrow_right", "part_7",     "arrow_right", "part_4",     "arrow_right",
                "arrow_right", "part_3",      "arrow_left",  "arrow_down", "part_5",      "arrow_left", "arrow_left",
                "arrow_down",  "arrow_right", "part_8",      "arrow_up",   "arrow_left",  "part_6",     "arrow_up"})},
      {"win_halfcirclewindow",
       {{.object = "obj_halfcirclewindow_click",
         .when = [] { return DropTest("spr_halfcirclewindow_aim", "obj_halfcirclewindow_target"); }}}},
      {"win_figured", FiguredSolution()},
      {"win_swimin", RiverSolution()},
      {"win_basrelief", Presses("obj_basrelief_button_", {"4", "7", "3", "6", "6", "7", "2", "1", "1", "6", "3"})},
      {"win_carts", CartsSolution()},
      {"win_stash", StashSolution()},
      {"win_bag_mg", Presses("obj_bag_mmg_", {"7", "9", "14", "20"})},
      {"win_saloondoor", SaloonDoorSolution()},
      {"win_shipwreck", Presses("obj_shipwreck_", {"part_1", "part_1", "part_1", "part_2", "part_2", "part_2", "part_3",
                                                   "part_4", "button"})},
  };
  return SOLUTIONS;
}
