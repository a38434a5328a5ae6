// Lines in the narration bar.
#pragma once
#include <string>
#include <string_view>

bool IsWritten(const std::string& text);  // there are words for it

// With a count, one of the variants text_1, text_2 ...: in turn, or at random but never the same twice running.
void ShowBbt(std::string_view text, int count = 1, bool random = false);
bool IsSpoken(std::string_view text);    // the words of somebody else's voice, shown in every game mode
void WrongApply(std::string text = "");  // an item was used in the wrong place; without a text, a general remark
