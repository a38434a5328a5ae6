// Inside the hut: Corm hides me, the pale ones break in, and I lever him out from under his own roof.
#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Leads through the scenes in the hut, each of which needs the one before: hiddenpenetration,
// savior, suddeninvasion, and then the boathook. Using that plays LeverBeams and goes on with the
// talk in HearHimOut, which stands still at its third phrase until the map has been unrolled and
// taken. The talk and the row's effects share one State that hands over the map, so it comes once
// whether the talk is heard out or skipped. SetOut closes the chain with the next task.
const std::string PINNED = "anm_hutroom_druid_wood", GROANING = "anm_hutroom_druid_click",
                  LEVERED = "anm_hutroom_use_boathook", SITTING = "anm_hutroom_sitting_druid",
                  DEBRIS = "anm_hutroom_debris", MAP = "anm_hutroom_map";
const std::string MAP_SHUT = "obj_hutroom_injured_map_clk", MAP_OPEN = "obj_hutroom_injured_map_get";

// Stops druid_env by hand, because its Ambience row lasts until use_boathook, and that event isn't
// done before the talk is over. The swaps go from PINNED by way of LEVERED to SITTING, the
// animation that the talk then uses.
Act LeverBeams() {
  StopAudio("env", "druid_env", 1);
  Swap(PINNED, LEVERED);
  co_await Clip(LEVERED, "DoAnim");
  Swap(LEVERED, SITTING);
  Set(DEBRIS, {.visible = true});
}

// ---- He says no more until I have looked at the map and taken it.

void LetTalkGoOn(bool on) {
  SetCurrentRoomInput(on);  // a press beside the map doesn't reach what lies behind the talk
  Set({"spr_int_dialog_character_bot", "obj_int_dialog_character_input"}, {.input = on});
  Set("obj_int_dialog_character_continue", {.visible = on});
}

// The first of two presses. Input is locked while the map unrolls, so a hasty second press can't
// get in between; then MAP_SHUT stops taking presses and MAP_OPEN begins, which leads to TakeMap.
Act UnrollMap() {
  Locked input;
  PlayAudio("sfx", "map_open");
  co_await Clip(MAP, "map_look");
  PlayClip(MAP, "map");
  Set(MAP_SHUT, {.input = false});
  Set(MAP_OPEN, {.input = true});
}

// The second press. The map goes into the bar before the talk is let go on, so nobody who hears
// him out can get past it without the map.
Act TakeMap(State into_bar) {
  Locked input;
  PlayAudio("sfx", "map_close");
  co_await Clip(MAP, "map_close");
  Set(MAP_OPEN, {.input = false});
  into_bar();
  LetTalkGoOn(true);
}

// The map is held out from inside the talk: the start of the third phrase shuts off the room and
// the talk's own input, and TakeMap gives them back. A skip can end the talk in between, which is
// why they are given back once more at the end.
Act HearHimOut(State map_into_bar) {
  co_await SayTaskDone("save_druid");
  auto hold_map_out = [map_into_bar] {
    LetTalkGoOn(false);
    Set(MAP_SHUT, {.input = true, .event_mdown = [] { UnrollMap(); }});
    // Captured by value, since the press comes after this function has returned.
    Set(MAP_OPEN, {.event_mdown = [map_into_bar] { TakeMap(map_into_bar); }});
  };
  // Three phrases, and only the last has something to start, so two presses go on as usual and the
  // third has to wait for the map.
  std::vector<Phrase> phrases{{.character = "talk"}, {}, {.character = "items", .func_start = hold_map_out}};
  co_await Talk("injured", phrases, SITTING);
  LetTalkGoOn(true);  // also after a skip
}

void SetOut() {
  ShowBbt("bbt_phrase_after_injured");
  KeyTaskAdd("fix_boat");
  PlayMusEnv("danger1_mus");
}

// The same Once goes to the talk and to the everywhere list. If TakeMap has run it, the list adds
// no second mgmap; if the talk was skipped, the list is what hands the map over. Two separate
// calls of Give would break that.
UseRow FreeCorm() {
  State map_into_bar = Once(Give("mgmap", "spr_hutroom_mgmap_get"));
  return {.item = "boathook",
          .play = LeverBeams,
          .watch = [map_into_bar] { return HearHimOut(map_into_bar); },
          .everywhere = {Give("emeraldclover", "spr_hutroom_emeraldclover"), Give("corkscrew", "spr_hutroom_corkscrew"),
                         map_into_bar},
          .room = {Erase(PINNED, LEVERED, MAP, "bbt_hutroom_boards"), Reveal(SITTING, DEBRIS)},
          .then = SetOut,
          .refusal = {{"xx_druid", CutsIn(GROANING, "click", PINNED)}}};
}

// The events reach beyond this room: see_suddeninvasion also makes the forest hut's room smash its
// door and open the way there. The same event starts druid_env here, which lasts until
// use_boathook.
class HutRoom : public TableRoom {
  RoomTable Table() override {
    return {.from = "foresthut",
            .gate = "grm_foresthut_hutroom2",
            .rows = {
                Ambience{"hutroom_env"},
                CutScene{.name = "hiddenpenetration",
                         .dawn = {{0, 1}},
                         .watch = Watches({.film = "vid_hutroom_hiddenpenetration", .hushes = false}),
                         .room = {Conceal("anm_hutroom_druid_rear"), Reveal("anm_hutroom_druid_turned")}},
                CutScene{.name = "savior",
                         .needs = {"see_hiddenpenetration"},
                         .watch = Talks("savior", {{.character = "talk"}, {}, {}}, "anm_hutroom_druid_turned")},
                CutScene{.name = "suddeninvasion",
                         .needs = {"see_savior"},
                         .watch = Watches({.film = "vid_hutroom_suddeninvasion"}),
                         .room = {Put("spr_hutroom_back", {.res = "assets/levels/level1/rm_hutroom/back2"}),
                                  Erase("obj_hutroom_part1", "anm_hutroom_whole_loc"),
                                  Put("obj_hutroom_part2", {.visible = true, .input = true}),
                                  Reveal("anm_hutroom_destroyed_loc")},
                         .music = "danger2_mus",
                         .then = [] { KeyTaskAdd("save_druid"); }},
                Ambience{.sound = "druid_env", .needs = {"see_suddeninvasion"}, .until = "use_boathook"},
                PickRow{"forestguardemblem"},
                PickRow{.item = "monstereye2", .counts_as = "monstereye"},
                FreeCorm(),
                Morph{"1_4"},
            }};
  }
};
const ModuleClass<HutRoom> room("levels/level1/rm_hutroom/rm_hutroom");
}  // namespace
