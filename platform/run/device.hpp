// What the machine offers beyond the game. Phones and tablets: consent, personal data, the maker's pages; on a desktop
// every such call is accepted and does nothing, and the answers let the game go on.
#pragma once
#include <string>
#include <string_view>

enum class DevicePage { privacy, terms, support, more_games };

std::string Platform();  // "pc", "mac", "ios", "android"
std::string Language();  // "en"
bool IsPhoneOrTablet();
bool DeviceLetsStart();
bool ConsentGiven();
void SetConsent(bool given);
std::string PersonalDataText();
void DeletePersonalData();
void ShowDevicePage(DevicePage page);

// The player's desktop.
void OpenWebAddress(const std::string& address);
// A picture or piece of music to keep, in a folder of the game's own. Answers whether it is there now.
bool CopyToDocuments(std::string_view path);
