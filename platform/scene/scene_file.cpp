// Reads scene files: objects, their properties, templates for what repeats, and places taken from the drawing.
#include "platform/scene/scene_file.hpp"

#include <algorithm>
#include <filesystem>
#include <span>
#include <sstream>

#include "platform/data/paths.hpp"
#include "platform/data/source_file.hpp"
#include "platform/data/spelling.hpp"
#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/scene/template.hpp"
#include "platform/screen/baked.hpp"

namespace {
constexpr std::string_view KINDS[] = {"obj", "spr", "anim", "vid", "txt", "ted", "grd", "pfx", "timer"};
constexpr std::string_view MOTIONS[] = {"still", "sway", "drift", "lap", "flicker", "ripple", "motes"};
constexpr std::string_view EDGES[] = {"top", "bottom", "left", "right"};
constexpr std::string_view SHARED_TEMPLATES = "shared/elements.xml";
constexpr int MOST_TEMPLATES = 50;

std::pair<int, int> ColumnsAndRows(const Properties& grid) {
  return {std::max(2, static_cast<int>(grid.cols)), std::max(2, static_cast<int>(grid.rows))};
}

class Reader {
 public:
  Reader(const std::string& file, std::string_view folder) : source_(file), folder_(folder) {
    static const SourceFile SHARED(RootFile(SHARED_TEMPLATES));
    templates_.Read(SHARED.Document());
    templates_.Read(source_.Document());
  }

  std::vector<Blueprint> Read() {
    std::vector<Blueprint> read;
    auto scene = source_.Document().child("scene");
    for (auto& node : scene ? scene.children() : source_.Document().children())
      if (std::string_view(node.name()) != "define") Read(node, read);
    return read;
  }

 private:
  // What a template has made has no line of its own; the use in the file has.
  [[noreturn]] void Fault(const pugi::xml_node& node, const std::string& what) {
    source_.Fault(use_ ? use_ : node, (use_ ? "in <" + std::string(use_.name()) + ">: " : "") + what);
  }

  void Read(const pugi::xml_node& node, std::vector<Blueprint>& siblings) {
    if (node.type() != pugi::node_element) return;
    std::string_view element = node.name();
    if (templates_.Has(element)) return Expand(node, siblings);
    auto kind = std::find(std::begin(KINDS), std::end(KINDS), element);
    if (kind == std::end(KINDS)) {
      std::vector<std::string_view> known(std::begin(KINDS), std::end(KINDS));
      for (auto name : templates_.Elements()) known.push_back(name);
      Fault(node, "there is no element <" + std::string(element) + ">; the nearest is <" +
                      std::string(NearestName(element, known)) + ">");
    }
    Blueprint object{static_cast<Kind>(kind - std::begin(KINDS)), node.attribute("name").as_string(),
                     (use_ ? use_ : node).offset_debug()};
    if (object.name.empty()) Fault(node, "an object needs a name; give it name=\"...\"");
    ReadAttributes(node, object);
    ReadPicture(object);
    for (auto& child : node.children())
      if (std::string_view(child.name()) == "life") object.life = ReadLife(child);
      else if (std::string_view(child.name()) != "point") Read(child, object.children);
    if (object.kind == Kind::grd) ReadPoints(node, object);
    siblings.push_back(std::move(object));
  }

  // A picture whose `res` is not below assets/ is the baked one of that name, or of its own. One of another folder is
  // named /folder/name.
  void ReadPicture(Blueprint& object) {
    auto& p = object.properties;
    if ((object.kind == Kind::anim || object.kind == Kind::vid) && p.res.empty())
      p.res = "assets/" + std::string(folder_) + "/" + object.name;
    if (object.kind != Kind::spr || p.res.starts_with("assets/")) return;
    auto place = (std::filesystem::path(folder_) / (p.res.empty() ? object.name : p.res)).relative_path();
    object.drawing = place.string();
  }

  void ReadAttributes(const pugi::xml_node& node, Blueprint& object) {
    for (auto& attribute : node.attributes()) {
      std::string_view name = attribute.name(), text = attribute.value();
      if (name == "name") continue;
      auto& p = object.properties;
      if (name == "area") {
        ReadNumbers(node, attribute, "four numbers: x y width height",
                    {&p.inputrect_x, &p.inputrect_y, &p.inputrect_w, &p.inputrect_h});
        p.inputrect_init = true;
      } else if (name == "at") {
        ReadNumbers(node, attribute, "two numbers: x y", {&p.pos_x, &p.pos_y});
        object.placed = true;
      } else {
        ReadProperty(node, object, name, text);
        object.placed |= name == "pos_x" || name == "pos_y";
      }
    }
  }

  // So many and no more.
  void ReadNumbers(const pugi::xml_node& node, const pugi::xml_attribute& attribute, const char* wanted,
                   std::initializer_list<double*> numbers) {
    std::istringstream words(attribute.value());
    for (double* number : numbers) words >> *number;
    if (std::string more; !words || words >> more)
      Fault(node, std::string(attribute.name()) + "=\"" + attribute.value() + "\" should be " + wanted);
  }

  double ReadNumber(const pugi::xml_node& node, std::string_view name, std::string_view text) {
    std::string digits(text);
    char* end = nullptr;
    double number = std::strtod(digits.c_str(), &end);
    if (text.empty() || *end) Fault(node, std::string(name) + "=\"" + digits + "\" should be a number");
    return number;
  }

  void ReadProperty(const pugi::xml_node& node, Blueprint& object, std::string_view name, std::string_view text) {
    if (name == "user_data") {
      object.properties.user_data = text;
      return;
    }
    const PropertyInfo* info = FindProperty(name);
    if (!info)
      Fault(node, "there is no property '" + std::string(name) + "'; the nearest is '" +
                      std::string(NearestProperty(name)) + "'");
    auto& p = object.properties;
    if (auto* number = std::get_if<double Properties::*>(&info->member)) {
      p.*(*number) = ReadNumber(node, name, text);
    } else if (auto* on = std::get_if<bool Properties::*>(&info->member)) {
      p.*(*on) = text == "true" || (text != "false" && ReadNumber(node, name, text) != 0);
    } else if (auto* words = std::get_if<std::string Properties::*>(&info->member)) {
      p.*(*words) = text;
    } else {
      std::string fault;
      p.*std::get<Handler Properties::*>(info->member) = CompileHandler(text, fault);
      if (!fault.empty()) Fault(node, fault);
    }
  }

  Life ReadLife(const pugi::xml_node& node) {
    auto number = [&](const char* name) { return ReadNumber(node, name, node.attribute(name).as_string("0")); };
    Life life{static_cast<Life::Motion>(ReadChoice(node, "motion", MOTIONS)),
              static_cast<Life::Edge>(ReadChoice(node, "fixed", EDGES)),
              number("amount"),
              number("period"),
              number("phase"),
              number("waves"),
              number("fade"),
              number("count"),
              number("size"),
              number("spin"),
              {}};
    if (auto by = node.attribute("by")) ReadNumbers(node, by, "two numbers: x y", {&life.by.x, &life.by.y});
    if (life.period <= 0 || life.count < 0 || (life.motion == Life::ripple && life.size <= 0))
      Fault(node, "period, count and size should be above 0");
    return life;
  }

  // The number of the word; without one, the first.
  int ReadChoice(const pugi::xml_node& node, const char* name, std::span<const std::string_view> words) {
    std::string word = node.attribute(name).as_string(words[0].data());
    auto found = std::ranges::find(words, word);
    if (found == words.end())
      Fault(node, "there is no " + std::string(name) + "=\"" + word + "\"; the nearest is '" +
                      std::string(NearestName(word, {words.begin(), words.end()})) + "'");
    return static_cast<int>(found - words.begin());
  }

  void ReadPoints(const pugi::xml_node& node, Blueprint& grid) {
    for (auto& point : node.children("point"))
      grid.points.push_back({ReadNumber(point, "x", point.attribute("x").as_string("0")),
                             ReadNumber(point, "y", point.attribute("y").as_string("0"))});
    auto [cols, rows] = ColumnsAndRows(grid.properties);
    if (!grid.points.empty() && grid.points.size() != static_cast<size_t>(cols * rows))
      Fault(node,
            "a grid of " + std::to_string(cols) + " by " + std::to_string(rows) + " needs as many points, or none");
  }

  void Expand(const pugi::xml_node& use, std::vector<Blueprint>& siblings) {
    std::string fault;
    auto group = templates_.Expand(use, fault);
    if (!group) Fault(use, fault);
    if (depth_ == 0) use_ = use;
    if (++depth_ > MOST_TEMPLATES) Fault(use, "it contains itself without end");
    for (auto& child : group->children()) Read(child, siblings);
    if (--depth_ == 0) use_ = {};
  }

  SourceFile source_;
  std::string_view folder_;
  Templates templates_;
  pugi::xml_node use_;  // of the outermost template that is being built
  int depth_ = 0;       // of templates in templates
};

// A picture stands where it was drawn, unless the file places it.
void TakeFromDrawing(Object& object, const Blueprint& from, Point drawn) {
  auto& p = object.properties;
  const Baked* baked = FindBaked(from.drawing);
  p.res = baked ? baked->path : "assets/" + from.drawing;
  if (!baked || from.placed) return;
  p.pos_x = baked->centre.x - drawn.x;
  p.pos_y = baked->centre.y - drawn.y;
}

using Loading = std::shared_ptr<const std::string>;

// All files of a level share their names. Only the same file, loaded again, replaces its objects.
void CheckName(const Blueprint& from, const Loading& loading) {
  Object* other = FindQuietly(from.name);
  if (!other || !other->loading || (other->loading != loading && *other->loading == *loading)) return;
  SourceFile(*loading).Fault(
      from.offset, "there is another " + from.name + " in " + *other->loading + "; give one of them another name");
}

// `drawn` is where the drawing's origin lies in the parent's coordinates.
void Build(const Blueprint& from, Object* parent, Point drawn, const Loading& loading) {
  CheckName(from, loading);
  Object& object = CreateObject(from.kind, from.name);
  object.loading = loading;
  auto& p = object.properties = from.properties;
  object.life = from.life;
  if (!from.drawing.empty()) TakeFromDrawing(object, from, drawn);
  AttachObject(object, parent);
  // Clips and timers run once the object hangs in its place.
  if (p.playing || p.frame > 0 || p.time > 0) Changed(object, {.frame = p.frame, .playing = p.playing, .time = p.time});
  for (auto& child : from.children) Build(child, &object, {drawn.x + p.pos_x, drawn.y + p.pos_y}, loading);
  if (object.kind == Kind::grd) LayPoints(object, from.points);
}
}  // namespace

// The points as the file lays them say which part of the picture goes where; moving them later bends it.
void LayPoints(Object& grid, const std::vector<Point>& points) {
  Size size = PictureOf(grid) ? grid.picture->size : Size{64, 64};
  grid.grid = points;
  auto [cols, rows] = ColumnsAndRows(grid.properties);
  for (int i = 0; points.empty() && i < cols * rows; ++i)
    grid.grid.push_back({size.w * (i % cols / (cols - 1.0) - 0.5), size.h * (i / cols / (rows - 1.0) - 0.5)});
  auto on_picture = [](double at) { return std::clamp(0.5 + at, 0.0, 1.0); };  // beyond it others may lie
  grid.spread.clear();
  for (auto& point : grid.grid) grid.spread.push_back({on_picture(point.x / size.w), on_picture(point.y / size.h)});
}

SceneFile::SceneFile(const std::string& file, std::string_view folder)
    : file_(file), objects_(Reader(file, folder).Read()) {}

void SceneFile::Build() const {
  auto loading = std::make_shared<const std::string>(file_);
  for (auto& object : objects_) ::Build(object, nullptr, {}, loading);
}
