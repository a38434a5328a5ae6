// Holds the player's input: one plain blocker, and one of its own for each name.
#include "platform/scene/scene.hpp"
#include "shared/lock.hpp"

namespace {
const std::string BLOCKER = "obj_int_lock";
}  // namespace

void Lock(bool on) { Set(BLOCKER, {.input = on}); }

void CustomLock(bool on, std::string_view name) {
  std::string blocker = BLOCKER + "_" + std::string(name);
  if (on && Exists(BLOCKER) && !Exists(blocker)) Copy(BLOCKER, "_" + std::string(name), "int_lock");
  if (Exists(blocker)) Set(blocker, {.input = on});
}
