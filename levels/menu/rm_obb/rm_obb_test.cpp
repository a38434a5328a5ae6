// A phone that has, or still lacks, the rest of the game's files.
#include "tests/behind_menu.hpp"

namespace {
using Expansion = BehindMenu;

const std::pair<std::string, bool> ANSWERS[] = {{"ready", false}, {"", false}, {"download", true}, {"error", true}};

TEST_F(Expansion, TheStartGoesNoFurtherWithoutTheFiles) {
  Configure("platform", "android");
  for (auto& [answer, waits] : ANSWERS) {
    Configure("device.expansion", answer);
    Start("");
    EXPECT_EQ(Play({"key 166", "room"}), waits ? "" : "rm_intro") << answer;
    EXPECT_EQ(Get("spr_common_loading").visible, waits);
  }
}

TEST_F(Expansion, ItsRoomFollowsTheDownloadAndLeadsToTheIntro) {
  Configure("platform", "android");
  for (auto& [answer, waits] : ANSWERS) {
    SCOPED_TRACE(answer);
    Configure("device.expansion", "");
    ToMenu();
    size_t subscriptions = CountSubscriptions();
    Configure("device.expansion", answer);
    Enter("rm_obb");
    for (std::string cheats : {"0", "1"}) {
      Configure("cheats", cheats);
      Send("Event_ObbDownloadStateChanged", {{"stateCode", 4}, {"state", "downloading"}});
      EXPECT_EQ(Get("txt_obb_progress_download").text.empty(), !waits || cheats == "0");
    }
    EXPECT_EQ(GetCurrentRoom(), waits ? "rm_obb" : "rm_intro");
    Send("Event_ObbDownloadCompleted");
    EXPECT_EQ(Play({"wait 1", "room"}), "rm_intro");
    EXPECT_EQ(CountSubscriptions(), subscriptions);
  }
}
}  // namespace
