// A conversation in a level of its own: three phrases of one man in a room.
#include "levels/common/talk/character_dialog.hpp"

#include <fstream>

#include "platform/scene/scene_file.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "tests/game.hpp"

namespace {

const LevelModule level("talk", [](std::string_view) {
  WidgetsAdd({{InterfaceWidget_DialogCharacter, 8}, {InterfaceWidget_Lock, 20}});
  Create(Kind::obj, "rm_cellar");
  Create(Kind::obj, "dlg_cellar_guard");
  Create(Kind::obj, "obj_cellar_guard_characters", "dlg_cellar_guard");
  for (std::string pose : {"talk", "get"}) {
    Create(Kind::spr, "obj_cellar_guard_" + pose, "obj_cellar_guard_characters");
    Set("obj_cellar_guard_" + pose, {.alp = 0});
  }
  for (int i = 1; i <= 3; ++i) Create(Kind::vid, "vid_cellar_guard_" + std::to_string(i), "obj_cellar_guard_talk");
  GotoRoom("rm_cellar");
});

class Talk : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("talk");
    Settings loud;
    loud.volume_soundtrack = loud.volume_voice = loud.volume_env = 1;
    ChangeSettings(loud);
    DialogCharacterStart("guard",
                         {{.character = "talk", .func_start = [this] { said_ += "1"; }},
                          {.character = "talk", .func_start = [this] { said_ += "2"; }},
                          {.character = "get", .func_start = [this] { said_ += "3"; }}},
                         [this] { said_ += "."; });
    LetTimePass(1);
  }
  void Press() {
    Play({"press obj_int_dialog_character_input"});
    LetTimePass(1);
  }
  // In place of the one that is going on.
  void Begin(std::vector<Phrase> phrases, Callback end = {}, bool together = false) {
    DialogCharacterSkipClick();
    LetTimePass(0.4);
    DialogCharacterStart("guard", std::move(phrases), std::move(end), "", together);
  }
  std::string said_;
};

TEST_F(Talk, GoesOnAtEachPress) {
  EXPECT_EQ(Get("txt_int_dialog_character").text, "str_cellar_guard_1");
  EXPECT_EQ(Get("obj_cellar_guard_talk").alp, 1);
  Press();
  EXPECT_EQ(GetAudio("voc").back(), "assets/levels/common/audio/aud_guard_2_voc");
  Press();
  EXPECT_EQ(Get("txt_int_dialog_character").text, "str_cellar_guard_3");
  EXPECT_EQ(Get("obj_cellar_guard_talk").alp, 0);
  EXPECT_EQ(Get("obj_cellar_guard_get").alp, 1);
  EXPECT_EQ(said_, "123");
  Press();
  EXPECT_EQ(said_, "123.");
  EXPECT_EQ(Parent("dlg_cellar_guard"), "");
}

TEST_F(Talk, CanBeSkippedOnce) {
  EXPECT_EQ(ChannelVolume(Channel::soundtrack), 0.2);
  Settings changed = GetSettings();
  changed.volume_env = 0.5;
  ChangeSettings(changed);  // the options are open to the player meanwhile
  EXPECT_EQ(ChannelVolume(Channel::voice), 0.7) << "still quieter";
  changed.volume_voice = 0.1;
  ChangeSettings(changed);
  EXPECT_EQ(ChannelVolume(Channel::voice), 0.1) << "who hardly wants to hear it is obeyed at once";
  Press();
  Play({"press obj_int_dialog_character_skip"});
  Command("press obj_int_dialog_character_skip");  // a double click
  EXPECT_EQ(ChannelVolume(Channel::soundtrack), 1) << "at once";
  EXPECT_EQ(ChannelVolume(Channel::env), 0.5);
  LetTimePass(2);
  EXPECT_EQ(said_, "12.");
  VolumeFadingOff();
  EXPECT_EQ(ChannelVolume(Channel::env), 0.5) << "an end without a beginning changes nothing";
}

const std::string CHOICE = "spr_int_dialog_character_choise_";
const std::vector<Phrase> TWO_QUESTIONS = {{.character = "talk", .type = Phrase::question, .versions = {{2}, {3}}},
                                           {.type = Phrase::answer, .parent = 1},
                                           {.type = Phrase::answer, .parent = 1}};

TEST_F(Talk, GoesOnOrEndsWhenAllWasAsked) {
  for (int next : {0, 1, 4, 5})  // 0: what stands behind the answers
    for (std::string first : {"1", "2"}) {
      SCOPED_TRACE(std::to_string(next) + " " + first);
      auto phrases = TWO_QUESTIONS;
      phrases[0].next = next;
      phrases.emplace_back();
      Begin(phrases);
      LetTimePass(2.5);
      EXPECT_LE(DrawSize("txt_int_dialog_character_choise_1").w, 220);
      Play({"press " + CHOICE + first, "wait 3", "press " + CHOICE + "1", "wait 1"});
      EXPECT_EQ(Get("txt_int_dialog_character").text, first == "1" ? "str_cellar_guard_3" : "str_cellar_guard_2");
      Press();
      std::string last = next == 5 ? "" : "int_dialog_character_impl";
      EXPECT_EQ(Parent("dlg_cellar_guard"), last);
    }
}

TEST_F(Talk, ChoicesGoWithTheTalkThatIsSkipped) {
  for (double seconds : {1.0, 1.7, 2.5}) {  // on their way, sliding in, there
    Begin(TWO_QUESTIONS);
    LetTimePass(seconds);
    Begin({{.character = "talk"}});
    LetTimePass(2);
    EXPECT_NE(Command("press " + CHOICE + "1"), "ok") << seconds;
  }
}

TEST_F(Talk, TheSameManCanSpeakTwiceInARow) {
  Begin({{.character = "get"}}, [this] { DialogCharacterStart("guard", {{.character = "talk"}}); });
  LetTimePass(1);
  Press();
  EXPECT_EQ(Parent("dlg_cellar_guard"), "int_dialog_character_impl");
  EXPECT_EQ(Get("obj_cellar_guard_talk").alp, 1);
  EXPECT_EQ(Get("obj_cellar_guard_get").alp, 0);
}

TEST_F(Talk, AStepAtAPressHappensOnceAndLeadsOnItsOwnTalkAlone) {
  std::vector<Callback> steps;
  const std::vector<Phrase> OPENS_DOOR = {
      {.character = "talk", .func_fin = [&](Callback go_on) { steps.push_back(go_on); }}, {}};
  Begin(OPENS_DOOR);
  LetTimePass(1);
  Press();
  Press();
  ASSERT_EQ(steps.size(), 1);
  Begin(OPENS_DOOR);
  steps[0]();
  LetTimePass(1);
  EXPECT_EQ(Get("txt_int_dialog_character").text, "str_cellar_guard_1");
  Press();
  steps[1]();
  LetTimePass(1);
  EXPECT_EQ(Get("txt_int_dialog_character").text, "str_cellar_guard_2");
}

TEST_F(Talk, OfSeveralAllAreSeenAndWhoSpeaksStandsOut) {
  for (int talk = 0; talk < 2; ++talk) {
    Begin({{}, {.character = "talk"}, {.character = "get"}}, {}, true);
    LetTimePass(1);
    EXPECT_EQ(Get("obj_cellar_guard_get").alp, 1);
    for (std::string speaks : {"talk", "get"}) {
      Press();
      for (std::string person : {"talk", "get"}) {
        auto now = Get("obj_cellar_guard_" + person);
        EXPECT_EQ(now.alp, 1);
        EXPECT_EQ(now.scale_x, person == speaks ? 1.05 : 1);
        EXPECT_EQ(now.color_r, person == speaks ? 1 : 0.4);
      }
    }
  }
}

class Speaker : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("talk");
    std::ofstream(folder_ / "tower.xml") << R"(<scene><obj name="rm_tower"/>
    <obj name="dlg_tower_oldcouncellor" alp="0"><obj name="obj_tower_oldcouncellor_characters">
      <speaker name="tower_oldcouncellor_talk" who="marcus" mood="urgent"/>
    </obj></obj></scene>)";
    SceneFile(folder_ / "tower.xml", "tests").Build();
    GotoRoom("rm_tower");
    LetTimePass(2);
    DialogCharacterStart("oldcouncellor", {{.character = "talk"}, {}, {}});
  }
};

TEST_F(Speaker, MovesTheLipsAsLongAsThePhraseLasts) {
  auto seconds_of_speech = [] {
    double last = 0;
    for (double time = 0; time < 12; time += 0.05, LetTimePass(0.05))
      if (Get("spr_tower_oldcouncellor_talk_half").alp > 0) last = time;
    return last;
  };
  EXPECT_NEAR(seconds_of_speech(), 4.5, 1);
  Play({"press obj_int_dialog_character_input"});
  EXPECT_NEAR(seconds_of_speech(), 7.5, 1);  // nearly twice as many words
  Play({"press obj_int_dialog_character_input", "wait 1", "press obj_int_dialog_character_skip", "wait 0.2"});
  EXPECT_EQ(Get("spr_tower_oldcouncellor_talk_closed").alp, 0);
  EXPECT_NE(Get("spr_tower_oldcouncellor_talk_open").pos_x, 0) << "where it was drawn";
}

TEST_F(Speaker, ChangesHisGestureFromPhraseToPhrase) {
  for (bool second : {false, true, false}) {
    LetTimePass(1);
    EXPECT_EQ(Get("spr_tower_oldcouncellor_talk_bust").alp, !second);
    EXPECT_EQ(Get("spr_tower_oldcouncellor_talk_gesture").alp, second);
    Play({"press obj_int_dialog_character_input"});
  }
}

TEST_F(Talk, AnAttachedSceneStartsOnceWhenItIsSeen) {
  Play({"press obj_int_dialog_character_skip", "wait 1"});
  Create(Kind::obj, "obj_cellar_guard_mmg");
  std::vector<double> seen;
  DialogCharacterStart(
      "guard", {{.func_start = [&] { seen.push_back(Get("obj_cellar_guard_mmg").alp); }, .type = Phrase::attach}}, {});
  LetTimePass(1);
  EXPECT_EQ(seen, std::vector{1.0});
}

}  // namespace
