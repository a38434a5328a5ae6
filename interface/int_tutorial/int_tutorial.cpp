// A page of advice for a new player: a text, up to three answers, and arrows that bob at what it talks about.
#include <algorithm>
#include <cmath>
#include <utility>

#include "levels/common/help/hints.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3, NEXT_PAGE_DELAY = 0.1, BOB = 20, BOB_TIME = 0.7, KEEP_OPEN_TIME = 5;
constexpr double ANSWERS_REACH = 20;     // below the frame
constexpr Rect STAGE{0, 64, 1024, 560};  // between the narration bar and the inventory
constexpr Size ROOM_FOR_TEXT{360, 330};
const std::string SHEET = "obj_int_tutorial_sheet";  // fades by itself: a room of rewards fades the whole widget
const std::string BUBBLE = "int_tutorial_impl", TEXT = "txt_int_tutorial", ARROW = "spr_int_tutorial_arrow";
const std::string BLOCKER = "obj_int_tutorial_input", CATCHER = "obj_int_tutorial_transpanent",
                  LEFT_LABEL = "txt_int_tutorial_buttons_left", BAR_TIMER = "tmr_int_tutorial_bar";
constexpr FrameRules FRAME{.corner = DARK_FRAME.corner, .border = {90, 84}, .fixed = {450, 0}, .least = {0, 140}};

struct Page {
  std::string text;
  bool block_input = false;
  Point at;
  std::vector<TutorialArrow> arrows;
};

// From the arrow's tail to what it points at, with some air around both.
Rect RoomOf(const TutorialArrow& arrow) {
  constexpr double AIR = 56;
  Point aim = PositionIn(arrow.target, AimOf(arrow.target), "zv_interface_internal");
  return {aim.x + std::min(arrow.at.x, 0.0) - AIR, aim.y + std::min(arrow.at.y, 0.0) - AIR,
          std::abs(arrow.at.x) + 2 * AIR, std::abs(arrow.at.y) + 2 * AIR};
}

bool Meet(const Rect& a, const Rect& b) {
  return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}

// A bubble must not cover what it talks about. Nor may the answers that end the tips come up under the pointer, where
// a second press meant for something else would give them.
bool IsInTheWay(const Page& page, Point at, Size size) {
  Rect bubble{at.x - size.w / 2, at.y - size.h / 2, size.w, size.h + ANSWERS_REACH};
  Rect refusals{at.x - size.w / 6, at.y + size.h / 2 - 2 * ANSWERS_REACH, size.w * 2 / 3, 4 * ANSWERS_REACH};
  return refusals.Contains(PointerPosition()) || std::ranges::any_of(page.arrows, [&](auto& arrow) {
           return Exists(arrow.target) && Meet(bubble, RoomOf(arrow));
         });
}

// The page's own place, as far as the screen reaches there, or else the nearest free one.
Point PlaceFor(const Page& page, Size size) {
  constexpr double STEP = 16;
  double least = size.w / 2 - SideWidth(), most = STAGE.w - least;
  Point best{std::clamp(page.at.x, least, most), page.at.y};
  if (!IsInTheWay(page, best, size)) return best;
  double nearest = INFINITY;
  for (double y = STAGE.y + size.h / 2; y + size.h / 2 <= STAGE.y + STAGE.h; y += STEP)
    for (double x = STAGE.x + size.w / 2; x + size.w / 2 <= STAGE.x + STAGE.w; x += STEP) {
      double distance = std::hypot(x - page.at.x, y - page.at.y);
      if (distance < nearest && !IsInTheWay(page, {x, y}, size)) best = {x, y}, nearest = distance;
    }
  return best;
}

class TutorialBubble : public Widget {
 public:
  bool IsActive() const { return state_ != State::closed; }

  void Show(Page page) {
    if (IsActive()) return;
    state_ = State::showing;
    page_ = std::move(page);
    if (PointsAtItem()) KeepBarOpen();
    for (auto& arrow : page_.arrows) InventoryShowObject(arrow.target);
    for (size_t i = 0; i < page_.arrows.size(); ++i) ShowArrow(ArrowName(i), page_.arrows[i]);
    Set(TEXT, {.text = page_.text});
    FitText(TEXT, 25, ROOM_FOR_TEXT);
    Size size = FitFrame(Name(), TEXT, FRAME);
    NameLeftButton();
    Point at = PlaceFor(page_, size);
    Set(BUBBLE, {.pos_x = at.x, .pos_y = at.y, .visible = true, .input = false});
    SetArea(BUBBLE, AreaAround(size));
    Set(BLOCKER, {.input = page_.block_input});
    Set(CATCHER, {.input = false});
    FadeIn();
  }

  void Hide() override {
    if (state_ != State::shown) return;
    state_ = State::closing;
    if (std::exchange(opened_bar_, false)) {
      StopTimer(BAR_TIMER);
      InventoryClose();
    }
    for (size_t i = 0; i < page_.arrows.size(); ++i)
      Animate(ArrowName(i), Key::alp, {{0, 1}, {SHOW_ANIM_TIME, 0, EASE_SLOW_END}},
              [arrow = ArrowName(i)] { Delete(arrow); });
    Set({BUBBLE, CATCHER}, {.input = false});
    Set(BLOCKER, {.input = true});
    Animate(SHEET, Key::alp, {{0, 1}, {SHOW_ANIM_TIME, 0, EASE_SLOW_END}}, [this] {
      Set(BUBBLE, {.visible = false});
      Set(BLOCKER, {.input = false});
      state_ = State::closed;
    });
  }

  // The new state holds at once, while the fade goes on.
  void ForceEnd() {
    if (state_ == State::showing) state_ = State::shown;
    if (state_ == State::closing) state_ = State::closed;
  }

  bool Answer(std::string_view button) {
    if (state_ != State::shown) return false;
    Send("Event_Tutorial_Click", {{"button_id", button}});
    return true;
  }

  // It takes the place of one that is up.
  void ShowNow(Page page) {
    ForceEnd();
    Hide();
    ForceEnd();
    Show(std::move(page));
    ForceEnd();
  }

  // A page that finds another one up closes it and comes a moment later.
  void ShowSoon(Page page) {
    if (!IsActive()) return Show(std::move(page));
    Hide();
    StartTimer("tmr_int_tutorial", NEXT_PAGE_DELAY, [this, page = std::move(page)] { ShowSoon(page); });
  }

 private:
  void Init() override {
    for (auto& [side, answer] : std::initializer_list<std::pair<std::string, std::string>>{
             {"left", "yes"}, {"mid", "no"}, {"right", "skipall"}}) {
      Set("obj_int_tutorial_buttons_" + side, {.event_mdown = [this, answer = answer] { Answer(answer); }});
      Hover("obj_int_tutorial_buttons_" + side, "spr_int_tutorial_buttons_" + side + "_focus");
    }
    Set(CATCHER, {.event_mdown = [this] { Answer("empty"); }});
    Set(BUBBLE, {.event_mdown = [this] {
          if (!page_.block_input) Answer("empty");
        }});
  }

  // What an arrow points at must be seen, however long the player reads. A bar that is open just stays so.
  bool PointsAtItem() const {
    return InventoryAutoHideGet() && std::any_of(page_.arrows.begin(), page_.arrows.end(), [](auto& arrow) {
             return arrow.target.find("inv_") != std::string::npos;
           });
  }
  void KeepBarOpen() {
    opened_bar_ = true;
    InventoryOpen();
    StartTimer(BAR_TIMER, KEEP_OPEN_TIME, [this] { KeepBarOpen(); });
  }

  // Only the first page asks.
  void NameLeftButton() {
    Set(LEFT_LABEL, {.text = page_.text == "str_tutorial_page_1" ? "str_int_tutorial_yes" : "str_int_tutorial_ok"});
    FitLabels(BUBBLE);
  }

  Act FadeIn() {
    Locked input;
    co_await Fade(SHEET, 0, 1, SHOW_ANIM_TIME);
    input.Open();
    state_ = State::shown;
    Set(BUBBLE, {.input = true});
    if (!page_.block_input) {
      Set(BLOCKER, {.input = false});
      Set(CATCHER, {.input = true});
    }
  }

  static std::string ArrowName(size_t index) { return ARROW + "_" + std::to_string(index + 1); }

  // It goes with a widget that slides or grows. In the scene it hangs beside its target, over all that lies there: a
  // gate is see-through, and its arrow would be too.
  void ShowArrow(const std::string& name, const TutorialArrow& arrow) {
    bool in_scene = IsBelow(arrow.target, "zv_level_internal");
    std::string holder = arrow.target.empty() ? SHEET : in_scene ? Parent(arrow.target) : arrow.target;
    Point aim = in_scene ? PositionIn(arrow.target, AimOf(arrow.target), holder) : AimOf(arrow.target);
    Point at{aim.x + arrow.at.x, aim.y + arrow.at.y};
    Create(Kind::spr, name, holder);
    Set(name, GetAll(ARROW));
    Set(name, {.ang = arrow.ang});
    Point away{at.x - BOB * std::sin(arrow.ang), at.y - BOB * std::cos(arrow.ang)};
    Animate(name, Key::pos_xy, {{0, at}, {BOB_TIME, away, EASE_BOTH}, {2 * BOB_TIME, at, EASE_BOTH}}, {.loop = true});
    Animate(name, Key::alp, {{0, 0}, {SHOW_ANIM_TIME, 1, EASE_BOTH}});
  }

  bool opened_bar_ = false;
  enum class State { closed, showing, shown, closing } state_ = State::closed;
  Page page_;
};
const WidgetClass<TutorialBubble> tutorial_bubble("int_tutorial");
}  // namespace

void TutorialShow(std::string text, bool block_input, Point at, std::vector<TutorialArrow> arrows, bool force) {
  auto* bubble = Added<TutorialBubble>();
  if (!bubble) return;
  Page page{std::move(text), block_input, at, std::move(arrows)};
  force ? bubble->ShowNow(std::move(page)) : bubble->ShowSoon(std::move(page));
}
void TutorialHide(bool force) {
  auto* bubble = Added<TutorialBubble>();
  if (!bubble) return;
  bubble->Hide();
  if (force) bubble->ForceEnd();
}
bool TutorialAnswer(std::string_view button) {
  auto* bubble = Added<TutorialBubble>();
  return bubble && bubble->Answer(button);
}
