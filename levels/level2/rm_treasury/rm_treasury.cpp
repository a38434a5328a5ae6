// The treasury, where the evening is kept in a silver egg.
#include "levels/common/rooms/room_table.hpp"
#include "shared/interface/overlays.hpp"

namespace {
const std::string SHUT = "anm_reliquary_egg_hh", OPENING = "anm_reliquary_egg_open", DIM = "anm_reliquary_gloom";

UseRow Piece(std::string item, std::string slot, std::string from_afar) {
  std::string animation = "anm_reliquary_" + slot;
  return {.item = item,
          .sound = "use_diamondshapedpart_treasury",
          .clip = {animation, slot},
          .room = {Opaque("spr_treasury_" + from_afar)},
          .refusal = {{"xx_metal_creak", Plays(SHUT, "egg_hh")}}};
}

void LightLeavesTheSalt() {
  Animate("reliquary_glow", Key::alp, {{0, 1}, {0.6, 0}});
  Animate("reliquary_dust", Key::alp, {{0, 0}, {1.8, 1}});
  PlayClip(DIM, "falls");
  PlayClip("anm_reliquary_light", "gathers");
  KeyTaskDone("get_relic");
}

Zone Reliquary() {
  return {.name = "reliquary",
          .rows = {
              Coin{16, "spr_treasury_collect"},
              PickRow{.item = "monogram", .room = {Erase("spr_treasury_letter")}},
              PiecesRow{.pieces = {Piece("ovalpiece", "amulet1", "amulet_2"),
                                   Piece("diamondshapedpart", "amulet2", "amulet_1")},
                        .sound = "elephants_creak",
                        .play = StandsIn(OPENING, "egg_open", {SHUT}),
                        .room = {Erase("obj_treasury_close"), Opaque("obj_treasury_open")},
                        .here = {Put("spr_reliquary_relic", {.alp = 1, .input = true}),
                                 Put("gfx_reliquary_relic", {.active = true}), Opaque("anm_reliquary_elephant"),
                                 Erase(OPENING, SHUT, "bbt_reliquary_light")}},
              PickRow{.item = "relic",
                      .sound = "light_leaves",
                      .room = {Erase("spr_treasury_open_relic2", "obj_treasury_shine", "bbt_treasury_salt"),
                               Reveal("spr_treasury_gloom")},
                      .here = {Erase("bbt_reliquary_salt"), Put("reliquary_glow", {.alp = 0}), LastFrame(DIM),
                               Opaque("reliquary_dust")},
                      .then = LightLeavesTheSalt},
          }};
}

class Treasury : public TableRoom {
  RoomTable Table() override {
    return {.from = "secretdungeon",
            .rows = {
                CutScene{.name = "target",
                         .watch = Watches({.camera = {{.shift = {-280, -120}, .until = 5.9}},
                                           .sound = "treasury_aim",
                                           .subtitle = "sub_see_target"}),
                         .room = {Reveal("obj_treasury_gates")},
                         .music = "nerrative1_mus",
                         .then = [] { KeyTaskAdd("get_relic"); }},
                Ambience{.sound = "secretdungeon_env", .until = "see_target"},  // through the open barrier
                Ambience{.sound = "treasury_env", .needs = {"see_target"}},
                Reliquary(),
                Morph{"2_6"},
            }};
  }
};
const ModuleClass<Treasury> room("levels/level2/rm_treasury/rm_treasury");
}  // namespace
