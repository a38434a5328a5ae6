// What the walk through the chapter leaves out at the creek.
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "tests/presses.hpp"

namespace {
using Creek = Game;

// The net is used first without the cover: the text must be the wrong one and the net must stay in
// the bar. The cover alone gives no jar; the second use of the net does, with no press on the jar
// itself.
TEST_F(Creek, FirefliesLeaveAJarThatWasNotCoveredFirst) {
  const std::string NET = "scoopnetforinsects", SWARM = "obj_fireflies_use_scoopnetforinsects";
  Start("levelext", "use_cover", "advanced");
  Play({"press gzz_hutinwoods_fireflies"});
  UseItem(NET, SWARM);
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_fireflies_use_scoopnetforinsects_wrong");
  EXPECT_TRUE(IsInBar("inv_scoopnetforinsects"));
  UseItem("cover", "obj_fireflies_use_cover");
  EXPECT_FALSE(IsInBar("inv_jaroffireflies"));
  UseItem(NET, SWARM);
  EXPECT_TRUE(IsInBar("inv_jaroffireflies"));
}

// Counts the ambient sounds: none after the chase, one after a restart, two at the fireflies and
// one again on closing. That last one is not the sound from before, because HearFrogs plays
// hutinwoods_env while the room's own row plays foresthut_env.
TEST_F(Creek, IsSilentAfterTheChaseAndHearsTheFirefliesAlone) {
  Start("levelext", "see_chasingcalum", "advanced");
  Play({"wait 1", "press obj_int_dialog_video_skip", "until event see_chasingcalum = done 3"});
  EXPECT_EQ(GetAudio("env").size(), 0u);
  Restart();
  Play({"wait 1"});
  EXPECT_EQ(GetAudio("env").size(), 1u);
  std::string creek = GetAudio("env").at(0);
  Calmly({"press gzz_hutinwoods_fireflies"});
  EXPECT_EQ(GetAudio("env").size(), 2u);
  EXPECT_EQ(std::ranges::count(GetAudio("env"), creek), 0);
  Play({"key 166", "wait 1"});
  EXPECT_EQ(GetAudio("env").size(), 1u);
  EXPECT_NE(GetAudio("env").at(0), creek) << "the frogs stay in the ear";
}

// Nothing is pressed here: with the ring already won, the scene has to open the zone and run by
// itself.
TEST_F(Creek, AnUnlockedChestIsShownAlsoAfterABreak) {
  Start("levelext", "see_chest_open", "advanced");
  Play({"until event see_chest_open = done 6"});
}
}  // namespace
