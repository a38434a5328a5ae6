// Things of a search that keep changing into another shape, <thing>_replace, and back.
#pragma once
#include <optional>
#include <string>

#include "platform/platform.hpp"

// A change takes `fade` seconds; without that, every round there and back has a speed of its own.
void KeepChanging(const std::string& thing, bool disguised = false, std::optional<double> fade = {});
// It was found: the holder of its two shapes fades away.
void StopChanging(const std::string& thing, const std::string& holder, Callback gone = {});
