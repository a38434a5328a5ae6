// A puzzle that is saved after every move, can be left and resumed, started again and skipped. It may be a scene of its
// own or lie in a zone or a close-up. Whoever owns it hands Skip and Reset on to it.
#pragma once
#include <string>

#include "platform/data/value.hpp"

class Puzzle {
 public:
  explicit Puzzle(std::string name) : name_(std::move(name)) {}  // "bag_mg": its event is win_bag_mg
  virtual ~Puzzle() = default;

  virtual void Init() = 0;  // binds its pieces, once a level
  std::string EventName() const { return "win_" + name_; }
  bool IsRunning() const;  // begun and not yet won
  void Show();             // its buttons come up, and its board as it was left; the first time this begins it
  void Hide();             // the player leaves it
  void Load();             // the board alone
  void Reset();
  virtual void Skip() = 0;  // it solves itself, as if the player had done it

 protected:
  virtual Value FirstState() const = 0;
  virtual void ShowState() = 0;  // places everything as State() says, at once
  virtual void Begin() {}        // the player has come to it
  const Value& State() const;
  void Save(Value state);
  void Win();  // after its last animation

 private:
  std::string name_;
};
