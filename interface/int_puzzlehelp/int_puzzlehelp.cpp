// Help for a puzzle of several parts: a text, and a button that skips the present part once it has recharged.
#include "interface/int_puzzlehelp/int_puzzlehelp.hpp"

#include <algorithm>
#include <cmath>

#include "platform/platform.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double RELOAD_TIME = 15, RELOAD_FRAME = 3600, STEP = 0.03, SHOW_ANIM_TIME = 0.3;
constexpr FrameRules FRAME{
    .corner = PAPER_FRAME.corner, .border = {100, 110}, .fixed = {490, 0}, .least = {0, 210}, .most = {0, 500}};
const std::string PANEL = "obj_int_puzzlehelp", TEXT = "txt_int_puzzlehelp_panel",
                  SKIP = "obj_int_puzzlehelp_button_skip", CLOSE = "obj_int_puzzlehelp_button_close",
                  RELOAD = "tmr_int_puzzlehelp_reload";

class PuzzleHelp : public Widget {
 public:
  void Show(const std::string& text, Point at) {
    AddIntToList(Name());
    Set(TEXT, {.text = text});
    // The text gets what the largest frame leaves inside its border, 490 - 100 = 390 wide and 500
    // - 110 = 390 high. It has to be fitted before the frame, which is then sized around it.
    FitText(TEXT, 25, {FRAME.fixed.w - FRAME.border.w, FRAME.most.h - FRAME.border.h});
    FitFrame("int_puzzlehelp_panel", TEXT, FRAME);
    Set(Name(), {.pos_x = at.x, .pos_y = at.y});
    ShowPanel(PANEL, SHOW_ANIM_TIME, EASE_BOTH);
    bool may_skip = ModeAllows("skip");
    Set(SKIP, {.visible = may_skip, .input = may_skip});
    // Where the mode forbids skipping, the close button moves from 100 to 0 to stand alone in the
    // middle.
    Set(CLOSE, {.pos_x = may_skip ? 100 : 0});
    // The recharge may have moved on while the panel was closed, so its look is brought up to date
    // at each opening.
    ShowRecharge();
  }

  void Hide() override {
    RemoveIntFromList(Name());
    PlayAudio("sfx", "click_menu");
    HidePanel(PANEL, SHOW_ANIM_TIME, EASE_BOTH);
  }

  // The share is the part of the full recharge still to wait: 1 gives 15 seconds, 0.5 gives 7.5.
  // The timer has no handler because it is only read, by SkipPart and PuzzleHelpGetTime.
  void Reload(double share) {
    StartTimer(RELOAD, share * RELOAD_TIME, {});
    ShowRecharge();
  }

 private:
  void Init() override {
    for (std::string button : {"skip", "close"})
      Hover("obj_int_puzzlehelp_button_" + button, "spr_int_puzzlehelp_" + button + "_focus");
    Set({CLOSE, "obj_int_puzzlehelp_back"}, {.event_mdown = [this] { Hide(); }});
    Set(SKIP, {.event_mdown = SkipPart});
  }

  static void SkipPart() {
    PlayAudio("sfx", "click_menu");
    std::string room = GetCurrentRoom();
    auto* puzzle = FindModule<PuzzleOfParts>(room);
    // Both tests must pass: the room has a puzzle of parts, and its name has the right beginning.
    // Otherwise the press only clicks.
    if (!puzzle || !room.starts_with("mg_superpuzzle")) return;
    // Leaving here keeps an early press from being recorded as a skip.
    if (TimerReading(RELOAD) > 0) return DialogShow("hnt_not_ready");
    EventRecord("win_" + GetObjectName(room))["skippuzzle_clk"] = true;  // first: the last part's skip may be the win
    puzzle->SkipPuzzle(puzzle->GetCurrentPuzzlepart());
  }

  static void ShowRecharge() {
    // With a quarter of the time left, the frame is floor(0.75 * 3600) = 2700. While anything is
    // left the function calls itself again every STEP; the last call, at 0, shows the button as
    // active and starts no further timer.
    double share = std::clamp(PuzzleHelpGetTime(), 0.0, 1.0);
    Set("anm_int_puzzlehelp_skip_load", {.frame = std::floor((1 - share) * RELOAD_FRAME)});
    Set("spr_int_puzzlehelp_button_skip_active", {.alp = share > 0 ? 0 : 1});
    if (share > 0) StartTimer(RELOAD + "_anim", STEP, ShowRecharge);
  }
};
const WidgetClass<PuzzleHelp> puzzle_help("int_puzzlehelp");
}  // namespace

void PuzzleHelpShow(std::string text, Point at) {
  if (auto* panel = Added<PuzzleHelp>()) panel->Show(text, at);
}
void PuzzleHelpHide() {
  if (auto* panel = Added<PuzzleHelp>()) panel->Hide();
}
void PuzzleHelpReload(double share) {
  if (auto* panel = Added<PuzzleHelp>()) panel->Reload(share);
}
// This is the same share that PuzzleHelpReload takes, so a value read here can be handed back
// later to go on from there. Without the panel it is 0, which means nothing left to wait.
double PuzzleHelpGetTime() { return Added<PuzzleHelp>() ? TimerReading(RELOAD) / RELOAD_TIME : 0; }
