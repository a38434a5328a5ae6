// The game on other machines: what it tells a phone, what it makes of the answers, and what it writes to the log.
#include "shared/device.hpp"

#include "levels/common/ways/back_key.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/trace.hpp"
#include "shared/usage.hpp"
#include "tests/game.hpp"
#include "tests/logged.hpp"

namespace {
using Device = Game;

TEST_F(Device, OnlyAPhoneIsToldHowThePlayGoes) {
  auto play = [this] {
    Play({"press obj_int_button_hint_button", "wait 1", "press gzz_shore_thicket", "wait 1",
          "press spr_thicket_anchorsymbol", "wait 2", "press obj_int_button_guide"});
  };
  Start("level1", "get_anchorsymbol", "advanced");
  EXPECT_EQ(Logged("device: ", play), Lines{});
  Configure("platform", "android");
  Start("level1", "get_anchorsymbol", "advanced");
  EXPECT_EQ(Logged("device: usage ", play), (Lines{"19", "16 anchorsymbol", "16 fishnet", "17"}));
}

TEST_F(Device, APuzzleReportsEachThingOnceAndASkipCountsOnce) {
  Configure("platform", "ios");
  Start("level1", "get_anchorsymbol");
  auto report = [] {
    for (int twice = 0; twice < 2; ++twice) LogEvent("opn_carts", "open");
    LogEvent("win_carts", "close");
    NoteSkipPress();
    LogEvent("win_carts", "close", true);
    LogEvent("win_knot", "close", true);
  };
  EXPECT_EQ(Logged("device: usage ", report), (Lines{"5 mg_carts", "7 mg_carts", "6 mg_knot"}));
}

TEST_F(Device, ItsAnswersChooseLanguageZoomAndTheBottomStrip) {
  const struct {
    std::string platform, model, language, tablet, spoken;
    bool strip, zooms;
  } CASES[] = {
      {"pc", "iPhone X", "fr", "0", "en", false, true},
      {"ios", "iPhone X", "fr", "0", "fr", true, false},
      {"android", "", "it", "1", "en", false, true},
  };
  for (auto& test : CASES) {
    SCOPED_TRACE(test.platform);
    Configure("platform", test.platform);
    Configure("device.model", test.model);
    Configure("device.language", test.language);
    Configure("device.tablet", test.tablet);
    Start("level1", "get_anchorsymbol");
    EXPECT_EQ(ios_lang(), test.spoken);
    EXPECT_EQ(Exists("spr_bottom_background_ui"), test.strip);
    bool zooms = false;
    Subscription zoom("Command_Level_SetZoom", [&](const Value&) { zooms = true; });
    EnableZoom(true);
    EXPECT_EQ(zooms, test.zooms);
    EnableHoZoom("rm_shore", true);
    EXPECT_EQ(Get("rm_shore").canzoom, !IsPC());
  }
}

TEST_F(Device, TheBackKeyCanBeSwitchedOff) {
  Start("level1", "get_anchorsymbol", "advanced");
  for (bool on : {false, true}) {
    EnableAndroidBackButton(on);
    Play({"key 166", "wait 1"});
    EXPECT_EQ(WindowIsShown(), on);
  }
}

TEST(OtherScreen, PlacesAndScalesFollowItsSize) {
  Point away = CorrectCoordsTutorial({100, 700}, {1280, 960}), scale = CorrectInterfaceScale({1, 1}, {1600, 900});
  EXPECT_EQ(CorrectCoords({100, 700}, {1280, 960}).x, 125);
  EXPECT_EQ(std::pair(away.x, away.y), std::pair(75.0, 875.0));
  EXPECT_EQ(std::pair(scale.x, scale.y), std::pair(0.75, 1.0));
}

TEST_F(Device, TheLevelledLogIsForItsMakersAlone) {
  auto trace = [] {
    LogTrace("plain");
    LogTrace(LogLevel::info, "never");
    LogTrace(LogLevel::error, "bad");
  };
  Configure("cheats", "1");
  EXPECT_EQ(Logged("[ cmn.", trace), Lines{});
  Configure("editor", "1");
  EXPECT_EQ(Logged("[ cmn.", trace), (Lines{"UNKNOWN ] || plain", "ERROR ]   || bad"}));
}

TEST(TimedLog, WritesValuesInARowAndTablesIndented) {
  EXPECT_EQ(Logged(" coins", [] { cmn::LogTrace({"coins", 5}); }), Lines{"; 5; "});
  Value nested{{"cat", Value{{"name", "Salt"}}}};
  EXPECT_EQ(Logged("\t", [&] { cmn::LogTrace(Value::List(1, nested)); }), (Lines{"cat = table", "\tname = 'Salt'"}));
}

using Chapters = Game;

TEST_F(Chapters, StopTheStartWhereTheirStoryNamesWhatThereIsNot) {
  Start("level1");
  auto load = [](ProgressRow row) {
    Chapter chapter = GetChapter();
    chapter.progress.push_back(std::move(row));
    LevelLoad(std::move(chapter), "");
  };
  EXPECT_EXIT(load({"get_moon", "rm_shore", {"get_lampp"}}), testing::ExitedWithCode(2),
              "level1: get_moon names get_lampp; the nearest of its events is get_lamp");
  EXPECT_EXIT(load({"get_moon", "rm_shores"}), testing::ExitedWithCode(2), "the nearest of its room_names is rm_shore");
  auto coin = std::ranges::find(GetChapter().progress, "get_collect2_obj_1", &ProgressRow::event);
  coin->room = "rm_lighthouse";
  EXPECT_EXIT(LevelLoad(GetChapter(), ""), testing::ExitedWithCode(2),
              "get_collect2_obj_1 happens in rm_shore, but the story of level1 has it in 'rm_lighthouse'");
  coin->room = "rm_shore";
  GetChapter().progress.push_back({"get_moon", "rm_shore", {"use_ladder"}});
  EXPECT_EQ(Logged("Error: ", CheckPrgRules), Lines{"rule use_ladder does not exist"});
}
}  // namespace
