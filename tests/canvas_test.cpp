// Without a graphics card the window is drawn by the canvas: it must show what a card would.
#include <SDL_image.h>
#include <sanitizer/lsan_interface.h>

#include "platform/screen/draw/span.hpp"
#include "tests/game.hpp"

namespace {
class Canvas : public Game {
 protected:
  std::vector<Uint8> Shot(const std::string& canvas) {
    std::string file = folder_ / ("shot" + canvas + ".png");
    DisplayList list;
    FillDisplayList(list);
    for (Shape& shape : list.shapes) shape.picture->placed.reset();  // other tests' shots have left theirs
    Configure("canvas", canvas);
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    SDL_InitSubSystem(SDL_INIT_VIDEO), SDL_GL_LoadLibrary(nullptr);  // it stays: a driver that goes leaves leaks
#ifdef __SANITIZE_ADDRESS__
    __lsan::ScopedDisabler drivers_leak;  // the graphics driver is unloaded without freeing its settings
#endif
    EXPECT_TRUE(OpenWindow() && SaveScreenshot(file));
    CloseWindow();
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> read(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!read) return {};
    auto* first = static_cast<Uint8*>(read->pixels);
    return {first, first + read->pitch * read->h};
  }
};

TEST_F(Canvas, ShowsWhatTheGraphicsDriverShows) {
  if (!CanLaySpans()) GTEST_SKIP() << "this processor has no canvas";
  Start("level1", "get_mainmap", "advanced");
  // The living shore; the fade to a zone that grows; the zone with its texts.
  for (std::string step : {"wait 1", "press gzz_shore_thicket", "wait 0.15", "wait 1"}) {
    Play({step});
    auto driver = Shot("0"), canvas = Shot("1");
    ASSERT_EQ(driver.size(), canvas.size());
    int unlike = 0;
    for (size_t i = 0; i < driver.size(); ++i) unlike += std::abs(driver[i] - canvas[i]) > 10;
    EXPECT_LT(unlike, 500) << step;
  }
}
}  // namespace
