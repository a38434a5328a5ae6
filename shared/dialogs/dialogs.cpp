// Opens and closes the system dialogs, and takes the presses of their buttons to them.
#include "shared/dialogs/dialogs.hpp"

#include <algorithm>
#include <cmath>

#include "platform/platform.hpp"
#include "shared/cursors.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"

namespace {
// Button presses and slider moves arrive as operations carrying a dialog's short name, which
// DialogNamed turns into a module, loaded on first use. A press goes to the dialog's own
// ButtonMouseDown, while slider operations run the shared Scroll methods and report through
// SliderMoved and SliderIsDragged. Those methods share dragged_, which is empty until a real drag
// begins and again after the drop. Showing a dialog hands its Open and Close to the window as
// callbacks.
constexpr double SMALLEST_MOVE = 0.5, LABEL_SIZE = 25;
constexpr Size LABEL_ROOM{148, 34};

// "options" becomes the module dialog_options under shared/dialogs/dialog_options/. The result can
// be null, so callers test it before use. Labels are fitted once, right after loading.
SystemDialog* DialogNamed(std::string_view dialog) {
  std::string name = "dialog_" + std::string(dialog), path = "shared/dialogs/" + name + "/" + name;
  if (auto* loaded = FindModule<SystemDialog>(name)) return loaded;
  if (!ModuleRegistered(path)) {
    Log("no dialog " + name);
    return nullptr;
  }
  auto* loaded = dynamic_cast<SystemDialog*>(LoadModule(path));
  FitLabels("wnd_" + name);
  return loaded;
}

void Press(std::string dialog, std::string button, Value value) {
  Log("dialog " + dialog + ": button " + button);
  Click();
  if (auto* pressed = DialogNamed(dialog)) pressed->ButtonMouseDown(button, value);
}

// With the method as template argument, each slider operation is a plain function of the same form
// that the table can hold.
template <auto method>
void Slide(std::string dialog, std::string slider) {
  if (auto* shown = DialogNamed(dialog)) (shown->*method)(slider);
}

const Operation operations[] = {
    {"dialog.ButtonMouseDown", Press},
    {"dialog.ScrollDown", Slide<&SystemDialog::ScrollDown>},
    {"dialog.ScrollDrag", Slide<&SystemDialog::ScrollDrag>},
    {"dialog.ScrollDrop", Slide<&SystemDialog::ScrollDrop>},
};
}  // namespace

void SystemDialog::Close() { DialogWindowHide(Short()); }

void SystemDialog::SetFrame(double width, double height) { FrameGridSet(Name(), {width, height}, PAPER_FRAME); }

void SystemDialog::SetLabel(const std::string& label, const std::string& text) {
  Set(label, {.text = text});
  FitText(label, LABEL_SIZE, LABEL_ROOM);
}

void SystemDialog::Light(const std::string& check, bool on) {
  Set("spr_dialog_" + Short() + "_" + check + "_check_light", {.alp = double(on)});
}

// Both objects get the same place, and pos_y returns to 0 because a drag may have pulled the
// handle off the track.
void SystemDialog::PlaceSlider(const std::string& slider, double x) {
  Set({Knob(slider), Handle(slider)}, {.pos_x = std::clamp(x, 0.0, SLIDER_WIDTH), .pos_y = 0});
}

void SystemDialog::MoveKnob(const std::string& slider, double x) {
  x = std::clamp(x, 0.0, SLIDER_WIDTH);
  Set(Knob(slider), {.pos_x = x});
  SliderMoved(slider, x);
}

// The knob jumps to the pointer, and is in hand from there on.
void SystemDialog::ScrollDown(const std::string& slider) {
  // The pointer's distance from the knob is measured on the field and added to the knob's place on
  // the track: knob at 100 and 400, pointer at 430, gives 130.
  double x = Get(Knob(slider)).pos_x + PointerPosition().x - PositionOnField(Knob(slider)).x;
  PlaceSlider(slider, x);
  MoveKnob(slider, x);
  StartDrag(Handle(slider));
}

void SystemDialog::ScrollDrag(const std::string& slider) {
  double x = std::clamp(Get(Handle(slider)).pos_x, 0.0, SLIDER_WIDTH);
  // Until a drag has begun, a move of less than half a unit counts as a mere press: from 100,
  // 100.4 is ignored and 101 starts the drag. Later moves pass however small.
  bool only_pressed = dragged_.empty() && std::abs(x - Get(Knob(slider)).pos_x) < SMALLEST_MOVE;
  if (only_pressed) return;
  ShowCursor(CURSOR_HAND);
  // The assignment inside the call marks the drag as begun, so its start is reported once, before
  // the first SliderMoved of the drag.
  if (dragged_.empty()) SliderIsDragged(dragged_ = slider, true);
  MoveKnob(slider, x);
}

// The knob, which stayed on the track, decides the final place, and the handle returns to it.
// SliderMoved is reported even after a mere press, but the end of a drag only if one had begun.
void SystemDialog::ScrollDrop(const std::string& slider) {
  MoveKnob(slider, Get(Knob(slider)).pos_x);
  PlaceSlider(slider, Get(Knob(slider)).pos_x);
  if (!std::exchange(dragged_, "").empty()) SliderIsDragged(slider, false);
}

void DialogWindowShow(std::string_view name, std::string_view type, bool from_pointer) {
  SystemDialog* dialog = DialogNamed(name);
  if (!dialog) return;
  std::string window = "wnd_" + dialog->Name();
  // Both callbacks run after this call may have returned, so the type is copied into a string.
  OnWindowBack(window, [dialog] { dialog->Close(); });
  WindowShow(
      window, [dialog, type = std::string(type)] { dialog->Open(type); },
      from_pointer ? PointerPosition() : dialog->Place(), dialog->Place());
}

void DialogWindowHide(std::string_view name) { WindowHide("wnd_dialog_" + std::string(name)); }

void ShowDialogButtons(std::string_view dialog, bool left, bool center, bool right) {
  const std::pair<const char*, bool> BUTTONS[] = {{"left", left}, {"center", center}, {"right", right}};
  for (auto& [position, on] : BUTTONS)
    Set("dialog_" + std::string(dialog) + "_button_" + position, {.visible = on, .active = on, .input = on});
}
