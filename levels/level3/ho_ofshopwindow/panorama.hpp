// The shop window is three screens long. Its arrows and the hint scroll it, and only what is in view takes input.
#pragma once
#include <functional>
#include <string>

#include "platform/platform.hpp"

class Panorama {
 public:
  // `is_barred` names the things that take no input yet, even in view.
  explicit Panorama(std::function<bool(const std::string&)> is_barred) : is_barred_(std::move(is_barred)) {}
  void BindArrows();
  void WideScreenUpdate() const;
  void SetHint() const;
  bool AnmForHint(Callback then);  // true when it scrolls

 private:
  void PressArrow(double step);
  Act Scroll(std::vector<At> way, Callback then);

  std::function<bool(const std::string&)> is_barred_;
  Subscription screen_changes_{"Command_Interface_UpdateTextures", [this](const Value&) { WideScreenUpdate(); }};
};
