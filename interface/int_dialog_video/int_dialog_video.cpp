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
  // A scene counts as current until End has run, so a call that comes while another one plays or
  // still fades out changes nothing, and its skip callback is dropped.
  void Show(const std::string& video, bool block_input, Callback skip, double skip_delay, int parts) {
    if (current_) return;
    current_ = video;
    KeepAwake(true);
    ReportUsage(Usage::scene_starts, video);
    skip_ = std::move(skip);
    parts_ = parts;
    // A delay still running from the scene before would offer the skip too early in this one.
    StopTimer(SKIP_TIMER);
    bool thought_stays = TakesInput(InterfaceWidget_BlackBarText.name);  // while a clip plays in the room
    double y = thought_stays ? BELOW_THOUGHT : SKIP_POS_Y;
    // The skip takes no input until it is fully in view. With a delay of 2 it stays invisible
    // while the panel fades in for 0.3 s and the timer runs for 2 s, and then fades in for another
    // 0.3 s.
    Set(SKIP, {.pos_y = y, .alp = 1, .visible = skip_delay == 0, .input = false});
    Size text = DrawSize("txt_int_dialog_video_skip");
    // The text ends at the object's origin, so the area starts left of it, with a margin of 10 at
    // the sides and 5 above and below. A text of 100 by 30 gets x from -110 to 10 and y from -20
    // to 20.
    SetArea(SKIP, {-text.w - 10, -text.h / 2 - 5, text.w + 20, text.h + 10});
    Set(INPUT, {.input = block_input});
    // Only a scene in parts is started here. A single video is taken over and shown, but not
    // played by this class.
    if (parts > 0) PlayInParts();
    else TakeVideo(video);
    AddIntToList(Name());
    ExpectOnScreen(Name());
    ShowPanel(Name(), SHOW_ANIM_TIME, EASE_BOTH, [skip_delay] {
      if (skip_delay == 0) Set(SKIP, {.input = true});
      else StartTimer(SKIP_TIMER, skip_delay, OfferSkip);
    });
  }

  // Starts the fading out; End does the rest when that is over. Until then current_ keeps its
  // value, and nothing may start another part or call the skip callback.
  void Hide() override {
    if (!current_) return;
    Set(SKIP, {.input = false});
    if (!video_.Name().empty()) StopFilm(video_.Name());  // it must not report an end any more
    // The handlers that PlayInParts has set would otherwise still move on to the next part during
    // the fade.
    Set(INPUT, {.event_mdown = Handler(), .event_menter = Handler(), .event_mleave = Handler()});
    skip_ = {};
    RemoveIntFromList(Name());
    // What has changed behind it is read before one sees it.
    Animate(Name(), Key::alp, {{0, 1}, {0.1, 1}, {SHOW_ANIM_TIME, 0, EASE_BOTH}}, [this] { End(); });
  }

  // A press on the skip, or on the last part. Without a callback there is no click sound, so a
  // second press stays silent.
  void Dismiss() override {
    if (skip_) PlayAudio("sfx", "click_menu");
    // Must be set before Finish: the callback may close the scene, and End reports this value.
    skipped_ = current_.has_value();
    Finish();
  }

  void ShowSubtitle(const std::string& text) {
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

  static void OfferSkip() {
    Set(SKIP, {.visible = true});
    Animate(SKIP, Key::alp, {{0, 0}, {SHOW_ANIM_TIME, 1, EASE_BOTH}}, [] { Set(SKIP, {.input = true}); });
  }

  // Moves the callback out before calling it, so it runs once at most and may itself call Hide,
  // which clears skip_. The overlay is not closed here; that takes a call of Hide.
  void Finish() {
    if (skip_) std::exchange(skip_, {})();
  }

  void TakeVideo(const std::string& video) {
    // A scene without a video object keeps the overlay, the skip and the subtitles, and borrows
    // nothing.
    if (video.empty()) return;
    video_.Take(video, Name());
    Set(video, {.pos_z = -1000, .alp = 1, .visible = true, .active = true});
  }

  // Parts play one after the other, each until its end or a press. After the last one the scene is over.
  void PlayInParts() {
    // INPUT gets presses only if Show was called with block_input; without it the parts change
    // only when their films end.
    Set(INPUT, {.event_mdown = [this] { part_ == parts_ ? Dismiss() : NextPart(); }});
    Hover(INPUT);
    Set(CONTINUE, {.visible = true});
    PlayPart(1);
  }
  // Parts count from 1, and each is an object of its own: part 2 of "vid_intro" is "vid_intro_p2",
  // and its sound goes by that name without the prefix.
  void PlayPart(int part) {
    part_ = part;
    TakeVideo(*current_ + "_p" + std::to_string(part));
    PlayAudio("sfx", GetObjectName(video_.Name()), false, 0.5);
    // The end of the last film goes to Finish and not to Dismiss, so it makes no click and isn't
    // reported as skipped.
    PlayFilm(video_.Name(), [this] { part_ == parts_ ? Finish() : NextPart(); });
    CallEventHandler(video_.Name());
  }
  // Reached by a press as well as by the film's end. The old film is stopped and detached while
  // video_ still names it, since PlayPart puts the next one there.
  void NextPart() {
    StopAudio("sfx", GetObjectName(video_.Name()));
    StopFilm(video_.Name());
    Detach(video_.Name());
    PlayPart(part_ + 1);
  }

  // The report needs current_, so the reset comes after it; from then on Show accepts a new scene.
  // skipped_ goes back to false for that one.
  void End() {
    if (!video_.Name().empty()) video_.GiveBack();
    KeepAwake(false);
    ReportEnd(Usage::scene_ends, *current_, std::exchange(skipped_, false));
    current_.reset();
    Set(CONTINUE, {.visible = false});
    SwitchOff(Name());
    ShowCursor(CURSOR_DEFAULT);
  }

  // No value means that no scene is on.
  std::optional<std::string> current_;  // "" for a scene without a video object
  Borrowed video_;
  Callback skip_;
  // parts_ is 0 for a video that isn't divided; part_ has a meaning only when it is.
  int part_ = 0, parts_ = 0;
  bool skipped_ = false;
  Subscription subtitles_{"Command_ShowSubtitles", [this](const Value& line) {
                            line["show"].Int() == 1 ? ShowSubtitle(line["text_id"].Text()) : HideSubtitle();
                          }};
};
const WidgetClass<VideoOverlay> video_overlay("int_dialog_video");

// What stands around a room and would disturb a cut-scene.
void FadeButtons(bool visible, double time) {
  for (auto widget : WidgetsThat(YIELDS_TO_FILMS)) WidgetSetVisible(widget, visible, "film", time);
  FadeArrowsBack(visible, time);
}
}  // namespace

void DialogVideoShow(std::string video, bool block_input, Callback skip, double skip_delay, int parts) {
  WidgetSetInput(InterfaceWidget_Inventory, false, "film");
  if (auto* overlay = Added<VideoOverlay>()) overlay->Show(video, block_input, std::move(skip), skip_delay, parts);
}
void DialogVideoHide() {
  // The bar takes input again at once, while the overlay is still fading out.
  WidgetSetInput(InterfaceWidget_Inventory, true, "film");
  if (auto* overlay = Added<VideoOverlay>()) overlay->Hide();
}
void DialogVideoSubtitleShow(std::string text) {
  if (auto* overlay = Added<VideoOverlay>()) overlay->ShowSubtitle(text);
}
void DialogVideoSubtitleHide() {
  if (auto* overlay = Added<VideoOverlay>()) overlay->HideSubtitle();
}
std::optional<std::string> GetDialogVideoActive() {
  auto* overlay = Added<VideoOverlay>();
  return overlay ? overlay->Current() : std::nullopt;
}
void DialogVideoWidgetsHide(double time) { FadeButtons(false, time); }
void DialogVideoWidgetsShow() { FadeButtons(true, 0.3); }
