// Widgets that no chapter adds yet: each does its work when a level does.
#include "interface/int_puzzlehelp/int_puzzlehelp.hpp"
#include "levels/common/parallax.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/game.hpp"

namespace {
// The header, the chapter's own widgets and three further ones share one level, with two pearls in
// a zone for the searches and the viewer.
const LevelModule level("optional", [](std::string_view) {
  WidgetAdd(InterfaceWidget_TaskHeader, 16);
  WidgetsAdd(ChapterWidgets());
  WidgetsAdd({{InterfaceWidget_ComplexInv, 0}, {InterfaceWidget_Puzzle_Help, 17}, {InterfaceWidget_MiniHO, 0}});
  Create(Kind::obj, "ho_attic");
  Create(Kind::spr, "zz_chest", "ho_attic");
  for (std::string object : {"spr_pearl1", "spr_pearl2"}) Create(Kind::spr, object, "zz_chest");
  GotoRoom("ho_attic");
});

class OptionalWidgets : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("optional", "", "");
  }
};

TEST_F(OptionalWidgets, HeaderBringsTheBarInFrontOfTheList) {
  TaskPanelShow({{.name = "cup"}, {.name = "candle"}});
  LetTimePass(1.3);
  // Asks for strictly more, so a tie would count as the list not being in front.
  auto list_is_in_front = [] { return Get("int_taskpanel").pos_z > Get("int_inventory").pos_z; };
  EXPECT_TRUE(list_is_in_front());
  Play({"press obj_int_taskheader_inventory"});
  EXPECT_FALSE(list_is_in_front());
  EXPECT_TRUE(Get("int_inventory").input);
  TaskPanelTaskComplete("attic", "cup", "");
  EXPECT_TRUE(list_is_in_front()) << "a find is struck from the list in sight";
  EXPECT_FALSE(Get("int_inventory").input);
}

TEST_F(OptionalWidgets, PuzzleRemembersHowHardItIs) {
  int changed = 0;
  // A reference into the table itself, so the later checks see what the presses have stored.
  auto& stored = ProgressTable()["difficult"]["win_knot"];
  ChangeDifficultShow("win_knot", "ho_attic", [&] { ++changed; });
  EXPECT_EQ(stored.Text(), "casual");
  Set("obj_int_button_cd", {.pos_x = 512, .pos_y = 300});
  // The second press picks what is already chosen, so changed must stay at 1.
  Play({"press obj_int_button_cd_button_hard", "press obj_int_button_cd_button_hard"});
  EXPECT_EQ(stored.Text(), "hard");
  EXPECT_EQ(changed, 1);
  ChangeDifficultHide();
  ChangeDifficultUpdateGameMode("casual");
  EXPECT_EQ(stored.Text(), "hard") << "a hidden switch changes nothing";
}

TEST_F(OptionalWidgets, ViewerEndsWhatItBegan) {
  ComplexInvShow("spr_pearl1");
  // This call comes while the viewer still opens and must be dropped, not kept for later: after
  // 0.4 the pearl is still shown. Only the second call closes it.
  ComplexInvHide();
  LetTimePass(0.4);
  EXPECT_EQ(GetCurrentComplexInv(), "spr_pearl1") << "it can't be closed while it opens";
  ComplexInvHide();
  LetTimePass(0.4);
  EXPECT_EQ(GetCurrentComplexInv(), "");
  // The pearl was made in zz_chest, but after the viewing it hangs nowhere. It isn't put back.
  EXPECT_EQ(Parent("spr_pearl1"), "");
}

TEST_F(OptionalWidgets, CounterEndsItsTask) {
  bool won = false;
  MiniHoShow({.task = "get_pearls",
              .zone = "chest",
              .objects = {"spr_pearl1", "spr_pearl2"},
              .picture = "spr_pearl1",
              .won = [&] { won = true; },
              .dialog = false});
  MiniHoFound("spr_pearl2");
  // The number goes up with the find itself, while the pearl takes until the next wait to vanish.
  EXPECT_EQ(Get("txt_int_button_mini_ho_count").text, "1/2");
  LetTimePass(0.6);
  EXPECT_FALSE(Exists("spr_pearl2"));
  for (auto copy : {"spr_small_1", "spr_small_2"}) Create(Kind::spr, copy, "ho_attic");
  // Numbered copies are matched by the start of their name. With one pearl found and one left,
  // spr_small_1 stays and spr_small_2 is deleted.
  UpdateLocation("get_pearls", "spr_small");
  EXPECT_TRUE(Exists("spr_small_1") && !Exists("spr_small_2"));
  MiniHoFound("spr_pearl1");
  LetTimePass(1);
  EXPECT_TRUE(won);
  EXPECT_TRUE(IsEventDone("get_pearls"));
  // The last find ends the whole search: the callback has run, the event is recorded and the
  // counter has left the screen.
  EXPECT_EQ(Parent("int_button_mini_ho"), "");
}

TEST_F(OptionalWidgets, ACounterMayGoWhileAThingFades) {
  CountedSearch search{.task = "get_pearls",
                       .zone = "chest",
                       .objects = {"spr_pearl1", "spr_pearl2"},
                       .picture = "spr_pearl1",
                       .dialog = false};
  // Comes before MiniHoShow, so there is no search that could take it, and the pearl must survive
  // the wait.
  MiniHoFound("spr_pearl1");
  LetTimePass(1);
  EXPECT_TRUE(Exists("spr_pearl1")) << "nobody looks for it yet";
  Set("spr_pearl1", {.res = "assets/interface/common/ui_sheet/button_small"});
  MiniHoShow(search);
  MiniHoFound("spr_pearl1");
  // Hidden straight after the find, in the middle of its fade. The lock on input must be released
  // all the same, or the player could press nothing more.
  MiniHoHide();
  LetTimePass(1);
  EXPECT_FALSE(InputIsLocked());
  MiniHoShow(search);
  // The find made before the hiding still counts when the same task is shown again, and the
  // picture is there although it is that of the pearl already found.
  EXPECT_EQ(Get("txt_int_button_mini_ho_count").text, "1/2");
  EXPECT_NE(Get("spr_int_button_mini_ho_picture").res, "");
  MiniHoFound("spr_pearl2");
  // The same cut as before, but by removing the widget altogether, and without a wait before the
  // lock is checked.
  WidgetRemove(InterfaceWidget_MiniHO);
  EXPECT_FALSE(InputIsLocked());
}

struct LongPuzzle : Room, PuzzleOfParts {
  int GetCurrentPuzzlepart() override { return part; }
  // Sets the part from the number it is given and doesn't count up by itself. Part 2 becomes 3
  // only if the help passes on the current part.
  void SkipPuzzle(int skipped) override { part = skipped + 1; }
  int part = 2;
};
// LoadModule must be given this very name, and the static_cast in the test relies on its leading
// to a LongPuzzle.
const ModuleClass<LongPuzzle> long_puzzle("tests/mg_superpuzzle");

TEST_F(OptionalWidgets, HelpSkipsOnePartWhenItHasRecharged) {
  auto* puzzle = static_cast<LongPuzzle*>(LoadModule("tests/mg_superpuzzle"));
  Create(Kind::obj, "mg_superpuzzle");
  GotoRoom("mg_superpuzzle");
  PuzzleHelpShow("words");
  PuzzleHelpReload(0.5);
  EXPECT_EQ(Get("anm_int_puzzlehelp_skip_load").frame, 1800);
  // At 7 the skip has not yet recharged, so this press changes nothing and part 2 stays. The same
  // press 0.6 later does skip.
  Play({"wait 7", "press obj_int_puzzlehelp_button_skip", "press obj_dialog_transpanent"});
  EXPECT_EQ(puzzle->part, 2);
  Play({"wait 0.6", "press obj_int_puzzlehelp_button_skip"});
  EXPECT_EQ(Get("spr_int_puzzlehelp_button_skip_active").alp, 1);
  // Exactly one part further, not to the end of the puzzle.
  EXPECT_EQ(puzzle->part, 3);
  EXPECT_TRUE(EventRecord("win_superpuzzle")["skippuzzle_clk"].Bool());
}

TEST_F(OptionalWidgets, ARemovedOneIsNoLongerAsked) {
  ASSERT_TRUE(WidgetGetParams(InterfaceWidget_ComplexInv));
  WidgetRemove(InterfaceWidget_ComplexInv);
  EXPECT_FALSE(WidgetGetParams(InterfaceWidget_ComplexInv));
  // With the widget gone the call must do nothing, and the question after it must still get an
  // answer.
  ComplexInvShow("spr_pearl1");
  EXPECT_EQ(GetCurrentComplexInv(), "");
}

// Seven pieces of work run twice each, once with the widget removed halfway and once with it added
// again over itself. Callbacks and timers of the old one must not reach into what is no longer
// there.
TEST_F(OptionalWidgets, EachCanGoOrComeAnewInTheMiddleOfItsWork) {
  struct {
    WidgetId widget;
    std::function<void()> work;
  } const CASES[] = {
      {InterfaceWidget_achievements, [] { ShowAchievements("win_mg", 1); }},
      {InterfaceWidget_collectibles, [] { ShowCollectible("1_1"); }},
      {InterfaceWidget_collectibles2, [] { ShowCoin(3); }},
      {InterfaceWidget_morph, [] { ShowMorph(3); }},
      {InterfaceWidget_Inventory, [] { InventoryItemAdd("inv_pearl", "spr_pearl"); }},
      {InterfaceWidget_TaskPanel,
       [] {
         // The list must be shown first, since a find without an open row for its task is ignored.
         TaskPanelShow({{.name = "pearl"}});
         TaskPanelTaskComplete("attic", "pearl", "spr_pearl");
       }},
      {InterfaceWidget_Dialog_Task,
       [] {
         KeyTaskAdd("find_pearl");
         LetTimePass(0.5);  // it begins to write
       }},
  };
  for (auto& [widget, work] : CASES)
    for (bool anew : {false, true}) {
      WidgetAdd(widget, 14);
      // Made anew for each round, as the work may use them up: the task panel, for one, deletes
      // the pearl it was given.
      Create(Kind::spr, "inv_pearl");
      Create(Kind::spr, "spr_pearl", "zv_level_internal");
      work();
      // Falls inside the fade of a find, which lasts until 1, so the task panel is cut off while
      // its pearl still hangs on the top widget.
      LetTimePass(0.35);
      anew ? WidgetAdd(widget, 14) : WidgetRemove(widget);
      LetTimePass(1);
      EXPECT_EQ(Exists(widget.name), anew);
      // What a widget has hung on the top one must go with it, even when the widget itself comes
      // back.
      EXPECT_TRUE(Children(InterfaceWidget_Top_Name).empty()) << widget.name;
      work();  // as if it had never begun
    }
}

TEST_F(OptionalWidgets, NearLayersFollowThePointerFurther) {
  PointerMove({512 + FieldWidth() / 4.0, 576});
  Point lean;
  // Each call starts from the lean that the last one returned and moves on towards the pointer.
  // Two hundred steps bring it within the 0.01 allowed below.
  for (int step = 0; step < 200; ++step)
    lean = AnimForCur({{"spr_pearl1", {100, 100}, 4}, {"spr_pearl2", {100, 100}, 40}}, lean, 8);
  // The shift grows with the last number of a layer: 4 gives 8 and 40 gives 80, twice the number
  // across. Downwards the 40 gives only 10.
  EXPECT_NEAR(Get("spr_pearl1").pos_x, 108, 0.01);
  EXPECT_NEAR(Get("spr_pearl2").pos_x, 180, 0.01);
  EXPECT_NEAR(Get("spr_pearl2").pos_y, 110, 0.01);
}
}  // namespace
