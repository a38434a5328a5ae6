// Holding the player's input off while something happens that must not be interrupted.
#pragma once
#include <string_view>

void Lock(bool on);  // a switch, not a counter
void CustomLock(bool on, std::string_view name);

// Locks while it lives. In an act that is dropped on the way it opens all the same.
class Locked {
 public:
  Locked() { Lock(true); }
  ~Locked() { Open(); }
  Locked(const Locked&) = delete;
  Locked& operator=(const Locked&) = delete;
  void Open() {
    if (held_) Lock(false);
    held_ = false;
  }

 private:
  bool held_ = true;
};
