// The locked compass: three directions open its lid, which holds two things, and the needle lifts its dial off a third.
#include "levels/levelext/levelext_inv/levelext_items.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string LID = "anm_compass_cover", DIAL = "anm_compass_compass";
const std::vector<std::string> DIRECTIONS = {"use_southsymbol", "use_northsymbol", "use_westsymbol"};

// Until all three directions are in, the answer is that of WhilePiecesWait for their symbols.
// After that it is yes while the lid still holds something or once the needle has been found. With
// both things taken and no needle yet, it is no.
bool HasMore() {
  if (!AllDone(DIRECTIONS)) return WhilePiecesWait({"southsymbol", "northsymbol", "westsymbol"})();
  return IsEventDone("get_compassarrow") || !IsEventDone("get_birdsymbol") || !IsEventDone("get_latchhandle");
}

// From "south" come the item southsymbol and the picture spr_compass_s_arrow. The item must match
// an entry of DIRECTIONS, which waits for use_southsymbol.
UseRow Direction(std::string direction) {
  return {.item = direction + "symbol",
          .sound = "use_northsymbol_compass",
          .fits = {.picture = "spr_compass_" + direction.substr(0, 1) + "_arrow", .from = {0, -40}, .seconds = 0.7},
          .everywhere = {Reveal("inv_compass_" + direction + "symbol")}};
}

// Both are needed to come by the needle, so the compass can't leave the bar with one of them still in it.
PickRow InTheLid(std::string item) {
  // Taking the first thing leaves the plus alone, since HasMore still finds the other. The second
  // one puts it out, unless the needle has been found already.
  return {.item = item,
          .needs = DIRECTIONS,
          .everywhere = {[] {
            if (!HasMore()) NoPlus("compass")();
          }},
          .uses_up = false};
}
}  // namespace

Holder levelext::Compass() {
  // The three directions open the lid and enable the needle's place; both things in the lid and
  // the needle wait for them. The signet waits for the needle, but not for an empty lid.
  return {.name = "compass",
          .has_more = HasMore,
          .rows = {
              PiecesRow{.pieces = {Direction("south"), Direction("north"), Direction("west")},
                        .sound = "open_casket1",
                        .clip = {LID, "cover_open"},
                        .everywhere = {Erase("spr_inv_compass", "obj_inv_compass_symbols"), Reveal("inv_compass_dial")},
                        .here = {Offer("obj_compass_lining"), Enable("obj_compass_use_compassarrow")},
                        .refusal = {{.sound = "xx_casket3", .play = Plays(LID, "cover_hh")}},
                        .refusal_texts = Numbered("bbt_compass_use_compassymbol", 3)},
              InTheLid("birdsymbol"),
              InTheLid("latchhandle"),
              UseRow{.item = "compassarrow",
                     .needs = DIRECTIONS,
                     .clip = {DIAL, "compass_open"},
                     .everywhere = {Erase("inv_compass_dial"), Reveal("inv_compass_open")},
                     .then = [] { PlayMusEnv("danger_moment_2_mus"); },
                     .refusal = {{.sound = "xx_button",
                                  .play = Plays(DIAL, "compass_hh"),
                                  .text = "bbt_compass_use_compassarrow"}}},
              YieldRow{.item = "captainsignet", .needs = {"use_compassarrow"}},
          }};
}
