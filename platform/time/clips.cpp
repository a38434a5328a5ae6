// Clips of sprite animations, and films with their subtitles, as they run.
#include <algorithm>
#include <cmath>

#include "platform/data/message.hpp"
#include "platform/scene/missing.hpp"
#include "platform/time/clip_file.hpp"
#include "platform/time/run.hpp"

namespace {
bool Repeats(Object& object, const ClipData& clip) {
  return !object.properties.endtrig && (object.kind == Kind::vid ? object.properties.loop : clip.loop);
}

// The first line that is not over yet, also when the film goes on in its middle.
void ShowSubtitles(Object& film, double from) {
  const ClipData& clip = ShownClip(film);
  if (clip.subtitles.empty()) return;
  Run& run = StartRun(Run::subtitle, &film);
  run.started -= ToMoment(from);
  run.line = 0;
  while (run.line < clip.subtitles.size() && clip.subtitles[run.line].End() <= from) ++run.line;
  run.ends = run.started + ToMoment(clip.SubtitleAt(run.line));
  Schedule(run);
}

// Takes the line away at its end, and just as well when the film is stopped or deleted before.
class LineOnScreen {
 public:
  explicit LineOnScreen(std::string id) : id_(std::move(id)) {}
  LineOnScreen(const LineOnScreen&) = delete;
  ~LineOnScreen() { Send("Command_ShowSubtitles", {{"show", 0}, {"text_id", id_}}); }

 private:
  std::string id_;
};

std::vector<Callback> StopClip(Object& object) {
  std::vector<Callback> dropped;
  dropped.push_back(EndRun(object, Run::clip));
  dropped.push_back(EndRun(object, Run::subtitle));
  return dropped;
}

void RunClip(Object& object, Run& run, double at) {
  const ClipData& clip = ShownClip(object);
  run.started = OwnTime(object) - ToMoment(at);
  run.ends = Repeats(object, clip) ? NEVER : run.started + ToMoment(clip.Seconds());
  Schedule(run);
}

void StartClip(Object& object, double at) {
  RunClip(object, StartRun(Run::clip, &object), at);
  if (object.kind == Kind::vid) ShowSubtitles(object, at);
}
}  // namespace

void SubtitleDue(Run& run) {
  const ClipData& clip = ShownClip(*run.object);
  const SubtitleLine& line = clip.subtitles[run.line % clip.subtitles.size()];
  if (run.end) {
    run.ends = run.started + ToMoment(clip.SubtitleAt(++run.line));
    Schedule(run);
    Callback taken_away = std::exchange(run.end, {});
    return;
  }
  run.ends = run.started + ToMoment(clip.SubtitleAt(run.line) + line.length);
  run.end = [shown = std::make_shared<LineOnScreen>(line.id)] {};
  Schedule(run);
  Send("Command_ShowSubtitles", {{"show", 1}, {"text_id", line.id}});
}

void ClipDue(Object& object) {
  SetClipFrame(object);
  object.properties.playing = false;
  Handler end = object.properties.endtrig;  // it may replace itself or delete the object
  std::string name = object.name;
  StopClip(object);
  end({name});
}

double ClipSeconds(Object& object) {
  const ClipData& clip = ShownClip(object);
  Run* run = FindRun(object, Run::clip);
  if (!run) return object.properties.frame / clip.fps;
  double passed = static_cast<double>(OwnTime(object) - run->started) / SECOND;
  return run->ends == NEVER ? std::fmod(passed, clip.Seconds()) : std::min(passed, clip.Seconds());
}

void SetClipFrame(Object& object) {
  const ClipData& clip = ShownClip(object);
  object.properties.frame = std::min(std::floor(ClipSeconds(object) * clip.fps + 1e-6), clip.frames - 1.0);
}

void ClipChanged(Object& object, const Props& set) {
  if (!set.res && !set.animfunc && !set.frame && !set.playing && !set.loop && !set.endtrig) return;
  auto& p = object.properties;
  if (set.animfunc && !ClipsOf(object).Named(p.animfunc)) NoteMissing("clip", object.name + "/" + p.animfunc);
  const ClipData& clip = ShownClip(object);
  Run* run = FindRun(object, Run::clip);
  double at = ClipSeconds(object);
  bool jumps = set.animfunc || set.frame;
  if (jumps) {
    if (!set.frame) p.frame = 0;
    if (p.frame >= clip.frames && !set.playing) p.playing = false;
    p.frame = std::clamp(p.frame, 0.0, clip.frames - 1.0);
    at = p.frame / clip.fps;
  }
  if (set.playing && (jumps || !run) && p.frame >= clip.frames - 1) at = 0;
  if (p.playing || jumps) object.paused = false;
  if (run && p.playing && !jumps && !set.res) return RunClip(object, *run, at);
  auto dropped = StopClip(object);
  if (p.playing) StartClip(object, at);
}

void CopyClip(Object& from, Object& to) {
  if (FindRun(from, Run::clip)) StartClip(to, ClipSeconds(from));
}

void PlayClip(std::string_view animation, std::string_view clip, Callback end) {
  Object* object = Find(animation);
  bool known = object && ClipsOf(*object).Named(clip);
  if (object && !known) NoteMissing("clip", object->name + "/" + std::string(clip));
  if (!known) return MissingObject("play clip " + std::string(clip), animation, std::move(end));
  Set(animation, {.animfunc = clip, .playing = true, .endtrig = Once(std::move(end))});
}

void PlayFilm(std::string_view video, Callback end) {
  Object* object = Find(video);
  if (!object || ClipsOf(*object).clips.empty()) return MissingObject("play film", video, std::move(end));
  Set(video, {.frame = 0, .playing = true, .endtrig = Once(std::move(end))});
}

namespace {
void EachFilm(std::string_view name, const std::function<void(Object&)>& change) {
  Object* object = Find(name);
  if (!object) return;
  auto children = Children(name);
  if (object->kind == Kind::vid) change(*object);
  for (auto& child : children) EachFilm(child, change);
}
}  // namespace

void PauseFilm(std::string_view video_or_holder) {
  EachFilm(video_or_holder, [](Object& film) {
    if (!film.properties.playing) return;
    film.paused = true;
    Set(film.name, {.playing = false});
  });
}

void ResumeFilm(std::string_view video_or_holder) {
  EachFilm(video_or_holder, [](Object& film) {
    if (film.paused) Set(film.name, {.playing = true});
  });
}

void StopFilm(std::string_view video_or_holder) {
  EachFilm(video_or_holder, [](Object& film) {
    film.paused = false;
    Set(film.name, {.playing = false, .endtrig = Handler()});
  });
}
