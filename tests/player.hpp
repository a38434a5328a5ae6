// Somebody who plays a chapter through real presses and drags, and remembers every moment to compare it with a load.
// What keeps them from going on is thrown as Stuck, in plain words.
#pragma once
#include <random>
#include <set>
#include <stdexcept>

#include "levels/common/chapters.hpp"
#include "platform/data/settings.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/way.hpp"
#include "tests/game.hpp"
#include "tests/solution.hpp"

struct Stuck : std::runtime_error {
  using runtime_error::runtime_error;
};

// How many a test plays; `SEEDS=500 build/tests --gtest_filter='*Impatient*'` goes hunting with more.
inline unsigned Seeds(unsigned usual) { return std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : usual; }

inline std::vector<std::string> AllChapters() {
  std::vector<std::string> levels;
  for (auto& chapter : CHAPTERS) levels.push_back(chapter.level);
  return levels;
}

class Player : public Game {
 protected:
  struct Ways {
    std::string mode = "advanced";
    bool wants_cat = true;
    bool thorough = true;   // watches the films, and takes coins and keepsakes
    unsigned seed = 0;      // for the order of the tasks and for breaks; 0 follows the hint
    Solutions solutions{};  // any other puzzle is skipped; without any, it is tried and left before
  };
  void Begin(const std::string& level, const std::string& from, Ways ways);
  void GoOnWithTheNextChapter();  // which the game has started

  bool ChapterGoesOn() const;
  bool DoNextTask();                      // false when nothing is left
  void Do(const std::string& event);      // goes there and does it
  void Make(const Move& move);            // one press or drag, and what follows from it
  std::vector<std::string> LeftUndone();  // of the story
  void Settle();                          // waits and answers until the game waits for the player

  virtual void BeforeMove(const Move&) {}

  void Remember(const std::string& step);
  void ExpectNothingMissing(const std::string& when);
  void LoadEveryMoment();

  int Dice(size_t sides) { return static_cast<int>(dice_() % sides); }
  Ways ways_;

 private:
  struct Moment {
    std::string step;
    Whereabouts place;
    Value root;
    Looks looks;
    bool scrolled;      // a zone with two views shows its second, which no save knows
    Settings settings;  // on a narrow screen some things stand elsewhere
  };

  std::string NextTask();                      // "" for none
  void GiveUp(const std::string& event);       // for now
  bool StepTowards(const Whereabouts& place);  // false when one is there
  void TravelByMap(const Whereabouts& place);  // where no gates lead
  void TryWithBareHands(const std::string& event, const std::string& place);
  void Collect();
  void LookIntoEveryZone();
  Looks LooksHere();

  Chapter chapter_;
  std::mt19937 dice_;
  std::set<std::string> visited_, given_up_;
  std::vector<Moment> moments_;
  std::string told_missing_;  // each is told once
};
