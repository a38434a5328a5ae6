// Options and debug keys that begin a chapter somewhere in the middle.
#include "shared/start_options.hpp"

#include <map>

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/profile.hpp"

namespace {
constexpr std::string_view FROM_OPTION = "from";
struct KeyJump {
  std::string level;
  Jump jump;
};
PerLevel<std::map<int, KeyJump>> keys;

int ModeNamed(const std::string& name) {
  for (int mode : {CASUAL, ADVANCED, HARDCORE, CUSTOM})
    if (GameModeName(mode) == name) return mode;
  StopWithFault("--mode takes casual, advanced, hardcore or custom, not '" + name + "'");
}

// What is done in an item's close-up is begun where the story was last.
std::string RoomAt(const std::string& event) {
  std::string room;
  for (auto& row : GetChapter().progress) {
    if (!row.room.empty()) room = row.room;
    if (row.event == event) break;
  }
  return room;
}

void MakeProfile() {
  if (CurrentProfileStatus() == ProfileStatus::ready) return;
  if (AddProfile("PLAYER")) ProfileSet("PLAYER", true);
}

void SetMode(int mode) {
  if (CurrentProfileStatus() != ProfileStatus::ready) return;  // the menu asks a new player
  LoadProfile();
  Root()["gamemode"] = mode;
  StoreRoot();
}
}  // namespace

StartPlace ReadStartOptions(std::string_view level, std::string_view parameter) {
  if (!level.empty()) return {std::string(level), std::string(parameter)};
  std::string first = Config("start.level"), from = Config("start.from"), mode = Config("start.mode");
  if (!from.empty() && (first.empty() || first == "menu"))
    StopWithFault("--from " + from + " needs --level, the chapter where it happens");
  if (!first.empty()) MakeProfile();
  if (!mode.empty()) SetMode(ModeNamed(mode));
  if (first.empty()) return {"menu", ""};
  return {first, from.empty() ? "" : std::string(FROM_OPTION)};
}

std::optional<Jump> JumpAtStart(std::string_view parameter) {
  if (parameter == FROM_OPTION) {
    std::string event = Config("start.from");
    if (!FindProgressRow(event)) StopWithFault("--from " + event + ": this chapter has no such event");
    return Jump{event, RoomAt(event)};
  }
  int number = std::atoi(std::string(parameter).c_str());
  auto found = keys->find(number);
  return found == keys->end() ? std::nullopt : std::optional(found->second.jump);
}

void SetCheaterKeyF(int number, std::string_view level, std::string_view event, std::string_view room) {
  (*keys)[number] = {std::string(level), {std::string(event), std::string(room)}};
}

void JumpByKey(int number) {
  if (auto found = keys->find(number); found != keys->end()) LevelSwitch(found->second.level, std::to_string(number));
}
