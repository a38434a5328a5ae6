// The credits: pages from the string tables that fade into one another. They also mark a story as won.
#include "levels/common/help/texts.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "levels/common/ways/menu_room.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
constexpr int FIRST_LOGO = 1, SECOND_LOGO = 8;  // screens; every other one is a title
constexpr double MAX_HEIGHT = 340, BETWEEN_BLOCKS = 14, PAGE_TIME = 5;
const std::string SHOW = "obj_credits_screen_to_show", SHOW_BLOCKS = "obj_credits_subscreen_to_show",
                  HIDE = "obj_credits_screen_to_hide", HIDE_BLOCKS = "obj_credits_subscreen_to_hide",
                  QUIT = "obj_credits_btn_quit", STARS = "obj_credits_stars";

bool StoryIsFinished() {
  return (ProgressType() == "std" && IsEventDone("see_outro_lvl3")) ||
         (ProgressType() == "ext" && IsEventDone("see_outroext"));
}

// A copy of the pattern txt_credits_<kind>, with its top at `top`. Answers where its bottom is.
double Write(const std::string& kind, const std::string& suffix, const std::string& holder, double top) {
  std::string text = "txt_credits_" + kind + suffix;
  Copy("txt_credits_" + kind, suffix, holder);
  Set(text, {.text = "credits_" + kind + suffix});
  double height = DrawSize(text).h;
  Set(text, {.pos_y = top + height / 2});
  return top + height;
}

void TurnPage() {
  for (auto& block : Children(SHOW_BLOCKS)) Attach(block, HIDE_BLOCKS);
  for (auto& heading : Children(SHOW))
    if (heading != SHOW_BLOCKS) Attach(heading, HIDE);
  Set(HIDE, {.pos_y = Get(SHOW).pos_y, .alp = 1});
}

void ClearOldPage() {
  for (auto& block : Children(HIDE_BLOCKS)) Delete(block);
  for (auto& heading : Children(HIDE))
    if (heading != HIDE_BLOCKS) Exists(heading, Kind::txt) ? Delete(heading) : Detach(heading);  // logos serve again
}

void AddStars() {
  for (auto& stars : Children(STARS))
    if (Get(stars).alp == 0) return Animate(stars, Key::alp, {{PAGE_TIME, 1}});
}

class Credits : public MenuRoom {
 public:
  void Init() override {
    Set(QUIT, {.event_mdown = [this] { GoBack(); }});
    HoverAloud(QUIT, "spr_credits_btn_quit_focus");
  }

  void PreOpen() override {
    PutZonesAside(true);
    Set(QUIT, {.alp = 0, .input = false});
    for (auto& stars : Children(STARS)) StopAnimation(stars, Key::alp), Set(stars, {.alp = 0});
    if (!StoryIsFinished()) return;
    ProgressCommon()["gamewin"] = true;
    ProgressCommon()["gamestart"] = false;
    StoreRoot();  // who switches off now has won all the same
  }

  void Open() override {
    screen_current_ = 0;
    change_screen_ = true;
    has_left_ = false;
    TurnPages();
    Animate(QUIT, Key::alp, {{0, 0}, {4, 0}, {5, 1}}, [] {
      Set(QUIT, {.input = true});
      WidgetSetVisible(InterfaceWidget_achievements, true, BONUS_ROOM);  // what the end of the story has earned
    });
    StopAllMus();
    PlayMusEnv("common/audio/mus_env/aud_track4_mus_env");
  }

  void Close() override {
    ExitBonusRm();
    PutZonesAside(false);
    for (auto& moving : {Name(), SHOW, HIDE, QUIT}) StopAnimation(moving, Key::alp);
    TurnPage();
    ClearOldPage();
    StopAudio("mus", "mt8_maintheme_mus", 1);
  }

 private:
  Act TurnPages() {
    while (true) {
      TurnPage();
      Animate(HIDE, Key::alp, {{0, 1}, {0.9, 0, EASE_BOTH}}, ClearOldPage);
      Set(SHOW, {.alp = 0});
      if (!BuildPage()) break;
      AddStars();
      co_await Moved(SHOW, Key::alp, At{0, 0}, At{0.9, 0}, At{1.6, 1}, At{PAGE_TIME, 1});
    }
    co_await Fade(Name(), 1, 0, 2);
    Exit();
  }

  // False when there is no more.
  bool BuildPage() {
    bool is_new = std::exchange(change_screen_, false);
    if (is_new) ++screen_current_, screen_sub_ = 1;
    if (screen_current_ == FIRST_LOGO || screen_current_ == SECOND_LOGO) {
      Attach("spr_credits_logo_" + std::to_string(screen_current_), SHOW);
      Set(SHOW, {.pos_y = 0});
      return change_screen_ = true;
    }
    std::string title = "_" + std::to_string(screen_current_ - (screen_current_ < SECOND_LOGO ? 1 : 2));
    if (!IsWritten("credits_title" + title)) return false;
    double height = AddBlocks(title, is_new ? Write("title", title, SHOW, 0) : 0);
    Set(SHOW, {.pos_y = -height / 2});
    return true;
  }

  // As many as fit; an empty page takes one of any height. Answers how high the page has become.
  double AddBlocks(const std::string& title, double height) {
    for (;; ++screen_sub_) {
      std::string block = title + "_" + std::to_string(screen_sub_);
      change_screen_ = !IsWritten("credits_subtitle" + block);
      if (change_screen_) return height;
      double below_subtitle = Write("subtitle", block, SHOW_BLOCKS, height > 0 ? height + BETWEEN_BLOCKS : 0);
      double bottom = Write("text", block, SHOW_BLOCKS, below_subtitle);
      if (bottom > MAX_HEIGHT && height > 0) {
        Delete({"txt_credits_subtitle" + block, "txt_credits_text" + block});
        return height;
      }
      height = bottom;
    }
  }

  void GoBack() override {
    Set(Name(), {.input = false});
    StopAnimation(SHOW, Key::alp);
    Click();
    Animate(QUIT, Key::alp, {{0, 1}, {0.5, 1}, {0.8, 0}}, [this] { Exit(); });
  }

  // The last page and the button may both ask for it.
  void Exit() {
    if (std::exchange(has_left_, true)) return;
    StopAllMus();
    if (!StoryIsFinished()) return GotoRoom(IsInMenu() ? "rm_menu" : GetRecordedRoom());
    StoreRoot();
    StoreSettings();
    ShowCursor(CURSOR_DEFAULT);
    LevelSwitch("menu", "game");
  }

  int screen_current_ = 0, screen_sub_ = 1;  // the screen, and the next block of its title
  bool change_screen_ = true, has_left_ = false;
};
const ModuleClass<Credits> credits("levels/menu/rm_credits/rm_credits");
}  // namespace
