// What one sees happen on the shore when something is used, pressed or watched.
#pragma once
#include "platform/time/act.hpp"

// With an item, or a press
Act WipeShard();
Act PullNails();
Act GraspAtFish();
Act CatchFish();
Act LureKitten();
Act OfferFishToKitten();
Act TurnTalisman();
Act ScareBats();
Act FitHeart();
Act TakeMap();

// Cut-scenes, with all that follows from them
Act SeeIntro();
Act SeeOldMan();
