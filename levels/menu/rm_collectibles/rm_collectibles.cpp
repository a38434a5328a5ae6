// The dresser of keepsakes: a shelf for each chapter. What was found says its name, and can be looked at closely.
#include <algorithm>

#include "levels/common/rewards/reward_room.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
constexpr int SHELVES = 4, PLACES = 3;
constexpr Size WINDOW_RIM{45, 25};
constexpr std::string_view WINDOW = "obj_collectibles_window", TITLE = "txt_collectibles_window_title",
                           ZONE = "zz_collectibles", TRACK = "common/audio/mus_env/aud_track4_mus_env";

// An item is "2_3": shelf and place.
std::string Picture(const std::string& item) { return "spr_collectibles_collect_" + item; }

// On the picture's top edge, or on its bottom edge when it stands high.
void InfoShow(const std::string& item) {
  Set(TITLE, {.text = "str_collectibles_name_" + item});
  Size window{DrawSize(TITLE).w + WINDOW_RIM.w, DrawSize(TITLE).h + WINDOW_RIM.h};
  FrameGridSet("collectibles_window", window, DARK_FRAME);
  Point thing = PositionOnField(Picture(item));
  double half = DrawSize(Picture(item)).h / 2;
  ShowInfoWindow(WINDOW,
                 {std::min(thing.x, RightEdge() - window.w / 2), thing.y + (thing.y - half < 100 ? half : -half)});
}

void InfoHide() { HideInfoWindow(WINDOW); }

class Keepsakes : public RewardRoom {
 public:
  void Init() override {
    RewardRoom::Init();
    DefineZone(ZONE, {.PreOpen = [this] { FillZone(); }, .Close = [this] { StopAudio("env", ItemSound()); }},
               {.frame = UNDER_FRAME});
    Set({"obj_collectibles_btn_close", "obj_collectibles_btn_exit"}, {.event_mdown = [this] { Hide(); }});
    Hover("obj_collectibles_btn_close", "anm_collectibles_btn_close_focus", CURSOR_DOWN);
  }

  void PreOpen() override {
    RewardRoom::PreOpen();
    for (int shelf = 1; shelf <= SHELVES; ++shelf)
      for (int place = 1; place <= PLACES; ++place)
        Fill(std::to_string(shelf) + "_" + std::to_string(place), shelf == SHELVES ? "ext" : "std");
    Sound("collectibles_env", TRACK);
  }

  void Close() override {
    StopAudio("mus_env", TRACK, 0.5);
    RewardRoom::Close();
  }

 private:
  void Fill(const std::string& item, std::string_view story) {
    bool found = std::as_const(Root())["progress"][story]["get_collect_item_" + item]["done"].Bool();
    Set(Picture(item), {.alp = double(found),
                        .input = found,
                        .event_mdown = [this, item] { ShowItem(item); },
                        .event_menter = [item] { InfoShow(item); },
                        .event_mleave = InfoHide});
    Set(Picture(item) + "_light", {.alp = double(!found)});
  }

  void ShowItem(const std::string& item) {
    current_item_ = item;
    InfoHide();
    EnterZone(ZONE);
  }

  void FillZone() {
    PlayAudio("env", ItemSound(), false, 1);
    Set("spr_collectibles_item", {.res = "assets/" + Folder() + "/large/zz_" + current_item_});
    Set("txt_collectibles_title_big", {.text = "str_collectibles_name_" + current_item_});
  }

  std::string ItemSound() const { return "collect_" + current_item_ + "_env"; }

  std::string current_item_;
};
const ModuleClass<Keepsakes> keepsakes("levels/menu/rm_collectibles/rm_collectibles");
}  // namespace
