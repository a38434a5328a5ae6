// For the tests of the rooms behind the menu: a player who has come back from the shore.
#pragma once
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "tests/game.hpp"

class BehindMenu : public Game {
 protected:
  void ToShore() { Start("level1", "get_anchorsymbol", "advanced"); }
  void ToMenu() {
    ToShore();
    LevelSwitch("menu", "game");
    LetTimePass(2);
  }
  void Enter(std::string_view room) {
    GotoRoom(room);
    LetTimePass(1);
  }

  // What the message box says, "" when there is none.
  static std::string Box() {
    return WindowIsShown() ? Get("txt_dialog_common").text.substr(std::string_view("str_dialog_common_").size()) : "";
  }
  // The last part of every path that sounds as music.
  static std::string Music() {
    std::string names;
    for (auto* channel : {"mus", "mus_env"})
      for (auto& path : GetAudio(channel)) names += path.substr(path.rfind('/') + 1);
    return names;
  }
};
