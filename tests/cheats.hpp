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
    for (auto& [key, value] : before_) SetConfig(key, value);
    SetTimeScale(1);
  }
  void Configure(const std::string& key, const std::string& value) {
    before_.emplace(key, Config(key));
    SetConfig(key, value);
  }
  // Types a line into the console, and leaves the panel hidden again.
  void Console(const std::string& line) {
    Play({"key 112 alt", "press spr_cheater_execute_back", "press spr_cheater_console_clear", "type " + line, "key 13",
          "press spr_cheater_execute_back", "key 112 alt"});
  }

 private:
  std::map<std::string, std::string> before_;
};
