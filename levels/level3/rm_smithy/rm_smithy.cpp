// The smithy, left in mid-stride with its fire still burning. Here Calum's locket is beaten straight.
#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string STEAM = "anm_furnace_use_water", FIRE = "anm_furnace_fire_static", HOT_GRID = "spr_furnace_grid";
const std::string IN_THE_COALS = "spr_furnace_hammer3";
constexpr double COOLED = 0.6;  // of its glow
const std::string BENT = "spr_anvil_zagl_broken", HAMMER = "anm_anvil_hammer";

std::string Afar(const std::string& part) { return "spr_smithy_" + part; }

// Without the fire, only the roof hatch gives light.
State Cold(const std::string& place) { return Opaque("spr_" + place + "_cold"); }

Act HushFire() {
  co_await Wait(1.7);
  StopAudio("env", "fire_zz_env", 0.5);
}

Act Quench() {
  HushFire();
  for (const std::string& hot : {FIRE, HOT_GRID}) Animate(hot, Key::alp, {{0, 1}, {0.7, 1}, {1.7, 0}});
  Animate("spr_furnace_cold", Key::alp, {{0, 0}, {0.7, 0}, {2, 1}});
  Animate(IN_THE_COALS, Key::color_rgb, {{0, 1}, {0.7, 1}, {2, COOLED}});
  Set(STEAM, {.alp = 1});
  co_await Clip(STEAM, "anm_use_water");
}

Act Beat() {
  Animate(BENT, Key::alp, {{0, 1}, {1.2, 1}, {1.3, 0}});  // at the third blow
  co_await Clip(HAMMER, "anm_use_hammer");
}

Zone Grindstone() {
  const std::string FITTING = "vid_grindstone_use_handle", TURNING = "vid_grindstone_rot_grindstone_handle";
  return {.name = "grindstone",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "justicesymbolpiece2",
                      .counts_as = "justicesymbolpiece",
                      .room = {Erase(Afar("grindstone_part"))}},
              UseRow{.item = "grindstonehandle",
                     .play = PlaysFilm(FITTING),
                     .room = {Reveal(Afar("grindstone_pen"))},
                     .here = {Erase(FITTING), Put(TURNING, {.alp = 1, .visible = true}),
                              Enable("obj_grindstone_use_bluntcircularknife")},
                     .refusal = Refusal{}},
              UseRow{.item = "bluntcircularknife",
                     .becomes = "sharpcircularknife",
                     .look_alikes = {"tongs3", "bevellocket"},
                     .needs = {"use_grindstonehandle"},
                     .play = PlaysFilm(TURNING),
                     .here = {Offer("spr_grindstone_sharpcircularknife")}},
              PickRow{.item = "sharpcircularknife", .everywhere = {Plus("package")}},
              EventRow{.event = "use_bottle", .here = {Cold("grindstone")}},
          }};
}

Zone Furnace() {
  const std::string STONE = "vid_furnace_magicstone";
  const Refusal LOCKED{"xx_lattice1", Nudges(STONE, {-1, 1}), {}, "bbt_furnace_use_crystalofhellheat"};
  return {
      .name = "furnace",
      .rows = {
          Ambience{.sound = "fire_zz_env", .until = "use_bottle"},
          Hooks{.PreOpen = [] { StopAudio("env", "fire_rm_env", 1); }},  // the same fire, from afar
          PickRow{.item = "tongs3", .object = "spr_furnace_tongs", .room = {Erase(Afar("furnace_pasatises"))}},
          PickRow{.item = "grindstonehandle", .room = {Erase(Afar("furnace_pen"))}},
          UseRow{.item = "crystalofhellheat",
                 .play = PlaysFilm(STONE),
                 .room = {Erase(Afar("furnace_lattice")), Reveal(Afar("furnace_grid_light"))},
                 .here = {Enable("obj_furnace_use_bottle"), Opaque(HOT_GRID, "spr_furnace_grid_cold"), Erase(STONE)},
                 .refusal = LOCKED},
          ReactionRow{"tongs3", "obj_furnace_use_crystalofhellheat", LOCKED},
          ReactionRow{"tongs3", "obj_furnace_use_bottle", {}},
          UseRow{.item = "bottle",
                 .needs = {"use_crystalofhellheat"},
                 .play = Quench,
                 .room = {Erase("obj_smithy_blaze", Afar("furnace_grid_light")), Reveal(Afar("furnace_grid_dark")),
                          Cold("smithy")},
                 .here = {Put(IN_THE_COALS, {.color_r = COOLED, .color_g = COOLED, .color_b = COOLED, .input = true}),
                          Opaque(STEAM), LastFrame(STEAM, "anm_use_water"), Erase(FIRE, HOT_GRID), Cold("furnace")}},
          PickRow{.item = "hammer3", .room = {Erase(Afar("furnace_hammer2"))}, .here = {Erase(STEAM)}},
      }};
}

Zone Anvil() {
  return {.name = "anvil",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{21},
              EventRow{.event = "use_bottle", .here = {Erase("obj_anvil_blaze"), Cold("anvil")}},
              PickRow{.item = "womanportrait", .room = {Erase(Afar("anvil_picture"))}},
              UseRow{.item = "bevellocket",
                     .look_alikes = {"womanportrait", "manportrait", "tongs3", "grindstonehandle"},
                     .fits = {BENT},
                     .room = {Reveal(Afar("anvil_amulet_broken"))},
                     .here = {Enable("obj_anvil_use_hammer3")}},
              UseRow{.item = "hammer3",
                     .look_alikes = {"tongs3", "grindstonehandle"},
                     .needs = {"use_bevellocket"},
                     .play = Beat,
                     .room = {Reveal(Afar("anvil_amulet_whole")), Erase(Afar("anvil_amulet_broken"))},
                     .here = {Put("spr_anvil_fixedlocket", {.alp = 1, .input = true}),
                              Put("gfx_anvil_fixedlocket", {.active = true}), LastFrame(HAMMER, "anm_use_hammer"),
                              Erase(BENT)}},
              PickRow{.item = "fixedlocket",
                      .room = {Erase(Afar("anvil_amulet_whole"))},
                      .then = [] { ShowBbt("bbt_anvil_get_fixedlocket"); }},
          }};
}

class Smithy : public TableRoom {
  RoomTable Table() override {
    return {.from = "harbor",
            .music = "tention1_mus",
            .rows = {Ambience{"smithy_env"}, Ambience{.sound = "fire_rm_env", .until = "use_bottle"}, Grindstone(),
                     Furnace(), Anvil(), Keepsake{"3_3"}, Morph{"3_4"}}};
  }
};
const ModuleClass<Smithy> room("levels/level3/rm_smithy/rm_smithy");
}  // namespace
