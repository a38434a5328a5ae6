// Alessandra's chamber, where all clocks have stopped and Mother's wand lies under glass.
#include "levels/common/rooms/room_table.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string CASE = "anm_pedestal_cover", MARK = "anm_alessandraschamber_underglass";
std::string Afar(const std::string& part) { return "spr_alessandraschamber_" + part; }

Zone Cabinet() {
  const std::string DOORS = "anm_cabinet_doors";
  return {.name = "cabinet",
          .frame = UNDER_FRAME,
          .button = {{-233, -234}},
          .rows = {
              PickRow{.item = "pictogram2", .room = {Erase(Afar("cabinet_item"))}},
              UseRow{.item = "cabinetstar",
                     .look_alikes = {"blacksun"},
                     .clip = {DOORS, "anm_use_star_open_cabinet"},
                     .room = {Erase("obj_alessandraschamber_cabinet_shut", "bbt_alessandraschamber_curtain",
                                    "bbt_alessandraschamber_cord"),
                              Reveal(Afar("cabinet_open")), Enable("gho_alessandraschamber_differences")},
                     .refusal = {{"xx_cabinet_door2", Plays(DOORS, "anm_hh_door")}}},
          }};
}

Zone WritingTable() {
  const std::string LID = "anm_table_cover";
  return {.name = "table",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "beater", .room = {Erase(Afar("table_beater"))}},
              UseRow{.item = "monogram",
                     .clip = {LID, "open"},
                     .room = {Reveal(Afar("table_letter")), Erase(Afar("table_cover"))},
                     .here = {Enable("spr_table_bear", "spr_table_pyramidlocket")},
                     .refusal = {{"xx_casket2", Nudges(LID, {0, -3}, 0.2)}}},
              PickRow{.item = "bear", .room = {Erase(Afar("table_bear"))}},
              PickRow{.item = "pyramidlocket", .room = {Erase(Afar("table_pyramid"))}},
          }};
}

Zone Pedestal() {
  return {
      .name = "pedestal",
      .frame = UNDER_FRAME,
      .rows = {
          Coin{14},
          EventRow{.event = "use_cabinetstar", .here = {Erase("spr_pedestal_veil", "bbt_pedestal_curtain")}},
          PickRow{.item = "blacksun", .room = {Erase(Afar("pedestal_sun"))}},
          UseRow{.item = "magicianemblem",
                 .look_alikes = {"beater"},
                 .play = Plays(CASE, "open"),
                 .room = {Erase(Afar("pedestal_cover"), Afar("pedestal_wand"), "anm_alessandraschamber_magic"),
                          Reveal(Afar("pedestal_amulet"), Afar("pedestal_wand_used"))},
                 .here = {Enable("spr_pedestal_magicwand"), Opaque("spr_pedestal_star"), Erase(CASE)},
                 .then = [] { PlayMusEnv("danger_moment_2_mus"); },
                 .refusal = {{"xx_showcase", Plays(CASE, "hh"), Loop(CASE, "cover_light")}}},
          PickRow{
              .item = "magicwand", .room = {Erase(Afar("pedestal_wand_used"))}, .here = {Erase("anm_pedestal_wand")}},
      }};
}

class AlessandrasChamber : public TableRoom {
  RoomTable Table() override {
    return {.from = "firstfloor",
            .rows = {
                Ambience{"alessandraschamber_env"},
                Idlers{{"anm_cabinet_back", "anm_table_light1", "anm_pedestal_wand", CASE}},
                CutScene{.name = "underglass",
                         .watch = Watches({.animation = MARK,
                                           .clip = "look",
                                           .camera = {{.shift = {22, -124}, .until = 5.9}},
                                           .sound = "alessandraschamber_underglass",
                                           .subtitle = "sub_see_underglass",
                                           .cues = {{0, [] { PlayClip("anm_alessandraschamber_mark", "glint"); }}}}),
                         .room = {Erase(MARK), Reveal("obj_alessandraschamber_gates")},
                         .music = "danger1_mus"},
                Cabinet(),
                WritingTable(),
                Pedestal(),
                Keepsake{"2_1"},
                Morph{"2_1"},
            }};
  }
};
const ModuleClass<AlessandrasChamber> room("levels/level2/rm_alessandraschamber/rm_alessandraschamber");
}  // namespace
