// What the player carries about in a search.
#pragma once
#include <string>

#include "platform/scene/scene.hpp"

// It is taken by a pull, and put down where that ends; or by a short press, and put down by the next one.
void Carriable(const std::string& thing, Callback taken, Callback put_down);
