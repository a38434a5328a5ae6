// The scroll on the inventory bar: it shows again what the story asks for now.
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/usage.hpp"

namespace {
// Keeps the task last given to Update and hands it to the task dialog when the scroll is pressed.
// Update changes input and picture together: when off, the scroll takes no press and wears the
// picture "button2". A press counts as usage only if the note exists and is not open, and this is
// asked before DialogTaskShow, which might open it; the dialog is called for either way.
class ButtonTask : public Widget {
 public:
  void Update(bool on, std::string_view task) {
    task_ = task;
    Set("obj_int_button_task", {.input = on});
    Set("spr_int_button_task", {.res = std::string("assets/interface/resources/button_task/button") + (on ? "" : "2")});
  }

 private:
  void Init() override {
    Attach(Name(), "obj_int_inventory_task");
    Set("obj_int_button_task", {.event_mdown = [this] { Press(); }});
    Hover("obj_int_button_task", "spr_int_button_task_focus");
  }

  void Press() {
    auto* note = FindModule<Widget>(InterfaceWidget_Dialog_Task.name);
    if (note && !note->IsOpen()) ReportUsage(Usage::task_pressed);
    DialogTaskShow(task_, "current_task");
  }

  std::string task_;
};
const WidgetClass<ButtonTask> widget("int_button_task");
}  // namespace

void ButtonTaskUpdate(bool on, std::string_view task) {
  if (auto* button = Added<ButtonTask>()) button->Update(on, task);
}
