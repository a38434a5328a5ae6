// The items of chapter 1 that hold others, one file each.
#pragma once
#include <memory>

#include "levels/common/rooms/holder_item.hpp"

std::unique_ptr<HolderItem> MakeBag();
std::unique_ptr<HolderItem> MakeLamp();
std::unique_ptr<HolderItem> MakeFisherAmulet();
