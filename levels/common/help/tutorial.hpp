// Tips for a new player, once each: in casual mode, and in the custom mode where they are wanted. Table: tutorial.txt.
#pragma once
#include <functional>
#include <string>
#include <string_view>

void TutorialSetParams();                      // a chapter begins: there are tips
void ShowTutorial(std::string_view page);      // "tutorial_page_3"
void Tutorial_Click(std::string_view button);  // "yes", "no", "skipall", or "empty" for a press beside the bubble
void TutorialSetShown(std::string_view page);  // it needs no showing any more
bool TutorialIsShown(std::string_view page);

// For the rows of a table: .Open = Tip("tutorial_page_3")
inline std::function<void()> Tip(std::string page) {
  return [page] { ShowTutorial(page); };
}
