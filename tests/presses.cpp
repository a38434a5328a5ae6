// The commands behind the usual moves.
#include "tests/presses.hpp"

#include "shared/interface/inventory.hpp"

namespace {
constexpr double LONGEST_RECHARGE = 200;

void Move(const std::string& command, double seconds) {
  EXPECT_EQ(Command(command).substr(0, 2), "ok") << command;
  LetTimePass(seconds);
}
}  // namespace

bool TakesPress(const std::string& object) { return Command("press " + object).starts_with("ok"); }

void PressEach(const std::string& beginning, const std::vector<std::string>& endings, double seconds) {
  for (auto& ending : endings) Move("press " + beginning + ending, seconds);
}

void PressByLetter(const std::string& beginning, std::string_view endings, double seconds) {
  for (char ending : endings) Move("press " + beginning + ending, seconds);
}

void UseItem(const std::string& item, const std::string& target, double seconds) {
  InventoryShowObject("inv_" + item);
  LetTimePass(2);
  Move("drag inv_" + item + " " + target, seconds);
}

void ResetPuzzle() { Move("press obj_int_button_reset_impl", 1); }

void SkipPuzzle(double seconds) {
  LetTimePass(LONGEST_RECHARGE);
  Move("press obj_int_button_skip_button", seconds);
}
