// The game's rules, on the shore: what a hint points at, what becomes of a drop, what the harder game modes hold back.
#include "levels/common/help/hints.hpp"
#include "levels/common/play_screen.hpp"
#include "platform/screen/picture.hpp"
#include "shared/cursors.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/zones.hpp"
#include "tests/presses.hpp"

namespace {
// Each test starts the game at an event of the story, plays by commands and reads the outcome
// through these helpers.
class Rules : public Game {
 protected:
  const std::string HINT = "press obj_int_button_hint_button";

  // Everything that sparkles, as "inv_fish obj_pelican_use_fish".
  static std::string PointedAt() {
    std::string all;
    for (auto& [object, look] : LooksOf({"zv_application"}))
      if (object.starts_with("obj_hint_"))
        all += (all.empty() ? "" : " ") + object.substr(std::string("obj_hint_").size());
    return all;
  }
  static double HintWait() { return TimerReading("tmr_int_button_hint_reload"); }
  // The text counts only while the bar stands at a y above 0. Whatever the label holds at other
  // times is read as no thought.
  static std::string Thought() { return Get("obj_int_blackbartext").pos_y > 0 ? Get("txt_int_blackbartext").text : ""; }
};

TEST_F(Rules, AHintLeadsTheWayAndIsUsedUpAtTheTask) {
  // Each case starts at `from`, opens a zone unless `open` is empty, and names what must sparkle.
  // In the zone of the boarded door, for instance, the fish has no use, so the hint points at the
  // button that leads out and costs nothing.
  struct {
    const char *from, *open, *pointed_at;
    bool used_up;
  } const CASES[] = {
      {"get_mainmap", "", "gzz_shore_pelican", false},
      {"get_mainmap", "gzz_shore_thicket", "spr_thicket_anchorsymbol",
       true},  // not the way to the map, which comes first
      {"use_fish", "gzz_shore_pelican", "inv_fish obj_pelican_use_fish", true},
      {"use_fish", "gzz_shore_boardeddoor", "obj_int_frame_subroom_button_zz_boardeddoor", false},
      {"use_key", "", "inv_bag", false},
      {"use_key", "inv_bag", "inv_key obj_bag_use_key", true},
  };
  for (auto& c : CASES) {
    SCOPED_TRACE(std::string(c.from) + " " + c.open);
    StartAnew("level1", c.from, "advanced");
    SetEventDone("clk_shipwreck_box");  // it could be done any time, and is near
    if (*c.open) Play({std::string("press ") + c.open, "wait 1"});
    Play({HINT, "wait 1"});
    EXPECT_EQ(PointedAt(), c.pointed_at);
    // One second has passed since the press, so 59 means a recharge of about 60 seconds. A hint
    // that only leads the way leaves the timer at 0.
    EXPECT_NEAR(HintWait(), c.used_up ? 59 : 0, 0.1);
    Play({"wait 2"});
    EXPECT_EQ(PointedAt(), "");
  }
}

TEST_F(Rules, AHintShowsTheBarWhenItPointsThere) {
  Start("level1", "use_fish", "advanced");
  // 38 is the height of the bar when it is up; on its way there it doesn't count yet.
  auto bar_is_up = [] { return Get("obj_int_inventory").pos_y == 38; };
  Play({"press obj_int_button_lock", "press gzz_shore_pelican", "wait 1"});
  EXPECT_FALSE(bar_is_up());
  // The first hint finds the bar down and must raise it, the second finds it up and must leave it
  // there. The reload before each makes the button ready again.
  for (auto* bar : {"closed", "open"}) {
    ButtonHintReload(0);
    Play({HINT, "wait 3"});
    EXPECT_TRUE(bar_is_up()) << bar;
  }
}

TEST_F(Rules, ATipBringsItsItemIntoView) {
  Start("level1", "use_fishnet");
  // Checked first, as otherwise the item might have been in view all along and the last line would
  // prove nothing.
  EXPECT_EQ(Get("hub_int_inventory_fishnet").alp, 0) << "it is scrolled out";
  Play({"press gzz_shore_shipwreck", "wait 1"});
  EXPECT_EQ(Get("txt_int_tutorial").text, "str_tutorial_page_4");
  EXPECT_EQ(Get("hub_int_inventory_fishnet").alp, 1);
}

TEST_F(Rules, NoTipSpeaksOfWhatIsTaken) {
  // At this point of the story the fishnet has already been taken from the thicket, so the tip
  // that a new player gets there has to stay away.
  Start("level1", "use_fishnet");
  Play({"press gzz_shore_thicket", "wait 1"});
  EXPECT_FALSE(Get("int_tutorial_impl").visible);
}

TEST_F(Rules, ASearchInAZoneIsNoLongerWonWithoutAHint) {
  Start("level1", "win_net", "advanced");
  Play({"press gzz_lighthouse_net", "wait 1", HINT});
  // One press on the hint is enough to mark the record of the search, even though nothing has been
  // found yet.
  EXPECT_TRUE(EventRecord("win_net")["hint_clk"].Bool());
}

TEST_F(Rules, ATaskElsewhereIsOffered) {
  Start("level1", "use_scythe", "advanced");
  SetEventDone("clk_shipwreck_box");
  // Replaces the row of the task, so that the hint has to point to another room than the shore.
  HintRows()["use_scythe"] = {.type = HintRow::click, .room = "ho_darkgrotto"};
  Play({"press gzz_shore_thicket", "wait 1", HINT, "wait 1"});
  EXPECT_TRUE(Get("obj_int_dialog_hint_impl").visible);
  EXPECT_TRUE(PictureExists(Get("spr_int_dialog_hint").res));
  // The offer has closed the zone of the thicket, so the player is back in the room behind it.
  EXPECT_FALSE(IsInSubRoom());
  Play({HINT, "wait 1", "press obj_int_dialog_hint_stay", "wait 1"});
  EXPECT_EQ(GetIntShown(), "");
  Play({HINT, "wait 1", "press obj_int_button_map_button", "wait 1", "press obj_map_screen_1_shore_marker", "wait 2"});
  EXPECT_EQ(GetIntShown(), "") << "it would lie over the place to which the map has led";
  Play({HINT, "wait 1", "press obj_int_dialog_hint_teleport_button", "until room = ho_darkgrotto 2"});
  // Neither the offers turned down nor the journey taken has used the hint up.
  EXPECT_EQ(HintWait(), 0);
}

TEST_F(Rules, AHintRestsWithTheOptionsAndGoesOnAfterALoad) {
  Start("level1", "get_anchorsymbol", "advanced");
  // Twenty seconds of the recharge pass before the options open, so the timer is caught midway.
  Play({"press gzz_shore_thicket", "wait 1", HINT, "wait 20", "press obj_int_button_menu", "wait 1"});
  double left = HintWait();
  Play({"wait 30"});
  // Exactly equal: in 30 seconds with the options open the timer hasn't moved at all.
  EXPECT_EQ(HintWait(), left);
  Restart();
  // Two seconds of leeway for what passes around the restart.
  EXPECT_NEAR(HintWait(), left, 2);
}

TEST_F(Rules, ADropCountsOnItsPlaceAndNowhereElse) {
  Start("level1", "use_fish", "advanced");
  // Dropping an item on the gate of a zone opens the zone and takes the item out of the hand. It
  // is neither a use nor a mistake.
  Play({"wait 1", "drag inv_fish gzz_shore_pelican", "wait 1"});
  EXPECT_EQ(Play({"zones"}), "zz_pelican");
  EXPECT_EQ(DraggedObject(), "");
  // Holding, moving and releasing one by one lets the item go at a bare point of the zone, which a
  // drag to a named object can't do.
  Play({"hold inv_fish", "move 330 190", "release", "wait 1"});
  EXPECT_TRUE(Thought().starts_with("bbt_wrongapply_")) << "beside it";
  EXPECT_FALSE(IsEventStart("use_fish"));
  Play({"drag inv_fish obj_pelican_use_fish", "until event use_fish = done 9"});
}

TEST_F(Rules, WherePlacesLookAlikeAPieceGoesInOnAnyOfThem) {
  const struct {
    std::string level, piece, other;
    std::vector<std::string> way;
  } CASES[] = {
      {"level1", "travelersign1", "obj_cart_use_travelersign2", {"press gzz_foresthut_cart"}},
      {"level2",
       "metaldog",
       "obj_mongrel_use_bronzedog",
       {"press gzz_castleyard_mongrel", "press gzz_mongrel_mongrel2"}},
      {"level3", "caduceuspart1", "obj_caduceus_use_caduceuspart3", {"press inv_caduceus"}},
      {"levelext", "shellamulet1", "obj_barsinwall_use_shellamulet2", {"press gzz_lighthouse_ext_barsinwall"}},
  };
  // Each piece is dropped on the place of another. travelersign1 goes to the place of
  // travelersign2, and yet use_travelersign1 must be done while the place of travelersign2 still
  // exists for its own piece.
  for (auto& [level, piece, other, way] : CASES) {
    Start(level, "use_" + piece, "advanced");
    Calmly(way);
    UseItem(piece, other);
    EXPECT_TRUE(IsEventDone("use_" + piece) && Exists(other)) << piece << " goes into its own";
  }
}

TEST_F(Rules, AGateAnswersForNoNeighbour) {
  const struct {
    std::string level, from, item, gate;
  } CASES[] = {{"level1", "use_fish", "inv_monsterhorn", "gzz_shore_shipwreck"},
               {"levelext", "get_diagram", "inv_hammer_ext", "gzz_schooner_board"}};  // the hold has a row for it
  for (auto& [level, from, item, gate] : CASES) {
    StartAnew(level, from, "advanced");
    Play({"wait 1", "hold " + item});
    SetArea(item, {-500, -500, 1000, 1000});  // it touches all of them
    // The pointer is over one gate while the widened item touches the others too. The general
    // answer shows that no neighbour's row was taken for this gate.
    Play({"hover " + gate, "release", "wait 1"});
    EXPECT_TRUE(Thought().starts_with("bbt_wrongapply_")) << gate << " says " << Thought();
  }
}

TEST_F(Rules, WhatComesTooEarlyIsToldTheSameAtTheGate) {
  Start("level1", "clk_shipwreck_box", "advanced");
  // Put into the bar by hand, as the story hasn't come to its use yet.
  InventoryItemAdd("inv_magictalisman");
  Play({"wait 1", "drag inv_magictalisman gzz_shore_shipwreck", "wait 1"});
  EXPECT_FALSE(IsInSubRoom());
  std::string at_the_gate = Thought();
  Play({"press gzz_shore_shipwreck", "wait 1", "drag inv_magictalisman obj_shipwreck_use_magictalisman", "wait 1"});
  EXPECT_EQ(Thought(), at_the_gate);
  // The comparison above would also hold for two empty thoughts, so the text itself is checked as
  // well.
  EXPECT_EQ(Thought(), "bbt_shipwreck_use_magictalisman_early");
}

TEST_F(Rules, AWrongDropBringsTheItemBack) {
  Start("level1", "use_fish", "advanced");
  std::string items = Play({"items"});
  // The second of each pair is the beginning of the expected thought, since wrong uses have more
  // than one general answer. An empty one means that the place keeps silent.
  for (auto [place, thought] : {std::pair{"inv_bag", ""},
                                {"obj_int_button_guide", ""},
                                {"gzz_shore_shipwreck", "bbt_shipwreck_use_fish_wrong"},
                                {"gzz_shore_boardeddoor", "bbt_wrongapply_"}}) {
    BBTHide();
    Play({"wait 1", std::string("drag inv_fish ") + place, "wait 1"});
    EXPECT_EQ(Thought().substr(0, std::string(thought).size()), thought) << place;
    // Every text begins with the empty string, so the line above can't notice an unwanted thought
    // on the bag or the guide. This one does.
    EXPECT_EQ(Thought().empty(), std::string(thought).empty()) << place;
    EXPECT_FALSE(IsInSubRoom() || !GetCurrentInv().empty()) << place;
  }
  EXPECT_EQ(Play({"items"}), items);
  // The same list of items isn't enough: the picture must hang in its own slot again and not on
  // the pointer.
  EXPECT_EQ(Parent("itm_int_inventory_fish"), "sub_int_inventory_fish");
}

TEST_F(Rules, APowerCutTakesNoMoreThanTheLastMoments) {
  Start("level1", "use_fish", "advanced");
  Play({"press gzz_shore_boardeddoor", "wait 1"});
  SetEventDone("use_tongs");
  // The event was set behind the game's back. The press and the four seconds give the game time to
  // save by itself before it is cut off.
  Play({"press 500 300", "wait 4"});
  Restart(false);
  EXPECT_TRUE(IsEventDone("use_tongs"));
}

TEST_F(Rules, AfterALoadTheBarIsInTheOrderOfTheStory) {
  Start("level1", "use_fish", "advanced");
  std::string items = Play({"items"});
  InventoryItemRemove("inv_lamp");
  InventoryItemAdd("inv_lamp");
  // Makes sure that removing and adding the lamp did change the order, or there would be nothing
  // for the load to put right.
  EXPECT_NE(Play({"items"}), items);
  Restart();
  EXPECT_EQ(Play({"items"}), items);
}

TEST_F(Rules, AThoughtGoesWhenThePlayerGoesOnOrCouldReadIt) {
  // With the waits around it, 7.5 seconds make 8.3 since the thought appeared and 8.5 make 9.3, so
  // it goes somewhere in between. While the options are open its time stands still: it outlasts 30
  // seconds there.
  struct {
    std::vector<std::string> done;
    bool stays;
  } const CASES[] = {
      {{"wait 7.5"}, true},
      {{"wait 8.5"}, false},
      {{"press obj_int_blackbartext_transpanent"}, false},
      {{"press 512 200"}, true},  // the sky
      {{"key 166", "wait 30", "press dialog_options_button_right"}, true},
      {{"press gzz_shore_pelican"}, false},
      {{"press spr_pelican_collect"}, false},
      {{"press subroom_input"}, false},
      {{"drag inv_fish gzz_shore_boardeddoor"}, false},
  };
  Start("level1", "use_fish", "advanced");
  for (auto& c : CASES) {
    BBTShow("bbt_phrase_after_oldkidnapper");
    Play({"wait 0.3"});
    Play(c.done);
    Play({"wait 0.5"});
    EXPECT_EQ(Thought() == "bbt_phrase_after_oldkidnapper", c.stays) << c.done[0];
    // Long enough for a thought that stayed to run out, so that each case begins without one.
    Play({"wait 10"});
  }
  const std::string HEARD = "sub_castleyard_use_bowlwithwater_voc";
  BBTShow(HEARD);
  // The same press on the gate ends the other thought in the cases above. This one stays, and goes
  // with the press that comes after its voice has ended.
  Play({"wait 1", "press gzz_shore_pelican", "wait 6"});
  EXPECT_EQ(Thought(), HEARD) << "its voice goes on";
  Play({"wait 2", "press subroom_input", "wait 1"});
  EXPECT_EQ(Thought(), "");
}

TEST_F(Rules, AThoughtOutlastsWhatFollowsByItself) {
  struct {
    std::string level, scene, thought;
    std::vector<std::string> skips;
  } const CASES[] = {
      {"level1",
       "see_evilappearance",
       "bbt_phrase_after_oldcouncellor",
       {"press obj_int_dialog_video_skip", "wait 2", "press obj_int_dialog_character_skip"}},
      {"levelext",
       "see_hideandswim",
       "bbt_phrase_after_hideandswim",
       {"press grm_hutroom_ext_schooner", "wait 2", "press obj_int_dialog_video_skip"}},
  };
  for (auto& c : CASES) {
    Start(c.level, c.scene);
    Play({"wait 2"});
    Play(c.skips);
    Play({"wait 6"});
    EXPECT_EQ(Thought(), c.thought);
  }
  // Goes on in the game of the last case, where pressing the thought away brings the next film.
  // The case of levelext therefore has to stay last.
  Play({"press obj_int_blackbartext_transpanent", "wait 1", "press obj_int_dialog_video_skip", "wait 1"});
  EXPECT_EQ(Thought(), "bbt_phrase_after_leaving");
}

TEST_F(Rules, AnOpenNoteHoldsItemsUpAndAUseHappensOnce) {
  Start("level1", "get_lamp", "advanced");
  const std::string USE = "drag inv_fishnet obj_shipwreck_use_fishnet";
  // The drag is tried while the note lies open, and must not even start the use.
  Play({"press gzz_shore_shipwreck", "wait 1", "press spr_shipwreck_note", "wait 1", "press 512 60", "wait 1", USE,
        "wait 1"});
  EXPECT_FALSE(IsEventStart("use_fishnet") || IsEventDone("use_fishnet"));
  Play({"press spr_shipwreck_note_big", "wait 1", USE});
  // Twenty rounds of 0.4 seconds make at least 8 seconds of impatient presses while the use runs
  // and the fish is taken.
  for (int i = 0; i < 20; ++i) Play({"press 512 400", "wait 0.1", "press 700 300", "wait 0.3"});
  EXPECT_TRUE(IsEventDone("use_fishnet") && IsEventDone("get_fish"));
  std::string items = Play({"items"});
  // First and last occurrence agree when the fish is there once. A fishnet left in the bar would
  // also fail this, as its name begins alike.
  EXPECT_EQ(items.find("inv_fish"), items.rfind("inv_fish")) << items;
}

TEST_F(Rules, HarderModesGiveLessAway) {
  struct {
    const char* mode;
    bool helps;
  } const CASES[] = {{"casual", true}, {"advanced", true}, {"hardcore", false}, {"custom", false}};
  for (auto& c : CASES) {
    SCOPED_TRACE(c.mode);
    Start("level1", "use_fishnet", c.mode);
    Root()["see_tutorial"]["state"]["no"] = -1;
    // The three helps are switched off for custom in every case. Casual and advanced must still
    // help, so the settings of custom may not reach them.
    for (auto* help : {"cursor", "text", "sparkle_area"}) Root()["gamemode_custom"][help] = false;
    Play({"press gzz_shore_shipwreck", "wait 1", "hover spr_shipwreck_note"});
    EXPECT_EQ(ShownCursor(), c.helps ? CURSOR_LOUPE : CURSOR_DEFAULT);
    Play({"press spr_shipwreck_note", "wait 1"});
    EXPECT_EQ(Thought(), c.helps ? "bbt_shipwreck_note" : "");
  }
}

TEST_F(Rules, WithoutItsGlowAPlaceAnswersAsBefore) {
  Start("level1", "use_fishnet", "custom");
  // Listed while the glow is still on, to be compared once it is off.
  auto pressable = Pressable("rm_shore");
  Root()["gamemode_custom"]["sparkle_area"] = false;
  // The setting was changed directly in the save, so the running game has to be told to apply it.
  UpdateGameMode(CUSTOM);
  EXPECT_FALSE(Get("gzz_shore_thicket").visible);
  EXPECT_EQ(Pressable("rm_shore"), pressable);
}

TEST_F(Rules, TipsFollowThePlayersAnswer) {
  Start("level1", "get_mainmap", "casual");
  // Leaves the zone that is open, looks into the next and returns the text of its tip, or "" when
  // none is visible. The text alone wouldn't do, as the label may hold one while the tip is
  // hidden.
  auto look_into = [&](const std::string& zone) {
    if (IsInSubRoom()) Play({"press subroom_input", "wait 1"});
    Play({"press gzz_shore_" + zone, "wait 1"});
    return Get("int_tutorial_impl").visible ? Get("txt_int_tutorial").text : "";
  };
  EXPECT_EQ(look_into("thicket"), "str_tutorial_page_3");
  // The middle button declines further tips. After it the shipwreck has none, while the pelican
  // still shows its own, and without that button.
  Play({"press obj_int_tutorial_buttons_mid", "wait 1", "press spr_thicket_fishnet", "wait 2"});
  EXPECT_EQ(look_into("shipwreck"), "") << "I know how";
  EXPECT_EQ(look_into("pelican"), "str_tutorial_page_12") << "too important to miss";
  EXPECT_FALSE(Get("obj_int_tutorial_buttons_mid").visible) << "that was answered";
  Play({"press obj_int_tutorial_buttons_left", "wait 1"});
  EXPECT_EQ(look_into("pelican"), "") << "once each";
}

TEST_F(Rules, TheBackKeyGoesOutwardOneStepAtATime) {
  Start("level1", "use_fish", "advanced");
  Play({"press gzz_shore_thicket", "wait 1"});
  // Presses the back key and tells where that has led. The zone is asked about first, then whether
  // the window of options hangs anywhere.
  auto back = [&] {
    Send("Event_Android_BackPressed");
    LetTimePass(1);
    return IsInSubRoom() ? "zone" : Parent("wnd_dialog_options").empty() ? "room" : "options";
  };
  // From the thicket the first press closes the zone, the second opens the options and the third
  // closes them. EXPECT_STREQ compares the words, where EXPECT_EQ would compare pointers.
  for (auto* left : {"room", "options", "room"}) EXPECT_STREQ(back(), left);
}

TEST_F(Rules, TheBackKeyWaitsForWhatIsUnderWay) {
  Start("level1", "use_key", "advanced");
  // The press on the key takes it in hand, and key 166, the back key, must then open no window.
  Play({"press inv_key", "wait 1", "key 166", "wait 1"});
  EXPECT_FALSE(WindowIsShown()) << "with the key in hand";
  // Now the back key comes right after the drop, and the use must still be finished within nine
  // seconds.
  Play({"press 0 0", "wait 1", "press inv_bag", "wait 2", "drag inv_key obj_bag_use_key", "key 166",
        "until event use_key = done 9"});
}

TEST_F(Rules, AWindowCanBeClosedWhateverIsLockedBeneathIt) {
  Start("level1", "use_fish", "advanced");
  Lock(true);
  for (auto* close : {"press dialog_options_button_right", "key 166"}) {
    // Sent as an event and not pressed, so that the lock has no say in whether the window opens.
    Send("Event_ButtonMenu_Click");
    Play({"wait 1", close, "wait 1"});
    EXPECT_FALSE(WindowIsShown()) << close;
  }
}

TEST_F(Rules, NoPressGetsPastWhatHoldsTheRoomStill) {
  for (std::string button : {"guide", "map_button", "menu"}) {
    Start("level1", "use_fish", "advanced");
    Play({"press obj_int_button_" + button});
    // No wait stands between the two presses, so the second comes while the window may still be on
    // its way. The room must be closed to it from the first moment.
    EXPECT_NE(Command("press gzz_shore_pelican"), "ok") << button;
    Point below_the_field{PositionOnField("obj_int_button_menu").x, 768};
    EXPECT_EQ(ReachedObject(below_the_field), "");
  }
}

TEST_F(Rules, ThePlayScreenStepsAsideAndComesBack) {
  Start("level1", "use_fish", "advanced");
  // The second round repeats everything with a zone open, where an object inside the zone has to
  // refuse the press.
  for (std::string zone : {"", "gzz_shore_thicket"}) {
    if (!zone.empty()) Play({"press " + zone, "wait 1"});
    auto looks = [] { return LooksOf({"subroom", "int_inventory", "int_button_hint", "int_button_menu", "int_pet"}); };
    auto before = looks();
    HideCurrentInterface();
    LetTimePass(1);
    EXPECT_EQ(Get("int_inventory").alp, 0);
    EXPECT_FALSE(Get("int_inventory").input);
    EXPECT_NE(Command(zone.empty() ? "press gzz_shore_thicket" : "press obj_thicket_use_scythe"), "ok");
    ShowCurrentInterface();
    LetTimePass(1);
    EXPECT_TRUE(Get("obj_int_lock").input) << "until its caller opens it";
    // Showing the play screen leaves the lock closed, so the test opens it itself. After that all
    // five parts must look as they did before.
    Lock(false);
    EXPECT_EQ(Differences(before, looks()), "");
  }
}
}  // namespace
