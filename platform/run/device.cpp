// The stand-in for the device bridge, and what a desktop does by itself.
#include "platform/run/device.hpp"

#include <SDL_misc.h>

#include "platform/data/json_file.hpp"
#include "platform/data/log.hpp"
#include "platform/data/settings.hpp"

namespace {
std::string Configured(const std::string& key, const std::string& otherwise = "") {
  std::string answer = IsPhoneOrTablet() ? Config("device." + key) : "";
  return answer.empty() ? otherwise : answer;
}

void Report(const std::string& what) {
  if (IsPhoneOrTablet()) Log("device: " + what);
}
void ReportSwitch(const std::string& what, bool on) { Report(what + (on ? " 1" : " 0")); }
}  // namespace

std::string Platform() { return Config("platform"); }
bool IsPhoneOrTablet() { return Platform() == "ios" || Platform() == "android"; }
bool isTablet() { return Configured("tablet") == "1"; }
std::string DeviceModel() { return Configured("model"); }
std::string DeviceLanguage() { return Configured("language", "en"); }
std::string BuildNumber() { return Configured("build"); }
bool HasInternet() { return Configured("internet") != "0"; }
bool DeviceLetsStart() { return Configured("ready") != "0"; }
std::string ExpansionState() { return Configured("expansion"); }
void DownloadExpansion() { Report("download expansion"); }

bool ConsentGiven() { return !IsPhoneOrTablet() || ReadJsonFile("consent").value["given"].Bool(); }
void SetConsent(bool given) {
  if (IsPhoneOrTablet()) WriteJsonFile("consent", {{"given", given}});
  ReportSwitch("consent", given);
}
std::string PersonalDataText() { return Configured("personal_data", "This device has reported nothing about you."); }
void DeletePersonalData() { Report("delete personal data"); }

void SendUsageEvent(int number, std::string_view first, std::string_view second) {
  std::string line = "usage " + std::to_string(number);
  for (auto text : {first, second})
    if (!text.empty()) line += " " + std::string(text);
  Report(line);
}
void KeepAwake(bool on) { ReportSwitch("keep awake", on); }
void SetMultiTouch(bool on) { ReportSwitch("multitouch", on); }
void SetDragMode(bool on) { ReportSwitch("drag mode", on); }
void SetPinchMode(bool on) { ReportSwitch("pinch mode", on); }
void ShowPerformanceNotice() { Report("performance notice"); }

bool ShowDevicePage(DevicePage page) {
  constexpr const char* NAMES[] = {"privacy", "terms", "support", "more_games", "rating", "feedback", "forum"};
  std::string name = NAMES[static_cast<int>(page)], address = Config("page." + name);
  Report("page " + name);
  return IsPhoneOrTablet() || OpenWebAddress(address);
}

bool OpenWebAddress(const std::string& address) {
  if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
  bool opened = SDL_OpenURL(address.c_str()) == 0;
  if (!opened) Log("can't open " + address);
  return opened;
}
