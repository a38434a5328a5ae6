// What the game shows over its rooms: words, windows, cut-scenes, toasts.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"
#include "platform/time/act.hpp"
#include "platform/time/animate.hpp"

// The bar at the top with a thought of the player's
void BBTShow(std::string text);
void BBTHide();
bool BBTIsUnread();  // by a player who presses nothing

// A short message in a bubble
void DialogShow(std::string text, Point at = {512, 384});
void DialogHide();

// A search is won; without a name, that of the room on screen. A press closes it and sends Event_DialogHo_Hide, or does
// what `pressed` says.
void DialogHoShow(std::string scene = "", Callback pressed = {});
void DialogHoHide();

// Cut-scenes. `video` moves to the overlay while it runs; "" when the scene is made of animations. Whoever shows it
// also plays it; but one in `parts`, <video>_p1 and so on, is played here, and `skip` is called at its end too.
void DialogVideoShow(std::string video, bool block_input = false, Callback skip = {}, double skip_delay = 0,
                     int parts = 0);
void DialogVideoHide();
void DialogVideoSubtitleShow(std::string text);
void DialogVideoSubtitleHide();
void DialogVideoWidgetsHide(double time = 0.3);  // the play screen's buttons fade out
void DialogVideoWidgetsShow();
std::optional<std::string> GetDialogVideoActive();

// The panel on which people speak; who says what belongs to levels/common/talk
void DialogCharacterShow(std::string object, Callback skip);
void DialogCharacterHide();
void DialogCharacterChangePhrase(std::string text, int phrase, bool choices = false);

// The label that grows out of the pointer
void PopupShow(std::string text, std::vector<std::string> parameters = {});
void PopupHide();

// A page of advice for beginners. Its answers come as Event_Tutorial_Click, "empty" for a press beside it. While an
// arrow points at an item, the inventory bar stays open.
struct TutorialArrow {
  std::string target{};  // "": the page itself
  Point at{};
  double ang = 0;
};
void TutorialShow(std::string text, bool block_input = false, Point at = {512, 384},
                  std::vector<TutorialArrow> arrows = {}, bool force = false);
void TutorialHide(bool force = false);
bool TutorialAnswer(std::string_view button);  // "yes", "no" or "skipall"; false when no page waits for one

// Windows over windows; `open` fills the window while it grows
void WindowShow(std::string window, Callback open = {}, Point from = {512, 384}, Point to = {512, 384});
void WindowHide(std::string window = "");  // the top one
bool WindowIsShown();
bool CloseTopOverlay();                                 // the back key: false when there was nothing to close
void OnWindowBack(std::string window, Callback close);  // what the back key does in place of closing this window

// The rim around a zone, with its close button
void ShowFrameSubroom(std::string_view zone, std::string_view frame);  // OVER_FRAME, UNDER_FRAME, NOT_FRAME
void ConstructFrameSubroom(double width, double height, std::optional<Point> button = {});
void HideFrameSubroom(std::string_view zone);
void BlockSubroomClose(bool block);

// Toasts
void ShowAchievements(std::string_view name, int number);  // its place in the list of achievements, from 1
void ShowCollectible(std::string_view name);               // "2_1": chapter and number
void ShowCoin(int count);                                  // found so far, this one included
void ShowMorph(int count);

// The hint offers to go to another room
void DialogHintShow(std::string room, Callback closed = {});
void DialogHintHide();

// What the story asks for now. There is one key task at a time; a task beside the story only shows its note, with
// DialogTaskShow.
void DialogTaskShow(std::string task, std::string state, Callback end = {});
void DialogTaskHide();
bool DialogTaskIsShown();
void KeyTaskAdd(std::string task, Callback end = {});
void KeyTaskDone(std::string task, Callback end = {});
Until SayTaskDone(std::string task);  // the note alone, where the deed isn't over yet, until it is put away
void EndKeyTask();                    // without a note
void KeyUpdate();

// The level stands still while there is any reason for it.
void HoldLevel(std::string_view reason);
void ReleaseLevel(std::string_view reason);

void PanelNotificationShow(std::string type, std::string text);
void PanelNotificationHide();

void PuzzleHelpShow(std::string text, Point at = {512, 384});
void PuzzleHelpHide();
void PuzzleHelpReload(double share);
double PuzzleHelpGetTime();
