// The start that all chapters share.
#include "levels/common/chapter_start.hpp"

#include "levels/common/help/tutorial.hpp"
#include "levels/common/rewards/collections.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/device.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

// Sets a chapter going, and carries the story and the pet from one chapter to the next.
// StartChapter stores the chapter before it loads the items' module, then loads the level, and
// settles the music last. HandOverTo saves the next chapter and room before it switches.
// ShowPetButton lets HasPet decide how the cat looks and reacts, and BringPetAlong ends with it.
void StartChapter(Chapter chapter, std::string_view parameter) {
  WidgetsAdd(ChapterWidgets());
  fixUI();
  GetChapter() = chapter;  // its items ask for its events
  std::string items = chapter.level + "_inv";
  if (auto* module = dynamic_cast<Room*>(LoadModule(ModulePath(chapter.level, items)))) module->Init();
  chapter.menu_rooms = {"rm_credits", "rm_collectibles2", "rm_collectibles", "rm_achievements"};
  // The chapter is moved away here, so its level name and menu rooms must be used or set before.
  LevelLoad(std::move(chapter), parameter);
  UpdatePerformanceMode();
  LoadCollections();
  TutorialSetParams();
  KeyUpdate();
  PetFuncUse([] { return FindRoom(GetCurrentRoom())->Use("use_pet"); });
  // A video dialog or music that the entered room has set already keeps the common music from
  // starting.
  bool has_its_own = GetDialogVideoActive() || !GetAudio("mus_env").empty();  // the place that was entered
  if (!has_its_own) PlayMusEnv();
}

void HandOverTo(std::string_view level, std::string_view room) {
  ProgressCommon()["chapter"] = std::string(level);
  ProgressCommon()["currentroom"] = std::string(room);
  LevelSwitch(level);
}

void ShowPetLocked() {
  PetAdd("cat", "lock");
  PetInput(false, true);
}

void ShowPetButton() {
  if (HasPet()) PetSetStyle("normal");
  else Set("spr_int_pet_cat_prints", {.visible = false});  // they promise one
  PetInput(HasPet(), !HasPet());
  SetButtonMapSize(HasPet());
}

void BringPetAlong() {
  EventRecord("get_pet")["choice"] = HasPet();  // also for one who was never asked
  PetAdd("cat", "lock");
  ShowPetButton();
}
