// Five rooms of chapter 2, now that the night is in them, and then the fire. They only keep what was left behind.
#include "levels/common/rooms/room_table.hpp"
#include "levels/level3/castle_rooms.hpp"
#include "shared/progress.hpp"

void Ablaze::Bind(Place& place) const {
  place.Add({Hooks{.PreOpen = [=, air = place.Scope(), fire = place.Object("obj", "ablaze")] {
    if (!IsEventDone("win_journey")) return;
    Set(air, {.color_r = 0.95, .color_g = 0.78, .color_b = 0.7});
    Set(fire, {.visible = true});
  }}});
}

namespace {
Zone CoinIn(std::string zone, Coin coin) { return {.name = zone, .frame = UNDER_FRAME, .rows = {coin, Ablaze{}}}; }

class Revisited : public TableRoom {
  RoomTable Table() override {
    const std::map<std::string, Rows> LEFT_BEHIND = {
        {"rm_castleyard3", {CoinIn("carriage3", {10, ""}), Morph{"2_2"}, Keepsake{"2_2"}}},
        {"rm_firstfloor3", {CoinIn("brushes3", {11}), Morph{"2_3"}}},
        {"rm_servantsroom3", {CoinIn("tub3", {12}), CoinIn("bloodpouring3", {13}), Morph{"2_5"}, Keepsake{"2_3"}}},
        {"rm_alessandraschamber3", {CoinIn("pedestal3", {14}), Morph{"2_1"}, Keepsake{"2_1"}}},
        {"rm_treasury3",
         {CoinIn("reliquary3", {16, "spr_treasury3_collect"}), Morph{"2_6"},
          EventRow{.event = "get_collect_morph_item_2_6", .room = {Erase("bbt_treasury3_jug")}}}},
    };
    Rows rows = LEFT_BEHIND.at(Name());
    rows.push_back(Ambience{Name().substr(3) + "_env"});
    rows.push_back(Ablaze{});
    return {.rows = rows};
  }
};
const ModuleClass<Revisited> yard("levels/level3/rm_castleyard3/rm_castleyard3"),
    first_floor("levels/level3/rm_firstfloor3/rm_firstfloor3"),
    servants_room("levels/level3/rm_servantsroom3/rm_servantsroom3"),
    chamber("levels/level3/rm_alessandraschamber3/rm_alessandraschamber3"),
    treasury("levels/level3/rm_treasury3/rm_treasury3");
}  // namespace
