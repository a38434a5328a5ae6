// The dungeon again, with the night coming in at the cellar door. Marcus is behind bars now, and shows me the way out.
#include "levels/common/chapter_start.hpp"
#include "levels/common/help/map.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "levels/level3/castle_rooms.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string MARCUS = "anm_secretdungeon3_vampire", BLAST = "anm_secretdungeon3_explosion",
                  GRATING = "spr_secretdungeon3_grid_1", WAY_OUT = "grm_secretdungeon3_harbor",
                  INFLOW = "dungeon3_inflow";

void BringAlong() {
  BringPetAlong();
  InventoryItemAdd("inv_beater3");
  InventoryItemAdd("inv_relic3");
}

void KnowTheCastle() {
  for (auto room : CASTLE_ROOMS) VisitMapRoom(room);
}

void SayWhereIAm() {
  if (FirstTime("opn_secretdungeon3", "state")) ShowBbt("bbt_phrase_after_opn_secretdungeon3");
}

Act HoldCaseOut() {
  PlayAudio("sfx", "come_and_give");
  co_await Clip("anm_secretdungeon3_case", "get_item");
}

Act HearMarcus() {
  std::vector<Phrase> phrases{{.character = "talk"}, {.character = "get", .func_start = HoldCaseOut}};
  co_await Talk("marcusbehindbars", phrases, MARCUS);
  StopAudio("sfx", "come_and_give");
}

Act TearGratingOut() {
  co_await Wait(0.9);
  Delete(GRATING);
  Set(INFLOW, {.visible = true});
}

Act Explode() {
  TearGratingOut();
  co_await Clip(BLAST, "DoAnim");
}

// The way out is a film the first time, and a plain way afterwards.
struct FloatingAway {
  void Bind(Place& place) const {
    place.Add({Hooks{.Close = Shade("rm_secretdungeon3", 1)}});
    place.Hint("see_floatingaway", HintRow::click).use_place = WAY_OUT;
    place.Follow("see_floatingaway", {.room = {Reveal("dungeon3_flood"), Erase("bbt_secretdungeon3_night")}});
    Set(WAY_OUT, {.event_mdown = [] {
          if (IsEventDone("see_floatingaway")) return GotoRoom("rm_harbor");
          Perform({.event = "see_floatingaway",
                   .watch = Watches({.film = "vid_secretdungeon3_floatingaway", .spoken = false}),
                   .then = Arrive});
        }});
  }
  static void Arrive() {
    Shade("rm_secretdungeon3", 0)();  // else it shows through the film's last moment
    PlayMusEnv();
    GotoRoom("rm_harbor");
  }
};

Zone LiftingBars() {
  const std::string BARS = "anm_liftingbars_click";
  return {.name = "liftingbars",
          .rows = {UseRow{.item = "explosiveelixir",
                          .look_alikes = {"beater3"},
                          .play = StandsIn("anm_liftingbars_use", "use", {BARS}),
                          .refusal = {{"xx_lattice1", Plays(BARS, "click")}}}}};
}

class SecretDungeonAgain : public TableRoom {
  RoomTable Table() override {
    return {.rows = {
                EventRow{.event = "beg_level3", .everywhere = {BringAlong}},
                EventRow{.event = "opn_secretdungeon3", .everywhere = {KnowTheCastle}},
                Ambience{"secretdungeon_env"},
                Ablaze{},
                Hooks{.PreOpen = [] { PlayMusEnv("danger_moment_2_mus"); }, .Open = SayWhereIAm},
                CutScene{.name = "marcusbehindbars",
                         .due = CutScene::pressed,
                         .watch = HearMarcus,
                         .room = {Erase(MARCUS)},
                         .music = "tention1_mus",
                         .then = Takes("blackcase")},
                PickRow{.item = "blackcase", .everywhere = {Plus("blackcase")}},
                LiftingBars(),
                CutScene{.name = "explosion",
                         .needs = {"use_explosiveelixir"},
                         .play = Explode,
                         .room = {LastFrame(BLAST, "DoAnim"), Opaque(WAY_OUT), OpenWay(WAY_OUT), Erase(GRATING),
                                  Reveal(INFLOW, "dungeon3_surge")}},
                FloatingAway{},
                Zone{.name = "blooddemon3",
                     .frame = UNDER_FRAME,
                     .rows = {Coin{15, "spr_secretdungeon3_collect"}, Ablaze{}}},
                Morph{"2_4"},
            }};
  }
};
const ModuleClass<SecretDungeonAgain> room("levels/level3/rm_secretdungeon3/rm_secretdungeon3");
}  // namespace
