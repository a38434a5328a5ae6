// A room that shows what was earned. It opens from the extras or over a chapter, and leads back there.
#pragma once
#include "levels/common/ways/menu_room.hpp"

class RewardRoom : public MenuRoom {
 public:
  void Init() override;
  void PreOpen() override;
  void Close() override;

 protected:
  void GoBack() override;
  void Hide();                                                           // what its close buttons do
  static void Sound(std::string_view ambience, std::string_view track);  // the track comes round again and again
};

// The small window that tells about the thing under the pointer.
void ShowInfoWindow(std::string_view window, Point at);
void HideInfoWindow(std::string_view window);
double RightEdge();  // of what the player sees
