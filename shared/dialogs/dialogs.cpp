// Opens and closes the system dialogs, and takes the presses of their buttons to them.
#include "shared/dialogs/dialogs.hpp"

#include "levels/common/audio.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"

namespace {
constexpr Point CENTRE{512, 384};

SystemDialog* DialogNamed(std::string_view dialog) {
  std::string name = "dialog_" + std::string(dialog), path = "shared/dialogs/" + name + "/" + name;
  if (auto* loaded = FindModule<SystemDialog>(name)) return loaded;
  if (!ModuleRegistered(path)) {
    Log("no dialog " + name);
    return nullptr;
  }
  return dynamic_cast<SystemDialog*>(LoadModule(path));
}

void Press(std::string dialog, std::string button, Value value) {
  PlayAudio("sfx", "click_menu");
  if (auto* pressed = DialogNamed(dialog)) pressed->ButtonMouseDown(button, value);
}
const Operation press("dialog.ButtonMouseDown", Press);
}  // namespace

void SystemDialog::Close() { DialogWindowHide(Short()); }

void DialogWindowShow(std::string_view name, std::string_view type, bool from_pointer) {
  SystemDialog* dialog = DialogNamed(name);
  if (!dialog) return;
  std::string window = "wnd_" + dialog->Name();
  OnWindowBack(window, [dialog] { dialog->Close(); });
  WindowShow(window, [dialog, type = std::string(type)] { dialog->Open(type); }, from_pointer ? PointerPosition() : CENTRE, CENTRE);
}

void DialogWindowHide(std::string_view name) { WindowHide("wnd_dialog_" + std::string(name)); }

void ShowDialogButtons(std::string_view dialog, bool left, bool center, bool right) {
  const std::pair<const char*, bool> BUTTONS[] = {{"left", left}, {"center", center}, {"right", right}};
  for (auto& [position, on] : BUTTONS)
    Set("dialog_" + std::string(dialog) + "_button_" + position, {.visible = on, .active = on, .input = on});
}
