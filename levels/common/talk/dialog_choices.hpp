// Questions in a conversation: the player chooses what is spoken of next, until everything was asked.
#pragma once
#include "levels/common/talk/character_dialog.hpp"

void OfferChoices(int phrase);  // of a question, or those that an answer leaves
Act HideChoices();              // they slide out, if they are there or on their way

// From the conversation:
bool IsPhrase(int number);  // else the talk ends there
Phrase& PhraseRow(int number);
void ShowPhrase(int number);
std::string ChoiceText(int question, int id);
