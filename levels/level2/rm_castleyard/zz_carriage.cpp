// The carriage: a luggage box without its handle, and a door without its lily.
#include "levels/common/help/texts.hpp"
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"

namespace {
// Runs the carriage as two chains, each begun by one item. The handle opens the box, which offers
// the rope and a part of the badge. The fleurdelis opens the door and enables the first cover;
// that one, lifted, enables the second, and the second enables the stylet. Unlock builds all its
// names from box or door, so both parts must keep to the same pattern.
Act Unlock(std::string part) {
  std::string key = "anm_carriage_" + part + "_amulet";
  Set(key, {.alp = 1});
  co_await Clip(key, "anm_" + part + "_amulet");
  Set(key, {.alp = 0});
  co_await Clip("anm_carriage_" + part + "_hh", "anm_" + part + "_open");
}

// The name is taken by value, because a coroutine may still need it when the caller's string is
// gone.
Act Lift(std::string cover) { co_await Fade(cover, 1, 0, 0.3); }

// The caller passes what lies beneath, and the cover's own erasing is added to that list. For
// number 1 this enables obj_carriage_clk_2 and erases spr_carriage_stylet_over1. The lambdas hold
// copies of the strings, since they run after this function has returned.
ClickRow Cover(std::string number, States uncovered) {
  std::string cover = "spr_carriage_stylet_over" + number;
  uncovered.push_back(Erase(cover));
  return {.name = number,
          .event = "clk_fleurdelis_" + number,
          .sound = "clk_paper" + number,
          .play = [cover] { return Lift(cover); },
          .room = {Erase("castleyard_letter" + number)},
          .here = uncovered,
          .then = [number] { ShowBbt("bbt_carriage_letter" + number); }};
}
}  // namespace

Zone castleyard::Carriage() {
  // These are the names Unlock builds too. The last frame set by each row is thus of the very clip
  // that Unlock has played on that object.
  const std::string BOX = "anm_carriage_box_hh", DOOR = "anm_carriage_door_hh";
  return {
      .name = "carriage",
      .frame = UNDER_FRAME,
      .rows = {
          Coin{10, ""},
          EventRow{.event = "use_gammon", .here = {Erase("bbt_carriage_dog")}},
          PickRow{.item = "shardofglasspainting1", .room = {Erase("spr_castleyard_glass")}},
          PickRow{.item = "badgepart1", .everywhere = {Plus("vassalbadge")}, .room = {Erase("castleyard_wing1")}},

          UseRow{.item = "chesthandle",
                 .look_alikes = {"chisel"},
                 .play = [] { return Unlock("box"); },
                 .room = {Erase("castleyard_box_lid"), Reveal("castleyard_box_open")},
                 .here = {Offer("spr_carriage_rope", "spr_carriage_badgepart2"), LastFrame(BOX, "anm_box_open")},
                 .refusal = {{"xx_chest2", Plays(BOX, "anm_box_hh")}}},
          PickRow{
              .item = "rope", .everywhere = {IfDone("use_tow", {Plus("torch")})}, .room = {Erase("castleyard_rope")}},
          PickRow{.item = "badgepart2", .everywhere = {Plus("vassalbadge")}, .room = {Erase("castleyard_wing2")}},

          UseRow{.item = "fleurdelis",
                 .play = [] { return Unlock("door"); },
                 .room = {Erase("spr_castleyard_door"), Reveal("castleyard_door_open")},
                 .here = {Enable("obj_carriage_clk_1"), LastFrame(DOOR, "anm_door_open")},
                 .refusal = {{"xx_door3", Plays(DOOR, "anm_door_hh")}}},
          Cover("1", {Enable("obj_carriage_clk_2")}),
          Cover("2", {Enable("spr_carriage_stylet")}),
          PickRow{.item = "stylet", .everywhere = {Plus("pouch")}, .room = {Erase("castleyard_stylet")}},
      }};
}
