// The Old Lighthouse, where the smugglers hid their things: behind bars, under the floor, with an eagle and a plant.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "levels/levelext/rm_lighthouse_ext/eagle_puzzle.hpp"

namespace {
// Builds the lighthouse from four zones that feed one another. The planks hide a shell amulet and
// the eagle holds the jellyfish amulet, and both belong in the barred niche, whose lower bars
// guard the net for the fireflies. The clamp is needed at the eagle and at the plant, in either
// order, and the plant gives two of the three feathers that spread the eagle's wings. Items and
// events are matched by name alone, also with those of the creek.
const std::string WINGS = "anm_eagle_wing", CLAW = "anm_eagle_jelly";
const std::string BREATHING = "anm_plant_plant_static", SNAPPING = "anm_plant_plant_xx";

std::string Afar(const std::string& part) { return "spr_lighthouse_ext_zz_" + part; }

// Shell("2") takes shellamulet2 and plays anm_shell_2 on anm_barsinwall_shell_2. Both shells share
// one sound, and their refusal stands in the row that holds them, not here.
UseRow Shell(const std::string& number) {
  std::string shell = "shell_" + number;
  return {.item = "shellamulet" + number,
          .sound = "use_shellamulet1_lighthouse_ext",
          .clip = {"anm_barsinwall_" + shell, "anm_" + shell},
          .room = {Reveal(Afar("barsinwall_" + shell))}};
}

// The clip and the far sprite are given apart from the kind because they are not named after it:
// the shark's sprite is barsinwall_fish, and the jellyfish's clip is jelly. Each kind brings its
// own refusal, since the text names the amulet.
UseRow Swimmer(const std::string& kind, const std::string& clip, const std::string& from_afar) {
  return {.item = kind + "amulet",
          .sound = "use_sharkamulet_lighthouse_ext",
          .clip = {"anm_barsinwall_" + clip, "anm_" + clip},
          .room = {Reveal(Afar(from_afar))},
          .refusal = {{.sound = "xx_lattice",
                       .play = Plays("anm_barsinwall_down_hh", "anm_down_hh"),
                       .text = "bbt_barsinwall_use_" + kind + "amulet1"}}};
}

// The magnet can't hold on to bars that swing.
Act OpenUpperBars() {
  Take("magnet");
  // The still bars give way to the object that has the opening clip. The row's `here` keeps that
  // one on its last frame, so the bars stay open.
  Swap("anm_barsinwall_up_hh", "anm_barsinwall_up");
  co_await Clip("anm_barsinwall_up", "anm_up_open");
}

// Two sets of bars, each opened by a pair of amulets: the shells free the sawblade, the shark and
// the jellyfish free the net. The shark amulet comes from the door of the hut in the woods. The
// goldfish belongs to the chest there, and on the shark's place it gets no more than a reaction.
Zone BarredNiche() {
  return {
      .name = "barsinwall",
      .rows = {
          PickRow{.item = "step2", .counts_as = "step", .room = {Erase(Afar("barsinwall_bar_2"))}},
          PickRow{.item = "magnet", .room = {Erase(Afar("barsinwall_magnet"))}},
          PiecesRow{.pieces = {Shell("1"), Shell("2")},
                    .any_place = true,
                    .sound = "open_lattice1",
                    .play = OpenUpperBars,
                    .room = {Erase(Afar("barsinwall_lattice2"), Afar("barsinwall_shell_1"), Afar("barsinwall_shell_2")),
                             Reveal(Afar("barsinwall_upper_open"))},
                    .here = {Enable("spr_barsinwall_sawblade"), Reveal("anm_barsinwall_up"),
                             LastFrame("anm_barsinwall_up"), Erase("anm_barsinwall_up_hh")},
                    .refusal = {{"xx_lattice", Plays("anm_barsinwall_up_hh", "anm_up_hh")}}},
          PickRow{.item = "sawblade", .everywhere = {Plus("bucksaw")}, .room = {Erase(Afar("barsinwall_saw"))}},
          PiecesRow{.pieces = {Swimmer("shark", "shark", "barsinwall_fish"),
                               Swimmer("jellyfish", "jelly", "barsinwall_jellyfish")},
                    .sound = "open_lattice1",
                    .clip = {"anm_barsinwall_down", "anm_down_open", {"anm_barsinwall_down_hh"}},
                    .room = {Erase(Afar("barsinwall_lattice"), Afar("barsinwall_fish"), Afar("barsinwall_jellyfish")),
                             Reveal(Afar("barsinwall_lower_open"))},
                    .here = {Enable("spr_barsinwall_scoopnetforinsects"), Erase("bbt_barsinwall_net")}},
          ReactionRow{"goldfish", "obj_barsinwall_use_sharkamulet", {}},
          PickRow{.item = "scoopnetforinsects", .room = {Erase(Afar("barsinwall_net"))}},
      }};
}

// The carpet must go before the crowbar can be used: pressing it enables the crowbar's target, and
// the crowbar's row also needs clk_carpet. Under the board lies the second shell for BarredNiche.
Zone LoosePlanks() {
  return {.name = "planks",
          .rows = {
              PickRow{.item = "bucksaw", .room = {Erase(Afar("planks_saw"))}},
              ClickRow{.name = "carpet",
                       .event = "clk_carpet",
                       .sound = "clk_carpet",
                       .clip = {"anm_planks_carpet", "DoAnim"},
                       .room = {Erase(Afar("planks_carpet")), Reveal(Afar("planks_carpet2"))},
                       .here = {Enable("obj_planks_use_crowbar")}},
              UseRow{.item = "crowbar",
                     .look_alikes = {"step", "boomerang"},
                     .needs = {"clk_carpet"},
                     .clip = {"anm_planks_scrap", "DoAnim", {"anm_planks_scrap_hh"}},
                     .room = {Erase(Afar("planks_board")), Reveal(Afar("planks_op_board"))},
                     .here = {Enable("spr_planks_shellamulet2")},
                     .refusal = {{"xx_board", Plays("anm_planks_scrap_hh", "DoAnim")}}},
              PickRow{.item = "shellamulet2", .room = {Erase(Afar("planks_amulet_shell"))}},
          }};
}

// The three feathers go in one after another, as each clip is awaited before the next.
Act SpreadWings() {
  co_await Clip("anm_eagle_wing_1", "anm_wing_1");
  co_await Clip("anm_eagle_wing_2", "anm_wing_2");
  co_await Clip("anm_eagle_wing_3", "anm_wing_3");
  // The separate wing pieces are hidden before the clip that shows both wings opening, or they
  // would be seen along with it.
  Set("obj_eagle_wing", {.visible = false});
  co_await Clip(WINGS, "anm_wings_open");
  // The lock grows out of nothing. The row in MetalEagle puts it at the same scale of 1 and lets
  // it take input, so the two must agree.
  co_await Moved("obj_eagle_mmg", Key::scale_xy, At{0, 0, EASE_BOTH}, At{0.5, 1, EASE_BOTH});
}

// The clamp is used here as use_clamp1 and at the plant as use_clamp2. Whichever comes first gives
// the clamp back, through Unless on the other's event; the second use does not.
Zone MetalEagle() {
  // One answer for both the crowbar and the pickaxe, tried where the clamp belongs.
  const Refusal LEVERED{.text = "bbt_eagle_use_crowbar_wrong"};
  // The feathers are one item in the bar, so their row names its event and target itself and waits
  // until three have been got: two from the plant and one from the boulder by the hut. Spreading
  // the wings brings out the lock, and the solved lock frees the badge. The boomerang brings the
  // coin along when it is picked.
  return {.name = "eagle",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{26, Afar("eagle_collect_26")},
              PickRow{.item = "boomerang", .room = {Erase(Afar("eagle_boomerang"))}, .then = Takes("coin")},
              PickRow{.item = "coin", .room = {Erase(Afar("eagle_gold"))}},
              UseRow{.item = "clamp",
                     .event = "use_clamp1",
                     .clip = {CLAW, "anm_jelly_open"},
                     .everywhere = {Unless("use_clamp2", {Give("clamp", "spr_eagle_clamp")})},
                     .room = {Erase("spr_lighthouse_ext_claw"), Reveal("spr_lighthouse_ext_claw_open")},
                     .here = {Enable("spr_eagle_jellyfishamulet"), Erase("spr_eagle_clamp")},
                     .refusal = {{"xx_metal_creak", Plays(CLAW, "anm_jelly_hh")}}},
              ReactionRow{"crowbar", "obj_eagle_use_clamp", LEVERED},
              ReactionRow{"pickaxe", "obj_eagle_use_clamp", LEVERED},
              PickRow{.item = "jellyfishamulet", .room = {Erase(Afar("eagle_jelly"))}},
              UseRow{.item = "feather",
                     .event = "use_feather3",
                     .target = "obj_eagle_use_feather3",
                     .needs = Numbered("get_feather", 3),
                     .sound = "use_feather3_lighthouse_ext",
                     .play = SpreadWings,
                     .room = {Erase(Afar("eagle_wings_close")), Reveal(Afar("eagle_wings_open"))},
                     .here = {Erase("obj_eagle_wing"), LastFrame(WINGS, "anm_wings_open"),
                              Put("obj_eagle_mmg", {.scale_x = 1, .scale_y = 1, .input = true})},
                     .refusal = {{.sound = "xx_metal_bird",
                                  .play = Plays(WINGS, "anm_wing_hh"),
                                  .text = "bbt_eagle_use_feather3"}}},
              PuzzleRow{.puzzle = EaglePuzzle(),
                        .needs = {"use_feather3"},
                        .room = {Erase(Afar("eagle_mmg_close"))},
                        .here = {Enable("spr_eagle_sailorbadge"), LastFrame("anm_eagle_mmg"), Erase("obj_eagle_mmg")}},
              PickRow{.item = "sailorbadge", .room = {Erase(Afar("eagle_big_amulet"))}},
          }};
}

// Feather("1") is picked as feather1 but counts as feather, like the one from the boulder, so that
// the eagle's row can ask for them together.
PickRow Feather(const std::string& number) {
  return {.item = "feather" + number, .counts_as = "feather", .room = {Erase(Afar("plant_wing_" + number))}};
}

// The first feather is free to take, while the second is held by the plant until the clamp is
// used, and is then taken without a press. The target, sounds and clips for the clamp are named
// after tweezers, and the names have to stay as they are to match.
Zone BitingPlant() {
  const Refusal BITTEN{.text = "bbt_plant_use_crowbar_wrong"};
  // A refused clamp cuts the snapping clip in over the breathing one. After the right use the
  // snapping object is erased for good and the breathing one is shown again.
  return {
      .name = "plant",
      .frame = UNDER_FRAME,
      .rows = {
          PickRow{.item = "lace", .everywhere = {Plus("magnet")}, .room = {Erase(Afar("plant_rope"))}},
          Feather("1"),
          UseRow{.item = "clamp",
                 .event = "use_clamp2",
                 .target = "obj_plant_use_tweezers",
                 .sound = "use_tweezers_lighthouse_ext",
                 .play = StandsIn("anm_plant_use_tweezers", "DoAnim", {BREATHING, "spr_plant_plant_feather2_3"}),
                 .everywhere = {Unless("use_clamp1", {Give("clamp", "spr_plant_clamp")})},
                 .here = {Erase("anm_plant_use_tweezers", "spr_plant_clamp", SNAPPING, "spr_plant_plant_feather2_3"),
                          Reveal(BREATHING), Offer("spr_plant_feather2")},
                 .then = Takes("feather2"),
                 .refusal = {{.sound = "xx_flower",
                              .play = CutsIn(SNAPPING, "DoAnim", BREATHING),
                              .text = "bbt_plant_use_tweezers"}}},
          ReactionRow{"crowbar", "obj_plant_use_tweezers", BITTEN},
          ReactionRow{"pickaxe", "obj_plant_use_tweezers", BITTEN},
          Feather("2"),
      }};
}

class OldLighthouse : public TableRoom {
  RoomTable Table() override {
    // The order of the zones here does not set the order of play; that comes from the needs and
    // from what each row enables.
    return {.from = "coast",
            .music = "tention1_mus",
            .rows = {Ambience{"lighthouse_env"}, BarredNiche(), LoosePlanks(), MetalEagle(), BitingPlant(),
                     Keepsake{"4_2"}, Morph{"4_5"}}};
  }
};
const ModuleClass<OldLighthouse> room("levels/levelext/rm_lighthouse_ext/rm_lighthouse_ext");
}  // namespace
