// Holds the player's input: one plain blocker, and one of its own for each name.
#include <algorithm>
#include <map>
#include <utility>

#include "platform/platform.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

// Decides whether the player's input is held. A blocker is on while CustomLock has switched it on
// or while Locked objects hold it, so the two don't undo each other: with the switch off and one
// of two holders gone it still blocks. Show carries that state over to the scene object after each
// change, and InputIsLocked is true as soon as one blocker is on.
struct Blocker {
  std::string suffix;  // of its object's name
  bool switched = false;
  int holders = 0;
  bool IsOn() const { return switched || holders > 0; }
};

namespace {
const std::string PLAIN = "obj_int_lock";
PerLevel<std::map<std::string, std::shared_ptr<Blocker>>> blockers;

const std::shared_ptr<Blocker>& Named(std::string_view name) {
  auto& blocker = (*blockers)[std::string(name)];
  if (!blocker) blocker = std::make_shared<Blocker>(name.empty() ? "" : "_" + std::string(name));
  return blocker;
}

void Show(const Blocker& blocker) {
  std::string object = PLAIN + blocker.suffix;
  // A named object is copied from the plain one when it is first switched on.
  if (blocker.IsOn() && Exists(PLAIN) && !Exists(object)) Copy(PLAIN, blocker.suffix, "int_lock");
  if (Exists(object)) Set(object, {.input = blocker.IsOn()});
  CheaterLock(blocker.IsOn());
}
}  // namespace

void Lock(bool on) { CustomLock(on, ""); }

void CustomLock(bool on, std::string_view name) {
  Named(name)->switched = on;
  Show(*Named(name));
}

bool InputIsLocked() {
  return std::ranges::any_of(*blockers, [](auto& named) { return named.second->IsOn(); });
}

bool PlayerIsFree() {
  bool between_rooms = !IsInSubRoom() && !Get(GetCurrentRoom()).input;
  return !between_rooms && !InputIsLocked() && DraggedObject().empty() && GetIntShown().empty();
}

Locked::Locked(std::string_view name) : held_(Named(name)) {
  ++Named(name)->holders;
  Show(*Named(name));
}

void Locked::Open() {
  // held_ is emptied before the count goes down, so a second Open finds nothing and cannot lower
  // it twice.
  auto blocker = std::exchange(held_, {}).lock();
  if (!blocker) return;
  --blocker->holders;
  Show(*blocker);
}
