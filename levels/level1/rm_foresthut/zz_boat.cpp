// The boat on the river: under its awning a rusted case and a locker for two tokens. Plugged and bailed out, it takes
// me to the castle.
#include "levels/common/help/texts.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/level1/rm_foresthut/foresthut_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Builds the boat's zone as a chain in which the effects of one step switch on the target of the
// next. The shard clears the awning and lets presses reach the case, the locker and the hole; the
// oiled case gives up the tongs, the two tokens open the locker, and the cork makes way for the
// bucket. The acts before the table play what is seen once, while the room and here lists of the
// rows hold what stays, from afar and close by. Events keep the order: use_shard, use_cork,
// use_bucket and at last use_mgmap, which leads on to the swimin game.
const std::string AWNING = "anm_boat_use_shard", CASE = "anm_boat_use_oil", WATER = "anm_boat_water",
                  LOCKER = "anm_boat_closed_baggage", OPEN_LOCKER = "anm_boat_baggage_items",
                  CORK = "anm_boat_use_cork", BUCKET = "anm_boat_use_bucket";
// Afar("rust") is spr_foresthut_zz_boat_rust, the picture in the room outside the zone. A step
// that changes something here mostly has to change its far picture in the room list, too, or the
// two views disagree.
std::string Afar(const std::string& part) { return "spr_foresthut_zz_boat_" + part; }

// Only the case's clip is waited for; the water's is started just before it, so that both run
// together. Afterwards the tongs row erases the case and sets the water looping without it.
Act LiftCaseOut() {
  ShowBbt("bbt_boat_remove_case");
  PlayClip(WATER, "water_remove_case");
  co_await Clip("anm_boat_case_items", "auto_remove_case");
}

// The slot stays on show until the locker's clip has ended. It is hidden here for the moment and
// erased for good by the here list of Token.
Act FitToken(std::string clip, std::string slot) {
  co_await Clip(LOCKER, clip);
  Set(slot, {.visible = false});
}

// All the names come from the rank: with "seaman" the clip is use_seaman_tag, the slot to erase
// anm_boat_use_seamansymbol and the picture that stays spr_boat_seamansymbol. A new rank needs
// assets that follow this pattern. The play captures by copy, since it runs long after this
// function has returned.
UseRow Token(std::string item, std::string rank) {
  std::string slot = "anm_boat_use_" + rank + "symbol";
  return {.item = item,
          .look_alikes = {"anchorsymbol"},
          .sound = "use_boatswaintoken_foresthut",
          .play = [=] { return FitToken("use_" + rank + "_tag", slot); },
          .room = {Reveal(Afar(rank))},
          .here = {Erase(slot), Opaque("spr_boat_" + rank + "symbol")}};
}

// Plays at both picks and must shut the locker at the second one only. That works as long as the
// running pick's own event isn't set yet: at the first pick neither event is done and the act ends
// at once, at the second the other one is done and the cover closes.
Act ShutLockerIfEmpty() {
  if (!IsEventDone("get_star") && !IsEventDone("get_monstereye1")) co_return;
  co_await Wait(0.5);
  PlayAudio("sfx", "close_wood_cover");
  co_await Clip(OPEN_LOCKER, "auto_close_baggage");
}

// Completes a pick with what the star and the eye share, so that they can be taken in either
// order. The row comes in by value, and the changed copy goes back into the table.
PickRow InLocker(PickRow pick, std::string from_afar) {
  const std::vector<std::string> BOTH = {"get_star", "get_monstereye1"};
  pick.play = ShutLockerIfEmpty;
  pick.flies_first = true;
  // Each pick erases its own far picture, but the open box gives way to the closed one only when
  // both are gone. The closed one was concealed when the tokens opened the locker.
  pick.room = {Erase(Afar(from_afar)),
               IfAllDone(BOTH, {Erase(Afar("op_box")), Reveal("obj_foresthut_zz_boat_closed")})};
  // The last frame of the very clip that ShutLockerIfEmpty plays, so the locker stays shut as the
  // clip has left it.
  pick.here = {IfAllDone(BOTH, {LastFrame(OPEN_LOCKER, "auto_close_baggage")})};
  return pick;
}

// Ends with the bucket's animation still in place of the water. Whoever calls it has to clear that
// up: the row that succeeds erases both, BailInVain swaps them back.
Act Bail(std::string clip) {
  Swap(WATER, BUCKET);
  co_await Clip(BUCKET, clip);
}

// With the water back in its place the boat is as full as before, and the bucket can be tried
// again.
Act BailInVain() {
  co_await Bail("use_bucket_wrong");
  Swap(BUCKET, WATER);
}

// The river waits for nobody: it begins with a press.
Act ReadNote() { co_await SayTaskDone("fix_boat"); }

// Leaving the river before win_swimin doesn't strand anybody: the room's Open hook sends whoever
// comes back here to swimin again.
void CastOff() {
  EndKeyTask();
  GotoMg("swimin");
}

// What one would stuff into a hole.
const std::vector<std::string> STOPPERS = {"handkerchief",  "star",          "monstereye",    "goldshark",
                                           "silveroctopus", "keepersamulet", "magictalisman", "forestguardemblem",
                                           "emeraldclover", "monsterhorn"};
}  // namespace

// The shard serves here and at the lighthouse net, in either order. This row gives it back unless
// use_shard2 is done, and the net's row gives it back unless use_shard is done, so the second use
// is the one that keeps it. Change one condition and the other has to follow.
Zone foresthut::Boat() {
  // The bucket has two rows for one target. The UseRow needs use_cork; until then the ReactionRow
  // answers, lending the bucket out for BailInVain, so that it returns to the bar and no event is
  // set.
  return {.name = "boat",
          .frame = NOT_FRAME,
          .button = {{167, -179}},
          .rows = {
              Coin{4, Afar("collect")},
              PickRow{.item = "travelersign2", .room = {Erase(Afar("inv_travelersign2"))}},
              UseRow{.item = "shard",
                     .play = Plays(AWNING, "use_shard"),
                     .everywhere = {Unless("use_shard2", {Give("shard", "spr_boat_shard")})},
                     .room = {Erase(Afar("awning"))},
                     .here = {Put({"obj_boat_use_oilcan", "obj_boat_use_boatswaintoken", "obj_boat_use_captaintoken",
                                   "obj_boat_use_cork"},
                                  {.input = true}),
                              Erase(AWNING)},
                     .refusal = {{"xx_cloth", Plays(AWNING, "use_boat_click")}}},

              UseRow{.item = "oilcan",
                     .look_alikes = {"monsterhorn", "carabiner", "handkerchief"},
                     .needs = {"use_shard"},
                     .play = Plays(CASE, "use_oil"),
                     .everywhere = {Give("oilcan", "spr_boat_oil")},
                     .room = {Erase(Afar("rust"))},
                     .here = {Enable("obj_boat_clk_case"), FirstFrame(CASE, "open_case")}},
              ClickRow{.name = "case",
                       .sound = "open_chest_smal",
                       .play = Plays(CASE, "open_case"),
                       .room = {Erase(Afar("basket_closed")), Opaque(Afar("basket"))},
                       .here = {Erase(CASE), Put("anm_boat_case_items", {.visible = true, .input = true}),
                                Put("spr_boat_tongs", {.input = true})}},
              PickRow{.item = "tongs",
                      .sound = "splash",
                      .play = LiftCaseOut,
                      .flies_first = true,
                      .room = {Erase(Afar("forceps"), Afar("basket"))},
                      .here = {Erase("anm_boat_case_items"), Loop(WATER, "water_nocase")}},

              PiecesRow{.pieces = {Token("boatswaintoken", "seaman"), Token("captaintoken", "capitan")},
                        .sound = "open_wood_hide",
                        .play = Plays(LOCKER, "open_baggage"),
                        .room = {Opaque(Afar("op_box")), Conceal("obj_foresthut_zz_boat_closed")},
                        .here = {Enable("spr_boat_star", "spr_boat_monstereye1"), Reveal(OPEN_LOCKER), Erase(LOCKER)},
                        .refusal = {{"xx_hide_wood1", Plays(LOCKER, "baggage_click"), Plays(LOCKER, "closed_baggage")}},
                        .refusal_texts = {"bbt_boat_use_boatswaintoken", "bbt_boat_use_captaintoken"}},
              RemarkRow{OPEN_LOCKER, {.sound = "xx_hide_wood1", .text = "bbt_boat_locker"}},
              InLocker({.item = "star"}, "inv_star"),
              InLocker({.item = "monstereye1", .counts_as = "monstereye"}, "monstereye"),

              UseRow{.item = "cork",
                     .look_alikes = STOPPERS,
                     .clip = {CORK, "use_cork"},
                     .room = {Opaque(Afar("bung"))},
                     .here = {Put("obj_boat_use_bucket", {.input = true})}},
              UseRow{.item = "bucket",
                     .needs = {"use_cork"},
                     .play = [] { return Bail("use_bucket"); },
                     .room = {Erase(Afar("water"))},
                     .here = {Erase(WATER, BUCKET, "bbt_boat_water"), Put("obj_boat_use_mgmap", {.input = true})}},
              ReactionRow{.item = "bucket",
                          .target = "obj_boat_use_bucket",
                          .answer = {.sound = "use_bucket_foresthut_bubbles",
                                     .play = LendsOut("bucket", BailInVain, "spr_boat_bucket"),
                                     .text = "bbt_boat_wrongapply_bucket",
                                     .text_last = true}},
              UseRow{.item = "mgmap", .needs = {"use_bucket"}, .watch = ReadNote, .then = CastOff},
          }};
}
