// What a twin does where its story scene is tied to the story.
#include "levels/common/scenes/twin.hpp"

#include "levels/common/rewards/achievements.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/rules.hpp"

namespace {
// Names a twin's objects, registers its module at the story scene's path, stores its win and leads
// back to the menu. The suffix TWIN ties the two names together.
constexpr double FINISHED_TIME = 1;
}

bool IsTwin(std::string_view name) { return name.ends_with(TWIN); }

std::string TwinSpelling(std::string object, std::string_view scene) {
  std::string story = "_" + StoryName(scene);
  // The name must be followed by "_", so a longer name that merely begins alike is no match. For
  // "darkgrotto_scr", "spr_darkgrotto_frog" matches at 3 and takes the suffix at 3 + 11 = 14.
  size_t at = object.find(story + "_");
  return IsTwin(scene) && at != std::string::npos ? object.insert(at + story.size(), TWIN) : object;
}

void AddTwin(const std::string& level, const std::string& chapter, const std::string& scene) {
  AnswerToNamesWith(TWIN);
  RegisterModuleAgain(ModulePath(level, scene + std::string(TWIN)), ModulePath(chapter, scene));
}

void CountTwinWin() {
  PassingSecretWin();
  StoreRoot();
}

Act LeaveTwin() {
  Locked input;
  co_await Wait(FINISHED_TIME);
  rules::ApplicationClose();
  LevelSwitch("menu", "mysteryroom");
}
