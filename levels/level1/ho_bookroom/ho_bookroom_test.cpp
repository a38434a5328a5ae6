// Reads the Book of Prisoners, impatiently and with a break.
#include "tests/replayed_search.hpp"

namespace {
// Replays a search of the book and checks when each page's list appears: it stays hidden while the
// page is read, comes early if the player presses to cut the reading short, and after coming back
// has to wait until the page is read anew.
class BookRoom : public ReplayedSearch {
 protected:
  static bool ListIsShown(int page) {
    // A list counts as shown only at full opacity, so one still fading in gives false.
    return Get("obj_bookroom_taskpanel_page" + std::to_string(page) + "_tasks").alp == 1;
  }
  void Find(std::vector<std::string> things) {
    for (auto& thing : things) Play({"press spr_bookroom_" + thing});
  }
};

TEST_F(BookRoom, AQuickEyeFindsEverythingBeforeTheReaderEnds) {
  Enter("bookroom");
  EXPECT_FALSE(Takes("key")) << "it is on the next page";
  Find({"book", "crystal", "vial", "spider"});
  Play({"wait 7"});
  EXPECT_FALSE(ListIsShown(2)) << "the next page is still read";
  Play({"press 512 100", "wait 1"});
  EXPECT_TRUE(ListIsShown(2)) << "the player heard enough";
  Find({"key", "pen", "bag", "fish"});

  ComeBack();  // while the leaf turns
  EXPECT_FALSE(Exists("obj_bookroom_page2"));
  EXPECT_FALSE(ListIsShown(3)) << "the page is read again";
  Play({"wait 6"});
  EXPECT_TRUE(ListIsShown(3));
  Find({"butterfly", "elephant", "horseshoe", "signboard"});
  Play({"wait 2.3", "press spr_bookroom_prisonersign"});
  ExpectWon();
}
}  // namespace
