// Keys: into the text field that has the focus, or to the debug tools.
#include "platform/data/message.hpp"
#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"

namespace {
std::string focused;

bool BeginsCharacter(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }
bool IsControl(char c) { return static_cast<unsigned char>(c) < 32 || c == 127; }

size_t Characters(std::string_view text) {
  size_t count = 0;
  for (char c : text) count += BeginsCharacter(c);
  return count;
}
}  // namespace

void FocusTextField(std::string_view field) { focused = field; }

// Not one in a window that is closed, or lies under another one.
std::string FocusedTextField() { return Exists(focused, Kind::ted) && TakesInput(focused) ? focused : ""; }

void TypeText(std::string_view text) {
  std::string field = FocusedTextField();
  if (field.empty()) return;
  Send("Event_TextField_Typing", {{"field", field}});
  std::string typed = Get(field).text;
  auto most = static_cast<size_t>(Get(field).maxlength);
  for (size_t i = 0, end; i < text.size(); i = end) {
    for (end = i + 1; end < text.size() && !BeginsCharacter(text[end]);) ++end;
    if (!IsControl(text[i]) && (most == 0 || Characters(typed) < most)) typed += text.substr(i, end - i);
  }
  Set(field, {.text = typed});
}

void EraseLast(const std::string& field) {
  Send("Event_TextField_Typing", {{"field", field}});
  std::string typed = Get(field).text;
  while (!typed.empty() && !BeginsCharacter(typed.back())) typed.pop_back();
  if (!typed.empty()) typed.pop_back();
  Set(field, {.text = typed});
}

void KeyPress(int code, bool alt) {
  if (code == KEY_F1 && alt) return IsCheatBuild() ? Send("Event_AltF1") : void();
  if (code == KEY_BACK) return Send("Event_Android_BackPressed");
  if (std::string field = FocusedTextField(); !field.empty()) {
    if (code == KEY_BACKSPACE) EraseLast(field);
    if (code == KEY_ENTER) Tell(field, &Properties::trg_enter);
    if (code != KEY_PAUSE && (code < KEY_F1 || code > KEY_F12)) return;
  }
  if (!IsCheatBuild()) return;
  Send("Event_Level_CheatKeyPressed", {{"key", code}});
  Send("Event_Cheater_KeyPressed", {{"key", code}});
}
