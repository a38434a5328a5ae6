// The game against Redbeard: his choice, chains that just don't count, a dead board, the loss, and the way to the
// credits.
#include "levels/common/puzzle/puzzle.hpp"
#include "levels/levelext/mg_fightwithpirate/duel_board.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using namespace duel;

// Plays the duel through its saved record and through strokes on the screen. Resume writes a
// board, both scores and the turn into the record and restarts, so the duel tests set out from
// known chips. Draw then pulls the pointer over places written as a row digit and a column digit,
// and Score reads the points back from the record. The end of the code plays whole games instead,
// by searching the shown chips for a chain at every turn.
int Cell(int place) { return (place / 10 - 1) * COLUMNS + place % 10 - 1; }  // 23 is row 2, column 3

// No two neighbours are alike, but for the chips at these places.
Board BoardWith(const std::vector<int>& places) {
  Board board;
  // The first row alternates 1 and 2, the second 3 and 4, and so on in turn, so that diagonal
  // neighbours differ too. Kind 5 is left for the chips under test.
  for (int cell = 0; cell < CELLS; ++cell) board[cell] = 1 + RowOf(cell) % 2 * 2 + ColumnOf(cell) % 2;
  for (int place : places) board[Cell(place)] = 5;
  return board;
}

TEST(RedbeardsChoice, BeginsLowAndTurnsBackFromADeadEnd) {
  const std::pair<std::vector<int>, std::vector<int>> CASES[] = {
      {{22, 23, 33, 43, 53, 63}, {33, 22, 23}},
      {{53, 64, 55}, {55, 64, 53}},
      {{11, 12, 13, 61, 62, 63}, {63, 62, 61}},
      {{17, 21, 22, 45, 46, 47}, {45, 46, 47}},
  };
  for (auto [chips, taken] : CASES) {
    // The loop works on copies, so the expected places can become cell numbers without touching
    // CASES. Their order is compared as well: {33, 22, 23} goes up diagonally, then right.
    std::ranges::transform(taken, taken.begin(), Cell);
    EXPECT_EQ(CaptainsChain(BoardWith(chips)), taken) << chips[0];
  }
}

class PirateDuel : public Game {
 protected:
  void Resume(const std::vector<int>& chips, int mine, int his, const std::string& turn) {
    Start("levelext", "win_fightwithpirate");
    Calmly({"press gmg_redbeardhouse_fightwithpirate"});
    Board board = BoardWith(chips);
    Value::List rows;
    for (auto row = board.begin(); row != board.end(); row += COLUMNS)
      rows.emplace_back(Value::List(row, row + COLUMNS));
    Value& record = EventRecord("win_fightwithpirate");
    record["match3_field"] = rows;
    record["user_gamebar"] = mine;
    record["capitan_gamebar"] = his;
    record["turn"] = turn;
    Restart();
    Play({"wait 6"});
  }
  void Draw(const std::vector<int>& places) {
    // The first place gets the press and the others get moves, since exchange hands out "hold "
    // just once. Place 23 lies at x 166 + 3 * 86 = 424, y 49 + 2 * 86 = 221.
    for (std::string verb = "hold "; int place : places)
      Play({std::exchange(verb, "move ") + std::to_string(166 + place % 10 * 86) + " " +
            std::to_string(49 + place / 10 * 86)});
    Play({"release", "wait 6"});  // time for a new deal, too
  }
  int Score(const std::string& side) { return EventRecord("win_fightwithpirate")[side + "_gamebar"].Int(); }
};

TEST_F(PirateDuel, OnlyAnUnbrokenChainOfThreeCounts) {
  Resume({11, 12, 23, 33, 55}, 0, 0, "user");
  Draw({11, 12});
  Draw({11, 12, 13, 33});
  Draw({11, 12, 23, 29});  // off the board
  EXPECT_EQ(Score("user"), 0);
  // Passing 12 again neither breaks the chain nor counts twice, and 55 doesn't touch 33, so 11,
  // 12, 23 and 33 make the 4 points.
  Draw({11, 12, 23, 12, 33, 55});
  EXPECT_EQ(Score("user"), 4);
  EXPECT_GE(Score("capitan"), 3);
}

TEST_F(PirateDuel, WhoLeavesItComesBackByTheMapThoughRedbeardBarsTheRest) {
  auto barred = [] {
    Calmly({"press obj_int_button_map_button"});
    std::string rooms;
    for (std::string room : {"coast", "redbeardhouse", "saloon", "schooner"})
      if (Get("spr_map_screen_4_" + room + "_marker_blocked").visible) rooms += room + " ";
    return rooms;
  };
  Resume({}, 0, 0, "user");
  EXPECT_EQ(barred(), "redbeardhouse saloon schooner ");
  Calmly({"press obj_map_screen_4_coast_marker", "until room = rm_coast 3"});
  for (bool loaded : {false, true}) {
    if (loaded) Restart();
    EXPECT_EQ(barred(), "saloon schooner ") << loaded;
  }
  Play({"press obj_map_screen_4_redbeardhouse_marker", "until room = rm_redbeardhouse 3"});
}

TEST_F(PirateDuel, ADeadBoardIsDealtAnewAndHeKeepsHisTurn) {
  // He has no chain until the new deal, whose chips aren't known beforehand, so the test asks for
  // the least that a chain gives: 10 + 3.
  Resume({}, 20, 10, "capitan");
  EXPECT_EQ(Score("user"), 20);
  EXPECT_GE(Score("capitan"), 13);
}

TEST_F(PirateDuel, HisFiftiethPointBeginsItAgain) {
  Resume({11, 12, 13}, 49, 47, "capitan");
  EXPECT_EQ(Score("user") + Score("capitan"), 0);
  EXPECT_EQ(Get("obj_fightwithpirate_interface_user_gambar_crop").croprect_y, 599);
}

TEST_F(PirateDuel, MyFiftiethPointEndsTheChapter) {
  Resume({11, 12, 13}, 47, 49, "user");
  Draw({11, 12, 13});
  Restart();  // in the middle of the film, which begins again
  Play({"until room = rm_credits 90", "wait 1"});
  EXPECT_EQ(Play({"root progress.ext.common.gamewin"}), "true");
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
    // The chain comes by value, so each branch grows its own copy and nothing has to be undone on
    // the way back. A tie keeps the chain found first.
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
  // The same move sixty times over. Its stroke is a function, because the chips change with every
  // turn, and only_if passes over the turns left once no puzzle is open.
  return {60,
          {.object = "obj_fightwithpirate_chips",
           .only_if = [] { return CurrentPuzzle() != nullptr; },
           .stroke = LongestChain}};
}

const Solution fightwithpirate("win_fightwithpirate", PirateSolution());
}  // namespace
