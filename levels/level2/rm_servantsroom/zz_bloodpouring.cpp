// The Pouring Machine. With both its badges it fills the red glass.
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"

namespace {
// Describes the machine's close-up as rows. Each badge has a row of its own, and the two together
// set off the pouring, which swaps the empty glass for the full one in the room's view and offers
// the full one here. The next row lets it be picked up and clears it from the room.
const std::string SPOUT = "anm_bloodpouring_blood";
std::string Afar(const std::string& part) { return "spr_servantsroom_bloodpouring_" + part; }

// The number picks the item, the button, its clip and the pictures: Badge("2") uses bloodbadge2
// and shows amulet2 both here and in the room. Both badges share one sound.
UseRow Badge(std::string number) {
  std::string button = "anm_bloodpouring_use_button" + number;
  return {.item = "bloodbadge" + number,
          .sound = "use_bloodbadge1_servantsroom",
          .play = Plays(button, "anm_button_" + number),
          .room = {Reveal(Afar("amulet" + number))},
          .here = {Erase(button), Opaque("spr_bloodpouring_amulet" + number)}};
}
}  // namespace

Zone servantsroom::BloodPouring() {
  return {.name = "bloodpouring",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{13},
              PickRow{.item = "basreliefpart1", .room = {Erase(Afar("relief"))}},
              PiecesRow{.pieces = {Badge("1"), Badge("2")},
                        .sound = "pour_into_glass",
                        .play = Plays(SPOUT, "anm_blood"),
                        .room = {Erase(Afar("glass")), Reveal(Afar("glass_blood"))},
                        .here = {Offer("spr_bloodpouring_glassofblood"), Erase(SPOUT, "bbt_bloodpouring_glass")},
                        .refusal = {{"xx_metal_junk", Plays("anm_bloodpouring_button_press", "anm_buttons_no_act_xx")}},
                        .refusal_texts = Numbered("bbt_bloodpouring_use_bloodbadge", 2)},
              PickRow{.item = "glassofblood", .room = {Erase(Afar("glass_blood"))}},
          }};
}
