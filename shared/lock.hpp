// Holding the player's input off while something happens that must not be interrupted.
#pragma once
#include <memory>
#include <string_view>

void Lock(bool on);                               // a switch, not a counter
void CustomLock(bool on, std::string_view name);  // each name is a lock of its own
bool InputIsLocked();                             // by any of them
bool PlayerIsFree();                              // nothing holds his input, is in his hand or lies over the scene

// The locks of what the player did himself: a move on a board; a use or a taking; the last close-up that shrinks. He
// may plan ahead: the last press of its final moments is made when it has ended, if the same thing still lies there, or
// if a deed has uncovered another. What leads to more, under another lock (a showing, a loss, a win), forgets the
// press.
inline constexpr std::string_view OWN_MOVE = "own_move", DEED = "deed", ZONE_MOVE = "subroom";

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
