// What a search remembers: the finds of a hidden-object scene, or of a small search in a zone or close-up, in its event
// win_<search>. The search is the scene, zone or item without its prefix: "darkgrotto", "net", "bag".
#pragma once
#include <string>
#include <string_view>

void InitHo(std::string_view search);  // started, nothing found

// The thing fades away and its task is done. False, and nothing happens, when it was found before or nobody asks for
// it.
bool HoTaskFind(std::string_view object, std::string_view task, bool no_anim = false);  // in the scene on screen
bool MiniHoTaskFind(std::string_view object, std::string_view task, std::string_view place,
                    bool no_anim = false);  // "zz_net", "inv_bag"
bool HoTaskIsFound(std::string_view search, std::string_view object);

// Tasks that wait for an action in the scene before they can be found.
void SetMarkedTask(std::string_view search, std::string_view task);
void UnmarkTask(std::string_view search, std::string_view task);
bool IsUnmarkedTask(std::string_view search, std::string_view task);

std::string ExitOf(std::string_view search);   // the room to which a hidden-object scene leads back, "" for none
void ProcessHoStart(std::string_view search);  // what was found is gone from the scene
