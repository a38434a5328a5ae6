// What is heard in the burning castle.
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "tests/presses.hpp"

namespace {
class BurningCastle : public Game {
 protected:
  static std::string Heard() {
    std::string names;
    for (auto& path : GetAudio("env")) names += path.substr(path.rfind("aud_") + 4) + " ";
    return names;
  }
};

TEST_F(BurningCastle, IsSilentAfterTheCrashAndNeverLetsTheFountainSoundTwice) {
  Start("level3", "see_collapse", "advanced");
  Calmly({"press obj_int_dialog_video_skip"});
  EXPECT_EQ(Heard(), "");
  Play({"wait 2", "press obj_int_dialog_task", "wait 1", "press gzz_castleonfire_fountain", "wait 1"});
  EXPECT_EQ(Heard(), "castleonfire_env fountain_env ");
  Play({"key 166", "wait 1"});
  EXPECT_EQ(Heard(), "castleonfire_env ");
  LetHappen("use_firebrand");
  Play({"wait 9"});
  EXPECT_TRUE(IsEventDone("see_explosion1"));
  EXPECT_EQ(Heard(), "castleonfire_env ");
  Restart();
  EXPECT_EQ(Heard(), "castleonfire_env fountain_rm_env ");
}
}  // namespace
