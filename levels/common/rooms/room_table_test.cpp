// What rows can say beyond what the story's rooms show, and what they refuse, in a small room of their own.
#include "levels/common/rooms/room_table.hpp"

#include "levels/common/chapter_start.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "tests/presses.hpp"
#include "tests/squares.hpp"

namespace {
Act OneSecond() { co_await Wait(1); }

class Hut : public TableRoom {
 public:
  Hut() {
    Lay("rm_hut", {"gzz_hut_case", "gzz_hut_nook", "gzz_hut_beam", "spr_hut_tongs", "spr_hut_eye1", "spr_hut_eye2",
                   "spr_hut_shard", "obj_hut_clk_bell", "spr_hut_lid", "spr_hut_guest"});
    Lay("zz_case", {"gzz_case_lining", "obj_case_use_tongs", "obj_case_use_eye", "spr_case_collect", "spr_case_nail"});
    SetArea("obj_case_use_eye", {-60, -32, 92, 64});  // close to that of the tongs
    Lay("zz_lining", {"obj_lining_use_shard", "spr_lining_shard", "spr_lining_pearl"});
    Lay("zz_nook", {"spr_nook_collect", "spr_hut_tongs_behind_nook"});
    Lay("zz_beam", {"obj_beam_use_pet", "obj_beam_clk_pet"});
    Create(Kind::obj, "bbt_hut_eyes", "rm_hut");
    Set("bbt_hut_eyes", {.user_data = "after get_eye1 get_eye2"});
    for (std::string item : {"tongs", "eye", "shard", "pearl"}) {
      Create(Kind::spr, "inv_" + item);
      Create(Kind::txt, "txt_inv_" + item + "_count", "inv_" + item);
      Set("txt_inv_" + item + "_count", {.text = "0/2"});
      std::string drop = "*Use('use_" + item + "')";
      Set("inv_" + item, {.res = "assets/shared/black"});
      Set("inv_" + item, {.drag = true, .event_dragdrop = drop.c_str()});
    }
  }

 private:
  static Zone Lining() {
    return {.name = "lining",
            .rows = {UseRow{.item = "shard",
                            .becomes = "pearl",
                            .needs = {"clk_hut_bell"},
                            .everywhere = {Give("shard", "spr_lining_shard")},
                            .outer = {Erase("spr_case_nail")},
                            .then = [] { Set("spr_hut_guest", {.alp = 0.5}); }},
                     PickRow{.item = "pearl", .needs = {"use_shard"}}}};
  }
  static Zone Case() {
    return {.name = "case",
            .rows = {Coin{.number = 1, .from_afar = ""}, Lining(), Idlers{{"spr_case_nail"}},
                     Ambience{.sound = "waterfall_tin_env", .until = "use_tongs"},
                     PiecesRow{.pieces = {{.item = "tongs"}, {.item = "eye", .needs = {"get_eye1", "get_eye2"}}},
                               .play = OneSecond,
                               .room = {Erase("spr_hut_lid")}}}};
  }
  RoomTable Table() override {
    return {.from = "shore",
            .rows = {Ambience{"shore_env"}, PickRow{.item = "tongs", .play = OneSecond, .flies_first = true},
                     PickRow{.item = "eye1", .counts_as = "eye"}, PickRow{.item = "eye2", .counts_as = "eye"},
                     PickRow{"shard"}, ClickRow{.name = "bell", .needs = {"get_tongs"}}, Case(),
                     Zone{.name = "nook", .rows = {Coin{.number = 2, .from_afar = ""}}},
                     Zone{.name = "beam", .rows = {PetRow{.number = 1, .by_cat{}, .by_hand{.play = OneSecond}}}},
                     CutScene{.name = "guest",
                              .needs = {"use_tongs", "use_eye"},
                              .watch = Watches({.camera = {{.shift = {-50, -50}, .until = 5}},
                                                .sound = "intro",
                                                .cues = {{4, [] { Delete("gzz_hut_nook"); }}}}),
                              .room = {Erase("spr_hut_guest")}}}};
  }
};
const ModuleClass<Hut> hut("levels/hut/rm_hut/rm_hut");

const LevelModule level("hut", [](std::string_view parameter) {
  std::vector<ProgressRow> story;
  for (auto event :
       {"opn_hut", "get_tongs", "get_eye1", "get_eye2", "get_shard", "clk_hut_bell", "use_shard", "get_pearl",
        "use_tongs", "use_eye", "see_guest", "use_pet1", "get_collect2_obj_1", "get_collect2_obj_2"})
    story.push_back({event, "rm_hut"});
  StartChapter(
      {.level = "hut", .progress_type = "std", .start_room = "rm_hut", .room_names = {"rm_hut"}, .progress = story},
      parameter);
});

bool IsHeard(std::string sound) {
  return std::ranges::any_of(GetAudio("env"), [&](auto& path) { return path.ends_with(sound); });
}

class HutRows : public Game {
 protected:
  void StartAt(std::string event) { StartAnew("hut", event, "advanced"); }
};

TEST_F(HutRows, TakeSlowlyAndCountTogether) {
  StartAt("");
  EXPECT_EQ(HintRows()["opn_hut"].use_place, "grm_shore_hut");
  EXPECT_EQ(Play({"press spr_hut_tongs", "wait 0.5", "items"}), "inv_tongs");  // it flies at once, and the rest follows
  EXPECT_FALSE(IsEventDone("get_tongs"));
  Calmly({"wait 0", "press spr_hut_eye1", "press spr_hut_eye2"});
  for (int loads : {0, 1}) {
    if (loads) Restart();
    EXPECT_EQ(Play({"items"}), "inv_tongs inv_eye");
    EXPECT_EQ(Get("txt_inv_eye_count").text, "2/2");
  }
}

TEST_F(HutRows, AZoneInAZoneIsReachedByTheItemAndUsedUpAlone) {
  StartAt("use_shard");
  EXPECT_EQ(HintRows()["use_shard"].zz_gate, "gzz_hut_case");
  EXPECT_EQ(HintRows()["use_shard"].subzz_gate, "gzz_case_lining");
  Calmly({"drag inv_shard gzz_hut_case", "drag inv_shard gzz_case_lining", "drag inv_shard obj_lining_use_shard"});
  EXPECT_EQ(Play({"items"}), "inv_tongs inv_eye inv_shard inv_pearl");  // it came back, and as another
  EXPECT_EQ(Get("spr_hut_guest").alp, 0.5);
  EXPECT_EQ(Play({"zones"}), "zz_case");
  SameAfterLoad({"zz_case"}, "the lining", [&] { Calmly({"press gzz_hut_case"}); });
  EXPECT_FALSE(Exists("gzz_case_lining") || Exists("spr_case_nail"));
  EXPECT_EQ(Play({"items"}), "inv_tongs inv_eye inv_shard inv_pearl");
}

// Whoever reaches for the close button closes this zone or none. The next one's button is at the same place.
TEST_F(HutRows, AZoneThatIsUsedUpClosesAMomentLater) {
  struct {
    const char* when;
    std::string wait, zones;
  } const PRESSES[] = {
      {"before it closes", "wait 0.3", "zz_case"},
      {"as it closes", "wait 0.6", "zz_case"},
      {"when it has gone", "wait 1.4", "zz_case"},
      {"later", "wait 1.6", ""},
  };
  for (auto& press : PRESSES) {
    StartAt("get_pearl");
    Calmly({"press gzz_hut_case", "press gzz_case_lining", "hover obj_int_frame_subroom_button_zz_lining"});
    Point button = PointerPosition();
    Play({"press spr_lining_pearl"});
    EXPECT_FALSE(Exists("gzz_case_lining"));
    Play({press.wait});
    Command("press " + NumberText(button.x) + " " + NumberText(button.y));
    EXPECT_EQ(Play({"wait 2", "zones"}), press.zones) << press.when;
  }
}

TEST_F(HutRows, NoGateOpensForAnItemThatComesTooEarly) {
  StartAt("clk_hut_bell");
  Calmly({"drag inv_shard gzz_hut_case"});
  EXPECT_FALSE(IsInSubRoom());
  Calmly({"press gzz_hut_case", "drag inv_shard gzz_case_lining"});
  EXPECT_EQ(Play({"zones"}), "zz_case");
}

TEST_F(HutRows, TheLastPieceOpensAndTheSceneWaitsForTheZoneToClose) {
  for (auto [first, last] : {std::pair{"tongs", "eye"}, {"eye", "tongs"}}) {
    auto use = [](std::string item) { return "drag inv_" + item + " obj_case_use_" + item; };
    StartAt("use_tongs");
    Calmly({"press gzz_hut_case"});
    EXPECT_TRUE(IsHeard("waterfall_tin_env"));
    Calmly({use(first)});
    EXPECT_TRUE(Exists("spr_hut_lid"));
    Calmly({use(last), "wait 6"});
    EXPECT_FALSE(Exists("spr_hut_lid"));
    EXPECT_FALSE(IsHeard("waterfall_tin_env"));
    EXPECT_TRUE(IsHeard("shore_env"));
    EXPECT_EQ(Play({"zones"}), "zz_case");  // its coin keeps it
    EXPECT_FALSE(IsEventDone("see_guest"));
    Play({"press spr_case_collect", "until event see_guest = done 12"});
    EXPECT_FALSE(Exists("gzz_hut_case") || Exists("spr_hut_guest"));
  }
}

TEST_F(HutRows, APieceLetGoOnItsNeighboursPlaceIsRefused) {
  StartAt("use_tongs");
  Calmly({"press gzz_hut_case", "drag inv_eye obj_case_use_tongs"});
  EXPECT_FALSE(IsEventDone("use_eye")) << "its picture touches its own place, too";
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_others_place");
  SetArea("obj_case_use_tongs", {-132, -32, 264, 64});
  Calmly({"drag inv_eye obj_case_use_tongs"});
  EXPECT_TRUE(IsEventDone("use_eye")) << "its own place lies in the other";
}

TEST_F(HutRows, ASceneThatWasCutOffComesAgainAndASkipDropsItsCues) {
  StartAt("see_guest");
  Play({"wait 1"});
  Restart();
  Play({"wait 1", "press obj_int_dialog_video_skip", "wait 6"});
  EXPECT_TRUE(IsEventDone("see_guest"));
  EXPECT_TRUE(Exists("gzz_hut_nook"));
  EXPECT_EQ(Get("rm_hut").scale_x, 1);
}

TEST_F(HutRows, WhatIsTrueOnlyLaterIsSilentUntilThen) {
  for (int loads : {0, 1}) {
    StartAt("get_eye1");  // the tongs are taken
    EXPECT_FALSE(Get("bbt_hut_eyes").input);
    Calmly({"press spr_hut_eye1"});
    EXPECT_FALSE(Get("bbt_hut_eyes").input);
    Calmly({"press spr_hut_eye2"});
    if (loads) Restart();
    EXPECT_TRUE(Get("bbt_hut_eyes").input && Get("bbt_hut_eyes").active);
  }
}

TEST_F(HutRows, AZoneWithOnlyACoinGoesWithIt) {
  StartAt("");
  Calmly({"press gzz_hut_nook", "press spr_nook_collect"});
  EXPECT_FALSE(Exists("gzz_hut_nook"));
}

TEST_F(HutRows, WhatOnlyMovesInAZoneRestsWhenEffectsAreReduced) {
  StartAt("");
  ReduceEffects();
  UpdatePerformanceMode();
  Calmly({"press gzz_hut_case"});
  EXPECT_FALSE(Get("spr_case_nail").active);
}

TEST_F(HutRows, ACloseUpShowsTheRoomBehindItAsItIsByNow) {
  StartAt("");
  for (bool taken : {false, true}) {
    if (taken) Calmly({"press spr_hut_tongs"});
    Calmly({"press gzz_hut_nook"});
    EXPECT_EQ(Get("spr_hut_tongs_behind_nook").visible, !taken);
    Calmly({"press obj_int_frame_subroom_button_zz_nook"});
  }
}

TEST_F(HutRows, TheCatsJobIsDoneByTheCatOrByHand) {
  StartAt("use_pet1");
  Calmly({"press gzz_hut_beam"});
  EXPECT_FALSE(Get("obj_beam_use_pet").input);
  Calmly({"press obj_beam_clk_pet"});
  EXPECT_FALSE(Exists("gzz_hut_beam"));

  StartAt("use_pet1");
  EventRecord("get_pet")["choice"] = true;
  Restart();
  PetAdd("cat", "normal");
  PetInput(true);
  Calmly({"press gzz_hut_beam", "press obj_beam_use_pet"});
  EXPECT_FALSE(IsEventDone("use_pet1"));
  Calmly({"press obj_cat_clk_normal", "press obj_beam_use_pet", "wait 2"});
  EXPECT_FALSE(Exists("gzz_hut_beam"));
}

TEST_F(HutRows, NothingHappensTooEarlyOrInTheWrongPlace) {
  struct Try {
    std::string from, event;
    std::vector<std::string> commands;
  };
  for (const Try& wrong : std::vector<Try>{
           {"", "clk_hut_bell", {"press obj_hut_clk_bell"}},
           {"get_eye2", "use_eye", {"press gzz_hut_case", "drag inv_eye obj_case_use_eye"}},
           {"use_shard", "get_pearl", {"press gzz_hut_case", "press gzz_case_lining", "press spr_lining_pearl"}},
           {"use_shard",
            "use_tongs",
            {"press gzz_hut_case", "press gzz_case_lining", "drag inv_tongs obj_lining_use_shard"}},
           {"clk_hut_bell",
            "use_shard",
            {"press gzz_hut_case", "press gzz_case_lining", "drag inv_shard obj_lining_use_shard"}},
       }) {
    StartAt(wrong.from);
    std::string bar = Play({"items"});
    Calmly(wrong.commands);
    EXPECT_FALSE(IsEventDone(wrong.event)) << wrong.event;
    EXPECT_EQ(Play({"items"}), bar) << wrong.event;
  }
}
}  // namespace
