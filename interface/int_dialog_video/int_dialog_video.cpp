// The overlay of cut-scenes: takes the room's video over, holds the player's input, shows subtitles and a way to skip.
#include <utility>

#include "levels/common/ways/gate_lights.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"
#include "shared/usage.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3, SKIP_POS_X = 465, SKIP_POS_Y = -345, BELOW_THOUGHT = -274;
const std::string INPUT = "obj_int_dialog_video_input", SKIP = "obj_int_dialog_video_skip",
                  SKIP_TIMER = "tmr_int_dialog_video_skip";
constexpr Size ROOM_FOR_SUBTITLE{900, 80};
const std::string CONTINUE = "txt_int_dialog_video_continue", SUBTITLE = "txt_int_dialog_video_subtitle";

class VideoOverlay : public Widget {
 public:
  void Show(const std::string& video, bool block_input, Callback skip, double skip_delay, int parts) {
    if (current_) return;
    current_ = video;
    KeepAwake(true);
    ReportUsage(Usage::scene_starts, video);
    skip_ = std::move(skip);
    pressed_early_ = false;
    parts_ = parts;
    StopTimer(SKIP_TIMER);
    bool thought_stays = TakesInput(InterfaceWidget_BlackBarText.name);  // while a clip plays in the room
    double y = thought_stays ? BELOW_THOUGHT : SKIP_POS_Y;
    Set(SKIP, {.pos_y = y, .alp = 1, .visible = skip_delay == 0, .input = false});
    Size text = DrawSize("txt_int_dialog_video_skip");
    SetArea(SKIP, {-text.w - 10, -text.h / 2 - 5, text.w + 20, text.h + 10});
    Set(INPUT, {.input = block_input, .event_mdown = [this] { GoOn(); }});
    if (parts > 0) PlayInParts();
    else TakeVideo(video);
    AddIntToList(Name());
    ExpectOnScreen(Name());
    ShowPanel(Name(), SHOW_ANIM_TIME, EASE_BOTH, [this, skip_delay] {
      if (skip_delay == 0) TakeSkip();
      else StartTimer(SKIP_TIMER, skip_delay, [this] { OfferSkip(); });
    });
  }

  void Hide() override {
    if (!current_) return;
    Set(SKIP, {.input = false});
    if (!video_.Name().empty()) StopFilm(video_.Name());  // it must not report an end any more
    Set(INPUT, {.event_mdown = Handler(), .event_menter = Handler(), .event_mleave = Handler()});
    skip_ = {};
    last_line_since_.reset();
    RemoveIntFromList(Name());
    if (!current_->empty()) CatchLatePress(PointerPosition(), SHOW_ANIM_TIME, 1, ZV_INTERFACE);
    // What has changed behind it is read before one sees it.
    Animate(Name(), Key::alp, {{0, 1}, {0.1, 1}, {SHOW_ANIM_TIME, 0, EASE_BOTH}}, [this] { End(); });
  }

  void Dismiss() override {
    if (skip_) PlayAudio("sfx", "click_menu");
    skipped_ = current_.has_value();
    Finish();
  }

  void ShowSubtitle(const std::string& text, bool is_last = false) {
    last_line_since_ = is_last ? std::optional(Now()) : std::nullopt;
    Set(SUBTITLE, {.text = text});
    FitText(SUBTITLE, 26, ROOM_FOR_SUBTITLE);
    FadeTo(SUBTITLE, 1, SHOW_ANIM_TIME, EASE_BOTH);
  }
  void HideSubtitle() { FadeTo(SUBTITLE, 0, SHOW_ANIM_TIME, EASE_BOTH); }

  const std::optional<std::string>& Current() const { return current_; }

 private:
  void Init() override {
    Set(SKIP, {.event_mdown = [this] { Dismiss(); }});
    Hover(SKIP);
  }
  void WideScreenUpdate() override { Set(SKIP, {.pos_x = SKIP_POS_X + SideWidth()}); }

  void OfferSkip() {
    Set(SKIP, {.visible = true});
    Animate(SKIP, Key::alp, {{0, 0}, {SHOW_ANIM_TIME, 1, EASE_BOTH}}, [this] { TakeSkip(); });
  }
  // Who pressed it as it was still fading in has pressed it.
  void TakeSkip() {
    Set(SKIP, {.input = true});
    if (pressed_early_ && skip_) Dismiss();
  }
  static bool IsOnSkip(Point at) {
    auto skip = Get(SKIP);
    Point middle = PositionOnField(SKIP);
    return skip.visible && Rect{skip.inputrect_x, skip.inputrect_y, skip.inputrect_w, skip.inputrect_h}.Contains(
                               {at.x - middle.x, at.y - middle.y});
  }

  // Who presses anywhere wants to go on. From the last line he does; else he may miss something, and is shown how.
  void GoOn() {
    constexpr double NOTICING = 0.8;
    if (last_line_since_ && Now() - *last_line_since_ > NOTICING) return Dismiss();
    if (TakesInput(SKIP)) Animate(SKIP, Key::scale_xy, {{0, 1}, {0.12, 1.35, EASE_BOTH}, {0.4, 1, EASE_BOTH}});
    else pressed_early_ |= IsOnSkip(PointerPosition());
  }

  void Finish() {
    if (skip_) std::exchange(skip_, {})();
  }

  void TakeVideo(const std::string& video) {
    if (video.empty()) return;
    video_.Take(video, Name());
    Set(video, {.pos_z = -1000, .alp = 1, .visible = true, .active = true});
  }

  // Parts play one after the other, each until its end or a press. After the last one the scene is over.
  void PlayInParts() {
    Set(INPUT, {.event_mdown = [this] { part_ == parts_ ? Dismiss() : NextPart(); }});
    Hover(INPUT);
    Set(CONTINUE, {.visible = true});
    PlayPart(1);
  }
  void PlayPart(int part) {
    part_ = part;
    TakeVideo(*current_ + "_p" + std::to_string(part));
    PlayAudio("sfx", GetObjectName(video_.Name()), false, 0.5);
    PlayFilm(video_.Name(), [this] { part_ == parts_ ? Finish() : NextPart(); });
    CallEventHandler(video_.Name());
  }
  void NextPart() {
    StopAudio("sfx", GetObjectName(video_.Name()));
    Detach(video_.Name());
    PlayPart(part_ + 1);
  }

  void End() {
    if (!video_.Name().empty()) video_.GiveBack();
    KeepAwake(false);
    ReportEnd(Usage::scene_ends, *current_, std::exchange(skipped_, false));
    current_.reset();
    Set(CONTINUE, {.visible = false});
    SwitchOff(Name());
    ShowCursor(CURSOR_DEFAULT);
  }

  std::optional<std::string> current_;  // "" for a scene without a video object
  Borrowed video_;
  Callback skip_;
  std::optional<double> last_line_since_;
  int part_ = 0, parts_ = 0;
  bool skipped_ = false, pressed_early_ = false;
  Subscription subtitles_{"Command_ShowSubtitles", [this](const Value& line) {
                            line["show"].Int() == 1 ? ShowSubtitle(line["text_id"].Text()) : HideSubtitle();
                          }};
};
const WidgetClass<VideoOverlay> video_overlay("int_dialog_video");

// What stands around a room and would disturb a cut-scene.
void FadeButtons(bool visible) {
  constexpr double TIME = 0.3;
  for (auto widget : WidgetsThat(YIELDS_TO_FILMS)) WidgetSetVisible(widget, visible, "film", TIME);
  FadeArrowsBack(visible, TIME);
}
}  // namespace

void DialogVideoShow(std::string video, bool block_input, Callback skip, double skip_delay, int parts) {
  WidgetSetInput(InterfaceWidget_Inventory, false, "film");
  if (auto* overlay = Added<VideoOverlay>()) overlay->Show(video, block_input, std::move(skip), skip_delay, parts);
}
void DialogVideoHide() {
  WidgetSetInput(InterfaceWidget_Inventory, true, "film");
  if (auto* overlay = Added<VideoOverlay>()) overlay->Hide();
}
void DialogVideoSubtitleShow(std::string text, bool is_last) {
  if (auto* overlay = Added<VideoOverlay>()) overlay->ShowSubtitle(text, is_last);
}
void DialogVideoSubtitleHide() {
  if (auto* overlay = Added<VideoOverlay>()) overlay->HideSubtitle();
}
std::optional<std::string> GetDialogVideoActive() {
  auto* overlay = Added<VideoOverlay>();
  return overlay ? overlay->Current() : std::nullopt;
}
void DialogVideoWidgetsHide() { FadeButtons(false); }
void DialogVideoWidgetsShow() { FadeButtons(true); }
