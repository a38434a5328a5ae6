// What an action can wait for.
#include "platform/time/act.hpp"

#include "platform/time/timeline.hpp"

Until Clip(std::string_view animation, std::string_view clip) {
  return Until([animation = std::string(animation), clip = std::string(clip)](Callback end) {
    PlayClip(animation, clip, std::move(end));
  });
}

Until Film(std::string_view video) {
  return Until([video = std::string(video)](Callback end) { PlayFilm(video, std::move(end)); });
}

Until Wait(double seconds, std::string_view whose) {
  return Until(
      [seconds, whose = std::string(whose)](Callback end) { After(seconds, std::move(end), FindQuietly(whose)); });
}

Until Fade(std::string_view name, double from, double to, double seconds) {
  return Moved(name, Key::alp, At{0, from}, At{seconds, to});
}

namespace {
Act OneClip(std::string animation, std::string clip) { co_await Clip(animation, clip); }
}  // namespace
std::function<Act()> Plays(std::string animation, std::string clip) {
  return [=] { return OneClip(animation, clip); };
}
