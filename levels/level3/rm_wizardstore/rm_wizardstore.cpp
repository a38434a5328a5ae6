// The wizard's store, where a sleeping draught can be brewed.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace wizardstore {
namespace {
void SenseWhatIsHidden() {
  if (!IsEventDone("win_ofshopwindow") && FirstTime("opn_wizardstore", "mus")) PlayMusEnv("danger2_mus");
  if (!IsEventDone("win_secretroom") && FirstTime("opn_wizardstore", "mus2")) PlayMusEnv("danger1_mus");
}

class WizardStore : public TableRoom {
  RoomTable Table() override {
    return {.from = "harbor",
            .music = "nerrative1_mus",
            .rows = {Ambience{"wizardstore_env"}, Hooks{.PreOpen = SenseWhatIsHidden}, MysteriousPicture(),
                     ShopWindow(), AlchemistDesk(), Enchained(), ArtificialPond(), TallRack(), Morph{"3_5"}}};
  }
};
const ModuleClass<WizardStore> room("levels/level3/rm_wizardstore/rm_wizardstore");
}  // namespace
}  // namespace wizardstore
