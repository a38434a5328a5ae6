// The commands behind the usual moves.
#include "tests/presses.hpp"

#include "shared/cheater/way.hpp"
#include "shared/interface/inventory.hpp"

namespace {
// Seconds. Where an answer is waited for, no rest comes.
constexpr double GLANCE = 0.2, CALM = 1.6, PATIENCE = 20, LONGEST_RECHARGE = 200;

// Calm adds up in steps of 0.2 and falls back to 0 whenever something is under way, so one
// unbroken stretch of about 1.6 seconds ends the wait. After 20 seconds it ends anyway and reports
// nothing, so a return is no proof of rest.
void Rest() {
  for (double calm = 0, waited = 0; calm < CALM && waited < PATIENCE; waited += GLANCE) {
    LetTimePass(GLANCE);
    calm = SomethingIsUnderWay() ? 0 : calm + GLANCE;
  }
}
}  // namespace

void Calmly(const std::vector<std::string>& commands) {
  for (auto& command : commands) {
    std::string answer = Command(command);
    // An expectation, not an assertion: after a refused command the rest are still played.
    EXPECT_TRUE(answer.starts_with("ok")) << command << " -> " << answer;
    Rest();
  }
}

bool TakesPress(const std::string& object) { return Command("press " + object).starts_with("ok"); }

void PressEach(const std::string& beginning, const std::vector<std::string>& endings) {
  for (auto& ending : endings) Calmly({"press " + beginning + ending});
}

void PressByLetter(const std::string& beginning, std::string_view endings) {
  for (char ending : endings) Calmly({"press " + beginning + ending});
}

void UseItem(const std::string& item, const std::string& target) {
  InventoryShowObject("inv_" + item);
  Rest();
  Calmly({"drag inv_" + item + " " + target});
}

void ResetPuzzle() { Calmly({"press obj_int_button_reset_impl"}); }

void SkipPuzzle() {
  // The whole recharge passes in one go, since the button takes a press only once it is full.
  LetTimePass(LONGEST_RECHARGE);
  Calmly({"press obj_int_button_skip_button"});
}
