// What the mixer makes of the sounds: it is written to a file in place of being heard.
#include "platform/screen/sound.hpp"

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
}  // namespace

TEST(Sound, SinksSoftlyWithItsChannel) {
  std::string file = std::filesystem::temp_directory_path() / ("heard-" + std::to_string(getpid()));
  Variable driver("SDL_AUDIODRIVER", "disk"), speaker("SDL_DISKAUDIOFILE", file);
  OpenSound(true);
  PlaySound(Channel::env, "assets/levels/common/audio/aud_river_env", true);  // always equally loud
  std::vector<double> levels;
  for (double volume : {0.8, 0.2}) {
    SetChannelVolume(Channel::env, volume);
    EXPECT_EQ(ChannelVolume(Channel::env), volume);
    for (size_t before = levels.size(); levels.size() < before + 14; levels = Levels(file)) {
      UpdateSound();
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
  }
  CloseSound();
  std::filesystem::remove(file);
  EXPECT_LT(levels.back(), 0.4 * levels[5]);
  for (size_t i = 6; i < levels.size(); ++i) EXPECT_GT(levels[i], 0.55 * levels[i - 1]) << i;
}
