// Twins: a search or puzzle of the story, played again in the replay level. A twin is its story scene's class, scene
// file and pictures under the module name <scene>_scr. Its events and records have that name; its objects are spelt as
// in the story, and answer to the twin's spelling too.
#pragma once
#include <string>
#include <string_view>

#include "platform/time/act.hpp"

bool IsTwin(std::string_view name);                                    // "ho_darkgrotto_scr", "darkgrotto_scr"
std::string TwinSpelling(std::string object, std::string_view scene);  // of "darkgrotto_scr": spr_darkgrotto_scr_frog

// Makes the twin a module of the level.
void AddTwin(const std::string& level, const std::string& chapter, const std::string& scene);

void CountTwinWin();  // of the one on screen, and stored at once
Act LeaveTwin();      // once the finished picture has been seen
