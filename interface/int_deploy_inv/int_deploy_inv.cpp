// The close-up of an item that holds other things: it comes to lie on a tray over the room.
#include <map>

#include "levels/common/help/hints.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Brings up the close-up of an item and puts it away, through the phases hidden, opening, shown
// and closing. Opening and Closing are coroutines that lock input while the tray fades, and they
// borrow the item's object for that time and give it back. Other code can hang hooks on an item by
// name; they run at set points of both ways, and Finish is called from HideDeployInv.
constexpr std::string_view GROUP = "obj_int_deploy_inv", TRAY = "spr_int_deploy_inv_back",
                           INSIDE = "int_deploy_inv_inside";
constexpr double SHOW_ANIM_TIME = 0.5, HOVER_TIME = 0.5;

class CloseUp : public Widget {
 public:
  std::map<std::string, CloseUpHooks, std::less<>> hooks;

  bool IsOpen() const override { return phase_ == Phase::shown; }
  // For the item "inv_bag" this is "deploy_inv_bag"; with no item it is empty and not a bare
  // "deploy_".
  std::string Object() const { return item_.empty() ? "" : "deploy_" + item_; }

  void Show(std::string_view item) {
    // A call in any other phase is dropped, so item_ cannot change under a running Opening or
    // Closing.
    if (phase_ != Phase::hidden) return;
    item_ = item;
    Opening();
  }

  void Hide() override {
    if (!IsOpen()) return;
    Closing();
  }

  // Finds the hooks by the name of item_, so it must be called while item_ is set. An item without
  // hooks, or a hook left empty, is passed over.
  void CallHook(std::function<void()> CloseUpHooks::*hook) {
    auto found = hooks.find(GetObjectName(item_));
    if (found != hooks.end() && found->second.*hook) (found->second.*hook)();
  }

 private:
  enum class Phase { hidden, opening, shown, closing };

  void Init() override {
    Set({TRAY, "spr_int_deploy_inv_close", "int_deploy_inv_exit"}, {.event_mdown = HideDeployInv});
    Hover("spr_int_deploy_inv_close", "spr_int_deploy_inv_close_focus", CURSOR_HAND, HOVER_TIME);
    Hover("int_deploy_inv_exit", "int_deploy_inv_exit_focus", CURSOR_DOWN, HOVER_TIME);
  }

  Act Opening() {
    phase_ = Phase::opening;
    AddIntToList(Name());
    Set(GROUP, {.visible = true, .active = true});
    // From here the object hangs in the tray, until GiveBack at the end of Closing.
    borrowed_.Take(Object(), INSIDE);
    Set(Object(), {.pos_x = 0, .pos_y = 0});
    CallHook(&CloseUpHooks::PreOpen);
    Locked input;
    co_await Moved(GROUP, Key::alp, At{0, 0}, At{SHOW_ANIM_TIME, 1, EASE_BOTH});
    input.Open();
    CallHook(&CloseUpHooks::Open);
    // The phase changes after the Open hook, so inside that hook IsOpen is still false and a call
    // to Hide does nothing.
    phase_ = Phase::shown;
    Set(GROUP, {.input = true});
    Set(Object(), {.active = true, .input = true});
  }

  Act Closing() {
    phase_ = Phase::closing;
    RemoveIntFromList(Name());
    CallHook(&CloseUpHooks::PreClose);
    Set(GROUP, {.input = false});
    Locked input;
    co_await Moved(GROUP, Key::alp, At{0, 1}, At{SHOW_ANIM_TIME, 0, EASE_BOTH});
    input.Open();
    CallHook(&CloseUpHooks::Close);
    SwitchOff(GROUP);
    Set(Object(), {.active = false, .input = false});
    borrowed_.GiveBack();
    // Cleared last, since the Close hook and Object() above are both found through item_.
    item_.clear();
    phase_ = Phase::hidden;
  }

  std::string item_;  // "inv_bag"
  Borrowed borrowed_;
  Phase phase_ = Phase::hidden;
};
const WidgetClass<CloseUp> close_up("int_deploy_inv");
const Operation show("ShowDeployInv", ShowDeployInv);
const Operation hide("HideDeployInv", HideDeployInv);
}  // namespace

void DefineCloseUp(std::string_view item, CloseUpHooks hooks) {
  if (auto* close_up = Added<CloseUp>()) close_up->hooks.insert_or_assign(std::string(item), std::move(hooks));
}

bool ShowDeployInv(std::string_view item) {
  // With a close-up on screen the call only puts it away, and false says that nothing was opened.
  if (!GetCurrentInv().empty()) {
    HideDeployInv();
    return false;
  }
  // The recorded and the current room must agree, and the room must take input, unless a subroom
  // is open: then the room's own input is not asked.
  bool room_is_open = GetRecordedRoom() == GetCurrentRoom() && (IsInSubRoom() || Get(GetCurrentRoom()).input);
  if (!room_is_open) return false;  // he is on his way, and it would lie over the next one
  DeleteHintFx();
  CallRoomEventHandlers(item);
  if (auto* close_up = Added<CloseUp>()) close_up->Show(item);
  CloseSubRoomAll();
  DialogHintHide();
  return true;
}

void HideDeployInv() {
  auto* close_up = Added<CloseUp>();
  if (!close_up || !close_up->IsOpen()) return;
  close_up->Hide();
  // Finish runs while the tray still fades, not after it; item_ is cleared only at the end of the
  // fade, so the hook can still be found.
  close_up->CallHook(&CloseUpHooks::Finish);
}

// Unlike HideDeployInv, this leaves out the Finish hook.
void DeployInvHide() {
  if (auto* close_up = Added<CloseUp>()) close_up->Hide();
}

std::string GetCurrentInv() {
  auto* close_up = Added<CloseUp>();
  return close_up && close_up->IsOpen() ? close_up->Object() : "";
}

// Gives the name during the fades as well, when GetCurrentInv is already or still empty.
std::string GetCurrentInvName() {
  auto* close_up = Added<CloseUp>();
  return close_up ? close_up->Object() : "";
}

// A close-up that is shown comes before a subroom, and a subroom before the room.
std::string PlaceOnTop() {
  if (std::string close_up = GetCurrentInv(); !close_up.empty()) return close_up;
  return IsInSubRoom() ? GetCurrentSubRoom() : GetCurrentRoom();
}
