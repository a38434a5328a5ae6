// Holding the player's input off while something happens that must not be interrupted.
#pragma once
#include <string>
#include <string_view>

void Lock(bool on);                               // a switch, not a counter
void CustomLock(bool on, std::string_view name);  // each name is a lock of its own

// Locks while it lives. In an act that is dropped on the way it opens all the same.
class Locked {
 public:
  Locked() { Lock(true); }
  explicit Locked(std::string name) : name_(std::move(name)) { CustomLock(true, name_); }
  ~Locked() { Open(); }
  Locked(const Locked&) = delete;
  Locked& operator=(const Locked&) = delete;
  void Open() {
    if (held_) name_.empty() ? Lock(false) : CustomLock(false, name_);
    held_ = false;
  }

 private:
  std::string name_;
  bool held_ = true;
};
