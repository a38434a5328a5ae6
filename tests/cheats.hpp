// The game with its debug tools.
#pragma once
#include "tests/game.hpp"

class Cheats : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Configure("cheats", "1");
  }
  void TearDown() override {
    Game::TearDown();
    SetTimeScale(1);
  }
  // Types a line into the console, and leaves the panel hidden again.
  void Console(const std::string& line) {
    Play({"key 112 alt", "press spr_cheater_execute_back", "press spr_cheater_console_clear", "type " + line, "key 13",
          "press spr_cheater_execute_back", "key 112 alt"});
  }
};
