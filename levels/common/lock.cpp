// The plain lock and the named ones.
#include "levels/common/lock.hpp"

#include "shared/interface/overlays.hpp"

void Lock(bool on) { on ? LockShow() : LockHide(); }
void CustomLock(bool on, std::string_view name) {
  on ? CustomLockShow(std::string(name)) : CustomLockHide(std::string(name));
}
