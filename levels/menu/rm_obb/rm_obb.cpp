// Where a phone waits for the part of the game's files that it fetches by itself.
#include "platform/platform.hpp"
#include "shared/device.hpp"
#include "shared/rooms.hpp"

namespace {
constexpr std::string_view HUB = "obj_obb_hub", TEXT = "txt_obb_progress", TIMER = "tmr_obb_progress";

void Note(const std::string& step) { Log("[menu::obb] " + step); }

Act GoOn() {
  Note("hide");
  Set(HUB, {.visible = false, .input = false});
  co_await Fade(HUB, 0.1, 0, 0.1);
  Set(TEXT, {.text = ""});
  StopTimer(TIMER);
  GotoRoom("rm_intro");
}

void ShowState(const Value& message) {
  Note("state " + message["state"].Text());
  if (IsEditorBuild() || IsCheatBuild())
    Set("txt_obb_progress_download", {.text = "str_rm_obb_progress_" + message["state"].Text()});
}

void NoteProgress(const Value& message) {
  Note("progress " + NumberText(message["progress"].Number()) + " of " + NumberText(message["total"].Number()));
}

class Expansion : public Room {
 public:
  void Init() override {
    Note("Init");
    Size screen = GetScreenSize(), field = GetGameFieldSize();
    Point middle = CorrectCoords({512, 384});
    double scale = GetInterfaceScale();
    Set("spr_obb_bg",
        {.pos_x = middle.x, .pos_y = middle.y, .scale_x = screen.w / field.w, .scale_y = screen.h / field.h});
    Set("obj_obb_progress", {.pos_x = middle.x, .pos_y = screen.h, .scale_x = scale, .scale_y = scale});
    Set(Name(), {.scale_x = field.w / screen.w, .scale_y = field.h / screen.h});
    Set({Name(), HUB}, {.inputrect_init = true, .inputrect_w = screen.w, .inputrect_h = screen.h});
  }

  void PreOpen() override {
    std::string need_download_obb = ExpansionState();
    Note("PreOpen: " + need_download_obb);
    bool failed = need_download_obb == "error";
    if (failed || need_download_obb == "download") AwaitDownload(failed);
    else GoOn();
  }

  void Open() override { Note("Open"); }

  void PreClose() override {
    Note("PreClose");
    state_ = progress_ = completed_ = {};
  }

  void Close() override { Note("Close"); }

 private:
  void AwaitDownload(bool again) {
    Set(TEXT, {.text = again ? "str_obb_error" : "str_obb_progress"});
    StartTimer(TIMER, 1, [] { Note("waiting"); });
    state_ = {"Event_ObbDownloadStateChanged", ShowState};
    progress_ = {"Event_ObbDownloadProgress", NoteProgress};
    completed_ = {"Event_ObbDownloadCompleted", [this](const Value&) { Completed(); }};
    if (again) DownloadExpansion();
  }

  void Completed() {
    Note("completed");
    progress_ = completed_ = {};
    GoOn();
  }

  Subscription state_, progress_, completed_;
};
const ModuleClass<Expansion> expansion("levels/menu/rm_obb/rm_obb");
}  // namespace
