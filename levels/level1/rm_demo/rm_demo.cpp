// The blink of black between the throne hall and the castle yard. A game saved here goes on in chapter 2.
#include "levels/common/chapter_start.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
class Demo : public Room {
  void PreOpen() override {
    EnvPlay({"demo_env"});
    DialogVideoWidgetsHide();
  }
  void Open() override { HandOverTo("level2", "rm_castleyard"); }
  void Close() override { DialogVideoWidgetsShow(); }
};
const ModuleClass<Demo> room("levels/level1/rm_demo/rm_demo");
}  // namespace
