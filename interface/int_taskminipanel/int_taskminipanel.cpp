// The list of a small search, framed, beside the zone or the close-up that hides its things.
#include "interface/int_taskpanel/task_list.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/zones.hpp"

namespace {
constexpr std::string_view AREA = "obj_int_taskminipanel", WORDS = "obj_int_taskminipanel_tasks";
constexpr double WIDTH = 150, ROW_HEIGHT = 20, BORDER = 40, LEAST = 230, MOST = 500;

class TaskMiniPanel : public TaskList {
 public:
  TaskMiniPanel()
      : TaskList({.panel = "taskminipanel",
                  .marked = {1, 0.07843, 0.07843},
                  .completed = {0.36863, 0.44706, 0.7451},
                  .gone_sound = "holist_sfx"}) {}

  void Place(Point at, size_t rows) {
    Set("obj_int_taskminipanel_slide", {.pos_x = at.x, .pos_y = at.y});
    // Ten rows give 10 * 20 + 40 = 240. Five would give 140 and are raised to 230; thirty would
    // give 640 and are cut to 500.
    double height = std::clamp(static_cast<double>(rows) * ROW_HEIGHT + BORDER, LEAST, MOST);
    FrameGridSet(Name(), {WIDTH, height}, {.corner = {81, 81}, .middle = {2, 2}});
  }

  // The pictures stay while the panel fades, and leave when the next search has none or others.
  void ShowPictures(std::string pictures) {
    // The old pictures are detached before the name is overwritten, as it is the only record of
    // what hangs in the panel. An empty name brings the words back, since words and pictures never
    // show together.
    if (!pictures_.empty()) Detach(pictures_);
    pictures_ = std::move(pictures);
    if (!pictures_.empty()) Attach(pictures_, AREA);
    Set(WORDS, {.visible = pictures_.empty()});
  }

 private:
  void Init() override {
    TaskList::Init();
    // Appear only says where its fade ends, so the panel has to start out transparent.
    Set(Name(), {.alp = 0});
  }
  void Appear() override {
    Set(AREA, {.visible = true, .active = true});
    // There is no key at time 0, unlike in the slide of the large task panel. Input comes only
    // when the fade has ended.
    Animate(Name(), Key::alp, {{0.2, 1}}, [] { Set(AREA, {.input = true}); });
  }
  void Disappear() override {
    // Input goes at once, so nothing can be pressed in a fading list; the area itself is switched
    // off after the fade.
    Set(AREA, {.input = false});
    Animate(Name(), Key::alp, {{0.1, 0}}, [] { SwitchOff(AREA); });
  }
  // "zz_net", or "inv_bag" out of "deploy_inv_bag"
  std::string Scope() const override {
    // An open zone comes first; only without one does the search belong to the close-up, whose
    // object name is then used.
    std::string zone = GetCurrentSubRoom();
    return zone.empty() ? GetObjectName(GetCurrentInv()) : zone;
  }

  std::string pictures_;
};
const WidgetClass<TaskMiniPanel> widget("int_taskminipanel");
}  // namespace

void TaskMiniPanelShow(std::vector<TaskRow> rows, std::string owner, Point at) {
  auto* panel = Added<TaskMiniPanel>();
  if (!panel) return;
  // The rows are counted here because they are moved away into Start below. Size and words are
  // settled before the list starts.
  panel->Place(at, rows.size());
  panel->ShowPictures("");
  panel->Start(std::move(owner), std::move(rows));
}
void TaskMiniPanelHide(std::string_view) {
  // The name passed in is not used: there is one panel, and whichever search it is showing stops.
  // Its pictures are left in place for the fade.
  if (auto* panel = Added<TaskMiniPanel>()) panel->Stop();
}
void TaskMiniPanelTaskComplete(std::string_view, std::string_view task, std::string_view object, bool no_anim) {
  // Here too the first argument is ignored, and the task is looked up in the list now shown.
  if (auto* panel = Added<TaskMiniPanel>()) panel->Find(task, std::string(object), no_anim);
}
void TaskMiniPanelHoHintShow() {
  if (auto* panel = Added<TaskMiniPanel>()) panel->ShowHoHint();
}
std::optional<HoHint> TaskMiniPanelGetHoHint() {
  auto* panel = Added<TaskMiniPanel>();
  // Without the panel the caller gets no hint, the same type of answer as when the list has none
  // to give.
  return panel ? panel->GetHoHint() : std::nullopt;
}
void TaskMiniPanelTaskMark(std::string_view, std::string_view task) {
  if (auto* panel = Added<TaskMiniPanel>()) panel->Mark(task, true);
}
void TaskMiniPanelTaskUnmark(std::string_view, std::string_view task) {
  if (auto* panel = Added<TaskMiniPanel>()) panel->Mark(task, false);
}
void TaskMiniPanelShowTextPanel(std::string_view scene) {
  // The pictures hang in the panel in place of the words until TaskMiniPanelHideTextPanel or the
  // next TaskMiniPanelShow takes them off.
  if (auto* panel = Added<TaskMiniPanel>()) panel->ShowPictures(PicturePanel(scene));
}
void TaskMiniPanelHideTextPanel(std::string_view) {
  if (auto* panel = Added<TaskMiniPanel>()) panel->ShowPictures("");
}
