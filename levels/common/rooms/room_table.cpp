// What every room does beside its rows: it is visited, found by the hint, and calm in the performance mode.
#include "levels/common/rooms/room_table.hpp"

#include "levels/common/help/map.hpp"
#include "levels/common/rooms/drop.hpp"
#include "levels/common/ways/gate_lights.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

bool RoomView::IsOnTop() const { return !IsInSubRoom() && GetCurrentInvName().empty(); }

bool RoomView::IsHit(std::string_view item, std::string_view target) const {
  return ApplyObj(item, target, Where::in_room);
}

void TableRoom::Init() {
  RoomTable table = Table();
  FindGates(Name());
  view_ = std::make_unique<RoomView>(Name());
  view_->Add(table.rows);
  first_music_ = table.music;
  first_visit_ = table.first_visit;

  std::string room = view_->Name();
  if (!table.from.empty())
    HintRows()["opn_" + room] = {.type = HintRow::click,
                                 .room = "rm_" + table.from,
                                 .use_place = Or(table.gate, "grm_" + table.from + "_" + room)};
  if (!table.map_time.empty())  // once: it doesn't turn back for one who comes again
    view_->Follow("opn_" + room, {.everywhere = {Once([part = table.map_time] { UpdateMapTime(part); })}});
  AddSubscriber("opn_" + room, [room] { VisitMapRoom(room); });
  RestWhenEffectsAreReduced(Name(), view_->Object("obj", "anim"));
}

void TableRoom::PreOpen() {
  std::string begun = "beg_" + GetChapter().level, opened = "opn_" + view_->Name();
  if (Name() == GetChapter().start_room && !IsEventDone(begun)) LetHappen(begun);
  bool is_first = !IsEventDone(opened);
  if (is_first && !first_music_.empty()) PlayMusEnv(first_music_);
  LetHappen(opened);  // at every visit: the map follows the player
  view_->PreOpen();
  if (is_first && first_visit_) first_visit_();
}
