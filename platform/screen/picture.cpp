// Finds pictures by their paths, and what the baker says of them.
#include "platform/screen/picture.hpp"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <unordered_map>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/screen/image.hpp"

namespace {
constexpr Size MISSING_SIZE{64, 64};

// The width and height stand at fixed places in the head of a PNG.
Size ReadSize(const std::string& file) {
  unsigned char head[24] = {};
  std::ifstream(file, std::ios::binary).read(reinterpret_cast<char*>(head), sizeof head);
  auto number = [&](int at) { return double(head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]); };
  return {number(16), number(20)};
}

// What the baker has made so far. It goes on while one plays the first time, so a missing name is worth a second look.
class Index {
 public:
  const Baked* Find(const std::string& place) {
    auto found = by_place_.find(place);
    if (found == by_place_.end() && HasGrown()) {
      Read();
      found = by_place_.find(place);
    }
    return found == by_place_.end() ? nullptr : &found->second;
  }

 private:
  bool HasGrown() {
    std::error_code fault;
    auto size = std::filesystem::file_size(file_, fault);
    return !fault && std::exchange(size_, size) != size;
  }

  // Lines of picture, object (- for the whole picture), centre and size.
  void Read() {
    std::istringstream lines(ReadFile(file_));
    std::string picture, object;
    for (Baked baked; lines >> picture >> object >> baked.centre.x >> baked.centre.y >> baked.size.w >> baked.size.h;) {
      bool whole = object == "-";
      size_t slash = picture.rfind('/') + 1;
      baked.path = "assets/" + picture + (whole ? "" : "/" + object);
      // A thing of the room may show in the background of a second close-up. Its own has the larger picture of it.
      Baked& known = by_place_[picture.substr(0, slash) + (whole ? picture.substr(slash) : object)];
      if (known.path == baked.path || known.size.w * known.size.h <= baked.size.w * baked.size.h) known = baked;
    }
  }

  std::string file_ = BakedFile("art/index.tsv");
  uintmax_t size_ = 0;
  std::unordered_map<std::string, Baked> by_place_;  // "levels/level1/rm_shore/spr_shore_boards"
};
}  // namespace

Picture* FindPicture(std::string_view path) {
  static auto& pictures = *new std::unordered_map<std::string, std::unique_ptr<Picture>>;  // outlives every window
  if (path.empty()) return nullptr;
  auto& picture = pictures[std::string(path)];
  if (picture) return picture.get();
  picture = std::make_unique<Picture>();
  picture->path = path;
  if (!FindAgain(*picture)) Log("no picture " + picture->path);
  return picture.get();
}

bool FindAgain(Picture& picture) {
  picture.file = FindFile(picture.path, ".png");
  picture.missing = picture.file.empty();
  picture.size = picture.missing ? MISSING_SIZE : ReadSize(picture.file);
  picture.solid.reset();
  return !picture.missing;
}

bool PictureCovers(Picture& picture, double x, double y) {
  if (x < 0 || y < 0 || x >= picture.size.w || y >= picture.size.h) return false;
  if (!picture.solid) ReadSolid(picture);
  size_t at = static_cast<size_t>(y) * static_cast<size_t>(picture.size.w) + static_cast<size_t>(x);
  return at >= picture.solid->size() || (*picture.solid)[at];
}

const Baked* FindBaked(std::string_view folder, std::string_view name) {
  static Index index;
  return index.Find(std::string(folder) + "/" + std::string(name));
}

bool PictureExists(std::string_view path) { return !FindFile(path, ".png").empty(); }
