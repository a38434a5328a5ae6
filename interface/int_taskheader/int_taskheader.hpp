// Two tabs that let the inventory bar and the task panel share one place: the tab pressed brings its own to the front.
// A level that wants it adds it before both.
#pragma once
#include <string>

#include "shared/interface/widget.hpp"

class TaskHeader : public Widget {
 public:
  void Show();
  void Hide() override;
  void MouseDown(const std::string& tab);  // "inventory", "taskpanel"

 private:
  void Init() override;

  void BringToFront(const std::string& tab);

  enum { hidden, shown, hiding } state_ = hidden;
  std::string front_ = "taskpanel";
};
