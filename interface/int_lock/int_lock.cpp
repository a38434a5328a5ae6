// Holds the player's input: one plain blocker, and one of its own for each name.
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"

namespace {
const std::string BLOCKER = "obj_int_lock";

std::string NamedBlocker(std::string_view name) { return BLOCKER + "_" + std::string(name); }
}  // namespace

void LockShow() { Set(BLOCKER, {.input = true}); }
void LockHide() { Set(BLOCKER, {.input = false}); }

void CustomLockShow(std::string_view name) {
  if (!Exists(BLOCKER)) return;
  if (!Exists(NamedBlocker(name))) Copy(BLOCKER, "_" + std::string(name), "int_lock");
  Set(NamedBlocker(name), {.input = true});
}
void CustomLockHide(std::string_view name) {
  if (Exists(NamedBlocker(name))) Set(NamedBlocker(name), {.input = false});
}
