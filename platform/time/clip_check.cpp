// What may stand in an animation file or a film. They are read when they are shown, but looked through at the start:
// a fault must not end the game in the middle of a chapter.
#include "platform/time/clip_check.hpp"

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <sstream>
#include <vector>

#include "platform/data/paths.hpp"
#include "platform/data/source_file.hpp"
#include "platform/data/spelling.hpp"

namespace {
using Words = std::vector<std::string_view>;

struct Element {
  std::string_view name;
  Words within, numbers, words;
};
const Words POSE{"x", "y", "dx", "dy", "ang", "s", "sx", "sy", "alp", "pose"};

Words With(Words more) {
  more.insert(more.end(), POSE.begin(), POSE.end());
  return more;
}

const std::vector<Element> ELEMENTS{
    {"anims", {"anim"}, {}, {}},
    {"anim", {"clip"}, {"x", "y"}, {"name"}},
    {"clip", {"track"}, {"frames", "fps", "loop"}, {"name"}},
    {"track", {"key"}, POSE, {"name", "res"}},
    {"key", {}, With({"at", "ease"}), {}},
    {"films", {"film"}, {}, {}},
    {"film", {"shot", "sub"}, {"w", "h", "scale"}, {"name", "cuts"}},
    {"shot", {"key"}, With({"from", "to", "blinks", "flickers", "steps", "beats", "runs"}), {"res", "on", "speaks"}},
    {"sub", {}, {"at", "for"}, {"id"}},
};

bool Has(const Words& known, std::string_view name) { return std::ranges::find(known, name) != known.end(); }

bool IsNumber(const std::string& text) {
  char* end = nullptr;
  std::strtod(text.c_str(), &end);
  return !text.empty() && !*end;
}

// Lips move from one time to the next, and whatever is carried must end on something that stands by itself.
void CheckShot(const SourceFile& file, const pugi::xml_node& shot) {
  std::istringstream words(shot.attribute("speaks").as_string());
  std::vector<std::string> times(std::istream_iterator<std::string>(words), {});
  if (times.size() % 2 || !std::ranges::all_of(times, IsNumber))
    file.Fault(shot, "speaks=\"" + words.str() + "\" should be seconds, from and to in turn");
  auto carrier = shot;
  for (int carried = 0; auto on = carrier.attribute("on"); ++carried) {
    carrier = shot.parent().find_child([&](const pugi::xml_node& other) {
      return std::string_view(other.attribute("res").value()) == on.value() &&
             other.attribute("from").as_double() == shot.attribute("from").as_double();
    });
    if (!carrier) file.Fault(shot, std::string("there is no ") + on.value() + " in this shot to be on");
    if (carried > 9) file.Fault(shot, std::string(on.value()) + " is carried by itself");
  }
}

void CheckCuts(const SourceFile& file, const pugi::xml_node& film) {
  std::istringstream cuts(film.attribute("cuts").as_string());
  for (std::string cut; cuts >> cut;)
    if (!film.find_child([&](const pugi::xml_node& shot) { return shot.attribute("from").value() == cut; }))
      file.Fault(film, "cuts=\"" + cuts.str() + "\": no shot begins at " + cut);
}

void Check(const SourceFile& file, const pugi::xml_node& node, const Words& expected) {
  if (node.type() != pugi::node_element) return;
  std::string name = node.name();
  if (!Has(expected, name))
    file.Fault(node,
               "there is no <" + name + "> here; the nearest is <" + std::string(NearestName(name, expected)) + ">");
  auto& element = *std::ranges::find(ELEMENTS, name, &Element::name);
  for (auto& attribute : node.attributes()) {
    std::string wrong = attribute.name(), value = attribute.value();
    if (Has(element.words, wrong)) continue;
    if (!Has(element.numbers, wrong)) {
      Words known = element.numbers;
      known.insert(known.end(), element.words.begin(), element.words.end());
      file.Fault(node, "<" + name + "> has no '" + wrong + "'; the nearest is '" +
                           std::string(NearestName(wrong, known)) + "'");
    }
    if (!IsNumber(value)) file.Fault(node, wrong + "=\"" + value + "\" should be a number");
  }
  if (name == "film") CheckCuts(file, node);
  if (name == "shot") CheckShot(file, node);
  for (auto& child : node.children()) Check(file, child, element.within);
}
}  // namespace

void CheckClipFile(const std::string& path) {
  SourceFile file(path);
  bool film = path.ends_with(".film");
  Check(file, file.Document().document_element(), film ? Words{"film", "films"} : Words{"anim", "anims"});
}

void CheckClipFiles() {
  for (auto folder : {"shared", "interface", "levels"})
    for (auto& entry : std::filesystem::recursive_directory_iterator(RootFile(folder)))
      if (auto ending = entry.path().extension(); ending == ".anim" || ending == ".film") CheckClipFile(entry.path());
}
