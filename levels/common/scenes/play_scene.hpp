// What a search and a puzzle have in common when they fill the screen: music of their own, a view with rows as a room
// has one, and a twin (twin.hpp).
#pragma once
#include <string>
#include <vector>

#include "levels/common/rooms/room_table.hpp"

class PlayScene : public ViewedRoom {
 public:
  void PreOpen() override;
  void Close() override;

 protected:
  bool IsReplay() const;  // it is the twin
  // Without music or ambience, what is heard goes on.
  Place& InitView(std::string music, const std::vector<std::string>& ambience, const Rows& rows);
  // To all that is done in this scene, by the gate in "shore". Else it leads straight here.
  void LeadHintThrough(const std::string& room);

 private:
  std::string music_;
};
