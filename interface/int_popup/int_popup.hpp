// Where the label at the pointer goes.
#pragma once
#include "platform/scene/scene.hpp"

// The middle of a bubble of that size; `side` is how far the screen reaches beyond the field on each side.
Point PopupPlace(Point pointer, Size bubble, double side);
