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
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
constexpr std::string_view GROUP = "obj_int_deploy_inv", TRAY = "spr_int_deploy_inv_back",
                           INSIDE = "int_deploy_inv_inside";
constexpr double SHOW_ANIM_TIME = 0.5, HOVER_TIME = 0.5;

class CloseUp : public Widget {
 public:
  std::map<std::string, CloseUpHooks, std::less<>> hooks;
  Callback way_back;  // into the zones from which it was opened
  Callback next;      // once it has faded out

  bool IsOpen() const override { return phase_ == Phase::shown; }
  std::string Object() const { return item_.empty() ? "" : "deploy_" + item_; }

  void Show(std::string_view item, Callback from_where) {
    if (phase_ != Phase::hidden) return;
    item_ = item;
    way_back = std::move(from_where);
    Opening();
  }

  void Hide() override {
    if (!IsOpen()) return;
    CatchLatePress(PointerPosition(), SHOW_ANIM_TIME);
    Closing();
    if (auto go_back = std::exchange(way_back, {})) go_back();
  }

  void CallHook(std::function<void()> CloseUpHooks::*hook) {
    auto found = hooks.find(item_.substr(std::string_view("inv_").size()));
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
    auto coming = Get(GROUP).visible ? INSIDE : GROUP;  // the tray stays for the next item
    Set(GROUP, {.visible = true, .active = true});
    if (last_.Name() == Object()) LetGo();
    borrowed_.Take(Object(), INSIDE);
    Set(Object(), {.pos_x = 0, .pos_y = 0});
    CallHook(&CloseUpHooks::PreOpen);
    Locked input(LOOK);
    co_await Moved(coming, Key::alp, At{0, 0}, At{SHOW_ANIM_TIME, 1, EASE_SLOW_END});
    input.Open();
    CallHook(&CloseUpHooks::Open);
    phase_ = Phase::shown;
    Set(GROUP, {.input = true});
    Set(Object(), {.active = true, .input = true});
  }

  Act Closing() {
    phase_ = Phase::closing;
    RemoveIntFromList(Name());
    CallHook(&CloseUpHooks::PreClose);
    Set(GROUP, {.input = false});  // what he presses next is meant for what lies beneath
    Locked input(LOOK);
    if (next) co_await Wait(0);  // it hands over what it holds
    else co_await Moved(GROUP, Key::alp, At{0, 1}, At{SHOW_ANIM_TIME, 0, EASE_SLOW_END});
    input.Open();
    CallHook(&CloseUpHooks::Close);
    if (!next) LetGo(), SwitchOff(GROUP);
    Set(Object(), {.active = false, .input = false});
    if (next) GiveWay();
    else borrowed_.GiveBack();
    item_.clear();
    phase_ = Phase::hidden;
    if (auto go_on = std::exchange(next, {})) go_on();
  }

  // The next item comes over it, so that the tray is never empty.
  Act GiveWay() {
    LetGo();
    last_ = std::exchange(borrowed_, {});
    std::string name = last_.Name();
    Attach(name, TRAY);
    Set(name, {.pos_z = -1, .active = true});
    co_await Moved(name, Key::alp, At{0, 1}, At{SHOW_ANIM_TIME / 2, 1}, At{SHOW_ANIM_TIME, 0});
    if (last_.Name() == name) LetGo();
  }

  void LetGo() {
    Borrowed last = std::exchange(last_, {});
    if (last.Name().empty()) return;
    StopAnimation(last.Name(), Key::alp);
    Set(last.Name(), {.pos_z = 0, .alp = 1, .active = false});
    last.GiveBack();
  }

  std::string item_;  // "inv_bag"
  Borrowed borrowed_, last_;
  Phase phase_ = Phase::hidden;
};
const WidgetClass<CloseUp> close_up("int_deploy_inv");
const Operation show("ShowDeployInv", ShowDeployInv);
const Operation hide("HideDeployInv", HideDeployInv);

void Open(const std::string& item, Callback from_where) {
  CallRoomEventHandlers(item);
  if (auto* close_up = Added<CloseUp>()) close_up->Show(item, std::move(from_where));
  DialogHintHide();
}
}  // namespace

void DefineCloseUp(std::string_view item, CloseUpHooks hooks) {
  if (auto* close_up = Added<CloseUp>()) close_up->hooks.insert_or_assign(std::string(item), std::move(hooks));
}

bool ShowDeployInv(std::string_view item) {
  std::string asked(item), open = GetCurrentInv();
  if (open == "deploy_" + asked) {
    HideDeployInv();
    return false;
  }
  bool room_is_open = GetRecordedRoom() == GetCurrentRoom() && (IsInSubRoom() || Get(GetCurrentRoom()).input);
  if (open.empty() && !room_is_open) return false;  // he is on his way, and it would lie over the next one
  DeleteHintFx();
  if (open.empty()) {
    Open(asked, LeaveZones());
  } else {
    auto* close_up = Added<CloseUp>();
    close_up->next = [asked, from_where = std::exchange(close_up->way_back, {})] { Open(asked, from_where); };
    HideDeployInv();
  }
  return true;
}

void HideDeployInv() {
  auto* close_up = Added<CloseUp>();
  if (!close_up || !close_up->IsOpen()) return;
  close_up->Hide();
  close_up->CallHook(&CloseUpHooks::Finish);
}

void DeployInvHide(bool hands_over) {
  auto* close_up = Added<CloseUp>();
  if (!close_up || !close_up->IsOpen()) return;
  close_up->way_back = {};
  hands_over ? HideDeployInv() : close_up->Hide();
}

std::string GetCurrentInv() {
  auto* close_up = Added<CloseUp>();
  return close_up && close_up->IsOpen() ? close_up->Object() : "";
}

std::string GetCurrentInvName() {
  auto* close_up = Added<CloseUp>();
  return close_up ? close_up->Object() : "";
}

std::string PlaceOnTop() {
  if (std::string close_up = GetCurrentInv(); !close_up.empty()) return close_up;
  return IsInSubRoom() ? GetCurrentSubRoom() : GetCurrentRoom();
}
