// When a scene begins, and all that goes with watching one.
#include "levels/common/rooms/cut_scene.hpp"

#include <set>
#include <utility>

#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/tasks.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double FRAME = 1.0 / 60, SUBTITLE_DELAY = 0.2, SKIPPED_FADE = 0.2, ZOOM_IN_TIME = 0.3;

// ---- the row

// The events after which another scene to watch begins in the same place. The play screen stays away between the two.
PerLevel<std::set<std::pair<const Place*, std::string>>> preludes;

// A scene that has been seen is never due again, so whoever has waited can simply ask once more.
bool IsDue(const CutScene& scene) {
  return !IsEventDone("see_" + scene.name) && AllDone(scene.needs) && (!scene.only_if || scene.only_if());
}

// Without a comment in the row the usual text is said, but only if it is written; with "" nothing
// is.
void SayAfter(const CutScene& scene) {
  std::string usual = "bbt_phrase_after_" + scene.name;
  std::string text = scene.comment.value_or(IsWritten(usual) ? usual : "");
  if (!text.empty()) ShowBbt(text);
}

// An ambience that isn't set differs from "": the first brings back the place's own sound after
// something watched, the second leaves silence.
void SoundAfter(const CutScene& scene, Place& place) {
  if (scene.ambience == "") StopAllEnv();
  else if (scene.ambience) EnvPlay({*scene.ambience}, 1);
  else if (scene.watch) place.PlayAmbience();
  // A named track always starts. With none named, music starts only if no "mus_env" is playing,
  // and with "" it doesn't start here.
  if (scene.music != "" && (scene.music || GetAudio("mus_env").empty())) PlayMusEnv(scene.music.value_or(""));
}

// The row is kept by reference until the performance is over, so it must outlive it. If the next
// scene here waits for this one, the play screen is kept away at the end too, or it would flash up
// between the two.
void Begin(const CutScene& scene, Place& place) {
  bool leads_on = scene.watch && preludes->contains({&place, "see_" + scene.name});
  if (leads_on) DialogVideoWidgetsHide();
  if (scene.dawn)
    Animate(place.Outermost().Scope(), Key::color_rgb, {{0, 0}, {scene.dawn->from, 0}, {scene.dawn->to, 1}});
  Perform({"see_" + scene.name, scene.sound, scene.clip.Before(scene.play), scene.watch, [&scene, &place, leads_on] {
             if (scene.watch) leads_on ? DialogVideoWidgetsHide() : DialogVideoWidgetsShow();
             SayAfter(scene);
             if (scene.watch) SoundAfter(scene, place);
             if (scene.then) scene.then();
           }});
}

// Whatever lies over the place or goes on in it comes first.
Act BeginWhenCalm(const CutScene& scene, Place& place) {
  // This lock ends with the block. The loop below has to let presses through, as the player may
  // still have to close what lies over the place.
  if (place.IsOpen() && IsDue(scene)) {
    Locked input;      // a press that comes right now would go on without it
    co_await Wait(0);  // what made it due comes to its end
  }
  // Asked anew every frame, since the player may leave or the scene may begin another way while
  // this one waits.
  while (place.IsOpen() && IsDue(scene)) {
    bool lets_note_come = !scene.dawn && DialogTaskIsShown();  // but not over a dark room
    bool is_free = PlayerIsFree() && !lets_note_come && GetBonusRm().empty();
    if (is_free && place.IsOnTop()) co_return Begin(scene, place);
    // The scene can't begin under an open zone. Closing it lets a later round find the place on
    // top.
    if (is_free && scene.dawn) CloseSubRoomAll();  // opened by a press in the dark
    co_await Wait(FRAME);
  }
}

// Only opens the zone, growing from its gate. The scene itself is begun by the zone's own Open
// hook.
void OpenZoneIfDue(const CutScene& scene, Place& zone) {
  if (IsDue(scene)) EnterZone(zone.Scope(), PositionOnField(zone.WayHere().zz_gate));
}

// Area and figure share one handler, which asks IsDue() at each press, so a press that comes too
// early does nothing. Once the scene is seen the area is erased.
void BindFigure(const CutScene& scene, Place& place) {
  std::string area = Or(scene.area, place.Object("obj", "clk_" + scene.name)), figure = area + "_pers";
  place.Hint("see_" + scene.name, HintRow::click).use_place = figure;
  place.Follow("see_" + scene.name, {.here = {Erase(area)}});
  Set({figure, area}, {.event_mdown = [&scene, &place] {
        if (IsDue(scene)) Begin(scene, place);
      }});
  CursorOver(figure, scene.cursor);
}

State Lit(std::string room) {
  return [room] {
    // The dawn may still be running and would paint over the full light set next.
    StopAnimation(room, Key::color_rgb);
    Shade(room, 1)();
  };
}

// ---- watching

// It ends by itself or by the skip button, whichever comes first.
Until Skippable(std::string film, bool& skipped, std::function<void(Callback)> play) {
  // The film's end and the skip button both call finish, and Once lets only the first through.
  // skipped is held by reference, so the caller's variable must live until the wait is over.
  return Until([film = std::move(film), &skipped, play = std::move(play)](Callback end) {
    Callback finish = Once([end = std::move(end)] {
      DialogVideoHide();
      end();
    });
    auto skip = [&skipped, finish] {
      skipped = true;
      finish();
    };
    DialogVideoShow(film, true, skip);
    play(finish);
  });
}

// Just one part reports the end: the film if there is one, else the clip, else the camera. The
// footage must have at least one of them, as nothing else here calls end.
void Roll(const Footage& footage, Callback end) {
  bool only_camera = footage.film.empty() && footage.animation.empty();
  if (footage.camera) StartCamera(*footage.camera, only_camera ? end : Callback());
  if (!footage.film.empty()) PlayFilm(footage.film, end);
  else if (!only_camera) PlayClip(footage.animation, footage.clip, end);
}

// Runs after a skip as well as after a natural end, so the room is left the same: the clip on its
// last frame and the view at rest. The animations are stopped before the values are set, or they
// would go on moving the room.
void Stop(const Footage& footage) {
  if (!footage.animation.empty()) LastFrame(footage.animation)();
  if (!footage.camera) return;
  if (!footage.camera->film.empty()) Conceal(footage.camera->film)();
  for (Key key : {Key::pos_xy, Key::scale_xy}) StopAnimation(GetCurrentRoom(), key);
  Set(GetCurrentRoom(), {.pos_x = 0, .pos_y = 0, .scale_x = 1, .scale_y = 1});
}

// Holds only a weak pointer to the part being watched. When that part is over, the pointer has
// expired and a late cue does nothing.
Act OnCue(Footage::Cue cue, std::weak_ptr<void> running) {
  co_await Wait(cue.at);
  if (!running.expired()) cue.happens();
}

Act WatchPart(Footage footage, bool& skipped) {
  bool fills_screen = !footage.film.empty();
  DialogVideoWidgetsHide();
  // The film before it is still fading, or this one would take away a thought that isn't read yet.
  while (GetDialogVideoActive() || (fills_screen && BBTIsUnread())) {
    // Taken for one frame at a time, so the input is free again as soon as the waiting ends.
    Locked input;
    co_await Wait(FRAME);
  }
  if (fills_screen) BBTHide();
  std::string sound = Or(footage.sound, GetObjectName(footage.film)), voice = sound + "_voc";
  StopAllMus();
  if (fills_screen && footage.hushes) StopAllEnv();
  PlayAudio("sfx", sound);
  if (footage.spoken) PlayAudio("voc", voice);
  // The subtitle is made a cue like the others, so a skip within its first 0.2 s keeps it from
  // appearing.
  if (!footage.subtitle.empty())
    footage.cues.push_back({SUBTITLE_DELAY, [text = footage.subtitle] { DialogVideoSubtitleShow(text); }});
  // Lives as long as this function. Its end is what silences the cues still waiting.
  auto running = std::make_shared<bool>();
  for (auto& cue : footage.cues) OnCue(cue, running);

  co_await Skippable(footage.film, skipped, [&footage](Callback end) { Roll(footage, std::move(end)); });
  Stop(footage);
  DialogVideoSubtitleHide();
  // After a natural end the sounds may ring out. Only a skip has to cut them off.
  if (!skipped) co_return;
  StopAudio("sfx", sound, SKIPPED_FADE);
  StopAudio("voc", voice, SKIPPED_FADE);
}
}  // namespace

void CutScene::Bind(Place& place) const {
  std::string event = "see_" + name;
  place.HappensHere(event);
  // The room is made black as soon as the row is bound, and Lit() brings the light back once the
  // event is done.
  if (dawn) {
    Shade(place.Outermost().Scope(), 0)();
    // Nothing hangs over the dark. Who called the map on the threshold may leave before the scene.
    place.Add({Hooks{.PreOpen =
                         [this] {
                           if (!IsDue(*this)) return;
                           if (GetPrevRoom().empty()) DialogVideoWidgetsHide(0);  // nobody has seen them yet
                           else DialogVideoWidgetsHide();
                         },
                     .PreClose =
                         [this] {
                           // Leaving before the scene has been seen gives the play screen back, as
                           // nothing else would show it in the next room.
                           if (IsDue(*this)) DialogVideoWidgetsShow();
                         }}});
    place.Follow(event, {.room = {Lit(place.Outermost().Scope())}});
  }
  place.Follow(event, ChangesOf(*this));
  if (due == pressed) {
    BindFigure(*this, place);
  } else if (due == entering) {
    place.Add({Hooks{.PreOpen = [this, &place] {
      if (!IsDue(*this)) return;
      // This scene doesn't wait for a calm moment, so whatever was called up must go first.
      HideWhatWasCalled();
      Begin(*this, place);
    }}});
  } else {
    if (!needs.empty()) place.Hint(event, HintRow::click);  // the way here is all there is to show
    // Lets Begin() see that another scene follows at once. If this row needs only "see_a", the
    // scene "a" in the same place keeps the play screen away at its end. With several needs no
    // single one is sure to lead here.
    if (watch && needs.size() == 1) preludes->emplace(&place, needs.front());
    auto begin = [this, &place] { BeginWhenCalm(*this, place); };
    place.Add({Hooks{.Open = begin}});
    if (opens_zone) place.Outermost().Add({Hooks{.Open = [this, &place] { OpenZoneIfDue(*this, place); }}});
    // Every need gets the same listener; IsDue() lets the scene begin only with the last of them.
    for (auto& need : needs) place.Listen(need, begin);
  }
}

// With until 5 and back 0.2, the view moves in by 0.3 s, holds until 5 and is back at 5.2. until
// must not be less than ZOOM_IN_TIME, or the times would run backwards. Both animations take
// equally long, and only the second carries end, so it is called once.
void StartCamera(const Camera& camera, Callback end) {
  auto there_and_back = [&](Values rest, Values near) {
    return std::vector<At>{{0, rest}, {ZOOM_IN_TIME, near}, {camera.until, near}, {camera.until + camera.back, rest}};
  };
  Animate(GetCurrentRoom(), Key::pos_xy, there_and_back(0, camera.shift));
  Animate(GetCurrentRoom(), Key::scale_xy, there_and_back(1, camera.zoom), std::move(end));
  if (!camera.film.empty()) PlayFilm(camera.film, Conceal(camera.film));
}

Act Watch(Footage footage) { return Watch(std::vector{footage}); }

// All parts share one skipped flag, so a skip ends the loop. The play screen comes back once,
// after the last part, and not between them.
Act Watch(std::vector<Footage> parts) {
  bool skipped = false;
  for (auto part = parts.begin(); part != parts.end() && !skipped; ++part) co_await WatchPart(*part, skipped);
  DialogVideoWidgetsShow();
}

// Keeps its own copy of the footage, so the same row can show it more than once.
Show Watches(Footage footage) {
  return [footage] { return Watch(footage); };
}

Show Talks(std::string name, std::vector<Phrase> phrases, std::string figure) {
  return [=] { return Talk(name, phrases, figure); };
}

// Leaves music, sounds and the play screen alone, unlike Watch(); those are up to the caller, who
// also has to keep skipped alive until the film ends.
Until WatchedFilm(std::string film, bool& skipped) {
  return Skippable(film, skipped, [film](Callback end) { PlayFilm(film, std::move(end)); });
}
