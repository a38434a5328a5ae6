// What the mixer makes of the sounds: it is written to a file in place of being heard.
#include "platform/screen/sound.hpp"

#include <SDL.h>

#include <fstream>
#include <thread>

#include "tests/game.hpp"

namespace {
// How loud each twentieth of a second was, since something is heard.
std::vector<double> Levels(const std::string& file) {
  constexpr int TWENTIETH = 44100 / 20 * 2;
  std::vector<double> levels;
  std::ifstream heard(file);
  double power = 0;
  int count = 0;
  for (int16_t sample; heard.read(reinterpret_cast<char*>(&sample), 2);) {
    power += sample * sample;
    if (++count % TWENTIETH != 0) continue;
    if (power > 0) levels.push_back(std::sqrt(power));
    power = 0;
  }
  return levels;
}

const std::string RIVER = "assets/levels/common/audio/aud_river_env",  // always equally loud
    SHORE = "assets/levels/common/audio/aud_shore_env";

class Sound : public testing::Test {
 protected:
  Sound() { OpenSound(true); }
  ~Sound() override {
    CloseSound();
    std::filesystem::remove(file_);
  }

  // All levels, when so many more have been heard.
  std::vector<double> Hear(size_t more) {
    auto levels = Levels(file_);
    for (size_t enough = levels.size() + more; levels.size() < enough; levels = Levels(file_)) {
      UpdateSound();
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    return levels;
  }

 private:
  std::string file_ = std::filesystem::temp_directory_path() / ("heard-" + std::to_string(getpid()));
  Variable driver_{"SDL_AUDIODRIVER", "disk"}, speaker_{"SDL_DISKAUDIOFILE", file_};
};

TEST_F(Sound, SinksSoftlyWithItsChannel) {
  PlaySound(Channel::env, RIVER, true);
  std::vector<double> levels;
  for (double volume : {0.8, 0.2}) {
    SetChannelVolume(Channel::env, volume);
    EXPECT_EQ(ChannelVolume(Channel::env), volume);
    levels = Hear(14);
  }
  EXPECT_LT(levels.back(), 0.4 * levels[5]);
  for (size_t i = 6; i < levels.size(); ++i) EXPECT_GT(levels[i], 0.55 * levels[i - 1]) << i;
}

TEST_F(Sound, ComesBackWithItsServerHoweverOftenThatGoes) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);  // as a window does
  PlaySound(Channel::env, RIVER, true);
  Hear(1);
  {
    Variable server("SDL_AUDIODRIVER", "gone");
    LoseSoundDevice();
    UpdateSound();
    PlaySound(Channel::sfx, RIVER);  // it is in memory
    EndSound(RIVER);
    PlaySound(Channel::env, SHORE, true);
  }
  EXPECT_TRUE(SDL_WasInit(SDL_INIT_EVENTS));
  Hear(1);
  PlaySound(Channel::sfx, RIVER);
  LoseSoundDevice();  // and is looked for a little later
  UpdateSound();
  std::this_thread::sleep_for(std::chrono::milliseconds(100));
}
}  // namespace
