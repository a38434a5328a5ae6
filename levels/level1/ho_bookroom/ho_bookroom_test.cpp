// Reads the Book of Prisoners, impatiently and with a break.
#include "tests/presses.hpp"

namespace {
class BookRoom : public Game {
 protected:
  bool Takes(const std::string& thing) { return TakesPress("spr_bookroom_" + thing); }
  void Find(std::vector<std::string> things) {
    for (auto& thing : things) Play({"press spr_bookroom_" + thing});
  }
};

TEST_F(BookRoom, EachPageIsReadAndThenSearched) {
  Start("levelscr", "opn_bookroom_scr", "advanced");
  Play({"wait 2"});
  EXPECT_FALSE(Takes("book")) << "the page is being read";
  Play({"press obj_bookroom_clk_voice", "wait 1"});
  EXPECT_FALSE(Takes("key")) << "it is on the next page";
  Find({"book", "crystal", "vial", "spider"});
  Play({"wait 10"});
  Find({"key", "pen", "bag", "fish"});

  Restart();  // while the leaf turns
  Play({"wait 2"});
  EXPECT_FALSE(Exists("obj_bookroom_page2"));
  EXPECT_FALSE(Takes("elephant")) << "the page is read again";
  Play({"wait 6"});
  Find({"butterfly", "elephant", "horseshoe", "signboard"});
  Play({"wait 2.3", "press spr_bookroom_prisonersign", "until room = rm_mysteryroom 3"});
}
}  // namespace
