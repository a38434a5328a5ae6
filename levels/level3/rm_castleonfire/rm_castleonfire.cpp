// The burning castle. The gallery comes down before the hall's door, and only powder will move it.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace castleonfire {
namespace {
const std::string BLAST = "anm_castleonfire_explosion", SERVANTS = "anm_castleonfire_piople";

void ComeBackWithPowder() {
  if (IsEventDone("win_ofcarts") && FirstTime("opn_castleonfire", "mus")) PlayMusEnv("danger_moment_1_mus");
}

// Out of the smoke come the servants, whom the rubble had shut in.
Act Explode() {
  Animate(SERVANTS, Key::alp, {{0, 0}, {1.6, 0}, {2.4, 1}});
  Animate(SERVANTS, Key::pos_x, {{0, 40}, {1.6, 40}, {3.3, 0, EASE_BOTH}});
  co_await Clip(BLAST, "explosion");
}

class CastleOnFire : public TableRoom {
  RoomTable Table() override {
    return {.from = "infrontofcastle",
            .rows = {
                Ambience{"castleonfire_env"},
                Idlers{{SERVANTS, "vid_castleonfire_fountain"}},
                CutScene{.name = "collapse",
                         .dawn = {{0.5, 1}},
                         .watch = Watches({.film = "vid_castleonfire_collapse", .spoken = false}),
                         .room = {Erase("anm_castleonfire_piople1"), Opaque("obj_castleonfire_debris", BLAST)},
                         .music = "tention1_mus",
                         .ambience = "",
                         .then = [] { KeyTaskAdd("inside_castle3"); }},
                Debris(),
                CutScene{.name = "explosion1",
                         .needs = {"use_firebrand"},
                         .sound = "castleonfire_explosion",
                         .play = Explode,
                         .room = {Erase(BLAST, "fountain_rubble", "pillar_rubble"),
                                  Opaque(SERVANTS, "obj_castleonfire_blasted"), OpenWay("grm_castleonfire_hall")},
                         .then = [] { KeyTaskDone("inside_castle3"); }},
                Fountain(),
                Ambience{.sound = "fountain_rm_env", .until_all = {"use_dragonclutch", "use_dragonwing"}},
                Carts(),
                Hooks{.Open = ComeBackWithPowder},
                Pillar(),
                Morph{"3_1"},
            }};
  }
};
const ModuleClass<CastleOnFire> room("levels/level3/rm_castleonfire/rm_castleonfire");
}  // namespace
}  // namespace castleonfire
