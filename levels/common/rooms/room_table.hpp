// A room is a table of rows: what happens in its view, and its zones with their own rows. This brings all rows but
// `TwoViews` and those of items, searches and puzzles.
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
  std::string from{};      // the room with the gate that first leads here
  std::string gate{};      // in place of grm_<from>_<room>
  std::string music{};     // at the first visit
  std::string map_time{};  // "part2": the story turns here, and the map with it
  Callback first_visit{};
  Rows rows{};
};

// A room, search or puzzle scene hands its moments and what is dropped on it to its view.
class ViewedRoom : public Room {
 public:
  void Open() override { view_->Open(); }
  void PreClose() override { view_->PreClose(); }
  void Close() override { view_->Close(); }
  bool Use(std::string_view operation) final { return view_->Use(operation); }

 protected:
  std::unique_ptr<RoomView> view_;
};

class TableRoom : public ViewedRoom {
 public:
  void Init() override;
  void PreOpen() override;

 protected:
  virtual RoomTable Table() = 0;

 private:
  std::string first_music_;
  Callback first_visit_;
};
