// Keeps the player's settings and reads the game's configuration.
#include "platform/data/settings.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <utility>
#include <vector>

#include "platform/data/json_file.hpp"
#include "platform/data/paths.hpp"

namespace {
Settings settings;
std::vector<std::function<void(const Settings&)>> followers;

// One list for reading, writing and putting right.
template <class Field>
void EachSetting(Settings& of, Field field) {
  field("volume_sfx", of.volume_sfx, 0, 1);
  field("volume_env", of.volume_env, 0, 1);
  field("volume_soundtrack", of.volume_soundtrack, 0, 1);
  field("volume_voice", of.volume_voice, 0, 1);
  field("gamma", of.gamma, 0.5, 1.5);
  field("fullscreen", of.fullscreen, 0, 1);
  field("widescreen", of.widescreen, 0, 1);
  field("system_cursor", of.system_cursor, 0, 1);
  field("performance_mode", of.performance_mode, 0, 1);
}

Settings PutRight(Settings wanted) {
  EachSetting(wanted, []<class T>(const char*, T& value, double low, double high) {
    value = static_cast<T>(std::isnan(static_cast<double>(value)) ? high : std::clamp<double>(value, low, high));
  });
  return wanted;
}

std::string Trimmed(std::string text) {
  text.erase(0, text.find_first_not_of(" \t\r"));
  text.erase(text.find_last_not_of(" \t\r") + 1);
  return text;
}

using Configuration = std::map<std::string, std::string, std::less<>>;

Configuration ReadConfiguration() {
  Configuration read;
  std::istringstream lines(ReadFile(RootFile("assets/config.txt")));
  for (std::string line; std::getline(lines, line);) {
    auto equals = line.find('=');
    if (!line.starts_with('#') && equals != std::string::npos)
      read[Trimmed(line.substr(0, equals))] = Trimmed(line.substr(equals + 1));
  }
  return read;
}

Configuration& TheConfiguration() {
  static auto configuration = ReadConfiguration();
  return configuration;
}
}  // namespace

const Settings& GetSettings() { return settings; }

void ChangeSettings(const Settings& wanted) {
  auto before = std::exchange(settings, PutRight(wanted));
  for (size_t i = 0; i < followers.size(); ++i) followers[i](before);
}

void FollowSettings(std::function<void(const Settings&)> follower) { followers.push_back(std::move(follower)); }

void ReadSettings() {
  auto file = ReadJsonFile("settings");
  Settings read;
  EachSetting(read, [&]<class T>(const char* name, T& value, double low, double high) {
    value = static_cast<T>(std::clamp(std::as_const(file.value)[name].Number(value), low, high));
  });
  ChangeSettings(read);
}

void StoreSettings() {
  Value file;
  EachSetting(settings, [&](const char* name, auto& value, double, double) { file[name] = value; });
  WriteJsonFile("settings", file);
}

std::string Config(std::string_view key) {
  auto found = TheConfiguration().find(key);
  return found == TheConfiguration().end() ? "" : found->second;
}

void SetConfig(std::string_view key, std::string_view value) { TheConfiguration()[std::string(key)] = value; }
