// Holds the player's input: one plain blocker, and one of its own for each name.
#include <algorithm>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "platform/platform.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

struct Blocker {
  std::string name;
  bool switched = false;
  int holders = 0;
  double since = 0;
  Point begun_at{};  // the pointer's place
  bool IsOn() const { return switched || holders > 0; }
};

namespace {
const std::string ROOT = "int_lock", PLAIN = "obj_int_lock", TAPS = "obj_port_tap_down";
constexpr double PLANS_AHEAD = 2.5, DOUBLE_CLICK = 0.4, HURRY = 3;

// What the player pressed while only his own deed held him.
struct EarlyPress {
  std::string thing;
  Point at;
  double time = 0;                        // the player's, not the game's
  std::optional<std::string> uncovering;  // the place in which a deed or move was bringing more
  bool means_thing;                       // rather than that, but the thing may go with the move
  std::optional<Point> let_go{};          // where the button was released
};
using EarlyPresses = std::vector<EarlyPress>;
struct Locks {
  std::map<std::string, std::shared_ptr<Blocker>, std::less<>> blockers;
  EarlyPresses early{};
};
PerLevel<Locks> locks;

const std::shared_ptr<Blocker>& Named(std::string_view name) {
  auto& blocker = locks->blockers[std::string(name)];
  if (!blocker) blocker = std::make_shared<Blocker>(std::string(name));
  return blocker;
}

bool IsOwn(const Blocker& lock) {
  return lock.name == OWN_MOVE || lock.name == DEED || lock.name == REFUSAL || lock.name == NOTE_MOVE ||
         lock.name == ZONE_MOVE || lock.name == LOOK;
}

// A close-up that comes leads to more, but not in the bar, where he may take hold of what he means to use in it.
bool CloseUpComes() { return Named(ZONE_MOVE)->IsOn() && IsInSubRoom(); }
bool IsAtHand(const std::string& thing) { return IsBelow(thing, "int_inventory") || IsBelow(thing, "int_pet"); }

bool TakesPress(const std::string& thing) { return Get(thing).event_mdown || Get(thing).drag; }

bool IsSamePoint(Point a, Point b) {
  constexpr double SAME_POINT = 15;
  return Distance(a, b) < SAME_POINT;
}

bool IsSecondClick(const Blocker& deed) {
  return deed.IsOn() && Now() - deed.since < DOUBLE_CLICK && IsSamePoint(PointerPosition(), deed.begun_at);
}

// He has seen enough of it already. But the second click may fall beside what the first has opened.
bool LeavesAgain(const std::string& thing) { return thing == "subroom_input" && !IsSecondClick(*Named(ZONE_MOVE)); }

// A double click, or another item after all.
bool IsInsteadOf(const EarlyPress& press, const EarlyPress& before) {
  return IsSamePoint(press.at, before.at) || (Get(press.thing).drag && Get(before.thing).drag);
}

// Who presses on has seen enough of what he did: the rest of it runs quickly. But a close-up that goes is soon gone,
// and would only blink.
void Hurry() {
  bool takes_time = std::ranges::any_of(locks->blockers,
                                        [](auto& named) { return named.second->IsOn() && named.first != ZONE_MOVE; });
  SetPace(locks->early.empty() || !takes_time ? 1 : HURRY);
}

void PressEarly() {
  bool only_a_move =
      std::ranges::none_of(locks->blockers, [](auto& named) { return named.second->IsOn() && !IsOwn(*named.second); });
  if (!only_a_move || !InputIsLocked()) return;
  bool taps_are_held = Get(TAPS).input;
  Set({ROOT, TAPS}, {.input = false});  // what would be reached but for the lock
  std::string thing = ReachedObject(PointerPosition());
  Set(ROOT, {.input = true});
  Set(TAPS, {.input = taps_are_held});
  if (IsSecondClick(*Named(REFUSAL)) || IsSecondClick(*Named(LOOK)) ||
      (CloseUpComes() && !IsAtHand(thing) && !LeavesAgain(thing)))
    return;
  bool sees_more = Named(DEED)->IsOn() && !IsSecondClick(*Named(DEED)), moves = Named(OWN_MOVE)->IsOn();
  EarlyPress press{.thing = thing,
                   .at = PointerPosition(),
                   .time = SecondsRun(),
                   .uncovering = sees_more || moves ? std::optional(PlaceOnTop()) : std::nullopt,
                   .means_thing = !sees_more && TakesPress(thing)};
  auto& early = locks->early;
  if (!early.empty() && IsInsteadOf(press, early.back())) early.pop_back();
  early.push_back(std::move(press));
  if (!IsSecondClick(*Named(DEED))) Hurry();
  OnNextRelease([time = SecondsRun()] {
    for (auto& early_press : locks->early)
      if (early_press.time == time) early_press.let_go = PointerPosition();
  });
}
const Operation press_early("PressEarly", PressEarly);

// The hand may have moved on since, with the button held.
void TakeFrom(Point place, const std::string& thing) {
  Point hand = PointerPosition();
  PointerMove(place);
  StartDrag(thing);
  PointerMove(hand);
}

// What follows from the deed comes first, and may leave nothing to press. An item that he so takes in hand is used by
// his next press; one that he has taken since, by himself.
Act MakeEarlyPresses(EarlyPresses presses) {
  std::string taken;
  for (auto press = presses.begin(); press != presses.end(); ++press) {
    co_await Wait(0);
    if (DraggedObject() != taken) co_return;
    if (InputIsLocked()) {
      locks->early.assign(press, presses.end());
      co_return Hurry();
    }
    std::string thing = ReachedObject(press->at);
    bool same = IsBelow(thing, press->thing) || IsBelow(press->thing, thing);  // a part may answer for the whole
    bool still_means_it = press->means_thing && Exists(press->thing);
    bool uncovered = !still_means_it && press->uncovering == PlaceOnTop();
    if (!(same || uncovered) || SecondsRun() - press->time > PLANS_AHEAD) continue;
    if (!taken.empty()) {
      DropAt(press->at);
    } else if (TakesPress(thing)) {
      Handler pressed = Get(thing).event_mdown;
      Send("Event_Player_Acts", {{"object", thing}, {"answers", static_cast<bool>(pressed)}});
      pressed({thing, press->at.x, press->at.y});
      if (Get(thing).drag && DraggedObject().empty()) TakeFrom(press->at, thing);
      bool has_pulled = press->let_go && !IsSamePoint(*press->let_go, press->at);
      if (has_pulled && !DraggedObject().empty()) DropAt(*press->let_go);  // there he has dropped it
    }
    taken = DraggedObject();
  }
}

void Show(const Blocker& blocker) {
  std::string suffix = blocker.name.empty() ? "" : "_" + blocker.name, object = PLAIN + suffix;
  if (blocker.IsOn() && Exists(PLAIN) && !Exists(object)) Copy(PLAIN, suffix, ROOT);
  if (Exists(object)) Set(object, {.input = blocker.IsOn()});
  CheaterLock(blocker.IsOn());
  if (!IsOwn(blocker) || CloseUpComes()) locks->early = {};
  else if (!InputIsLocked() && !locks->early.empty()) MakeEarlyPresses(std::exchange(locks->early, {}));
  if (locks->early.empty()) Hurry();
}
}  // namespace

void Lock(bool on) { CustomLock(on, ""); }

void CustomLock(bool on, std::string_view name) {
  Named(name)->switched = on;
  Show(*Named(name));
}

bool InputIsLocked() {
  return std::ranges::any_of(locks->blockers, [](auto& named) { return named.second->IsOn(); });
}

bool PlayerIsFree() {
  bool between_rooms = !IsInSubRoom() && !Get(GetCurrentRoom()).input;
  return !between_rooms && !InputIsLocked() && DraggedObject().empty() && GetIntShown().empty();
}

Locked::Locked(std::string_view name) : held_(Named(name)) {
  if (Named(name)->holders++ == 0) Named(name)->since = Now(), Named(name)->begun_at = PointerPosition();
  Show(*Named(name));
}

void Locked::Open() {
  auto blocker = std::exchange(held_, {}).lock();
  if (!blocker) return;
  --blocker->holders;
  Show(*blocker);
}
