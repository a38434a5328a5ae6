// What the machine offers beyond the game. The device bridge of phones and tablets has a stand-in: it answers from the
// configuration (the keys device.*) and writes a log line for each report. On a desktop it takes every call silently,
// and its answers let the game go on.
#pragma once
#include <string>
#include <string_view>

std::string Platform();  // "pc", "mac", "ios", "android"
bool IsPhoneOrTablet();
bool isTablet();
std::string DeviceModel();
std::string DeviceLanguage();  // two letters
std::string BuildNumber();
bool HasInternet();
bool DeviceLetsStart();
std::string ExpansionState();  // "download", "ready", "error"; "" when the game needs no further files
void DownloadExpansion();

bool ConsentGiven();  // kept from one run to the next
void SetConsent(bool given);
std::string PersonalDataText();
void DeletePersonalData();

void SendUsageEvent(int number, std::string_view first = "", std::string_view second = "");
void KeepAwake(bool on);
void SetMultiTouch(bool on);
void SetDragMode(bool on);
void SetPinchMode(bool on);
void ShowPerformanceNotice();

enum class DevicePage { privacy, terms, support, more_games, rating, feedback, forum };
// A desktop opens the address that the configuration has for it (page.privacy ...); false when there is none.
bool ShowDevicePage(DevicePage page);

// The player's desktop.
bool OpenWebAddress(const std::string& address);  // http and https only
