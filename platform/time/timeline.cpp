// One time line for moving properties, clips, films and timers. Each thing lives on its object's own time, which stands
// still while the object is inactive; a queue of due moments says what comes next.
#include "platform/time/timeline.hpp"

#include <algorithm>
#include <cmath>
#include <deque>
#include <queue>

#include "platform/data/log.hpp"
#include "platform/data/message.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/time/clip_file.hpp"
#include "platform/time/easing.hpp"

struct Run {
  enum What { move, media, subtitle, wait };
  struct Frame {
    Moment at;
    double value[3];
    int ease;
  };

  What what = wait;
  Object* object = nullptr;          // none: on the game's time
  Moment started = 0, ends = NEVER;  // on the object's time
  uint64_t order = 0;                // of starting; decides between two that are due at one moment; 0: not in use
  Callback end;

  // of a moving property
  Key key{};
  double* target[3] = {};
  int count = 0;
  bool loop = false, relative = false;
  double base[3] = {};
  std::vector<Frame> frames;
  size_t stretch = 0;  // the frame where the present stretch begins
  size_t place = 0;    // among all moving ones

  size_t line = 0;  // of a film's subtitles
  bool shown = false;
};

namespace {
struct Due {
  Moment at;
  uint64_t order;
  Run* run;
  bool operator>(const Due& other) const { return at != other.at ? at > other.at : order > other.order; }
};

constexpr Moment SHORTEST = SECOND / 60;

Moment now = 0;
uint64_t last_order = 0;
bool paused = false, stopped = false;
std::priority_queue<Due, std::vector<Due>, std::greater<>> due;  // may hold runs that are gone or were held since
std::deque<Run> pool;
std::vector<Run*> spare, moves;

Moment TimeOf(const Run& run) { return run.object ? OwnTime(*run.object) : now; }

void Schedule(Run& run) {
  if (run.ends != NEVER && !(run.object && run.object->frozen)) due.push({now + run.ends - TimeOf(run), run.order, &run});
}

Run& NewRun(Run::What what, Object* object) {
  if (spare.empty()) spare.push_back(&pool.emplace_back());
  Run& run = *spare.back();
  spare.pop_back();
  run.what = what;
  run.object = object;
  run.order = ++last_order;
  run.started = TimeOf(run);
  run.ends = NEVER;
  if (object) object->runs.push_back(&run);
  if (what == Run::move) {
    run.place = moves.size();
    moves.push_back(&run);
  }
  return run;
}

// Hands back the callback, so that the caller decides when it goes.
Callback EndRun(Run& run) {
  if (run.object) std::erase(run.object->runs, &run);
  if (run.what == Run::move) {
    moves.back()->place = run.place;
    std::swap(moves[run.place], moves.back());
    moves.pop_back();
  }
  run.order = 0;
  spare.push_back(&run);
  return std::exchange(run.end, {});
}

Run* FindRun(Object& object, Run::What what) {
  for (Run* run : object.runs)
    if (run->what == what) return run;
  return nullptr;
}

void Evaluate(Run& run) {
  Moment t = OwnTime(*run.object) - run.started;
  auto& frames = run.frames;
  if (run.loop) t %= frames.back().at;
  if (t < frames[run.stretch].at) run.stretch = 0;
  while (run.stretch + 1 < frames.size() && frames[run.stretch + 1].at <= t) ++run.stretch;
  const Run::Frame& from = frames[run.stretch];
  if (run.stretch + 1 == frames.size()) {
    for (int i = 0; i < run.count; ++i) *run.target[i] = from.value[i];
    return;
  }
  const Run::Frame& to = frames[run.stretch + 1];
  double way = Eased(static_cast<double>(t - from.at) / static_cast<double>(to.at - from.at), to.ease);
  for (int i = 0; i < run.count; ++i) *run.target[i] = from.value[i] + (to.value[i] - from.value[i]) * way;
}

bool IsFactor(Key key) {
  return key == Key::scale_x || key == Key::scale_y || key == Key::scale_xy || key == Key::alp || key == Key::color_r ||
         key == Key::color_g || key == Key::color_b || key == Key::color_rgb;
}

void BindTargets(Run& run, Key key) {
  Properties& p = run.object->properties;
  run.key = key;
  switch (key) {
    case Key::pos_xy:
      run.count = 2, run.target[0] = &p.pos_x, run.target[1] = &p.pos_y;
      break;
    case Key::scale_xy:
      run.count = 2, run.target[0] = &p.scale_x, run.target[1] = &p.scale_y;
      break;
    case Key::color_rgb:
      run.count = 3, run.target[0] = &p.color_r, run.target[1] = &p.color_g, run.target[2] = &p.color_b;
      break;
    default:
      run.count = 1, run.target[0] = &NumberOf(p, key);
  }
}

bool Overlap(const Run& a, const Run& b) {
  for (int i = 0; i < a.count; ++i)
    for (int j = 0; j < b.count; ++j)
      if (a.target[i] == b.target[j]) return true;
  return false;
}

// A new animation takes the place of every running one with a property in common.
std::vector<Callback> Replace(Run& by) {
  std::vector<Callback> dropped;
  for (Run* old : std::vector(by.object->runs)) {
    if (old->what != Run::move || old == &by || !Overlap(*old, by)) continue;
    if (by.relative && old->relative && old->key == by.key) std::copy_n(old->base, 3, by.base);
    dropped.push_back(EndRun(*old));
  }
  return dropped;
}

void FillFrames(Run& run, const std::vector<At>& keyframes) {
  run.frames.clear();
  run.stretch = 0;
  if (keyframes.empty() || keyframes.front().time > 0) {
    Run::Frame present{0, {}, 0};
    for (int i = 0; i < run.count; ++i) present.value[i] = *run.target[i];
    run.frames.push_back(present);
  }
  for (auto& key : keyframes) {
    const double given[3] = {key.value.a, key.value.b, key.value.c};
    Run::Frame frame{ToMoment(key.time), {}, key.ease};
    for (int i = 0; i < run.count; ++i) {
      double v = given[key.value.count == 1 ? 0 : i];
      frame.value[i] = !run.relative ? v : IsFactor(run.key) ? run.base[i] * v : run.base[i] + v;
    }
    run.frames.push_back(frame);
  }
}

void MissingObject(std::string_view what, std::string_view name, Callback end) {
  Log("no object to " + std::string(what) + ": " + std::string(name));
  if (end) After(0, std::move(end));
}

// ---- clips, films and timers

double FrameSeconds(Object& object, const ClipData& clip) { return object.properties.frame / clip.fps; }

void StopMedia(Object& object) {
  if (Run* run = FindRun(object, Run::media)) EndRun(*run);
  if (Run* run = FindRun(object, Run::subtitle)) {
    bool shown = run->shown;
    EndRun(*run);
    if (shown) Send("Command_ShowSubtitles", {{"show", 0}, {"text_id", ""}});
  }
}

void NextSubtitle(Object& object, const ClipData& clip, size_t line, Moment film_started) {
  if (line >= clip.subtitles.size()) return;
  Run& run = NewRun(Run::subtitle, &object);
  run.line = line;
  run.shown = false;
  run.started = film_started;
  run.ends = film_started + ToMoment(clip.subtitles[line].at);
  Schedule(run);
}

void SubtitleDue(Run& run) {
  Object& object = *run.object;
  const ClipData& clip = *ShownClip(object);
  const SubtitleLine& line = clip.subtitles[run.line];
  if (!run.shown) {
    run.shown = true;
    run.ends = run.started + ToMoment(line.at + line.length);
    Schedule(run);
    Send("Command_ShowSubtitles", {{"show", 1}, {"text_id", line.id}});
    return;
  }
  size_t next = run.line + 1;
  Moment film_started = run.started;
  EndRun(run);
  NextSubtitle(object, clip, next, film_started);
  Send("Command_ShowSubtitles", {{"show", 0}, {"text_id", line.id}});
}

bool Repeats(Object& object, const ClipData& clip) {
  return !object.properties.endtrig && (object.kind == Kind::vid ? object.properties.loop : clip.loop);
}

void StartClip(Object& object, double from) {
  const ClipData* clip = ShownClip(object);
  if (!clip) return;
  Run& run = NewRun(Run::media, &object);
  run.started -= ToMoment(from);
  if (!Repeats(object, *clip)) run.ends = run.started + ToMoment(clip->Seconds());
  Schedule(run);
  if (object.kind == Kind::vid && !clip->subtitles.empty()) {
    size_t line = 0;
    while (line < clip->subtitles.size() && clip->subtitles[line].at < from) ++line;
    NextSubtitle(object, *clip, line, run.started);
  }
}

void ClipChanged(Object& object, const Props& set) {
  auto& p = object.properties;
  const ClipData* clip = ShownClip(object);
  if (!clip) return;
  Run* run = FindRun(object, Run::media);
  double from = run ? static_cast<double>(OwnTime(object) - run->started) / SECOND : FrameSeconds(object, *clip);
  if (set.animfunc) p.frame = from = 0;
  if (set.frame) {
    if (p.frame >= clip->frames) {
      p.frame = clip->frames - 1;
      if (!set.playing) p.playing = false;
    }
    p.frame = std::max(0.0, p.frame);
    from = FrameSeconds(object, *clip);
  }
  if (set.playing && p.playing && p.frame >= clip->frames - 1) p.frame = from = 0;
  StopMedia(object);
  if (p.playing) StartClip(object, std::min(from, clip->Seconds()));
}

void TimerChanged(Object& object, const Props& set) {
  auto& p = object.properties;
  if (set.time) object.timer_length = p.time;
  if (!set.time && !set.playing && !set.countup) return;
  if (set.playing && p.playing && !set.time && !p.countup) p.time = object.timer_length;
  StopMedia(object);
  if (!p.playing) return;
  Run& run = NewRun(Run::media, &object);
  if (p.countup) run.started -= ToMoment(p.time);
  else run.ends = run.started + std::max(ToMoment(p.time), SHORTEST);
  Schedule(run);
}

void UpdateMedia(Object& object, const Run& run) {
  auto& p = object.properties;
  Moment passed = OwnTime(object) - run.started;
  if (object.kind == Kind::timer) {
    p.time = static_cast<double>(p.countup ? passed : std::max<Moment>(0, run.ends - OwnTime(object))) / SECOND;
  } else if (const ClipData* clip = ShownClip(object)) {
    auto frame = static_cast<int64_t>(static_cast<double>(passed) / SECOND * clip->fps + 1e-6);
    p.frame = static_cast<double>(run.ends == NEVER ? frame % clip->frames : std::min<int64_t>(frame, clip->frames - 1));
  }
}

void MediaDue(Run& run) {
  Object& object = *run.object;
  UpdateMedia(object, run);
  object.properties.playing = false;
  StopMedia(object);
  Handler end = object.properties.endtrig;  // it may replace itself or delete the object
  end({object.name});
}

void RunDue(Run& run) {
  switch (run.what) {
    case Run::media:
      return MediaDue(run);
    case Run::subtitle:
      return SubtitleDue(run);
    case Run::move:
      Evaluate(run);
      [[fallthrough]];
    case Run::wait:
      if (Callback end = EndRun(run)) end();
  }
}

bool ShouldFreeze(const Object& object) {
  if (!object.properties.active) return true;
  if (object.parent && object.parent->frozen) return true;
  return paused && (object.parent ? object.name == "zv_level_internal" : object.name != "zv_application");
}
}  // namespace

Moment ToMoment(double seconds) { return std::llround(seconds * SECOND); }

double Now() { return static_cast<double>(now) / SECOND; }

Moment OwnTime(const Object& object) { return object.frozen ? object.clock : now - object.clock; }
double OwnSeconds(Object& object) { return static_cast<double>(OwnTime(object)) / SECOND; }
double EmitterSeconds(Object& object) { return static_cast<double>(OwnTime(object) - object.emitter_started) / SECOND; }

void FreezeIfNeeded(Object& object) {
  bool freeze = ShouldFreeze(object);
  if (freeze == object.frozen) return;
  object.clock = freeze ? OwnTime(object) : now - object.clock;
  object.frozen = freeze;
  if (!freeze)
    for (Run* run : object.runs) Schedule(*run);
  for (Object* child : object.children) FreezeIfNeeded(*child);
}

void SetLevelPaused(bool pause) {
  paused = pause;
  ForEachRoot([](Object& root) { FreezeIfNeeded(root); });
  if (Object* level = FindQuietly("zv_level_internal")) FreezeIfNeeded(*level);
}

void AdvanceTime(double seconds) {
  Moment until = now + ToMoment(seconds);
  stopped = false;
  while (!stopped && !due.empty() && due.top().at <= until) {
    Due next = due.top();
    due.pop();
    Run& run = *next.run;
    if (run.order != next.order || run.ends == NEVER) continue;
    now = std::max(now, next.at);
    if (run.object && (run.object->frozen || OwnTime(*run.object) < run.ends)) continue;  // held since; it was queued anew
    RunDue(run);
  }
  if (!stopped) now = until;
}

void StopAdvancing() { stopped = true; }

void FinishAnimations() {
  for (Run* run : moves) {
    Evaluate(*run);
    if (run->key == Key::pos_z) KeepOrder(*run->object);
  }
}

void After(double seconds, Callback end, Object* clock_of) {
  Run& run = NewRun(Run::wait, clock_of);
  run.ends = run.started + std::max(ToMoment(seconds), SHORTEST);
  run.end = std::move(end);
  Schedule(run);
}

void Refresh(Object& object) {
  for (Run* run : object.runs) {
    if (run->what == Run::move) Evaluate(*run);
    else if (run->what == Run::media) UpdateMedia(object, *run);
  }
}

double ClipSeconds(Object& object) {
  const ClipData* clip = ShownClip(object);
  if (!clip) return 0;
  Run* run = FindRun(object, Run::media);
  if (!run) return FrameSeconds(object, *clip);
  double passed = static_cast<double>(OwnTime(object) - run->started) / SECOND;
  return run->ends == NEVER ? std::fmod(passed, clip->Seconds()) : std::min(passed, clip->Seconds());
}

void MediaChanged(Object& object, const Props& set) {
  if (object.kind == Kind::timer) return TimerChanged(object, set);
  if (set.res || set.animfunc || set.frame || set.playing || set.loop || set.endtrig) ClipChanged(object, set);
}

void CopyMedia(const Object& from, Object& to) {
  to.timer_length = from.timer_length;
  if (to.kind == Kind::timer) to.properties.playing = false;
  else if (to.properties.playing && (to.kind == Kind::anim || to.kind == Kind::vid)) {
    if (const ClipData* clip = ShownClip(to)) StartClip(to, FrameSeconds(to, *clip));
  }
}

bool IsMoving(const Object& object) {
  return std::any_of(object.runs.begin(), object.runs.end(), [](const Run* run) {
    return run->what == Run::move && (run->key == Key::pos_x || run->key == Key::pos_y || run->key == Key::pos_xy);
  });
}

void DropRuns(Object& object) {
  while (!object.runs.empty()) object.dropped.push_back(EndRun(*object.runs.back()));
}

void DropAllRuns() {
  std::vector<Callback> dropped;
  for (Run& run : pool)
    if (run.order) dropped.push_back(EndRun(run));
  due = {};
}

void Animate(std::string_view name, Key key, std::vector<At> keyframes, Callback end) {
  Animate(name, key, std::move(keyframes), AnimateHow(), std::move(end));
}

void Animate(std::string_view name, Key key, std::vector<At> keyframes, AnimateHow how, Callback end) {
  Object* object = Find(name);
  if (!object) return MissingObject("animate", name, std::move(end));
  Refresh(*object);
  Run& run = NewRun(Run::move, object);
  BindTargets(run, key);
  run.relative = how.relative;
  for (int i = 0; i < run.count; ++i) run.base[i] = *run.target[i];
  auto dropped = Replace(run);
  FillFrames(run, keyframes);
  run.loop = how.loop && run.frames.back().at > 0;
  run.end = run.loop ? Callback() : std::move(end);
  if (!run.loop) run.ends = run.started + run.frames.back().at;
  Evaluate(run);
  Schedule(run);
}

void StopAnimation(std::string_view name, Key key) {
  Object* object = Find(name);
  if (!object) return;
  Refresh(*object);
  Run probe;
  probe.object = object;
  BindTargets(probe, key);
  auto dropped = Replace(probe);
}

void PlayClip(std::string_view animation, std::string_view clip, Callback end) {
  Object* object = Find(animation);
  if (!object || !ClipsOf(*object).Named(clip)) return MissingObject("play clip " + std::string(clip), animation, std::move(end));
  Set(animation, {.animfunc = clip, .playing = true, .endtrig = end ? Handler(std::move(end)) : Handler()});
}

void PlayFilm(std::string_view video, Callback end) {
  Object* object = Find(video);
  if (!object || !ShownClip(*object)) return MissingObject("play film", video, std::move(end));
  Set(video, {.frame = 0, .playing = true, .endtrig = end ? Handler(std::move(end)) : Handler()});
}

namespace {
void EachFilm(std::string_view name, const Props& set) {
  Object* object = Find(name);
  if (!object) return;
  if (object->kind == Kind::vid) Set(name, set);
  for (auto& child : Children(name)) EachFilm(child, set);
}
}  // namespace

void PauseFilm(std::string_view video_or_holder) { EachFilm(video_or_holder, {.playing = false}); }
void ResumeFilm(std::string_view video_or_holder) { EachFilm(video_or_holder, {.playing = true}); }
void StopFilm(std::string_view video_or_holder) { EachFilm(video_or_holder, {.playing = false, .endtrig = Handler()}); }

void StartTimer(std::string_view timer, double seconds, Callback end) {
  if (!Exists(timer)) return MissingObject("start timer", timer, std::move(end));
  Set(timer, {.playing = true, .time = seconds, .endtrig = Handler(std::move(end))});
}

void StopTimer(std::string_view timer) { Set(timer, {.playing = false}); }
double TimerReading(std::string_view timer) { return Get(timer).time; }
