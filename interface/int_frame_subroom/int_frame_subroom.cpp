// The rim around an open zone, with its close button: each zone gets a copy of its own.
#include <algorithm>

#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double RIM_MIDDLE = 20;        // from the edge of the frame's picture
constexpr double HIGHEST_BUTTON = -266;  // from the zone's middle: higher up, the narration bar would cover it
const std::string BUTTON = "obj_int_frame_subroom_button", GLOW = "spr_int_frame_subroom_button_focus";

class ZoneFrame : public Widget {
 public:
  void Show(std::string_view zone, std::string_view frame) {
    suffix_ = "_" + std::string(zone);
    copy_ = Name() + suffix_;
    Delete(copy_);
    Copy(Name(), suffix_, zone);
    bool under = frame == UNDER_FRAME;
    Set(copy_, {.pos_x = 0, .pos_y = 0, .pos_z = under ? -5 : 100, .visible = true, .active = true, .input = true});
    // Over the zone's things it must let presses through.
    Set("grd_" + copy_, {.visible = frame != NOT_FRAME, .input = under});
  }

  void Construct(Size zone, std::optional<Point> button) {
    Size size = GetParamsForGrid(ZONE_FRAME, zone);
    FrameGridSet(copy_, size, ZONE_FRAME);
    Point corner = button.value_or(Point{size.w / 2 - RIM_MIDDLE, RIM_MIDDLE - size.h / 2});
    Set("pnt_int_frame_subroom_rgt_top" + suffix_, {.pos_x = corner.x, .pos_y = std::max(corner.y, HIGHEST_BUTTON)});
  }

  void Remove(std::string_view zone) { Delete(Name() + "_" + std::string(zone)); }

  bool blocked = false;

 private:
  // The copies take these handlers along; the sender tells which of them was meant.
  void Init() override {
    auto glow = [](const PointerEvent& event) { return GLOW + event.sender.substr(BUTTON.size()); };
    Set(BUTTON, {.event_mdown =
                     [this] {
                       if (!blocked) Send("Event_FrameSubroom_Click");
                     },
                 .event_menter = [glow](const PointerEvent& event) { GlowIn(glow(event)); },
                 .event_mleave = [glow](const PointerEvent& event) { GlowOut(glow(event)); }});
  }

  std::string suffix_, copy_;
};
const WidgetClass<ZoneFrame> zone_frame("int_frame_subroom");
}  // namespace

void ShowFrameSubroom(std::string_view zone, std::string_view frame) {
  if (auto* rim = Added<ZoneFrame>()) rim->Show(zone, frame);
}
void ConstructFrameSubroom(double width, double height, std::optional<Point> button) {
  if (auto* rim = Added<ZoneFrame>()) rim->Construct({width, height}, button);
}
void HideFrameSubroom(std::string_view zone) {
  if (auto* rim = Added<ZoneFrame>()) rim->Remove(zone);
}
void BlockSubroomClose(bool block) {
  if (auto* rim = Added<ZoneFrame>()) rim->blocked = block;
}
