// The smithy's front: its door below, and over it a hiding place that opens to a horseshoe.
#include "levels/common/rooms/two_views.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/level3/rm_harbor/harbor_zones.hpp"

namespace {
// Builds the smithy front's table, in which two chains run side by side. The horseshoe opens the
// stash and enables the third druid symbol; the smithy key enables a gate in the harbour and goes
// straight to the puzzle "entrering". Winning that puzzle erases the gate and the far picture of
// the door. TwoViews is given the events of both chains, split into a first and a second group.
std::string Afar(const std::string& part) { return "spr_harbor_smithyentrance_" + part; }
}  // namespace

// STASH plays both the horseshoe's clip and its refusal, so it is erased only in that row's .here,
// when the horseshoe has been used. The third druid symbol is enabled by the same row, which makes
// its pick-up the last step of the second view and the event named in .until.
Zone harbor::SmithyEntrance() {
  // LOCK_GATE is shared by two rows: the key enables it and "win_entrering" erases it. In between
  // it stays in the room, although the key's row also calls GotoMg at once.
  const std::string STASH = "anm_smithyentrance_stash", KEY = "anm_smithyentrance_use_key",
                    LOCK_GATE = "gmg_harbor_entrering";
  return {
      .name = "smithyentrance",
      .frame = UNDER_FRAME,
      .rows = {
          TwoViews{.zone = "smithyentrance",
                   .second_y = 450,
                   .first = {"get_smithbag", "get_alchemicsymbol", "use_smithykey"},
                   .second = {"use_horseshoe", "get_druidsymbol3"},
                   .until = "get_druidsymbol3"},
          PickRow{.item = "smithbag", .room = {Erase(Afar("bag"))}},
          PickRow{.item = "alchemicsymbol", .room = {Erase(Afar("alchemist"))}},
          UseRow{.item = "horseshoe",
                 .play = Plays(STASH, "anm_use_horseshoe_open_stash"),
                 .room = {Reveal(Afar("op"), Afar("horse_shoe")), Erase(Afar("hatch"))},
                 .here = {Enable("spr_smithyentrance_druidsymbol3"), Opaque("anm_smithyentrance_take"), Erase(STASH)},
                 .refusal = {{"xx_metal_hide_smal", Plays(STASH, "anm_hh_stash")}}},
          PickRow{.item = "druidsymbol3", .room = {Erase(Afar("druid_sign"))}},
          RemarkRow{"obj_smithyentrance_hh",
                    {.sound = "xx_door1",
                     .play = Plays("anm_smithyentrance_door2", "anm_hh_door"),
                     .text = "bbt_smithyentrance_use_smithykey"}},
          UseRow{.item = "smithykey",
                 .look_alikes = {"file", "smallbolt", "oldscrewdriver"},
                 .play = Plays(KEY, "anm_use_key"),
                 .room = {Reveal(Afar("mg")), Enable(LOCK_GATE)},
                 .here = {Erase(KEY)},
                 .then = [] { GotoMg("entrering"); },
                 .refusal = {{"xx_door1", Plays("anm_smithyentrance_door", "anm_hh_door")}}},
          ReactionRow{"horseshoe", "obj_smithyentrance_use_smithykey", {.text = "bbt_smithyentrance_keyhole"}},
          EventRow{.event = "win_entrering", .room = {Erase(LOCK_GATE, Afar("door"), Afar("mg"))}},
          EventRow{.event = "use_bottle", .room = {Reveal(Afar("cold"))}},
      }};
}
