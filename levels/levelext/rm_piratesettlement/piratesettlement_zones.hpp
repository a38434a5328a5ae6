// The zones of the pirates' settlement, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace piratesettlement {
Zone Roots();
Zone SaloonDoor();
Zone EntranceToHouse();
Zone CageOnWheels();
Zone Monument();

inline std::string Afar(const std::string& part) { return "spr_piratesettlement_state_zz_" + part; }
PickRow HalfOfTheSun(std::string number, std::string from_afar);
}  // namespace piratesettlement
