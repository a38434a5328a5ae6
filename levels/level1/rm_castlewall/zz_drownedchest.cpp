// The chest in the shallows. Three signs undo its chain; the small box in it wants an amulet.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"

namespace {
// Builds the zone of the sunken chest, with a second zone for its lock nested among the rows. A
// click pulls the chest out and enables the lock; the three signs go in there in any order, and
// once all three are used the opening scene plays by itself. That scene enables the scepter and
// the place for the amulet, whose row waits for the scene's "see_" event. Films carry the motion,
// while .room and .here set what stays.
const std::string BOX = "anm_drownedchest_small_box", LOCK = "obj_drownedchest_clk_zz",
                  WHAT_IT_WANTS = "bbt_drownedchest_clk_chest";
// One answer for both the hook and the carabiner, tried on the chest before it is pulled out.
const Refusal BY_HAND{.sound = "xx_chain_chest", .text = "bbt_drownedchest_use_hook_wrong"};
std::string Afar(const std::string& part) { return "spr_castlewall_drownedchest_" + part; }
// The underscore belongs to the argument, since not all films have one: "_pull" gives
// "vid_drownedchest_chest_pull", but "1" gives "vid_drownedchest_chest1".
std::string Chest(const std::string& film) { return "vid_drownedchest_chest" + film; }

// The moving films are made visible before the still ones are hidden, so the chest is never
// absent. "_pull_add" is started without waiting and runs beside "_pull"; the act lasts as long as
// "_pull" does.
Act PullOut() {
  Set({Chest("_pull"), Chest("_pull_add")}, {.alp = 1});
  Set({Chest("1"), Chest("_add")}, {.alp = 0});
  PlayFilm(Chest("_pull_add"));
  co_await Film(Chest("_pull"));
}

// The signs are large for so small a lock: whichever touches its own hollow goes in, whatever else it covers.
UseRow Sign(std::string item, std::string hollow, std::string picture) {
  // One picture word serves three places. "bat" gives this sprite in the lock,
  // "castlewall_lock_bat" in the room, and "drownedchest_lock_bat" in the zone around the lock,
  // which .outer addresses. The hollow is a separate number: "1" is the target
  // "obj_drownedchest_use_sign1".
  std::string sign = "spr_drownedchest_2_amulet_" + picture;
  return {.item = item,
          .target = "obj_drownedchest_use_sign" + hollow,
          .beside = {"use_batsign", "use_fangs", "use_shieldsign"},
          .needs = {"clk_drownedchest"},
          .sound = "use_fangs_castlewall",
          .fits = {.picture = sign, .from = {-11, -7}, .seconds = 0.6, .scale = 1.05, .held = 0.3},
          .room = {Reveal("castlewall_lock_" + picture)},
          .outer = {Opaque("drownedchest_lock_" + picture)}};
}

// Nested as a row of the chest's own table. No sign needs another, so the order is free; what they
// all need is the chest pulled out.
Zone Lock() {
  return {.name = "drownedchest_2",
          .frame = NOT_FRAME,
          .button = {{160, -85}},
          .rows = {Sign("batsign", "1", "bat"), Sign("fangs", "2", "fangs"), Sign("shieldsign", "3", "shield")}};
}

// Each film is shown before it runs, and "_fall" gives way to "_open" only after it has ended. The
// chain is taken at that swap, so it need not be picked up by hand. "_xx", the film of the lock's
// refusal, has to go first or it would stay over the fall.
Act FallOpen() {
  Set(Chest("_fall"), {.alp = 1});
  Set(Chest("_xx"), {.alp = 0});
  co_await Film(Chest("_fall"));
  Set(Chest("_fall"), {.alp = 0});
  Set(Chest("_open"), {.alp = 1});
  Take("chain");
  co_await Film(Chest("_open"));
}

}  // namespace

// The chest's object changes in step with the events: the click erases "chest_1" and shows
// "chest_2", the opening scene erases "chest_2" and shows "chest_3". The amulet's target is
// written out because its object is spelt "figueamulet" and the item "figureamulet"; the scene
// enables it under that same spelling. The amulet also takes the scepter, if it still lies there.
Zone castlewall::DrownedChest() {
  return {.name = "drownedchest",
          .rows = {
              PickRow{.item = "hammer", .room = {Erase(Afar("hammer"))}},
              PickRow{.item = "flagsymbol", .room = {Erase(Afar("flagsymbol"))}},
              ClickRow{.name = "chest",
                       .event = "clk_drownedchest",
                       .area = "obj_drownedchest_clk",
                       .sound = "clk_chest",
                       .play = PullOut,
                       .room = {Reveal("obj_castlewall_drownedchest_chest"), Erase("anm_castlewall_drownedchest")},
                       .here = {Enable("obj_drownedchest_use_sign", "gzz_drownedchest_drownedchest_2", LOCK),
                                Put("obj_drownedchest_chest_2", {.alp = 1, .input = true}),
                                Erase("obj_drownedchest_chest_1", "bbt_drownedchest_rope")}},
              ReactionRow{"hook", "obj_drownedchest_clk", BY_HAND},
              ReactionRow{"carabiner", "obj_drownedchest_clk", BY_HAND},
              ReactionRow{"batsign", "obj_drownedchest_clk", {.text = "bbt_drownedchest_use_sign1_early"}},
              ReactionRow{"fangs", "obj_drownedchest_clk", {.text = "bbt_drownedchest_use_sign2_early"}},
              ReactionRow{"shieldsign", "obj_drownedchest_clk", {.text = "bbt_drownedchest_use_sign3_early"}},
              RemarkRow{LOCK, {.sound = "xx_chain_chest", .play = PlaysFilm(Chest("_xx")), .text = WHAT_IT_WANTS}},
              Lock(),
              CutScene{.name = "drownedchest_open",
                       .needs = {"use_fangs", "use_shieldsign", "use_batsign"},
                       .sound = "chest_open",
                       .play = FallOpen,
                       .room = {Erase(Afar("cover")), Opaque(Afar("open")), Reveal(Afar("open"))},
                       .here = {Erase("obj_drownedchest_chest_2", LOCK),
                                Put("obj_drownedchest_chest_3", {.alp = 1, .input = true}),
                                Enable("spr_drownedchest_scepter", "obj_drownedchest_use_figueamulet")}},
              PickRow{.item = "chain", .room = {Erase(Afar("chains"), Afar("signs"))}},
              PickRow{.item = "scepter", .room = {Erase(Afar("staff"))}},
              UseRow{.item = "figureamulet",
                     .target = "obj_drownedchest_use_figueamulet",
                     .look_alikes = {"demonfigurine", "ghoulfigurine", "werewolffigurine", "queensymbol"},
                     .needs = {"see_drownedchest_open"},
                     .sound = "use_figueamulet_castlewall",
                     .takes = {"scepter"},
                     .clip = {BOX, "cover_open"},
                     .room = {Erase(Afar("boxcover")), Reveal(Afar("boxopen"), Afar("emerald"))},
                     .here = {Opaque("spr_drownedchest_emerald"), Enable("spr_drownedchest_emerald")},
                     .refusal = {{.sound = "xx_casket1",
                                  .play = Plays(BOX, "hh"),
                                  .text = "bbt_drownedchest_use_figueamulet"}}},
              PickRow{.item = "emerald", .everywhere = {Plus("pendant")}, .room = {Erase(Afar("emerald"))}},
          }};
}
