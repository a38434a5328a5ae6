// The device bridge of a desktop build, where there is nobody to report to, and what a desktop does instead.
#include "platform/run/device.hpp"

#include <SDL_misc.h>

#include <cstdlib>
#include <filesystem>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/data/settings.hpp"

namespace {
bool consent = false;

std::string Environment(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// Desktops keep the name of the player's folder in a file: XDG_DOCUMENTS_DIR="$HOME/Dokumente"
std::string DocumentsFolder() {
  std::string home = Environment("HOME"), config = Environment("XDG_CONFIG_HOME");
  std::string folders = ReadFile((config.empty() ? home + "/.config" : config) + "/user-dirs.dirs");
  const std::string ENTRY = "\nXDG_DOCUMENTS_DIR=\"";
  size_t from = folders.find(ENTRY);
  if (from == std::string::npos) return home + "/Documents";
  from += ENTRY.size();
  std::string folder = folders.substr(from, folders.find('"', from) - from);
  return folder.starts_with("$HOME") ? home + folder.substr(5) : folder;
}
}  // namespace

std::string Platform() { return Config("platform").empty() ? "pc" : Config("platform"); }
std::string Language() { return "en"; }
bool IsPhoneOrTablet() { return Platform() == "ios" || Platform() == "android"; }
bool DeviceLetsStart() { return true; }
bool ConsentGiven() { return consent || !IsPhoneOrTablet(); }
void SetConsent(bool given) { consent = given; }
std::string PersonalDataText() { return "Personal Data Info"; }
void DeletePersonalData() {}
void ShowDevicePage(DevicePage) {}

void OpenWebAddress(const std::string& address) {
  if (SDL_OpenURL(address.c_str()) != 0) Log("can't open " + address);
}

bool CopyToDocuments(std::string_view path) {
  std::string file = FindFile(path, ".png");
  if (file.empty()) file = FindFile(path, ".ogg");
  std::filesystem::path from(file), folder = DocumentsFolder() + "/Saltglass";
  std::error_code fault;
  std::filesystem::create_directories(folder, fault);
  std::filesystem::copy_file(from, folder / from.filename(), std::filesystem::copy_options::overwrite_existing, fault);
  if (fault) Log("can't copy " + std::string(path) + " to " + folder.string() + ": " + fault.message());
  return !fault;
}
