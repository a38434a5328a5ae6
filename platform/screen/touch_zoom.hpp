// Inside the screen: two fingers, or the wheel with Ctrl, bring the room nearer where the game allows it.
#pragma once
#include "platform/scene/scene.hpp"

void FollowZoomMessages();
void ZoomAt(Point screen, double factor);
void MoveZoomed(double dx, double dy);
