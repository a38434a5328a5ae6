// The console runs one line, which may say what a handler in a scene file may say. Its keyboard is for touch screens.
#include "shared/cheater/cheater.hpp"
#include "shared/trace.hpp"

namespace cheater {
namespace {
const std::string FIELD = "ted_cheater_execute", KEYS = "cheater_console_keyboard_keys";

// Row by row, a sign for each key; a blank leaves the key as it is.
constexpr std::string_view LAYOUTS[2][2][4] = {
    {{"qwertyuiop ", "asdfghjkl", " zxcvbnm ", " , ."}, {"QWERTYUIOP ", "ASDFGHJKL", " ZXCVBNM ", " , ."}},
    {{"1234567890 ", "#/{}()*:\"", " []+=-_; ", " , ."}, {"           ", " \\      '", "         ", " , ."}},
};

struct Keyboard {
  bool digits = false, shift = false;
};
PerLevel<Keyboard> keyboard;

std::string KeyLabel(const std::string& key) { return "txt_" + KEYS + "_" + key; }

void ForEachKey(const std::function<void(const std::string& key, char sign)>& visit) {
  int row = 0;
  for (auto signs : LAYOUTS[keyboard->digits][keyboard->shift]) {
    ++row;
    for (size_t i = 0; i < signs.size(); ++i) visit(std::to_string(row) + "_" + std::to_string(i + 1), signs[i]);
  }
}

void Update() {
  ForEachKey([](const std::string& key, char sign) {
    if (sign != ' ') Set(KeyLabel(key), {.text = std::string(1, sign)});
  });
}

void ShiftDown() {
  keyboard->shift = !keyboard->shift;
  Update();
}

void Switch() {
  Set(KeyLabel("4_1"), {.text = keyboard->digits ? "123" : "abc"});
  *keyboard = {.digits = !keyboard->digits};
  Update();
}

void Type(const std::string& sign) {
  Set(FIELD, {.text = Get(FIELD).text + sign});
  if (keyboard->shift) ShiftDown();
}

void ToggleKeyboard() {
  bool shown = !Get(KEYS).visible;
  Set(KEYS, {.visible = shown, .input = shown});
  Set(KeyLabel("4_1"), {.text = "123"});
  *keyboard = {};
  Update();
}

void ConsoleDown() {
  cmn::LogTrace({"ConsoleDown"});
  RunConsoleLine();
  LogTrace("Code executed: " + Get(FIELD).text);
}

void ConsoleClearDown() {
  Set(FIELD, {.text = ""});
  cmn::LogTrace({"ConsoleClearDown"});
}
}  // namespace

void InitKeyboard() {
  auto bind = [](const std::string& key, Handler press) { Set("spr_" + KEYS + "_" + key, Button(press)); };
  ForEachKey([&](const std::string& key, char) { bind(key, [key] { Type(Get(KeyLabel(key)).text); }); });
  bind("1_11", [] { EraseLast(FIELD); });
  bind("3_1", ShiftDown);
  bind("3_9", [] { ConsoleDown(), ToggleKeyboard(); });
  bind("4_1", Switch);
  bind("4_3", [] { Type(" "); });
  Set("spr_cheater_console_clear", Button(ConsoleClearDown));
  Set("spr_cheater_console_keyboard", Button(ToggleKeyboard, FACE_RED));
  Set(FIELD, {.trg_enter = ReviewTextEditingDone});
}

void ShowConsole() {
  cmn::LogTrace({"ShowConsole"});
  FocusTextField(FIELD);  // or what is typed would act as keys: a T starts the bot
}

void RunConsoleLine() {
  std::string line = Get(FIELD).text, fault;
  Handler call = CompileHandler(line.empty() || line.starts_with('*') ? line : "*" + line, fault);
  Set("txt_cheater_execute_answer", {.text = fault});
  if (call) return call();
  cmn::LogTrace({"ERROR console can't execute '" + line + "'"});
  if (!fault.empty()) Log(fault);
}
}  // namespace cheater
