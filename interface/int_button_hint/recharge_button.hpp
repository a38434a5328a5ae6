// The hint button and the skip button: the same button, which takes its time after each use.
#pragma once
#include <string>
#include <string_view>

#include "shared/interface/widget.hpp"

// All that differs between the two.
struct RechargeKind {
  std::string_view name;            // "hint": objects, custom switch and configured time are named after it
  double x;                         // of its middle
  std::string_view before;          // a message that goes before that of the press
  std::string_view click, charged;  // the message of a press, and its field that says whether the button was ready
  bool rests;                       // no glow in hardcore mode, nor while it recharges
  int debug_key;                    // recharges it at once
};

class RechargeButton : public Widget {
 public:
  explicit RechargeButton(const RechargeKind& kind) : kind_(kind) {}
  void Show();
  void Hide() override;
  void Reload(double share, double multiplier = 1);  // what is still to run of a whole recharge
  double GetTime() const;                            // the same share, as it is now
  void Spend();  // it was used: the light goes out, and all of the recharge is to run

 protected:
  void Init() override;
  void WideScreenUpdate() override;

 private:
  std::string Object(std::string_view before, std::string_view after) const;
  double FullTime() const;
  void ShowState();
  void Flash(const std::string& clip);
  void Step();
  void UpdateGameMode();
  void Press();

  const RechargeKind& kind_;
  double full_ = 0;  // seconds of a whole recharge, as the running one began
  bool charging_ = false;
  Subscription mode_, key_;
};
