// What the shelf opens, in the game and on the desktop.
#include <fstream>
#include <thread>

#include "tests/behind_menu.hpp"

namespace {
using MoreGames = BehindMenu;

TEST_F(MoreGames, TheBackKeyClosesTheCoverAndThenTheRoom) {
  ToMenu();
  Enter("rm_moregames");
  EXPECT_EQ(Play({"press obj_moregames_game_kxz", "wait 1", "zones"}), "zz_kxz");
  EXPECT_EQ(Play({"key 166", "wait 1", "room"}), "rm_moregames");
  EXPECT_EQ(Play({"key 166", "wait 1", "room"}), "rm_menu");
}

TEST_F(MoreGames, OnlyAWebAddressReachesTheBrowserAndAsItIs) {
  ToMenu();
  Enter("rm_moregames");
  auto browser = folder_ / "xdg-open", opened = folder_ / "opened";
  std::ofstream(browser) << "#!/bin/sh\necho \"$1\" >> " << opened << "\n";
  std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
  Variable path("PATH", folder_);
  for (auto* address : {"", "file:///etc/passwd"}) {
    Configure("store.kx", address);
    Play({"press btn_moregames_button_kx", "wait 1"});
    EXPECT_EQ(Box(), "nopage");
    Play({"key 166", "wait 1"});
  }
  Configure("platform", "mac");
  Configure("store.kx.mac", "https://example.org/$HOME;x");
  Play({"press btn_moregames_button_kx", "wait 1"});
  for (int i = 0; i < 500 && ReadFile(opened).empty(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_EQ(ReadFile(opened), "https://example.org/$HOME;x\n");
}
}  // namespace
