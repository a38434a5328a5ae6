// Holding the player's input off while something happens that must not be interrupted.
#pragma once
#include <memory>
#include <string_view>

void Lock(bool on);                               // a switch, not a counter
void CustomLock(bool on, std::string_view name);  // each name is a lock of its own
bool InputIsLocked();                             // by any of them
bool PlayerIsFree();                              // nothing holds his input, is in his hand or lies over the scene

// Locks while it lives. In an act that is dropped on the way it opens all the same. The input is free when the last
// holder is gone and the switch is off: nobody opens what another one holds.
class Locked {
 public:
  explicit Locked(std::string_view name = "");
  ~Locked() { Open(); }
  Locked(const Locked&) = delete;
  Locked& operator=(const Locked&) = delete;
  void Open();

 private:
  std::weak_ptr<struct Blocker> held_;  // it ends with its level
};
