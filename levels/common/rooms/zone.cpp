// A zone as a place: the way into it, and its end.
#include "levels/common/rooms/zone.hpp"

#include <algorithm>

#include "levels/common/rooms/drop.hpp"
#include "levels/common/ways/sparkles.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {
class ZonePlace : public Place {
 public:
  ZonePlace(const Zone& zone, Place& outer)
      : Place("zz_" + zone.name, &outer), gate_(outer.Object("gzz", zone.name)), stays_(zone.stays) {}

  bool IsOnTop() const override { return GetCurrentSubRoom() == Scope(); }
  bool IsHit(std::string_view item, std::string_view target) const override {
    return IsOnTop() && ApplyObj(item, target, Where::in_zone);
  }

  bool LiesBehind(std::string_view item) const override {
    return (Outer()->IsHit(item, gate_) && MayAnswer(gate_)) || Outer()->LiesBehind(item);
  }
  bool OpenFor(std::string_view item) override {
    if (!Outer()->IsHit(item, gate_)) return Outer()->OpenFor(item);
    EnterZone(Scope());
    return true;
  }

  HintRow WayHere() const override {
    HintRow way = Outer()->WayHere();
    bool is_inner = way.zz.starts_with("zz_");
    (is_inner ? way.subzz : way.zz) = Scope();
    (is_inner ? way.subzz_gate : way.zz_gate) = gate_;
    return way;
  }

  void Counts(const std::string& event) override {
    room_events_.push_back(event);
    if (!stays_) Outermost().Listen(event, [this] { CheckZz(); });
    Outer()->Counts(event);
  }

 private:
  void CheckZz() {
    if (!AllDone(room_events_)) return;
    Delete(gate_);
    StepBackFrom(Scope());
  }

  std::string gate_;
  bool stays_;
  std::vector<std::string> room_events_;  // that use it up
};

// The rules see to the gates in a room's view; those in a zone follow the game mode here.
void FollowGameMode(Place& outer, const std::string& name) {
  outer.Outermost().Listen("update_game_mode_" + outer.Outermost().Name(),
                           [gate = outer.Object("gzz", name), zone = "zz_" + name] {
                             bool shown = CustomSwitch("sparkle_area");
                             Set(gate, {.visible = shown});
                             TurnChildGfx({zone}, zone, shown);
                           });
}

void OpenAfter(const std::string& scene, Place& zone, const std::string& gate) {
  zone.Outermost().Add({Hooks{.Open = [=, &zone] {
    bool need_open = GetPrevRoom() == scene && IsEventDone("win_" + GetObjectName(scene));
    if (need_open) EnterZone(zone.Scope(), PositionOnField(gate));
  }}});
}

// `behind` ends the names of the room's things in the background. They look as the room's own do by now.
void LookAsInRoom(const std::string& holder, const std::string& behind) {
  for (auto& child : Children(holder)) {
    LookAsInRoom(child, behind);
    if (!child.ends_with(behind)) continue;
    std::string thing = child.substr(0, child.size() - behind.size());
    Set(child, {.alp = Get(thing).alp, .visible = Exists(thing) && Get(thing).visible});
  }
}
}  // namespace

void Zone::Bind(Place& outer) const {
  Place& place = outer.Add(std::make_unique<ZonePlace>(*this, outer));
  Attach(place.Scope(), "room_hub");
  auto pre_open = [&place, behind = "_behind_" + name] {
    LookAsInRoom(place.Scope(), behind);
    place.PreOpen();
  };
  DefineZone(place.Scope(),
             {.PreOpen = pre_open,
              .Open = [&place] { place.Open(); },
              .PreClose = [&place] { place.PreClose(); },
              .Close = [&place] { place.Close(); }},
             {frame, {.end = end}, button});
  if (&outer != &outer.Outermost()) FollowGameMode(outer, name);
  if (!opens_after.empty()) OpenAfter(opens_after, place, outer.Object("gzz", name));
  place.Add(rows);
}
