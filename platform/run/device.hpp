// What phones and tablets offer beyond the game: consent, personal data, the maker's pages. On a desktop every call is
// accepted and does nothing, and the answers let the game go on.
#pragma once
#include <string>

enum class DevicePage { privacy, terms, support, more_games };

bool IsPhoneOrTablet();
bool DeviceLetsStart();
bool ConsentGiven();
void SetConsent(bool given);
std::string PersonalDataText();
void DeletePersonalData();
void ShowDevicePage(DevicePage page);
