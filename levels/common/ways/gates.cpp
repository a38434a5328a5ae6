// Presses on gates, and how they light up.
#include "levels/common/ways/gates.hpp"

#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/rewards/collections.hpp"
#include "platform/platform.hpp"
#include "shared/cursors.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
void Go(std::string_view kind, std::string_view name) {
  std::string room = std::string(kind) + std::string(name);
  DeleteHintFx();
  if (FindRoom(room)) GotoRoom(room);
  else ShowBbt("bbt_way_closed");
}

// A gate without a picture of its own carries its glow.
std::string GlowOf(std::string_view gate) {
  std::string glow = std::string(gate) + "_focus";
  return Exists(glow) ? glow : std::string(gate);
}

const Operation operations[] = {
    {"GotoRm", GotoRm},
    {"GotoHo", GotoHo},
    {"GotoMg", GotoMg},
    {"GotoZz", GotoZz},
    {"GateMouseEnter", GateMouseEnter},
    {"GateMouseLeave", GateMouseLeave},
    {"GotoSubRoom",
     [](const Operation::Arguments& given) {
       auto point = [](const Value& v) {
         return v.Size() == 2 ? std::optional(Point{v.At(0).Number(), v.At(1).Number()}) : std::nullopt;
       };
       auto argument = [&](size_t i) { return i < given.size() ? given[i] : Value(); };
       GotoSubRoom(argument(0).Text(), argument(1).Text(), {point(argument(2).At(0)), point(argument(2).At(1))},
                   point(argument(3)));
     }},
};
}  // namespace

void GotoRm(std::string_view name) { Go("rm_", name); }
void GotoHo(std::string_view name) { Go("ho_", name); }
void GotoMg(std::string_view name) { Go("mg_", name); }

void GotoZz(std::string_view name, std::string_view frame) {
  DeleteHintFx();
  GotoSubRoom("zz_" + std::string(name), frame);
}

void GateMouseEnter(int cursor, std::string_view title, std::string_view gate) {
  ShowCursor(cursor ? cursor : CURSOR_DEFAULT);
  FadeTo(GlowOf(gate), 1);
  if (!title.empty()) PopupShow("pop_" + std::string(title));
}

void GateMouseLeave(std::string_view gate) {
  ShowCursor(CURSOR_DEFAULT);
  FadeTo(GlowOf(gate), 0);
  PopupHide();
}

void CheckZz(std::string_view room, std::string_view zone, int coin) {
  Room* module = FindRoom(room);
  if (!module) return;
  auto events = module->room_events.find(zone);
  if (events == module->room_events.end() || !AllDone(events->second)) return;
  if (coin && !IsGetCollect2(coin)) return;
  Delete("gzz_" + GetObjectName(room) + "_" + GetObjectName(zone));
  // A coin's event comes late, when another zone may be on top.
  auto open = GetListSubRoom();
  if (std::find(open.begin(), open.end(), zone) != open.end()) CloseSubRoom();
}
