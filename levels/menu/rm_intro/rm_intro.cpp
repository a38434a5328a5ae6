// What a player sees first: three pictures that come and go, and a short film that ends in the main menu.
#include "levels/common/rooms/cut_scene.hpp"
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/usage.hpp"

namespace {
constexpr double FADE_TIME = 0.8, HOLD_TIME = 1.5, AFTER_FILM = 0.6, POLL_TIME = 1, MOMENT = 0.05;
const std::string PICTURE = "obj_intro_logo", FILM = "vid_intro_video", WINDOW = "spr_intro_window";
const std::string PICTURES[] = {"intro_sea", "intro_lamp", "intro_title"};

// A press ends the picture that stands, not the one that is still coming.
Act ShowPicture(std::string name) {
  bool is_title = name == PICTURES[2];
  Set("spr_intro_logo_back", {.res = "assets/levels/menu/rm_intro/" + name});
  Set("txt_intro_title", {.visible = is_title});
  if (is_title) PlayAudio("sfx", "play_with_sound");
  co_await Fade(PICTURE, 0, 1, FADE_TIME);
  co_await Until([](Callback end) {
    Set(PICTURE, {.input = true, .event_mdown = [end] { Animate(PICTURE, Key::alp, {{0, 1}}, end); }});
    Animate(PICTURE, Key::alp, {{HOLD_TIME, 1}}, end);
  });
  Set(PICTURE, {.input = false});
  co_await Fade(PICTURE, 1, 0, FADE_TIME);
}

// The film ends on the menu's picture. It stands above the way through black, and goes when the menu lies beneath.
Act BecomeMenu() {
  GotoRoom("rm_menu");
  while (!Get("rm_menu").input) co_await Wait(MOMENT);
  co_await Fade(WINDOW, 1, 0, FADE_TIME);
  Attach(WINDOW, "rm_intro");
}

Act ShowAll() {
  for (auto& picture : PICTURES) co_await ShowPicture(picture);
  Set(FILM, {.visible = true});
  PlayAudio("sfx", "preintro");
  bool skipped = false;
  co_await WatchedFilm(FILM, skipped);
  Attach(WINDOW, "zv_interface_internal");
  Set(WINDOW, {.alp = 1});
  StopAudio("sfx", "preintro");
  ReportUsage(Usage::intro_ends, skipped ? "yes" : "no");
  if (IsPhoneOrTablet()) Send("Command_Level_CanShowLoading");
  Attach("tmr_intro_videoend", "cmn_timers");
  StartTimer("tmr_intro_videoend", AFTER_FILM, [] { BecomeMenu(); });
}

// A phone may need a moment, and its player's consent.
Act Begin() {
  while (!DeviceLetsStart()) co_await Wait(POLL_TIME);
  if (ConsentGiven()) ShowAll();
  else DialogWindowShow("gdpr");
}

class Intro : public Room {
 public:
  void Init() override {
    AddSubscriber("consent_given", [] { ShowAll(); });
    if (Platform() == "android") ReduceEffects();
    Send("Command_Level_Loaded");
  }
  void Open() override {
    Begin();
    ReportUsage(Usage::intro_starts);
  }
};
const ModuleClass<Intro> intro("levels/menu/rm_intro/rm_intro");
}  // namespace
