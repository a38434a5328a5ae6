// Flights of things between the scene, the inventory bar and the task list. Each flies straight to where its target is
// now, however long the frames are.
#include <algorithm>
#include <cmath>
#include <vector>

#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/time/easing.hpp"
#include "platform/time/timeline.hpp"

namespace {
constexpr std::string_view TRANSPORTER = "zv_interface_transporter";

struct Flight {
  int id;
  Transport type;
  std::string object, target;
  CarryHow how;
  std::function<void()> end;
  Point from;
  double began, seconds;
  bool landed = false;  // on the pointer, which it follows until it is stopped
};
std::vector<Flight> flights;
int last_id = 0;

double Seconds(Transport type, const CarryHow& how) {
  switch (type) {
    case Transport::inventory_to_cursor: return 0.2;
    case Transport::cursor_to_inventory: return 0.3;
    case Transport::scene_to_task_panel: return std::max(0.0, 0.6 - how.red_time);
    default: return 0.6;
  }
}

double TransporterSeconds() {
  Object* transporter = FindQuietly(TRANSPORTER);
  return transporter ? OwnSeconds(*transporter) : Now();
}

Point Destination(const Flight& flight) {
  if (flight.type == Transport::inventory_to_cursor) return ScreenPointer();
  Object* target = FindQuietly(flight.target);
  return target ? ScreenTransform(*target)({}) : flight.from;
}

void Place(const Flight& flight) {
  Object* transporter = FindQuietly(TRANSPORTER);
  if (!transporter) return;
  double share = flight.landed || flight.seconds <= 0 ? 1 : std::clamp((TransporterSeconds() - flight.began) / flight.seconds, 0.0, 1.0);
  double way = Eased(share, EASE_BOTH);
  Point to = Destination(flight);
  Point at = ScreenTransform(*transporter).Inverse()({flight.from.x + (to.x - flight.from.x) * way, flight.from.y + (to.y - flight.from.y) * way});
  Set(flight.object, {.pos_x = at.x, .pos_y = at.y});
}

void Land(int id) {
  auto found = std::find_if(flights.begin(), flights.end(), [id](auto& flight) { return flight.id == id; });
  if (found == flights.end()) return;
  auto end = found->end;
  if (found->type == Transport::inventory_to_cursor) {
    found->landed = true;
    Place(*found);
  } else {
    Flight flight = *found;
    flights.erase(found);
    if (flight.type == Transport::cursor_to_inventory) {
      Attach(flight.object, flight.target);
      Set(flight.object, {.pos_x = 0, .pos_y = 0, .scale_x = flight.how.scale, .scale_y = flight.how.scale});
    } else {
      Detach(flight.object);
      if (flight.how.show) Set(flight.target, {.scale_x = 1, .scale_y = 1});
    }
  }
  if (end) end();
}

// Onto the transporter, at the same place and size on the screen.
void TakeUp(Object& object) {
  Object* transporter = FindQuietly(TRANSPORTER);
  if (!transporter) return;
  Transform t = ScreenTransform(*transporter).Inverse() * ScreenTransform(object);
  double size = std::hypot(t.a, t.b), mirrored = t.a * t.d - t.b * t.c < 0 ? -1 : 1;
  AttachObject(object, transporter);
  Set(object.name, {.pos_x = t.e, .pos_y = t.f, .scale_x = size, .scale_y = std::hypot(t.c, t.d) * mirrored});
}
}  // namespace

void Carry(Transport type, std::string_view object, std::string_view target, CarryHow how, std::function<void()> end) {
  StopCarry(object);
  Object* carried = Find(object);
  if (!carried) {
    if (end) After(0, std::move(end));
    return;
  }
  Point from = ScreenTransform(*carried)({});
  TakeUp(*carried);
  int id = ++last_id;
  flights.push_back({id, type, std::string(object), std::string(target), how, std::move(end), from, TransporterSeconds(), Seconds(type, how)});
  After(flights.back().seconds, [id] { Land(id); }, FindQuietly(TRANSPORTER));
}

void StopCarry(std::string_view object) {
  auto found = std::find_if(flights.begin(), flights.end(), [&](auto& flight) { return flight.object == object; });
  if (found == flights.end()) return;
  Flight stopped = std::move(*found);  // what its callback holds goes last
  flights.erase(found);
}

void PauseCarries(bool pause) { Set(TRANSPORTER, {.active = !pause}); }

void UpdateCarries() {
  for (size_t i = 0; i < flights.size(); ++i) {
    Flight& flight = flights[i];
    bool target_gone = flight.type != Transport::inventory_to_cursor && !Exists(flight.target);
    if (Exists(flight.object) && !target_gone) {
      Place(flight);
      continue;
    }
    Flight lost = std::move(flight);
    flights.erase(flights.begin() + static_cast<ptrdiff_t>(i--));
    if (lost.end && !lost.landed) After(0, lost.end);
  }
}

bool CarriedToPointer(std::string_view object) {
  return std::any_of(flights.begin(), flights.end(), [&](auto& flight) {
    return flight.type == Transport::inventory_to_cursor && IsBelow(object, flight.object);
  });
}

bool StillOnTheWay(std::string_view object) {
  return std::any_of(flights.begin(), flights.end(), [&](auto& flight) {
    return flight.type == Transport::inventory_to_cursor && !flight.landed && IsBelow(object, flight.object);
  });
}

void ForgetCarries() { flights.clear(); }
