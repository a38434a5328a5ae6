// A room is a table of rows: what happens in its view, and its zones with their own rows. This brings all kinds of rows
// but those of puzzles and searches.
#pragma once
#include "levels/common/rooms/asides.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "levels/common/rooms/tasks.hpp"
#include "levels/common/rooms/zone.hpp"
#include "shared/rooms.hpp"

// What one sees of a room, or of any other scene, while no zone is open.
class RoomView : public Place {
 public:
  using Place::Place;
  bool IsOnTop() const override;
  bool IsHit(std::string_view item, std::string_view target) const override;
  HintRow WayHere() const override { return {.room = Scope()}; }
};

struct RoomTable {
  std::string from{};                  // the room with the gate that first leads here
  std::string gate{};                  // in place of grm_<from>_<room>
  std::string music{};                 // at the first visit
  std::vector<std::string> effects{};  // what the performance mode stops beside obj_<room>_anim
  Rows rows{};
};

class TableRoom : public Room {
 public:
  void Init() override;
  void PreOpen() override;
  void Open() override { view_->Open(); }
  void PreClose() override { view_->PreClose(); }
  void Close() override { view_->Close(); }
  bool Use(std::string_view operation) override { return view_->Use(operation); }

 protected:
  virtual RoomTable Table() = 0;

 private:
  std::optional<RoomView> view_;
  std::string first_music_;
};
