// Finds the game's files in the project, in what was baked from it, and in the player's data folder.
#include "platform/data/paths.hpp"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/data/log.hpp"

namespace {
std::string chosen_data_folder, baked_folder = SALTGLASS_BAKED;

struct ThrowawayFolder {
  std::string path = std::filesystem::temp_directory_path() / "saltglass-XXXXXX";
  ThrowawayFolder() {
    if (!mkdtemp(path.data())) StopWithFault("can't make " + path + "; name a folder with --data");
  }
  ~ThrowawayFolder() {
    std::error_code fault;
    std::filesystem::remove_all(path, fault);
  }
};

std::string_view WithoutPrefix(std::string_view text, std::string_view prefix) {
  return text.starts_with(prefix) ? text.substr(prefix.size()) : text;
}

std::string UserDataFolder() {
  // By the XDG rules a relative path there is to be ignored.
  if (auto* data = std::getenv("XDG_DATA_HOME"); data && data[0] == '/') return data;
  auto* home = std::getenv("HOME");
  return std::string(home ? home : ".") + "/.local/share";
}
}  // namespace

std::string RootFile(std::string_view path) {
  return std::string(SALTGLASS_ROOT "/").append(WithoutPrefix(path, "assets/"));
}

std::string BakedFile(std::string_view path) { return (baked_folder + "/").append(WithoutPrefix(path, "assets/")); }

void SetBakedFolder(std::string folder) { baked_folder = std::move(folder); }

std::string FindFile(std::string_view path, std::string_view ending) {
  std::string name(WithoutPrefix(path, "assets/"));
  name += ending;
  // The sound baker leaves out "levels/", where all sounds lie.
  for (auto& file :
       {BakedFile("art/" + name), BakedFile("sound/" + std::string(WithoutPrefix(name, "levels/"))), RootFile(name)}) {
    std::error_code fault;
    if (std::filesystem::is_regular_file(file, fault)) return file;
  }
  return "";
}

std::string ReadFile(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  std::ostringstream text;
  text << in.rdbuf();
  return text.str();
}

std::string DataFolder() { return chosen_data_folder.empty() ? UserDataFolder() + "/saltglass" : chosen_data_folder; }

void SetDataFolder(std::string folder) { chosen_data_folder = std::move(folder); }

void SpareThePlayersData() {
  if (!chosen_data_folder.empty()) return;
  static const ThrowawayFolder folder;
  std::error_code none_yet;
  std::filesystem::copy(DataFolder() + "/settings.json", folder.path, none_yet);
  chosen_data_folder = folder.path;
}
