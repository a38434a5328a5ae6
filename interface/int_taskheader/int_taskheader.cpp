// The tab that was pressed lights up, and its panel comes to the front.
#include "interface/int_taskheader/int_taskheader.hpp"

#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"

namespace {
const WidgetClass<TaskHeader> widget("int_taskheader");

constexpr std::string_view LOOK = "int_taskheader_impl";
constexpr double MOVE_ANIM_TIME_BEG = 0.6, MOVE_ANIM_TIME_END = 1.2, TOP = 676, BOTTOM = 854;

std::string Glow(const std::string& tab) { return "spr_int_taskheader_" + tab + "_focus"; }
}  // namespace

void TaskHeader::Init() {
  for (std::string tab : {"inventory", "taskpanel"})
    Set("obj_int_taskheader_" + tab, {.event_mdown = [this, tab] { MouseDown(tab); },
                                      .event_menter =
                                          [this, tab] {
                                            // The tab in front keeps its full glow, so the pointer
                                            // coming or going must not change it.
                                            if (tab != front_) GlowIn(Glow(tab));
                                          },
                                      .event_mleave =
                                          [this, tab] {
                                            if (tab != front_) GlowOut(Glow(tab));
                                          }});
}

void TaskHeader::BringToFront(const std::string& tab) {
  // This stands before the early return, so the list's hold on the inventory's input is set even
  // when the tab is already in front.
  WidgetSetInput(InterfaceWidget_Inventory, tab == "inventory", "list");
  // Each command moves a panel by a step and not to a fixed depth. Sending them again for the tab
  // already in front would make the depths drift.
  if (std::exchange(front_, tab) == tab) return;
  Send(tab == "taskpanel" ? "Command_TaskPanel_IncreaseZ" : "Command_TaskPanel_DecreaseZ");
  Send(tab == "taskpanel" ? "Command_Inventory_DecreaseZ" : "Command_Inventory_IncreaseZ");
}

void TaskHeader::MouseDown(const std::string& tab) {
  // Presses count only while the header is shown, so one made during hiding can't change the order
  // again.
  if (state_ != shown) return;
  std::string other = tab == "inventory" ? "taskpanel" : "inventory";
  BringToFront(tab);
  // A glow still fading from the hover would go on changing alp after it is set to 1.
  StopAnimation(Glow(tab), Key::alp);
  Set(Glow(tab), {.alp = 1});
  FadeTo(Glow(other), 0);
}

void TaskHeader::Show() {
  if (state_ == shown) return;
  // The state must change before MouseDown is called below, which does nothing in any other state.
  state_ = shown;
  // The starting order is set outright, one above the inventory. Normally front_ is already
  // "taskpanel" here, so BringToFront sends no commands that would do it.
  Set(InterfaceWidget_TaskPanel.name, {.pos_z = Get(InterfaceWidget_Inventory.name).pos_z + 1});
  MouseDown("taskpanel");
  Set(Name(), {.visible = true, .active = true});
  // The tabs wait below until 0.6 and then rise until 1.2, and take input only on arrival.
  Animate(LOOK, Key::pos_y, {{0, BOTTOM}, {MOVE_ANIM_TIME_BEG, BOTTOM}, {MOVE_ANIM_TIME_END, TOP, EASE_SLOW_END}},
          [this] { Set(Name(), {.input = true}); });
}

void TaskHeader::Hide() {
  if (state_ == hiding) return;
  state_ = hiding;
  // If the inventory was in front, this takes back the steps in depth. It also turns off the
  // inventory's input for the list, which is given back when the animation ends.
  BringToFront("taskpanel");
  Set(Name(), {.input = false});
  Animate(LOOK, Key::pos_y, {{MOVE_ANIM_TIME_BEG, BOTTOM, EASE_SLOW_START}, {MOVE_ANIM_TIME_END, BOTTOM}}, [this] {
    state_ = hidden;
    WidgetSetInput(InterfaceWidget_Inventory, true, "list");
    SwitchOff(Name());
  });
}
