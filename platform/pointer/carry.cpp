// Flights of things between the scene, the inventory bar and the task list. Each flies straight to where its target is
// now, however long the frames are.
#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/time/easing.hpp"
#include "platform/time/run.hpp"

namespace {
constexpr std::string_view TRANSPORTER = "zv_interface_transporter";

struct Flight {
  int id;
  Transport type;
  std::string object, target;
  uint64_t created;  // the object, or one of its name that came later
  CarryHow how;
  std::function<void()> end;
  Point from, to;  // on the screen; the target may move, and is remembered when it goes
  double began, seconds;
  bool landed = false;  // on the pointer, which it follows until it is stopped
};
std::vector<Flight> flights;
int last_id = 0;

double Seconds(Transport type, const CarryHow& how) {
  switch (type) {
    case Transport::inventory_to_cursor:
      return 0.2;
    case Transport::cursor_to_inventory:
      return 0.3;
    case Transport::scene_to_task_panel:
      return std::max(0.0, 0.6 - how.red_time);
    default:
      return 0.6;
  }
}

double TransporterSeconds() {
  Object* transporter = FindQuietly(TRANSPORTER);
  return transporter ? OwnSeconds(*transporter) : Now();
}

Object* Carried(const Flight& flight) {
  Object* object = FindQuietly(flight.object);
  return object && object->created == flight.created ? object : nullptr;
}

auto FindFlight(std::string_view object) {
  return std::find_if(flights.begin(), flights.end(),
                      [&](auto& flight) { return flight.object == object && Carried(flight); });
}

// Of the object, or of what it hangs under; one that has landed holds it there.
const Flight* FlightToPointer(std::string_view object) {
  for (auto& flight : flights)
    if (flight.type == Transport::inventory_to_cursor && IsBelow(object, flight.object)) return &flight;
  return nullptr;
}

void Place(Flight& flight) {
  Object *transporter = FindQuietly(TRANSPORTER), *target = FindQuietly(flight.target);
  if (!transporter || !Carried(flight)) return;
  if (flight.type == Transport::inventory_to_cursor) flight.to = ScreenPointer();
  else if (target) flight.to = ScreenTransform(*target)({});
  double share = flight.landed || flight.seconds <= 0
                     ? 1
                     : std::clamp((TransporterSeconds() - flight.began) / flight.seconds, 0.0, 1.0);
  double way = Eased(share, EASE_BOTH);
  Point on_screen{flight.from.x + (flight.to.x - flight.from.x) * way,
                  flight.from.y + (flight.to.y - flight.from.y) * way};
  Point at = ScreenTransform(*transporter).Inverse()(on_screen);
  Set(flight.object, {.pos_x = at.x, .pos_y = at.y});
}

void ComeDown(const Flight& flight) {
  if (!Carried(flight)) return;
  if (flight.type == Transport::cursor_to_inventory) {
    Attach(flight.object, flight.target);
    Set(flight.object, {.pos_x = 0, .pos_y = 0, .scale_x = flight.how.scale, .scale_y = flight.how.scale});
  } else {
    Detach(flight.object);
  }
}

// Whoever waits for a thing that was deleted on its way, or for one whose target was, hears of it at the same time.
void Land(int id) {
  auto found = std::find_if(flights.begin(), flights.end(), [id](auto& flight) { return flight.id == id; });
  if (found == flights.end()) return;
  auto end = std::exchange(found->end, {});
  if (found->type == Transport::inventory_to_cursor && Carried(*found)) {
    found->landed = true;
    Place(*found);
  } else {
    Flight flight = std::move(*found);
    flights.erase(found);
    ComeDown(flight);
    if (flight.how.show) Set(flight.target, {.scale_x = 1, .scale_y = 1});
  }
  if (end) end();
}
}  // namespace

void Carry(Transport type, std::string_view object, std::string_view target, CarryHow how, std::function<void()> end) {
  StopCarry(object);
  Object* carried = Find(object);
  if (!carried) return MissingObject("carry", object, std::move(end));
  Point from = ScreenTransform(*carried)({});
  AttachInPlace(object, TRANSPORTER);
  flights.push_back({.id = ++last_id,
                     .type = type,
                     .object = std::string(object),
                     .target = std::string(target),
                     .created = carried->created,
                     .how = how,
                     .end = std::move(end),
                     .from = from,
                     .to = from,
                     .began = TransporterSeconds(),
                     .seconds = Seconds(type, how)});
  After(
      flights.back().seconds, [id = last_id] { Land(id); }, FindQuietly(TRANSPORTER));
}

void StopCarry(std::string_view object) {
  auto found = FindFlight(object);
  if (found == flights.end()) return;
  Flight stopped = std::move(*found);  // what its callback holds goes last
  flights.erase(found);
}

// What goes back to the bar would hang in the air all the while, so it is there at once.
void PauseCarries(bool pause) {
  std::vector<int> going_back;
  for (auto& flight : flights)
    if (pause && flight.type == Transport::cursor_to_inventory) going_back.push_back(flight.id);
  for (int id : going_back) Land(id);
  Set(TRANSPORTER, {.active = !pause});
}

void UpdateCarries() {
  std::erase_if(flights, [](auto& flight) { return flight.landed && !Carried(flight); });
  for (Flight& flight : flights) Place(flight);
}

bool CarriedToPointer(std::string_view object) { return FlightToPointer(object); }

bool StillOnTheWay(std::string_view object) {
  const Flight* flight = FlightToPointer(object);
  return flight && !flight->landed;
}

void HurryToPointer(std::string_view object) {
  if (StillOnTheWay(object)) Land(FlightToPointer(object)->id);
}

void ForgetCarries() { auto forgotten = std::exchange(flights, {}); }  // what they hold may call back here
