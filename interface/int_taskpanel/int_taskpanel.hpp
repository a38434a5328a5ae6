// The list of what hides in a hidden-object scene, at the lower edge of the screen.
#pragma once
#include "interface/int_taskpanel/task_list.hpp"

class TaskPanel : public TaskList {
 public:
  TaskPanel();

 private:
  void Appear() override;
  void Disappear() override;

  Subscription raise_{"Command_TaskPanel_IncreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z + 1}); }};
  Subscription lower_{"Command_TaskPanel_DecreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z - 1}); }};
};
