// Which story, and whether to go on with it or begin again.
#include "platform/platform.hpp"
#include "platform/screen/picture.hpp"
#include "shared/chapter.hpp"
#include "shared/cursors.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/progress.hpp"
#include "shared/usage.hpp"

namespace {
constexpr double SIDE = 210;
constexpr Size CARD{400, 432};

// Where the story stands; without a saved room, or without its picture, the story's own.
std::string Thumbnail(const std::string& type) {
  std::string room = "assets/levels/" + ProgressCommon(type)["chapter"].Text() + "/" +
                     ProgressCommon(type)["currentroom"].Text() + "/miniback";
  bool known = StoryIsKnown(type) && PictureExists(room);
  return known ? room : "assets/levels/common/playchoice/playchoice_" + type + "_miniback";
}

class PlayChoiceDialog : public SystemDialog {
 public:
  void Open(const std::string&) override {
    DefineQuestion(
        "reset", [this] { StartStoryAgain(reset_); }, [] {});
    bool both = ProgressCommon("std")["gamewin"].Bool();
    PlaceStory("std", both ? -SIDE : 0, true);
    PlaceStory("ext", both ? SIDE : 0, both);
    for (std::string type : {"std", "ext"}) {
      FrameGridSet("dialog_playchoice_" + type, CARD, PAPER_FRAME);
      Fill(type);
    }
  }

  void ButtonMouseDown(const std::string& button, const Value& value) override {
    if (button == "center") Close();
    if (button == "play") Play(value.Text());
    if (button == "reset") {
      reset_ = value.Text();
      DialogWindowShow("common", "reset", true);
    }
  }

 private:
  static void PlaceStory(const std::string& type, double x, bool shown) {
    Set({"spr_dialog_playchoice_" + type, "obj_dialog_playchoice_" + type + "_buttons"},
        {.pos_x = x, .visible = shown, .input = shown});
  }

  static void Fill(const std::string& type) {
    bool known = StoryIsKnown(type);
    std::string label = StoryIsOver(type) ? "again" : known ? "continue" : "play";
    Set("txt_dialog_playchoice_" + type + "_button_play", {.text = "str_dialog_playchoice_" + label});
    Set("txt_dialog_playchoice_" + type + "_chapter",
        {.text = "str_title_" + ProgressCommon(type)["chapter"].Text() + "_number"});
    Allow("spr_dialog_playchoice_" + type + "_button_reset", known);
    Set("spr_dialog_playchoice_" + type + "_miniback", {.res = Thumbnail(type)});
  }

  void Play(const std::string& type) {
    if (StoryIsOver(type)) return DialogWindowShow("common", "finish" + type, true);
    Close();
    ReportUsage(Usage::story_goes_on);
    BeginStory(type);
  }

  std::string reset_;
};
const DialogClass<PlayChoiceDialog> play_choice("playchoice");
}  // namespace

void BeginStory(std::string_view type) {
  Root()["currentprogress"] = type;
  ProgressCommon(type)["gamestart"] = true;
  ShowCursor(CURSOR_DEFAULT);
  LevelSwitch(ProgressCommon(type)["chapter"].Text());
}
