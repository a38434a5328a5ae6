// Lips that follow the written words. `speaker` is the name of a <speaker> (shared/elements.xml).
#pragma once
#include <string>
#include <string_view>

void MoveLips(const std::string& speaker, std::string_view text);
void RestLips(const std::string& speaker);
