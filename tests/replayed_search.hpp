// For the tests of search scenes. Each is played as its twin, which needs nothing of the story.
#pragma once
#include "tests/presses.hpp"

class ReplayedSearch : public Game {
 protected:
  void Enter(const std::string& name) {  // "ofhold"
    name_ = name;
    Start("levelscr", "opn_" + name_ + "_scr", "advanced");
    Play({"wait 2"});
  }
  void ComeBack() {
    Restart();
    Play({"wait 2"});
  }
  void ExpectWon() { Play({"until room = rm_mysteryroom 8"}); }

  bool Takes(const std::string& thing) { return TakesPress("spr_" + name_ + "_" + thing); }
  Value& Record() { return Root()["progress"]["scr"]["win_" + name_ + "_scr"]; }

 private:
  std::string name_;
};
