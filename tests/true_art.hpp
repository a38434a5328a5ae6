// The tests' pictures are coarse. One that looks closely has some drawings baked in their true size.
#pragma once
#include <set>

#include "platform/screen/baked.hpp"
#include "platform/screen/picture.hpp"
#include "tests/game.hpp"

class TrueArt {
 public:
  TrueArt(const std::string& name, const std::set<std::string>& drawings) {
    std::string out = coarse_ + name, bake = "'" + RootFile("tests/true_art.sh") + "' '" + coarse_ + "' '" + out + "'";
    for (auto& drawing : drawings) bake += " " + drawing + ".svg";
    EXPECT_EQ(std::system(bake.c_str()), 0);
    Take(out);
  }
  ~TrueArt() { Take(coarse_); }

 private:
  static void Take(const std::string& folder) {
    SetBakedFolder(folder);
    ForgetBakedPlaces();
    ForEachPicture([](Picture& picture) { picture.write || FindAgain(picture); });
  }

  std::string coarse_ = BakedFile("");
};
