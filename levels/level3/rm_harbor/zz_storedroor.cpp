// The door of the wizard's store, whose bolt is screwed on from outside.
#include "levels/level3/rm_harbor/harbor_zones.hpp"

namespace {
// Builds the table of the store's door, which the old screwdriver opens. Its row plays Unscrew,
// then reveals the open door in the harbour, opens the way to the store and erases the bolt and
// the lock.
const std::string DOOR = "anm_storedroor_door", UNSCREWING = "vid_storedoor_use_screwdriwer";

// The film is made visible before the lock is hidden, and Take is called before the film is
// awaited, so it does not wait for the end. The door's own clip starts only after the film.
Act Unscrew() {
  Set(UNSCREWING, {.visible = true});
  Set("obj_storedroor_lock", {.visible = false});  // the film has its own
  Take("powersymbolpiece1");
  co_await Film(UNSCREWING);
  co_await Clip(DOOR, "open");
}
}  // namespace

// SCREWS is one target for two wrong tools, the billhook and the first power piece. Both get the
// same TOO_THICK refusal, which has a text but neither sound nor clip.
Zone harbor::StoreDoor() {
  const std::string SCREWS = "obj_storedroor_use_oldscrewdriver";
  const Refusal TOO_THICK{.text = "bbt_storedroor_use_billhook_wrong"};
  return {.name = "storedroor",
          .frame = NOT_FRAME,
          .button = {{163, -182}},
          .rows = {
              PickRow{.item = "powersymbolpiece1", .room = {Erase("spr_harbor_storedoor_powersymbolpiece")}},
              ReactionRow{"billhook", SCREWS, TOO_THICK},
              ReactionRow{"powersymbolpiece1", SCREWS, TOO_THICK},
              UseRow{.item = "oldscrewdriver",
                     .play = Unscrew,
                     .room = {Reveal("spr_harbor_storedoor_op"),
                              Erase("spr_harbor_storedoor_shut", "spr_harbor_storedoor_bolt"),
                              OpenWay("grm_harbor_wizardstore")},
                     .here = {Erase("obj_storedroor_bolt", "obj_storedroor_lock")},
                     .refusal = {{"xx_door2", Plays(DOOR, "hh")}}},
          }};
}
