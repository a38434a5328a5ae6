// Texts that write themselves, letter by letter, from the place where the whole text will stand.
#pragma once
#include <string>
#include <string_view>

#include "platform/time/animate.hpp"

void PrintText(const std::string& text_object, const std::string& text, double time = 3, Callback end = {});
void ShowText(std::string_view text_object);  // the rest at once, then its end function
