// A scene ends by itself or by the skip button, whichever comes first.
#include "levels/common/rooms/cut_scene.hpp"

#include <memory>
#include <utility>

#include "shared/interface/overlays.hpp"

namespace {
Until Watched(std::string film, bool& skipped, double skip_delay, std::function<void(Callback)> play) {
  return Until([film = std::move(film), &skipped, skip_delay, play = std::move(play)](Callback end) {
    auto finish = [end = std::move(end), over = std::make_shared<bool>()] {
      if (std::exchange(*over, true)) return;
      DialogVideoHide();
      end();
    };
    auto skip = [&skipped, finish] {
      skipped = true;
      finish();
    };
    DialogVideoShow(film, true, skip, skip_delay);
    play(finish);
  });
}
}  // namespace

Until WatchedFilm(std::string film, bool& skipped, double skip_delay) {
  return Watched(film, skipped, skip_delay, [film](Callback end) { PlayFilm(film, std::move(end)); });
}

Until WatchedClip(std::string animation, std::string clip, bool& skipped, double skip_delay) {
  return Watched("", skipped, skip_delay,
                 [animation, clip](Callback end) { PlayClip(animation, clip, std::move(end)); });
}
