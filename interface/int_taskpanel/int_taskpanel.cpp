// The list of what hides in a hidden-object scene, at the lower edge of the screen.
#include "interface/int_inventory/int_inventory.hpp"
#include "interface/int_taskheader/int_taskheader.hpp"
#include "interface/int_taskpanel/task_list.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/rooms.hpp"

namespace {
constexpr std::string_view LOOK = "int_taskpanel_impl", AREA = "obj_int_taskpanel_impl";
constexpr double SLIDE_TIME = 0.45, SHOW_POS_Y = 693, HIDE_POS_Y = 888;

// While a scene shows its list the bar makes room, and so does the kitten, which has no jobs there. Under a header bar
// and list stay, one in front of the other.
void InventoryGivesWay(bool away) {
  WidgetSetVisible(InterfaceWidget_Pet, !away, "list");
  Send("Command_Level_SetZoom", {{"zoom", away}});
  auto* header = Added<TaskHeader>();
  auto* bar = Added<Inventory>();
  // Without a header the two can't share the place, so the bar is simply hidden while the list is
  // there and shown again afterwards.
  if (!header) return WidgetSetVisible(InterfaceWidget_Inventory, !away, "list");
  if (away) header->Show();
  else header->Hide();
  // The bar is told after the header, and only if the level has one; the header works without it.
  if (bar && away) bar->ShowForTaskHeader();
  if (bar && !away) bar->HideForTaskHeader();
}

class TaskPanel : public TaskList {
 public:
  TaskPanel()
      : TaskList({.panel = "taskpanel",
                  .marked = {0.27843, 0.51764, 1},
                  .completed = {0.43529, 0.45098, 0.48235},
                  .outline = 2,
                  .whole_groups = true}) {}

 private:
  void Appear() override {
    // The area must be visible before the slide, or the rise from 888 to 693 would not be seen.
    // Input waits until the list has arrived.
    Set(AREA, {.visible = true, .active = true});
    Animate(LOOK, Key::pos_y, {{0, HIDE_POS_Y}, {SLIDE_TIME, SHOW_POS_Y, EASE_SLOW_END}},
            [] { Set(AREA, {.input = true}); });
  }
  void Disappear() override {
    // The reverse of Appear: input goes first, then the list slides down, and only then is the
    // area switched off.
    Set(AREA, {.input = false});
    Animate(LOOK, Key::pos_y, {{0, SHOW_POS_Y}, {SLIDE_TIME, HIDE_POS_Y, EASE_SLOW_START}}, [] { SwitchOff(AREA); });
  }

  // Both commands move the depth by one from wherever it is, so every raise needs its lower.
  // TaskHeader sees to that by sending them only when the front tab changes. As members, the
  // subscriptions belong to the widget their handlers point to.
  Subscription raise_{"Command_TaskPanel_IncreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z + 1}); }};
  Subscription lower_{"Command_TaskPanel_DecreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z - 1}); }};
};
const WidgetClass<TaskPanel> widget("int_taskpanel");
}  // namespace

void TaskPanelShow(std::vector<TaskRow> rows) {
  // The bar and the kitten make room even if the level has no task panel, and TaskPanelHide gives
  // the room back in the same way. The two calls therefore belong together as a pair.
  InventoryGivesWay(true);
  // The current room is passed as the owner of the list, where the small panel is told its owner
  // by the caller.
  if (auto* panel = Added<TaskPanel>()) panel->Start(GetCurrentRoom(), std::move(rows));
}
void TaskPanelHide() {
  InventoryGivesWay(false);
  if (auto* panel = Added<TaskPanel>()) panel->Stop();
}
void TaskPanelTaskComplete(std::string_view, std::string_view task, std::string_view object, bool no_anim) {
  auto* panel = Added<TaskPanel>();
  if (!panel) return;
  panel->Find(task, std::string(object), no_anim);
  // If the player had the inventory in front, the list comes forward so that the find can be seen.
  // MouseDown ignores this unless the header is shown.
  if (auto* header = Added<TaskHeader>()) header->MouseDown("taskpanel");
}
void TaskPanelTaskMark(std::string_view, std::string_view task) {
  if (auto* panel = Added<TaskPanel>()) panel->Mark(task, true);
}
void TaskPanelTaskUnmark(std::string_view, std::string_view task) {
  if (auto* panel = Added<TaskPanel>()) panel->Mark(task, false);
}
void StdFlyAnimation(std::string_view object, std::string_view target, std::function<void()> end, double red_time) {
  Carry(Transport::scene_to_task_panel, object, target, {.red_time = red_time}, std::move(end));
}
void TaskPanelHoHintShow() {
  if (auto* panel = Added<TaskPanel>()) panel->ShowHoHint();
}
std::optional<HoHint> TaskPanelGetHoHint() {
  auto* panel = Added<TaskPanel>();
  return panel ? panel->GetHoHint() : std::nullopt;
}
void TaskPanelShowTitle() { Set("spr_int_taskpanel_header", {.visible = true}); }
void TaskPanelHideTitle() { Set("spr_int_taskpanel_header", {.visible = false, .input = false}); }

void TaskPanelHideTextPanel(std::string_view scene) {
  // The words give way to the scene's picture panel, which hangs on the sprite and not on the
  // object hidden here. TaskPanelShowTextPanel undoes both steps and needs the same scene to find
  // the panel to detach.
  Set("obj_int_taskpanel", {.visible = false});
  Attach(PicturePanel(scene), "spr_int_taskpanel");
}
void TaskPanelAddPictures(std::string_view scene) {
  // Only the title makes way here; the words stay beside the pictures. TaskPanelShowTextPanel
  // takes the pictures off again but leaves the title hidden, so TaskPanelShowTitle has to be
  // called for that.
  TaskPanelHideTitle();
  Attach(PicturePanel(scene), "spr_int_taskpanel");
}
void TaskPanelShowTextPanel(std::string_view scene) {
  Set("obj_int_taskpanel", {.visible = true});
  Detach(PicturePanel(scene));
}
