// What a press on the play screen's buttons means for the game.
#pragma once

void ButtonHint_Click(bool charged);
void ButtonSkip_Click(bool charged);
void ButtonInfo_Click();
void ButtonReset_Click();
void ButtonMap_Click();
void ButtonGuide_Click();
void ButtonLock_Click();
