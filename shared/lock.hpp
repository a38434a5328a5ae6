// Holding the player's input off while something happens that must not be interrupted.
#pragma once
#include <memory>
#include <string_view>

void Lock(bool on);                               // a switch, not a counter
void CustomLock(bool on, std::string_view name);  // each name is a lock of its own
bool InputIsLocked();                             // by any of them
bool PlayerIsFree();                              // nothing holds his input, is in his hand or lies over the scene

// The locks of what the player did himself: a move on a board; a use or a taking; what answers him that it leads
// nowhere; the last close-up, or a task's note, that goes; an item or a paper that he looks at or puts away. He may
// plan ahead: a press meanwhile hurries what still moves, but no close-up, and is made when it has ended, where the
// same thing still lies, or it has brought another. What leads to more, under another lock (a showing, a loss), forgets
// it.
inline constexpr std::string_view OWN_MOVE = "own_move", DEED = "deed", REFUSAL = "refusal", ZONE_MOVE = "subroom",
                                  NOTE_MOVE = "dialog_task", LOOK = "look";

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
