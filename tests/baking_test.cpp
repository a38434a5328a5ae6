// The game beside a baker that has not finished, and how long it keeps pictures.
#include <SDL_image.h>
#include <fcntl.h>
#include <sys/file.h>

#include <fstream>
#include <thread>

#include "levels/common/ways/bonus_room.hpp"
#include "platform/screen/baked.hpp"
#include "platform/screen/picture.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"
#include "tests/true_art.hpp"

namespace {
namespace fs = std::filesystem;
const std::string GROTTO = "levels/level1/ho_darkgrotto/ho_darkgrotto", HUT = "levels/level1/rm_foresthut/rm_foresthut",
                  DRAWER = "levels/menu/rm_collectibles2/rm_collectibles2";

// All is baked but the grotto, the hut and the drawer of coins.
class HalfBaked : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    fs::create_directories(art_ / ".work");
    for (auto top : {"cursors", "interface", "levels", "shared"}) fs::create_symlink(real_ / "art" / top, art_ / top);
    fs::create_symlink(real_ / "sound", art_.parent_path() / "sound");
    std::ifstream all(real_ / "art/index.tsv");
    std::ofstream index(art_ / "index.tsv");
    for (std::string line; std::getline(all, line);)
      if (!line.starts_with(GROTTO) && !line.starts_with(DRAWER)) index << line << '\n';
    std::ofstream(art_ / "unbaked.txt") << HUT << "\tdue\n" << GROTTO << "\tdue\n" << DRAWER << "\tdue\n";
    SetBakedFolder(art_.parent_path());
    ForgetBakedPlaces();
  }
  void TearDown() override {
    Game::TearDown();
    SetBakedFolder(real_);
    ForgetBakedPlaces();
    fs::remove_all(art_.parent_path());
  }

  // It goes on when the list of wishes begins so, and never gets to the hut.
  std::jthread Baker(std::string wishes) {
    int lock = open((art_ / ".work/running").c_str(), O_CREAT | O_RDWR, 0666);
    flock(lock, LOCK_SH);
    return std::jthread([this, lock, wishes](std::stop_token stop) {
      for (bool done = false; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(10))) {
        if (done || !ReadFile(art_ / "wanted.txt").starts_with(wishes)) continue;
        fs::copy(real_ / "art/index.tsv", art_, fs::copy_options::overwrite_existing);
        std::ofstream(art_ / "next.txt") << HUT << "\tdue\n";
        fs::rename(art_ / "next.txt", art_ / "unbaked.txt");
        done = true;
      }
      close(lock);
    });
  }

  fs::path real_ = BakedFile(""), art_ = fs::temp_directory_path() / ("half-baked-" + std::to_string(getpid())) / "art";
};

// What the pointer reaches at every few steps, and where the scene's objects stand.
std::vector<std::string> FeltAndPlaced(const std::string& scene) {
  std::vector<std::string> all;
  for (int y = 5; y < 768; y += 9)
    for (int x = -165; x < 1195; x += 9) all.push_back(ReachedObject({double(x), double(y)}));
  for (auto& object : Children(scene)) all.push_back(object + PoseOf(Get(object)));
  return all;
}

// How far the colours of two shots lie apart, of 255 and on the average, when one is laid over the other.
double Unlikeness(const fs::path& one, const fs::path& other) {
  using Shot = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
  Shot a(IMG_Load(one.c_str()), SDL_FreeSurface), b(IMG_Load(other.c_str()), SDL_FreeSurface);
  auto at = [](const Shot& shot, double x, double y) {
    return static_cast<Uint8*>(shot->pixels) + int(y * shot->h) * shot->pitch + 4 * int(x * shot->w);
  };
  double sum = 0;
  constexpr int STEPS = 300;
  for (int i = 0; i < STEPS * STEPS; ++i)
    for (int colour = 0; colour < 3; ++colour) {
      double x = (i % STEPS + 0.5) / STEPS, y = (i / STEPS + 0.5) / STEPS;
      sum += std::abs(at(a, x, y)[colour] - at(b, x, y)[colour]);
    }
  return sum / (3 * STEPS * STEPS);
}

bool IsLoaded(const std::string& folder) {
  bool loaded = false;
  ForEachPicture([&](Picture& picture) { loaded |= picture.placed && picture.path.starts_with("assets/" + folder); });
  return loaded;
}
}  // namespace

TEST_F(HalfBaked, APlaceIsWaitedForWhenItIsEnteredAndThenIsWhole) {
  auto baker = Baker(GROTTO + "\n" + GROTTO);
  Start("level1", "opn_darkgrotto");
  EXPECT_EQ(Play({"room"}), "rm_shore");
  EXPECT_EQ(ReadFile(art_ / "wanted.txt").substr(0, GROTTO.size()), GROTTO) << "the story comes to it next";
  GotoRoom("ho_darkgrotto");
  EXPECT_EQ(Play({"wait 3", "room"}), "ho_darkgrotto");
  int pictures = 0;
  for (auto& name : Children("ho_darkgrotto"))
    if (const Baked* baked = FindBaked("levels/level1/ho_darkgrotto/" + name)) {
      EXPECT_EQ(Get(name).res, baked->path);
      ++pictures;
    }
  EXPECT_GT(pictures, 0);
}

TEST_F(HalfBaked, ARoomBehindTheMenuIsNotWaitedForUntilItIsEntered) {
  auto baker = Baker(DRAWER);
  Start("level1", "opn_darkgrotto");
  EnterBonusRm("rm_collectibles2");
  EXPECT_EQ(Get("spr_collectibles_2_collect1").res, "assets/" + DRAWER + "/spr_collectibles_2_collect1");
  EXPECT_EQ(Play({"wait 1", "press obj_collectibles2_btn_exit", "wait 1", "room"}), "rm_shore");
}

TEST_F(HalfBaked, WithoutABakerTheRunSaysWhatIsMissing) {
  Start("level1", "opn_darkgrotto");
  testing::internal::CaptureStderr();
  GotoRoom("ho_darkgrotto");
  std::string log = testing::internal::GetCapturedStderr();
  EXPECT_TRUE(log.starts_with("not baked (art/bake.sh does it): " + GROTTO + "\n")) << log;
}

using Pictures = Game;

TEST_F(Pictures, OfAFilmGoAtItsEndAndOfARoomAMinuteAfterItWasLeft) {
  const std::string FILM = "levels/level1/rm_shore/vid_shore_intro/", SHORE = "levels/level1/rm_shore/rm_shore";
  Start("level1");
  std::string shot = "shot " + (folder_ / "shot.png").string();
  Play({"wait 4", shot});
  EXPECT_TRUE(IsLoaded(FILM));
  Start("level1", "opn_darkgrotto");
  Play({shot});
  EXPECT_FALSE(IsLoaded(FILM));
  GotoRoom("ho_darkgrotto");
  Play({"wait 30", shot});
  EXPECT_TRUE(IsLoaded(SHORE));
  Play({"wait 40", shot});
  EXPECT_FALSE(FindPicture("assets/" + SHORE)->placed);
  EXPECT_TRUE(IsLoaded(GROTTO));
}

TEST_F(Pictures, OnALargerScreenOnlyTheDrawingTakesLargerPictures) {
  TrueArt art("larger-pictures", {"mg_figured", "zz_figurines"});
  fs::remove_all(BakedFile("art-1920"));  // of the last time
  auto look_at = [this](const std::string& place) {
    bool is_zone = place.starts_with("zz_");
    for (std::string room : {"rm_corridor", is_zone ? "rm_tower" : place.c_str()}) {
      GotoRoom(room);
      Play({"wait 3"});
    }
    if (is_zone) EnterZone(place);
    Play({"wait 3"});
  };
  Start("level1", "win_figured", "advanced");
  for (std::string place : {"mg_figured", "zz_figurines"}) {
    look_at(place);
    auto usual = FeltAndPlaced(place);
    ASSERT_TRUE(SaveScreenshot(folder_ / "stretched.png", 1920) && SaveScreenshot(folder_ / "usual.png"));
    std::string bake = "TOOLS=" + BakedFile("art/.work/tool") + " ZOOM=1920/1366 " + RootFile("art/bake.sh") + " " +
                       BakedFile("art-1920") + " " + place + ".svg > /dev/null";
    ASSERT_EQ(std::system(bake.c_str()), 0);
    look_at(place);
    ASSERT_TRUE(SaveScreenshot(folder_ / "large.png", 1920) && SaveScreenshot(folder_ / "again.png"));
    EXPECT_EQ(FeltAndPlaced(place), usual);
    double moved = Unlikeness(folder_ / "again.png", folder_ / "usual.png"),
           sharper = Unlikeness(folder_ / "large.png", folder_ / "stretched.png");
    EXPECT_LT(moved, 3);
    EXPECT_GT(sharper, 2 * moved) << place << " wasn't taken";
    EXPECT_LT(sharper, 4) << "something stands elsewhere, or is missing, in " << place;
  }
}
