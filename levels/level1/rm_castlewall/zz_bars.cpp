// The barred window: a slimy grate, bees behind it, and a panel that wants three parts of a pentagram.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Builds the zone of the barred window as a table of rows, where .room holds what changes in the
// view from afar and .here what changes in the close-up. The rag comes first and enables the click
// on the bars; opening them enables the places for the repellent and for the three parts. Acts
// play a change once, and States set the picture it ends in, so the two must agree. The second
// part is drawn in two ways, and the event of the third part decides which is used.
const std::string GRATE = "anm_bars_grate", RATTLED = "anm_bars_grate_hh", DIRT = "anm_grate_dirt",
                  BEES = "anm_wood_bees", PENTAGRAM = "anm_bars_pentogramm", PANEL = "spr_bars_panel";
std::string Afar(const std::string& part) { return "spr_castlewall_bars_" + part; }

// Dirt and rattled grate vanish before the clip starts, so the cloth is not drawn over them. The
// rag's row erases both again, and the cloth too, as the lasting state.
Act Wipe() {
  Set("anm_bars_handkerchief", {.alp = 1});
  Set({DIRT, RATTLED}, {.alp = 0});
  co_await Clip("anm_bars_handkerchief", "anm_use_handkerchief");
}

// The refusal for a wrong try at the grate. RATTLED stands in for GRATE while the clip runs and is
// swapped back afterwards; DIRT returns to frame 0, so a second try starts from the same picture.
Act Rattle() {
  Set(GRATE, {.alp = 0});
  Set(RATTLED, {.alp = 1});
  co_await Clip(RATTLED, "anm_hh_grate");
  Set(GRATE, {.alp = 1});
  Set(RATTLED, {.alp = 0});
  Set(DIRT, {.frame = 0});
}

// The hum stops before the clip, not after it. The Ambience row names the same event as its end,
// so the sound does not belong to later visits.
Act Spray() {
  StopAudio("env", "bees_env", 0.2);
  co_await Clip(BEES, "anm_use_spray");
}

// No part requires the shield sign to be picked up first, so each of them takes it here before its
// own picture appears. The fade is not awaited: the part goes from 0 to 1 in the first 0.3 of the
// clip.
Act FitPart(std::string part, std::string clip) {
  Take("shieldsign");
  Animate(part, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Clip(part, clip);
}

// The still counterpart of FitPart: opaque, on the clip's last frame, with nothing played. The
// names are captured by copy because the State runs long after this call has returned.
State InPlace(std::string part, std::string clip) {
  return [=] { Apply({Opaque(part), LastFrame(part, clip)}); };
}

// The number names both item and star: 2 gives "pentagrampart2" and reveals
// "spr_castlewall_bars_star2".
UseRow Part(int number, Show play, States here) {
  return {.item = "pentagrampart" + std::to_string(number),
          .needs = {"use_rag"},
          .sound = "use_pentagrampart1_castlewall",
          .play = play,
          .room = {Reveal(Afar("star" + std::to_string(number)))},
          .here = here};
}

// For parts that look the same in any order: one picture and clip serve both the act and the
// resting state. Item and picture numbers differ, as part 1 uses PENTAGRAM + "_3" and part 3 uses
// "_1".
UseRow Part(int number, std::string part, std::string clip) {
  return Part(number, [=] { return FitPart(part, clip); }, {InPlace(part, clip)});
}

// The second part passes under the third, if that is there before it.
const std::string ALONE = PENTAGRAM + "_2_1", ALONE_CLIP = "anm_use_pentogrampart2_1empty", WOVEN = PENTAGRAM + "_2_2",
                  WOVEN_CLIP = "anm_use_pentogrampart2_1full";

// Put in after part 3, the second part plays WOVEN; put in before it, ALONE. Both get the same
// depth, 10 during the clip and 3 once it has ended, so the later swap between them changes no
// depth.
Act FitSecondPart() {
  Set({ALONE, WOVEN}, {.pos_z = 10});
  if (IsEventDone("use_pentagrampart3")) co_await FitPart(WOVEN, WOVEN_CLIP);
  else co_await FitPart(ALONE, ALONE_CLIP);
  Set({ALONE, WOVEN}, {.pos_z = 3});
}

// Runs on the event of part 2, and on that of part 3 if part 2 is done. In the order 2, 3 it first
// rests ALONE on its last frame, then shows WOVEN and hides ALONE. That is why part 2 hands an
// empty .here to its own row.
void ShowSecondPart() {
  if (IsEventDone("use_pentagrampart3")) Apply({InPlace(WOVEN, WOVEN_CLIP), Put(ALONE, {.alp = 0})});
  else InPlace(ALONE, ALONE_CLIP)();
}

// The whole pentagram replaces the panel for the length of the clip. The row's .here then reverses
// this: PENTAGRAM is erased and PANEL is opaque again.
Act TurnPentagram() {
  Set(PENTAGRAM, {.pos_z = 5, .alp = 1});
  Set(PANEL, {.alp = 0});
  co_await Clip(PENTAGRAM, "anm_win_pentogram");
}
}  // namespace

Zone castlewall::Bars() {
  return {
      .name = "bars",
      .frame = UNDER_FRAME,
      .rows = {
          Coin{6},
          Ambience{.sound = "bees_env", .until = "use_insectrepeller", .fade = 0},
          PickRow{.item = "fangs", .room = {Erase(Afar("fangs"))}},
          UseRow{.item = "rag",
                 .play = Wipe,
                 .room = {Erase(Afar("slime"))},
                 .here = {Enable("obj_bars_clk_bars"), Opaque(GRATE), Erase(RATTLED, DIRT, "anm_bars_handkerchief")},
                 .refusal = {{"xx_lattice", Rattle}}},
          ClickRow{.name = "bars",
                   .event = "clk_bars",
                   .sound = "open_lattice",
                   .clip = {GRATE, "anm_open_grate"},
                   .room = {Erase(Afar("lattice"))},
                   .here = {Enable("spr_bars_shieldsign", "obj_bars_use_insectrepeller", "obj_bars_use_pentagrampart1",
                                   "obj_bars_use_pentagrampart2", "obj_bars_use_pentagrampart3"),
                            Put("obj_bars_star", {.pos_z = 6}), Put("spr_bars_shieldsign", {.pos_z = 7})}},
          PickRow{.item = "shieldsign", .room = {Erase(Afar("shieldsign"))}},

          UseRow{.item = "insectrepeller",
                 .needs = {"use_rag"},
                 .play = Spray,
                 .room = {Erase("spr_castlewall_bees")},
                 .here = {Enable("spr_bars_rune3", "spr_bars_rune3_over"), Erase(BEES)},
                 .refusal = {{"xx_bees", Plays(BEES, "anm_bees_hh"), Loop(BEES, "anm_bees_static")}}},
          PickRow{.item = "rune3", .room = {Erase(Afar("rune"))}},

          PiecesRow{.pieces = {Part(1, PENTAGRAM + "_3", "anm_use_pentogrampart3"), Part(2, FitSecondPart, {}),
                               Part(3, PENTAGRAM + "_1", "anm_use_pentogrampart1")},
                    .sound = "metal_mech_open_smal",
                    .play = TurnPentagram,
                    .room = {Reveal(Afar("figurine")), Erase(Afar("hatch"))},
                    .here = {Put("spr_bars_werewolffigurine", {.alp = 1, .input = true}),
                             Erase(PENTAGRAM, "bbt_bars_wolf"), Opaque(PANEL)},
                    .refusal = {{"xx_metal_smal3", Plays("anm_bars_button", "button")}},
                    .refusal_texts = Numbered("bbt_bars_use_pentagrampart", 3)},
          EventRow{.event = "use_pentagrampart2", .here = {ShowSecondPart}},
          EventRow{.event = "use_pentagrampart3", .here = {IfDone("use_pentagrampart2", {ShowSecondPart})}},
          PickRow{.item = "werewolffigurine", .room = {Erase(Afar("figurine"))}},
      }};
}
