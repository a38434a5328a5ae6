// The baker, on a few small drawings of its own.
#include <SDL_image.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/data/paths.hpp"
#include "platform/screen/baked.hpp"

namespace {
namespace fs = std::filesystem;

// The eye is at the origin: what is 200 away shows at half its size. The wall glows, so no shadow lies on it.
const std::string SPACE = R"(<space eye="0 0 0" look="0 0 800" lens="100">
  <sun from="1 1 -3" color="#fff" halo="0"/>
  <box at="0 -500 900" size="3000 1000 10" color="#468" glow="1"/>
  <box id="crate" class="cut" at="100 20 200" size="40 40 2" color="#f40"/>
  <box id="far_crate" class="cut" at="100 -100 400" size="40 40 2" color="#f40"/>
  <g id="door" class="cut" poses="3" at="-120 -80 200; -120 0 200" roll="0; 90"><box size="20 60 2" color="#fc0"/></g>
</space>)";

class Baker : public testing::Test {
 protected:
  void SetUp() override { fs::create_directories(project_ / "place"); }
  void TearDown() override {
    SetBakedFolder(real_);
    ForgetBakedPlaces();
    fs::remove_all(project_);
  }

  void Draw(const std::string& name, const std::string& body) {
    std::ofstream(project_ / "place" / (name + ".svg"))
        << R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100" viewBox="0 0 200 100">)" << body
        << "</svg>";
  }

  // Answers all that it says.
  std::string Bake(const std::string& options = "") {
    std::string command = options + " PROJECT='" + project_.string() + "' TOOLS='" + real_ + "art/.work/tool' '" +
                          RootFile("art/bake.sh") + "' '" + art_.string() + "' > '" + log_.string() + "' 2>&1";
    good_ = std::system(command.c_str()) == 0;
    SetBakedFolder(art_.parent_path());
    ForgetBakedPlaces();
    return ReadFile(log_);
  }

  // How many pixels are clearly not the same.
  int Difference(const std::string& one, const std::string& other) {
    auto a = Pixels(one), b = Pixels(other);
    int count = 0;
    for (size_t i = 0; i < a.size(); i += 4)
      count += std::abs(a[i] - b.at(i)) + std::abs(a[i + 1] - b.at(i + 1)) + std::abs(a[i + 2] - b.at(i + 2)) > 40;
    return count;
  }

  std::vector<Uint8> Pixels(const std::string& name) {
    SDL_Surface* read = IMG_Load((art_ / (name + ".png")).c_str());
    if (!read) throw std::runtime_error("no picture " + name);
    SDL_Surface* rgba = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
    auto* first = static_cast<Uint8*>(rgba->pixels);
    std::vector<Uint8> pixels(first, first + rgba->pitch * rgba->h);
    SDL_FreeSurface(read), SDL_FreeSurface(rgba);
    return pixels;
  }

  std::string real_ = BakedFile("");
  fs::path project_ = fs::temp_directory_path() / ("baker-" + std::to_string(getpid()));
  fs::path art_ = project_ / "build/art", log_ = project_ / "log";
  bool good_ = false;
};
}  // namespace

TEST_F(Baker, SolidsAndTheirPosesLieWhereTheEyeSeesThem) {
  Draw("room", SPACE);
  std::string log = Bake();
  ASSERT_TRUE(good_) << log;
  const std::pair<std::string, Rect> MIDDLE_AND_SIZE[] = {
      {"crate", {50, -20, 20, 20}},     {"far_crate", {25, 20, 10, 10}}, {"door", {-60, 25, 10, 30}},
      {"door-1", {-49.4, 9.4, 28, 28}}, {"door-2", {-45, 0, 30, 10}},
  };
  for (auto& [id, seen] : MIDDLE_AND_SIZE) {
    SCOPED_TRACE(id);
    const Baked* cut = FindBaked("place/" + id);
    ASSERT_TRUE(cut);
    EXPECT_NEAR(cut->centre.x, seen.x, 2);
    EXPECT_NEAR(cut->centre.y, seen.y, 2);
    EXPECT_NEAR(cut->size.w, seen.w + 1, 2);  // its edge is soft
    EXPECT_NEAR(cut->size.h, seen.h + 1, 2);
  }
}

TEST_F(Baker, APictureAndItsCutsTogetherAreTheWholeWithItsLightAndCover) {
  Draw("room", SPACE + R"(<circle id="ball" class="cut" cx="90" cy="40" r="16" fill="#fff"/>
    <rect x="90" y="10" width="25" height="50" fill="#0f0"/>
    <rect width="200" height="100" fill="#fa8" style="mix-blend-mode:multiply"/>)");
  Draw("together", R"(<xi:include href="room.svg" baked="1" with="crate far_crate door ball"/>)");
  Bake();
  Bake("WHOLE=1");
  EXPECT_GT(Difference("place/room", "look/place/room"), 1000);
  EXPECT_LT(Difference("place/together", "look/place/room"), 20);
}

TEST_F(Baker, BakesWhatHasChangedButNoKitAndGoesOnAfterAFault) {
  Draw("kit", R"(<defs><rect id="red" width="9" height="9" fill="red"/><g id="other"/></defs>)");
  Draw("red", R"(<xi:include href="kit.svg"/><use href="#red"/>)");
  Draw("other", R"(<xi:include href="kit.svg"/><use href="#other"/>)");
  Draw("broken", R"(<use href="#nothing"/>)");
  EXPECT_NE(Bake().find("place/broken.svg: there is no nothing"), std::string::npos);
  EXPECT_FALSE(good_);
  EXPECT_EQ(ReadFile(art_ / "unbaked.txt"), "place/broken\tfaulty\n");
  EXPECT_FALSE(FindBaked("place/kit"));

  Draw("kit", R"(<defs><rect id="red" width="9" height="9" fill="pink"/><g id="other"/></defs>)");
  std::string log = Bake();
  EXPECT_NE(log.find("place/red "), std::string::npos) << log;
  EXPECT_EQ(log.find("place/other "), std::string::npos) << log;
}
