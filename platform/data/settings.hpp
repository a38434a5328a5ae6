// What the player has set, with its defaults, and how the game is configured.
#pragma once
#include <functional>
#include <string>
#include <string_view>

struct Settings {
  double volume_sfx = 0.8, volume_env = 0.8, volume_soundtrack = 0.8, volume_voice = 0.8;
  double gamma = 1;
  bool fullscreen = false, widescreen = true, system_cursor = false;
  bool fullscreen_now = false;  // also by the desktop's doing, or for a small screen's sake; it isn't stored
  int performance_mode = 0;     // 0 full effects, 1 reduced
};
const Settings& GetSettings();
void ChangeSettings(const Settings& settings);  // calls those that follow the settings: mixer and window
void FollowSettings(std::function<void(const Settings& before)> follower);
void ReadSettings();  // at the program start
void StoreSettings();

// The game's configuration, "assets/config.txt"; "" when not set. Given values hold over the file's.
std::string Config(std::string_view key);
void SetConfig(std::string_view key, std::string_view value);
