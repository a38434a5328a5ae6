// Finds the large picture that belongs to a usual one. They lie in a folder for each width of the whole screen.
#include "platform/screen/large.hpp"

#include <cmath>
#include <filesystem>
#include <map>
#include <mutex>
#include <sstream>

#include "platform/data/paths.hpp"

namespace {
constexpr double USUAL_WIDTH = 1366;
constexpr std::string_view ASSETS = "assets/";
constexpr int WIDEST = 1920;  // larger ones would fill the memory, and hardly anybody could tell them apart

std::mutex one_at_a_time;
int width = 0;                         // of the screen that they are made for; 0: none are wanted
std::map<std::string, bool> is_large;  // what was decided, by drawing

struct Place {
  double x, y, w, h;  // its middle and size
  double Left() const { return x - w / 2; }
  double Top() const { return y - h / 2; }
};

std::string Folder(bool large) { return large ? "art-" + std::to_string(width) + "/" : "art/"; }

std::optional<Place> PlaceOf(const std::string& drawing, const std::string& object, bool large) {
  std::istringstream lines(ReadFile(BakedFile(Folder(large) + drawing + "/pos.tsv")));
  std::string name;
  for (Place place; lines >> name >> place.x >> place.y >> place.w >> place.h;)
    if (name == object) return place;
  return {};
}

// The drawing itself is written last, so then all of it is there. An older one shows what was there before.
bool IsBaked(const std::string& drawing) {
  std::error_code none;
  auto written = [&](bool large) {
    return std::filesystem::last_write_time(BakedFile(Folder(large) + drawing + ".png"), none);
  };
  auto large = written(true);
  return !none && large >= written(false);  // `none` is that of the second
}
}  // namespace

std::string DrawingOf(const Picture& picture) {
  std::string name = picture.path.starts_with(ASSETS) ? picture.path.substr(ASSETS.size()) : "";
  auto is_drawing = [](const std::string& name) {
    return !name.empty() && std::filesystem::exists(BakedFile("art/" + name + "/pos.tsv"));
  };
  if (is_drawing(name)) return name;
  name = name.substr(0, std::min(name.size(), name.rfind('/')));
  return is_drawing(name) ? name : "";
}

bool ShowPicturesAt(double scale, double on_whole_screen) {
  std::lock_guard lock(one_at_a_time);
  int wanted = scale > 1 ? std::min(WIDEST, int(std::lround(USUAL_WIDTH * std::max(scale, on_whole_screen)))) : 0;
  if (wanted == width) return false;
  width = wanted;
  is_large.clear();
  return true;
}

void AskBakerForLarge() {
  std::error_code no_matter;
  if (width > 0) std::filesystem::create_directory(BakedFile(Folder(true)), no_matter);
}

double LargeScale() { return width > 0 ? width / USUAL_WIDTH : 1; }

std::optional<LargePicture> LargeOf(const Picture& picture) {
  std::lock_guard lock(one_at_a_time);
  if (width == 0) return {};
  std::string drawing = DrawingOf(picture);
  if (drawing.empty()) return {};
  auto [decided, is_new] = is_large.emplace(drawing, false);
  if (is_new) decided->second = IsBaked(drawing);
  if (!decided->second) return {};
  std::string name = picture.path.substr(ASSETS.size()),
              object = name == drawing ? "-" : name.substr(drawing.size() + 1);
  auto usual = PlaceOf(drawing, object, false), large = PlaceOf(drawing, object, true);
  if (!usual || !large) return {};
  double zoom = LargeScale();
  return LargePicture{BakedFile(Folder(true) + name + ".png"),
                      {float((usual->Left() - large->Left()) * zoom), float((usual->Top() - large->Top()) * zoom),
                       float(usual->w * zoom), float(usual->h * zoom)}};
}

std::set<std::string> DrawingsNowLarge(const std::vector<Picture*>& pictures) {
  std::lock_guard lock(one_at_a_time);
  std::set<std::string> now;
  if (width == 0) return now;
  for (Picture* picture : pictures)
    if (std::string drawing = DrawingOf(*picture); !drawing.empty() && !is_large[drawing] && IsBaked(drawing))
      is_large[drawing] = true, now.insert(drawing);
  return now;
}
