// Moving properties: from keyframe to keyframe, over and over, relative to where they stand.
#include <algorithm>

#include "platform/scene/property_table.hpp"
#include "platform/time/easing.hpp"
#include "platform/time/run.hpp"

namespace {
bool IsFactor(Key key) {
  return key == Key::scale_x || key == Key::scale_y || key == Key::scale_xy || key == Key::alp || key == Key::color_r ||
         key == Key::color_g || key == Key::color_b || key == Key::color_rgb;
}

bool MovesPlace(Key key) { return key == Key::pos_x || key == Key::pos_y || key == Key::pos_xy; }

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
}  // namespace

void SetMoved(Run& run) {
  Moment time = OwnTime(*run.object);
  if (time == run.seen) return;  // what was set since stands until time goes on
  run.seen = time;
  Moment t = time - run.started;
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

void Animate(std::string_view name, Key key, std::vector<At> keyframes, Callback end) {
  Animate(name, key, std::move(keyframes), AnimateHow(), std::move(end));
}

void Animate(std::string_view name, Key key, std::vector<At> keyframes, AnimateHow how, Callback end) {
  Object* object = Find(name);
  if (!object) return MissingObject("animate", name, std::move(end));
  Refresh(*object);
  Run& run = StartRun(Run::move, object);
  BindTargets(run, key);
  run.relative = how.relative;
  for (int i = 0; i < run.count; ++i) run.base[i] = *run.target[i];
  auto dropped = Replace(run);
  FillFrames(run, keyframes);
  run.loop = how.loop && run.frames.back().at > 0;
  run.end = run.loop ? Callback() : std::move(end);
  if (!run.loop) run.ends = run.started + run.frames.back().at;
  object->placed += MovesPlace(key);
  SetMoved(run);
  if (key == Key::pos_z) KeepOrder(*object);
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
