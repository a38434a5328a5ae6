// The servants' room. I watch Marcus at supper, and he slips away from it to give me his orb.
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace servantsroom {
namespace {
// Sets out the room as a table of rows, and plays the talk with Marcus as a coroutine. The film of
// the supper is due on entering; the room's ambience and the talk both wait for see_marcusdinner.
// The talk hands over the orb, and its row then clears Marcus away and shows the gates. The five
// close-ups among the rows come from zone functions with a file each.
const std::string MARCUS = "anm_servantsroom_man";

Act TakeHisHelp() {
  DialogVideoWidgetsHide();  // from the film to the talk
  {
    Locked input;
    PlayAudio("sfx", "gives_amulet1");
    co_await Clip(MARCUS, "lacks");
  }
  std::vector<Phrase> phrases{{.character = "talk"}, {.character = "gives"}, {.character = "go"}};
  DialogVideoWidgetsShow();
  co_await Talk("help", phrases, MARCUS);
  // The first lock ended with its block, before the talk. This one lasts to the end of the
  // coroutine, over the taking of the orb and Marcus's last clip.
  Locked input;
  PlayAudio("sfx", "marcus_portal");
  PlayMusEnv("tention1_mus");
  Take("orb");
  co_await Clip(MARCUS, "man");
}

class ServantsRoom : public TableRoom {
  RoomTable Table() override {
    return {.from = "firstfloor",
            .rows = {
                CutScene{.name = "marcusdinner",
                         .due = CutScene::entering,
                         .dawn = {{0.5, 1}},
                         .watch = Watches({.film = "vid_servantsroom_marcusdinner"})},
                Ambience{.sound = "servantsroom_env", .needs = {"see_marcusdinner"}},
                CutScene{.name = "help",
                         .needs = {"see_marcusdinner"},
                         .watch = TakeHisHelp,
                         .room = {Erase(MARCUS), Reveal("obj_servantsroom_gates")}},
                PickRow{.item = "orb", .object = "obj_servantsroom_help_get"},
                Fireplace(),
                Tub(),
                BloodPouring(),
                GlassPainting(),
                Drape(),
                Keepsake{"2_3"},
                Morph{"2_5"},
            }};
  }
};
const ModuleClass<ServantsRoom> room("levels/level2/rm_servantsroom/rm_servantsroom");
}  // namespace
}  // namespace servantsroom
