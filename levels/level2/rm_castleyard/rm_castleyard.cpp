// The castle yard, where I am thrown out. Tobin stands in it in iron boots, and the door back in has lost its works.
#include "levels/common/chapter_start.hpp"
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/sound/audio.hpp"

namespace castleyard {
namespace {
// Declares the yard as one table of rows: its own cutscenes, reactions and pick-ups, with six
// zones from the other files set among them. The rows hang together by event names. Tobin's call
// waits for a press, his thanks wait for use_prisonersmark from the boots zone, and the goldflower
// can be picked only after see_liberated. The small functions build what a scene plays, and the
// object at the end ties the room to its path.
void KeepSceptre() { InventoryItemAdd("inv_scepter2"); }

State TobinLies() { return Loop("anm_castleyard_man", "senseless"); }

// The cues run beside the film: the caller's clip at 0, the subtitles at 1.3 and Tobin's senseless
// loop at 5. The scene's .room sets that same loop, so the film and the room's lasting state
// agree.
Footage TobinCalls() {
  auto speak = [] { DialogVideoSubtitleShow("sub_see_prisonerinpads"); };
  return {.animation = "anm_castleyard_prisonerinpads",
          .clip = "prisoner",
          .sound = "castleyard_prisonerinboots",
          .cues = {{0, [] { PlayClip("anm_castleyard_caller", "call"); }}, {1.3, speak}, {5, TobinLies()}}};
}

// One entry for each phrase, in order. The third plays the gift's sound and clip as it starts, and
// that is show only: the flower itself is dealt with in the scene's .then.
std::vector<Phrase> TobinsThanks() {
  auto give = [] {
    PlayAudio("sfx", "gives_amulet");
    PlayClip("anm_castleyard_gift", "give");
  };
  return {{.character = "talk"}, {}, {.character = "items", .func_start = give}};
}

class CastleYard : public TableRoom {
  RoomTable Table() override {
    return {.rows = {
                EventRow{.event = "beg_level2", .everywhere = {BringPetAlong, KeepSceptre}},
                CutScene{.name = "intro2", .dawn = {{0.5, 2}}, .watch = Watches({.film = "vid_castleyard_intro"})},
                Ambience{.sound = "castleyard_env", .needs = {"see_intro2"}},
                Idlers{{"anm_castleyard_man", "anm_castleyard_dog", "anm_carriage_light", "anm_latch_back",
                        "anm_boots_firepan", "anm_storeroomdoor_light", "anm_stores_curtain", "anm_stores_light"}},
                CutScene{.name = "prisonerinpads",
                         .due = CutScene::pressed,
                         .watch = Watches(TobinCalls()),
                         .room = {Erase("anm_castleyard_prisonerinpads"), Reveal("obj_castleyard_gates"), TobinLies()},
                         .music = "tention1_mus",
                         .then = [] { KeyTaskAdd("inside_castle2"); }},
                ReactionRow{"oiledtorch", "bbt_castleyard_lamps", {"xx_lantern"}},
                ReactionRow{"brighttorch", "bbt_castleyard_lamps", {"xx_lantern"}},
                Carriage(),
                Mongrel(),
                Latch(),
                Boots(),
                StoreroomDoor(),
                Stores(),
                CutScene{.name = "liberated",
                         .needs = {"use_prisonersmark"},
                         .watch = Talks("liberated", TobinsThanks(), "anm_castleyard_man"),
                         .room = {Erase("bbt_castleyard_lamps"), Loop("anm_castleyard_man", "at_work")},
                         .music = "danger2_mus",
                         .then = Takes("goldflower")},
                PickRow{.item = "goldflower", .needs = {"see_liberated"}},
                Keepsake{"2_2"},
                Morph{"2_2"},
            }};
  }
};
// Nobody calls this object. It does its work by being built when the program's statics are, and
// the path is this file's own without the ending.
const ModuleClass<CastleYard> room("levels/level2/rm_castleyard/rm_castleyard");
}  // namespace
}  // namespace castleyard
