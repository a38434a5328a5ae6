// The map: which places are known, where there is something to do, and the way there.
#pragma once
#include <map>
#include <string>
#include <string_view>

#include "platform/time/act.hpp"
#include "shared/interface/widget.hpp"

class Map : public Widget {
 public:
  struct Place {
    std::string room;
    int screen;          // 1 to 3 the chapters, 4 the bonus chapter
    bool visit = false;  // entered; stays so
    bool lock = false, barred = false, activ = false, collect2 = false;
    std::string Area(std::string_view part = "") const;     // obj_map_screen_1_shore, ..._marker
    std::string Sign(std::string_view part) const;          // spr_map_screen_1_shore_marker
    std::string Picture(std::string_view part = "") const;  // spr_map_screen_1_in_shore, ..._light
    std::string Thumbnail() const;                          // the baker makes one of every room
  };

  void Show();
  void Hide() override;
  bool IsOpen() const override { return open_; }
  Place* Find(std::string_view room);
  void Visit(std::string_view room);
  void UpdateTime(std::string_view part);
  Act ArrowMDown(int part);  // the same, with a cross-fade

 private:
  void Init() override;
  void WideScreenUpdate() override;

  void FindPlaces();
  int ScreenToShow();
  void ShowScreen(int screen);
  void ShowShortcut(const std::string& button, const std::string& room);
  void ShowPlayer(std::string_view room, bool here);
  void ShowMarker(const Place& place);
  void ShowLegend();
  void LiftMist();
  void PressMarker(const Place& place);
  void ReleaseMarker(const Place& place);
  void ShowPopup(const Place& place);
  void HidePopup();
  void Travel(const std::string& room);

  std::map<std::string, Place, std::less<>> places_;
  std::string pos_player_;  // the room whose story the player was last in
  std::string popup_;       // the place whose name is up
  std::string current_part_ = "part1";
  int current_screen_ = 1;
  bool open_ = false;
};
