// The buttons of the play screen.
#pragma once
#include <functional>
#include <string>
#include <string_view>

// Hint and skip recharge; `share` is what is still to run, 1 all of it, 0 none.
void ButtonHintShow();
void ButtonHintHide();
void ButtonHintReload(double share);
double ButtonHintGetTime();
void ButtonHintSpend();  // it was used: its light goes out and all of the recharge is to run
void ButtonSkipShow();
void ButtonSkipHide();
void ButtonSkipReload(double share, double multiplier = 1);
double ButtonSkipGetTime();
void ButtonSkipSpend();

void ButtonInfoShow();
void ButtonInfoHide();
void InfoUpdateText();
void ButtonResetShow(std::string caption);
void ButtonResetHide();
void SetButtonMapSize(bool mini = false);

// A puzzle's own choice between an easy and a hard form of itself, kept for its event: "casual" or "hard"
void ChangeDifficultShow(std::string event, std::string_view holder, std::function<void()> changed,
                         std::string_view first = "");
void ChangeDifficultHide();
void ChangeDifficultUpdateGameMode(std::string_view mode);

void ButtonTaskUpdate(bool on, std::string_view task);
