// Toasts: small panels that slide in from a side of the screen, stay a while and slide out again.
#pragma once
#include <string>

#include "platform/time/act.hpp"
#include "shared/interface/widget.hpp"

class Toast : public Widget {
 public:
  struct Way {
    double from, to;  // x of obj_<name>, out of sight and shown
    int side;         // of the screen: -1 left, 1 right
    double base = 0;  // x of the widget itself, on the narrow field
  };
  explicit Toast(Way way) : way_(way) {}
  void Hide() override;

 protected:
  void Init() override;
  void WideScreenUpdate() override;
  virtual void Arrived() {}

  void SlideIn();
  // A press leads to a room of rewards, first out of any zone, which has `wait` seconds to close.
  Act Visit(std::string room, double wait);
  void StayWhileHovered(std::string_view button, std::string_view glow);

 private:
  Act LetPressesThrough();

  Way way_;
  std::string panel_, timer_;
  std::string switched_;  // off while nothing is to be seen: the panel, or what holds it
  bool is_out_ = false, has_arrived_ = false;
};

// One that counts: it arrives with the old number, and the digits roll to the new one.
class CounterToast : public Toast {
 public:
  CounterToast() : Toast({1251, 919, 1}) {}
  void Show(int count);

 protected:
  void Init() override;

 private:
  void Arrived() override;
  Act Roll(int place, std::string digit, int to);

  int count_ = 0;
};
