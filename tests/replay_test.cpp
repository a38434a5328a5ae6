// Takes every search and puzzle scene from the replay room and wins it, twice; the second time with a break.
#include "levels/levelscr/scenes.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/player.hpp"

// Stands outside the unnamed namespace because GoogleTest finds it through the type of its
// argument. Inside, the lookup would miss it and a failure would name the scene less readably.
void PrintTo(const ReplayScene& twin, std::ostream* out) { *out << twin.chapter; }

namespace {
// These run by themselves, or keep nothing of a try.
const std::set<std::string> BEGIN_ANEW = {"mg_swimin", "mg_ofchest_ext"};
// A type of its own, so that EXPECT_THROW tells the planned break from a Stuck.
struct Break {};

void LeaveByMenu() {
  for (auto* command : {"press obj_int_button_menu", "wait 1", "press dialog_options_button_left"})
    EXPECT_EQ(Command(command), "ok") << command;
  LetTimePass(1);
  EXPECT_EQ(GetCurrentRoom(), "rm_menu");
}

class Replay : public Player, public testing::WithParamInterface<ReplayScene> {
 protected:
  // The count is raised before it is compared, so it is at least 1 and a break_at_ of 0 stops
  // nothing. The first round relies on that.
  void BeforeMove(const Move&) override {
    if (++moves_ == break_at_) throw Break();
  }

  void Choose() {
    Play({"press obj_mysteryroom_button_" + GetObjectPrefix(scene_), "wait 0.5"});
    // There are at most as many turns of the sheet as there are scenes, so a scene that isn't
    // found ends in the failed assertion below and not in an endless loop.
    for (size_t n = 0; n < std::size(REPLAY_SCENES) && !IsOnTheSheet(); ++n)
      Play({"press obj_mysteryroom_button_arrow_right", "wait 0.5"});
    Play({"press obj_mysteryroom_button_play", "wait 1"});
    ASSERT_EQ(GetCurrentRoom(), twin_);
  }
  // The slashes keep a scene from matching another whose name merely begins or ends alike.
  bool IsOnTheSheet() const { return Get("spr_mysteryroom_screen").res.find("/" + scene_ + "/") != std::string::npos; }

  void StartInTheReplayRoom() {
    Start("", "", "");
    LevelSwitch("menu", "mysteryroom");
    LetTimePass(1);
  }

  void ExpectWonAndCountedOnce() {
    LetTimePass(1);
    EXPECT_EQ(GetCurrentRoom(), "rm_mysteryroom");
    EXPECT_TRUE(IsOnTheSheet());
    EXPECT_EQ(Root()["achievements"]["count"]["secret"].Int(), 1);
    EXPECT_EQ(Root()["progress"]["scr"]["mysteryroom"]["state"], Value(Value::List{twin_}));
  }

  // Members are initialised in this order: twin_ needs scene_, and win_ needs twin_.
  const std::string scene_ = GetParam().scene, twin_ = scene_ + std::string(TWIN), win_ = "win_" + GetObjectName(twin_);
  int moves_ = 0, break_at_ = 0;
};

TEST_P(Replay, IsWonAndResumedAndCountedOnce) {
  Ways ways{.thorough = false};
  // A puzzle without a solution makes at() throw, so it can't slip through as skipped.
  if (GetObjectPrefix(scene_) == "mg") ways.solutions[win_] = PuzzleSolutions().at("win_" + GetObjectName(scene_));
  Begin("levelscr", "", ways);
  StartInTheReplayRoom();
  Choose();
  Do(win_);
  ExpectWonAndCountedOnce();

  int whole = std::exchange(moves_, 0);
  // A search of 9 moves breaks at 9 / 2 + 1 = 5, with four moves made. A puzzle breaks at its
  // second move.
  break_at_ = ways.solutions.empty() ? whole / 2 + 1 : 2;  // a reset undoes no stage that was won
  Choose();
  EXPECT_THROW(Do(win_), Break);
  // Taken before the menu is opened, to be compared with what the resumed scene shows.
  Looks left = LooksOf({twin_});
  LeaveByMenu();
  StartInTheReplayRoom();
  Choose();
  Settle();
  if (!BEGIN_ANEW.contains(scene_)) {
    EXPECT_EQ(Differences(left, LooksOf({twin_})), "");
  }
  // The solution starts from the beginning, so the move made before the break has to be undone
  // first.
  if (ways.solutions.contains(win_)) Play({"press obj_int_button_reset_impl"});
  Do(win_);
  ExpectWonAndCountedOnce();
}

using Replays = Game;
TEST_F(Replays, LeavingASearchDoesNotRefillItsHint) {
  Start("levelscr", "opn_darkgrotto_scr", "advanced");
  Play({"wait 1", "press obj_int_button_hint_button", "wait 10"});
  double share = ButtonHintGetTime();
  // With an empty button the comparison at the end would prove nothing.
  ASSERT_GT(share, 0.1);
  for (auto* scene : {"mg_ofleaves_scr", "ho_darkgrotto_scr"}) {
    LeaveByMenu();
    ProgressCommon("scr")["currentroom"] = scene;
    BeginStory("scr");
    LetTimePass(1);
  }
  EXPECT_NEAR(ButtonHintGetTime(), share, 0.05);
}

INSTANTIATE_TEST_SUITE_P(Twins, Replay, testing::ValuesIn(REPLAY_SCENES), [](auto& twin) { return twin.param.scene; });
}  // namespace
