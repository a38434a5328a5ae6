// The lock on the inventory bar. Open, it lets the bar hide by itself; shut, the bar stays.
#include "interface/int_inventory/int_inventory.hpp"
#include "shared/device.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
class ButtonLock : public Widget {
 public:
  void SetLock(bool autohide) {
    std::string res = std::string("assets/interface/resources/button_lock/lock_") + (autohide ? "on" : "off");
    Set("spr_int_button_lock", {.res = res});
    Set("spr_int_button_lock_focus", {.res = res + "_act"});
  }

 private:
  void Init() override {
    if (!Added<Inventory>()) return Detach(Name());
    Attach(Name(), "obj_int_inventory_lock");
    Set("obj_int_button_lock", {.event_mdown = MouseDown});
    if (!IsPC()) return;
    constexpr std::string_view FOCUS = "spr_int_button_lock_focus";
    Set("obj_int_button_lock", {.event_menter = [=] { GlowIn(FOCUS); }, .event_mleave = [=] { GlowOut(FOCUS); }});
  }

  static void MouseDown() {
    Send("Event_ButtonLock_Click");  // the answer has turned the setting over when this returns
    bool autohide = InventoryAutoHideGet();
    PlayAudio("sfx", autohide ? "inventory_lock_open" : "inventory_lock_close");
    auto* bar = Added<Inventory>();
    if (!bar) return;
    if (autohide) bar->Close();
    else bar->KeepOpen();
  }
};
const WidgetClass<ButtonLock> widget("int_button_lock");
}  // namespace

void InventoryAutoHideSet(bool on, bool force) {
  if (auto* bar = Added<Inventory>()) bar->SetAutohide(on, force);
  if (auto* lock = Added<ButtonLock>()) lock->SetLock(on);
}
