// The extras: pictures to look at and to keep, music, and the ways to all that a player has earned.
#include "levels/common/ways/menu_room.hpp"
#include "platform/platform.hpp"
#include "platform/run/documents.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double PICTURE_FADE = 0.4, TRACK_FADE = 0.2;
const std::string PICTURE = "spr_extra_window_picture", TRACK_LIGHT = "spr_extra_music_choise_light",
                  FOLDER = "assets/levels/menu/rm_extra/";

// What the pane can show, and which one of it was chosen last.
struct Screen {
  std::string name;
  int count = 1, current_number = 1;

  std::string Glow() const { return "spr_extra_" + name + "_focus"; }  // stays on while it is chosen
  std::string Number() const { return std::to_string(current_number); }
  std::string Picture() const {
    if (name == "screensaver") return FOLDER + "screensaver_back";
    return FOLDER + name + "/" + Number() + (name == "conceptart" ? "_art" : "");
  }
  std::string FileName() const {
    return String("window_title_ce") + " " + String("str_extra_file_" + name) + (count > 1 ? " " + Number() : "");
  }
};

void Ask(std::string_view question) { DialogWindowShow("common", question); }
void Offer(std::string_view object, bool on) { on ? SwitchOn(object) : SwitchOff(object); }

void Bind(const std::string& button, std::function<void()> press) {
  Set("btn_extra_" + button, {.event_mdown = std::move(press)});
  HoverAloud("btn_extra_" + button, "spr_extra_" + button + "_focus");
}

void Visit(std::string_view room) {
  GotoRoom(room);
  Click();
}

bool BonusChapterIsOpen() {
  return ProgressCommon("std")["gamewin"].Bool() || ProgressCommon("ext")["gamestart"].Bool();
}
bool ReplayRoomIsOpen() { return ProgressCommon("ext")["gamewin"].Bool(); }

void EnterBonusChapter() {
  if (!BonusChapterIsOpen()) return Ask("unlockextra");
  Root()["currentprogress"] = "ext";
  if (StoryIsOver("ext")) DialogWindowShow("common", "finishext", true);
  else if (!StoryIsKnown("ext")) DialogWindowShow("gamemode", "newgame");
  else BeginStory("ext");
}

std::string TrackPath(int track) { return "menu/rm_extra/layers/music/track_" + std::to_string(track); }

void ShowTrack(int track, bool plays) {
  std::string n = std::to_string(track);
  Set("spr_extra_stop_" + n, {.alp = double(plays)});
  Set("spr_extra_play_" + n, {.alp = double(!plays)});
  Set("spr_extra_music_" + n + "_focus", {.res = FOLDER + (plays ? "music/music_pause_add" : "music/music_play_add")});
  Set(TRACK_LIGHT, {.pos_y = Get("btn_extra_music_" + n).pos_y, .alp = double(plays)});
}

class Extras : public MenuRoom {
 public:
  void Init() override {
    for (Screen* screen : screens_) {
      Bind(screen->name, [this, screen] { ChangeScreen(screen); });
      Set("btn_extra_" + screen->name, {.event_mleave = [this, screen] {
            GlowOut(screen->Glow());
            FadeGlow(screen->Glow(), screen == screen_);
          }});
    }
    for (int track = 1; track <= music_.count; ++track)
      Bind("music_" + std::to_string(track), [this, track] { PressTrack(track); });
    Bind("change_lft", [this] { Browse(-1); });
    Bind("change_rgt", [this] { Browse(1); });
    Bind("save", [] { Click(), Ask("saveart"); });
    Bind("set", [this] { Click(), Ask(screen_ == &screensaver_ ? "setscreensaver" : "setwallpaper"); });
    Bind("bonus_chapter", EnterBonusChapter);
    Bind("secretroom", [] { ReplayRoomIsOpen() ? Visit("rm_mysteryroom") : Ask("unlocksecret"); });
    Bind("achievements", [] { Visit("rm_achievements"); });
    Bind("collectibles", [] { Visit("rm_collectibles"); });
    Bind("collectibles_2", [] { Visit("rm_collectibles2"); });
    Set("btn_extra_mainmenu", {.event_mdown = [] { Visit("rm_menu"); }});

    for (auto* question : {"saveart", "setwallpaper", "setscreensaver"})
      DefineQuestion(
          question, [this] { Save(); }, [] {});
    for (auto* notice : {"unlockextra", "unlocksecret", "notsaved", "picturesaved", "screensaversaved"})
      DefineQuestion(notice, {}, {"ok", {}}, {});
    RestWhenEffectsAreReduced(Name(), "anm_extra_back");
    FitLabels(Name());
    ShowScreen();
  }

  void PreOpen() override {
    EnvPlay({"extra_env"}, 0.5);
    Offer("btn_extra_screensaver", Platform() == "pc");
    if (screen_ == &music_) PressTrack(music_.current_number);
  }

  void Close() override { StopTrack(); }

 private:
  void ChangeScreen(Screen* screen) {
    if (screen == screen_) return;
    StopTrack();
    screen_ = screen;
    ShowScreen();
    if (screen_ == &music_) PressTrack(music_.current_number);
    Click();
  }

  void ShowScreen() {
    for (Screen* screen : screens_) FadeGlow(screen->Glow(), screen == screen_);
    bool is_music = screen_ == &music_, is_many = screen_->count > 1;
    Offer("btn_extra_change_lft", is_many);
    Offer("btn_extra_change_rgt", is_many);
    Offer("obj_extra_music_list", is_music);
    Offer("btn_extra_save", is_many && !is_music);
    Offer("btn_extra_set", !is_music);
    Set(PICTURE, {.visible = !is_music});
    if (!is_music) Set(PICTURE, {.res = screen_->Picture()});
    Set("txt_extra_play", {.text = is_many ? "str_extra_count" : "str_extra_play",
                           .param0 = screen_->current_number,
                           .param1 = screen_->count});
  }

  void Browse(int way) {
    Click();
    int number = (screen_->current_number - 1 + way + screen_->count) % screen_->count + 1;
    if (screen_ == &music_) PressTrack(number);
    else ChangePicture(number);
  }

  Act ChangePicture(int number) {
    Locked input;
    co_await Fade(PICTURE, 1, 0, PICTURE_FADE);
    screen_->current_number = number;
    ShowScreen();
    co_await Fade(PICTURE, 0, 1, PICTURE_FADE);
  }

  // The one that plays stops; any other takes its place.
  void PressTrack(int track) {
    bool was_playing = is_playing_ && track == music_.current_number;
    StopTrack();
    music_.current_number = track;
    ShowScreen();
    if (was_playing) return;
    is_playing_ = true;
    ShowTrack(track, true);
    PlayAudio("mus", TrackPath(track), true);
  }

  void StopTrack() {
    if (!std::exchange(is_playing_, false)) return;
    StopAudio("mus", TrackPath(music_.current_number), TRACK_FADE);
    ShowTrack(music_.current_number, false);
  }

  // Desktops share no way to set a wallpaper or a screensaver, so these too end among the documents.
  void Save() {
    std::string file = SaveToDocuments(screen_->Picture(), screen_->FileName());
    std::string news = file.empty() ? "notsaved" : screen_ == &screensaver_ ? "screensaversaved" : "picturesaved";
    FillQuestion(news, {file});
    Ask(news);
  }

  Screen wallpapers_{"wallpapers", 10}, conceptart_{"conceptart", 9}, music_{"music", 4}, screensaver_{"screensaver"};
  Screen* const screens_[4] = {&wallpapers_, &conceptart_, &music_, &screensaver_};
  Screen* screen_ = &wallpapers_;
  bool is_playing_ = false;  // the chosen track
};
const ModuleClass<Extras> extras("levels/menu/rm_extra/rm_extra");
}  // namespace
