// The debug panel, through its own buttons and keys.
#include "shared/chapter.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "tests/cheats.hpp"
#include "tests/logged.hpp"

namespace {
class DebugPanel : public Cheats {
 protected:
  void Open(const std::string& from = "get_mainmap") {
    Start("level1", from, "advanced");
    Play({"key 112 alt"});
  }
  std::string RecordOf(const std::string& text) {
    for (int number = 1; Exists("txt_cheater_progress_" + std::to_string(number)); ++number)
      if (Get("txt_cheater_progress_" + std::to_string(number)).text == text)
        return "spr_cheater_progress_" + std::to_string(number);
    return "no record of " + text;
  }
};

TEST_F(DebugPanel, IsNotThereWithoutCheats) {
  Configure("cheats", "0");
  Configure("bot.start", "1");
  Open();
  Handler("*cheater.Step(); cheater_ios.Init()")();
  EXPECT_EQ(Play({"key 81", "key 84", "key 123", "wait 20", "event get_mainmap"}), "open");
  EXPECT_FALSE(Exists("cheater") || Exists("wnd_dialog_cheater"));
}

TEST_F(DebugPanel, ShowsWhereOneIsAndLeadsToAnyRoom) {
  Open();
  EXPECT_EQ(Play({"press gzz_shore_thicket", "wait 0.7", "get txt_cheater_current_subroom.text"}), "zz_thicket");
  Lock(true);
  EXPECT_EQ(Get("spr_cheater_current_lock").color_r, 1);
  Lock(false);
  Play({"press spr_cheater_progress_back", "press spr_cheater_room_back"});
  EXPECT_FALSE(Get("cheater_progress_list").visible);
  EXPECT_EQ(Play({"press spr_cheater_room_2", "wait 1", "room"}), "ho_darkgrotto");
  EXPECT_EQ(Get("txt_cheater_current_room").text + Get("txt_cheater_current_subroom").text, "ho_darkgrotto");
  EXPECT_FALSE(Get("cheater_room_list").visible || Get("cheater_close").input);

  Start("");
  Play({"key 81", "key 112 alt", "press spr_cheater_execute_back"});
  EXPECT_EQ(Command("press spr_cheater_progress_back"), "error: hidden by cheater_progress");
}

TEST_F(DebugPanel, ItsListDoesEventsAndTakesThemBack) {
  Open();
  Play({"press gzz_shore_thicket", "wait 1", "press spr_cheater_progress_back"});
  Play({"press " + RecordOf("get_fishnet")});
  EXPECT_EQ(Play({"items"}), "inv_anchorsymbol inv_fishnet");
  EXPECT_FALSE(Exists("spr_thicket_fishnet")) << "it doesn't fly";
  EXPECT_EQ(Get("txt_cheater_soundhelper_ActionsDone_2_1").text, "get_fishnet");
  EXPECT_EQ(Play({"key 81", "event get_lamp"}), "done");

  Play({"press spr_cheater_progress_back", "press spr_cheater_progress_check_back"});
  EXPECT_EQ(Play({"press " + RecordOf("get_anchorsymbol"), "wait 1", "items"}), "inv_anchorsymbol");
  EXPECT_FALSE(Get("cheater").visible);
  Console("*cheater.InsertFastExecuterFunc('get_bag')");
  EXPECT_TRUE(IsEventDone("get_travelersign1") && !IsEventDone("get_bag"));
}

TEST_F(DebugPanel, ItsListIsPagedAndMarked) {
  Open();
  Play({"press spr_cheater_progress_back", "hover spr_cheater_progress_3", "hover spr_cheater_progress_2"});
  EXPECT_DOUBLE_EQ(Get("spr_cheater_progress_1").color_r, 0.6);
  EXPECT_DOUBLE_EQ(Get("spr_cheater_progress_3").color_r, 0.8);
  Play({"hover " + RecordOf("Duse_rosepart"), "hover " + RecordOf("Muse_shard")});
  Play({"press obj_cheater_progress_arrow_right", "hover spr_cheater_progress_176"});
  EXPECT_EQ(Command("hover spr_cheater_progress_35"), "error: not on screen");
  Play({"press obj_cheater_progress_arrow_left", "hover spr_cheater_progress_35"});
  EXPECT_FALSE(Get("obj_cheater_progress_arrow_left").visible);
}

TEST_F(DebugPanel, ItsButtonsSkipMuteAndSwitchThePet) {
  Open("see_intro");
  Play({"press spr_cheater_pet_back", "until get vid_shore_intro.playing = true 4", "press spr_cheater_skip_back",
        "until event see_intro = done 1"});
  EXPECT_FALSE(HasPet());
  Open("use_key");
  Play({"press spr_cheater_pet_back", "press spr_cheater_sound_back", "wait 1", "hover " + PetGetHintObj("cat")});
  EXPECT_EQ(ChannelVolume(Channel::voice), 0);
  Play({"press spr_cheater_sound_back"});
  EXPECT_DOUBLE_EQ(ChannelVolume(Channel::voice), 0.7);
}

TEST_F(DebugPanel, TheExtendedKeysAreForEditors) {
  Open();
  EXPECT_EQ(Play({"key 34", "event get_mainmap"}), "open");
  Configure("editor", "1");
  EXPECT_EQ(Play({"key 34", "event get_mainmap"}), "done");
  EXPECT_EQ(Play({"key 33", "key 35", "wait 1", "event get_mainmap"}), "open");
  Play({"key 18", "key 50"});
  EXPECT_EQ(TimeScale(), 2.5);
  Play({"key 144", "key 18", "key 18", "key 50"});
  EXPECT_EQ(TimeScale(), 0.2);
  double x = Get("int_tutorial_impl").pos_x;
  Play({"key 102", "key 90", "key 16", "key 102"});
  EXPECT_EQ(Get("int_tutorial_impl").pos_x, x + 10);

  Handler("*GotoRm('lighthouse')")();
  Play({"wait 1", "key 46"});
  EXPECT_TRUE(IsEventDone("clk_boardeddoor") && !IsEventDone("get_pen1"));
  Value before = ProgressTable()["clk_boardeddoor"];
  LevelSwitch("menu", "game");
  Play({"wait 1", "key 33", "key 33"});
  EXPECT_EQ(ProgressTable()["clk_boardeddoor"], before);
}

TEST_F(DebugPanel, EnterFindsOneThingAtATime) {
  Start("level1", "opn_darkgrotto", "advanced");
  Play({"press gho_shore_darkgrotto", "wait 2", "key 13"});
  EXPECT_EQ(EventRecord("win_darkgrotto")["found"].Size(), 1u);
  for (int presses = 0; presses < 30; ++presses) Play({"wait 3", "key 13"});
  EXPECT_TRUE(IsEventDone("win_darkgrotto")) << "its symbols are carried to the door, too";
}

TEST_F(DebugPanel, TheConsoleRunsHandlersAndNothingElse) {
  Start("level1", "get_mainmap", "advanced");
  EXPECT_EQ(Logged("ERROR console can't execute ", [&] { Console("*GotoZx('thicket')"); }),
            Lines{"'*GotoZx('thicket')'"});
  EXPECT_TRUE(Get("txt_cheater_execute_answer").text.ends_with("the nearest is 'GotoZz'"));
  Console("*GotoZz('thicket')");
  EXPECT_EQ(Play({"zones"}), "zz_thicket");

  Play({"key 112 alt", "press spr_cheater_execute_back", "press spr_cheater_console_clear",
        "press spr_cheater_console_keyboard", "type я", "key 81"});
  for (std::string key : {"1_11", "3_1", "1_1", "1_1", "4_3", "4_1", "1_1", "3_1", "2_9", "2_9"})
    Play({"press spr_cheater_console_keyboard_keys_" + key});
  EXPECT_EQ(Get("ted_cheater_execute").text, "Qq 1'\"");
  EXPECT_FALSE(IsEventDone("get_mainmap")) << "Q is a letter while one types";
}

TEST_F(DebugPanel, TheConsolesPointerReachesTheGameBeneathIt) {
  Open("use_fish");
  Play({"press gzz_shore_pelican", "wait 1", "press spr_cheater_execute_back"});
  auto place = [](const char* object) {
    Point at = PositionOnField(object);
    return "{" + NumberText(at.x) + ", " + NumberText(at.y) + "}";
  };
  Play({"type *cheater.BotMouseDragDrop(" + place("inv_fish") + ", " + place("obj_pelican_use_fish") + ")", "key 13",
        "until event use_fish = done 9"});
  EXPECT_TRUE(Get("cheater_execute_list").visible && Get("cheater").input);
}

TEST_F(DebugPanel, ReviewMarksGoWithTheScreenshot) {
  Start("level1", "get_mainmap", "advanced");
  Play({"key 123", "press 513 300", "key 13", "press 512 500", "type too dark", "key 13", "key 81"});
  EXPECT_FALSE(Exists("spr_cheater_review_field_mark_1") || Get("zv_level").active || IsEventDone("get_mainmap"));
  EXPECT_EQ(Get("txt_cheater_review_field_text_2").pos_x, 698);
  Play({"key 189", "hold spr_cheater_review_field_mark_2", "move 698 700", "key 187"});
  EXPECT_DOUBLE_EQ(Get("spr_cheater_review_field_mark_2").scale_y, 1.1);
  for (int i = 0; i < 20; ++i) Play({"key 189"});
  EXPECT_GT(Get("spr_cheater_review_field_mark_2").scale_y, 0);
  EXPECT_NEAR(DrawSize("grd_cheater_review_field_link_2").w, 18, 0.1) << "straight up to the note";
  Play({"release", "key 19"});
  EXPECT_TRUE(std::filesystem::exists(folder_ / "screenshot1.png"));
  EXPECT_TRUE(Get("zv_level").active && !Exists("obj_cheater_review_field"));

  SetDataFolder(folder_ / "screenshot1.png");  // nothing can be written there
  EXPECT_EQ(Play({"key 19", "key 19", "wait 4.9", "get zv_level.active"}), "false");
  EXPECT_EQ(Play({"wait 0.2", "get zv_level.active"}), "true");
  SetDataFolder(folder_);
}

TEST_F(DebugPanel, ItsToolsCollectHideAndNameFonts) {
  Open();
  auto tool = [&](const std::string& name) { Play({"press spr_cheater_but_ostrel_" + name}); };
  Play({"press spr_cheater_but"});
  for (auto name : {"Get_all_collectibles", "Get_all_collectibles2", "Get_all_morphings"}) tool(name), tool(name);
  Play({"wait 5"});
  EXPECT_EQ(Play({"root collectibles2.count"}), "8");
  EXPECT_EQ(Play({"root morph.objects_count"}), "7");
  EXPECT_TRUE(IsEventDone("get_collect_item_1_2") && !Exists("obj_shore_morph"));

  const std::string LABEL = "txt_int_dialog_ho_complete", text = Get(LABEL).text;
  tool("ChangeFontForScreenObjs");
  EXPECT_EQ(Get(LABEL).text, "[KXFONT2]");
  tool("ChangeFontForScreenObjs");
  EXPECT_EQ(Get(LABEL).text, text);
  tool("DisableFX_GFX_ONLY");
  EXPECT_TRUE(!Get("gzz_shore_thicket").visible && Get("pfx_shore_thicket_motes").visible);
  tool("Show_count_mg_without_skip");
  EXPECT_EQ(Get("txt_cheater_text_ho_count").text, "mg ws:all 0");
}
}  // namespace
