// The throne hall: I have found Damien, and he tells me to go home.
#include "levels/common/rooms/room_table.hpp"
#include "shared/interface/overlays.hpp"

namespace {
Act HearDamien() {
  std::vector<Phrase> phrases{{.character = "talk"}, {}, {}};
  DialogVideoWidgetsHide();  // from the talk to the film
  co_await Talk("brother", phrases, "anm_thronehall_boy");
  Footage outro{.film = "vid_thronehall_outro"};
  co_await Watch(outro);
}

// All stays dark from the film's end to the next one.
void LeaveChapter() {
  Shade("rm_thronehall", 0)();
  DialogVideoWidgetsHide();
  GotoRoom("rm_demo");
}

class ThroneHall : public TableRoom {
  RoomTable Table() override {
    return {.from = "corridor",
            .music = "danger_moment_1_mus",
            .rows = {Ambience{"thronehall_env"},
                     CutScene{.name = "brother", .due = CutScene::pressed, .watch = HearDamien, .then = LeaveChapter}}};
  }
};
const ModuleClass<ThroneHall> room("levels/level1/rm_thronehall/rm_thronehall");
}  // namespace
