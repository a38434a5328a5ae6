// A room behind the menu has its own way back, for the key too.
#pragma once
#include "platform/scene/scene.hpp"
#include "shared/rooms.hpp"

class MenuRoom : public Room {
 public:
  bool Back() final {
    if (Get(Name()).input) GoBack();  // not while it comes or goes
    return true;
  }

 protected:
  virtual void GoBack() { GotoRoom("rm_menu"); }
};
