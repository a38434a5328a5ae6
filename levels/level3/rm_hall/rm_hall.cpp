// The Great Hall. Marcus and Damien hold Alessandra back, and the Saltglass's stand is waiting in the sunbeam.
#include "levels/common/rooms/room_table.hpp"
#include "levels/common/ways/gates.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string DANGER = "danger_moment_1_mus", GLASS = "anm_hall_relic", PLEA = "vid_hall_plea";
constexpr double ON_HER_WAY = 74;  // from where she stands with him
constexpr double LIGHT[][3] = {{1, 1, 1}, {0.88, 0.76, 0.86}, {0.68, 0.6, 0.8}, {0.5, 0.46, 0.72}};  // as the sun sinks

void SheSpeaks() { DialogVideoSubtitleShow("sub_see_battlefinale_lady"); }
const std::vector<Footage::Cue> AFTER_HIM = {
    {4, DialogVideoSubtitleHide}, {6.6, SheSpeaks}, {11.8, DialogVideoSubtitleHide}};

// How many knots of the last evening are untied. After the first nobody holds her, after the second she is with him.
int Untied() {
  const Value& evening = EventRecord("win_removingcurse");
  return evening["game"].Int(1) - 1;
}

void ShowHowFarItIs() {
  if (Untied() == 0) return;
  Apply({Conceal("obj_hall_held"), Reveal("obj_hall_let_go")});
  Set("vid_hall_free_lady", {.pos_x = Untied() == 1 ? ON_HER_WAY : 0});
  auto [red, green, blue] = LIGHT[Untied()];
  for (auto* dimmed : {"spr_hall_back", "hall_banner"})
    Set(dimmed, {.color_r = red, .color_g = green, .color_b = blue});
  Set("obj_hall_let_go", {.color_r = (1 + red) / 2, .color_g = (1 + green) / 2, .color_b = (1 + blue) / 2});
}

void PlayDanger() {
  if (IsEventDone("see_battlefinale")) PlayMusEnv(DANGER);
}

class Hall : public TableRoom {
  RoomTable Table() override {
    return {.from = "castleonfire",
            .rows = {
                Ambience{"hall_env"},
                EventRow{.event = "opn_hall",  // from here the map's other part can be looked at
                         .everywhere = {Put("spr_map_screen_3_arrow_1", {.visible = true, .input = true})}},
                CutScene{.name = "battlefinale",
                         .watch = Watches({.camera = {{.shift = {-345, -184}, .until = 12.1, .film = PLEA}},
                                           .sound = "hall_battlefinale",
                                           .subtitle = "sub_see_battlefinale",
                                           .cues = AFTER_HIM}),
                         .room = {Erase(PLEA)},
                         .music = DANGER,
                         .then = [] { KeyTaskAdd("stop"); }},
                Hooks{.PreOpen = ShowHowFarItIs, .Open = PlayDanger},
                UseRow{.item = "relic3",
                       .clip = {GLASS, "use_relic"},
                       .room = {Enable("gmg_hall_removingcurse")},
                       .then = [] { GotoMg("removingcurse"); }},
            }};
  }
};
const ModuleClass<Hall> room("levels/level3/rm_hall/rm_hall");
}  // namespace
