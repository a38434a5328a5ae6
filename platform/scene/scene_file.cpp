// Reads scene files: objects, their properties, templates for what repeats, and places taken from the drawing.
#include "platform/scene/scene_file.hpp"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <sstream>

#include "platform/data/paths.hpp"
#include "platform/run/fault.hpp"
#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/time/timeline.hpp"

namespace {
constexpr std::string_view KINDS[] = {"obj", "spr", "anim", "vid", "txt", "ted", "grd", "pfx", "timer"};
constexpr std::string_view SHARED_TEMPLATES = "shared/elements.xml";

struct Template {
  pugi::xml_node node;
  std::string file;
};
struct SourceFile {
  std::string name, text;
  pugi::xml_document document;
  size_t Line(ptrdiff_t offset) const {
    return 1 + static_cast<size_t>(std::count(text.begin(), text.begin() + std::min<ptrdiff_t>(offset, text.size()), '\n'));
  }
};

std::unique_ptr<SourceFile> Open(const std::string& name) {
  auto file = std::make_unique<SourceFile>();
  file->name = name;
  file->text = ReadFile(name);
  if (file->text.empty()) StopWithFault(name + ": the scene file is missing or empty");
  auto result = file->document.load_string(file->text.c_str());
  if (!result) StopWithFault(name + ":" + std::to_string(file->Line(result.offset)) + ": " + result.description() + "; mend the XML there");
  return file;
}

class Loader {
 public:
  Loader(const std::string& file, std::string_view folder) : source_(Open(file)), folder_(folder) {
    static const std::unique_ptr<SourceFile> SHARED = Open(RootFile(SHARED_TEMPLATES));
    ReadTemplates(*SHARED);
    ReadTemplates(*source_);
  }

  void Load() {
    auto root = source_->document.document_element();
    if (std::string_view(root.name()) != "scene") return Build(root, nullptr, {});
    for (auto& node : root.children())
      if (std::string_view(node.name()) != "define") Build(node, nullptr, {});
  }

 private:
  using Values = std::map<std::string, std::string, std::less<>>;

  void ReadTemplates(const SourceFile& file) {
    for (auto& define : file.document.document_element().children("define"))
      templates_[define.attribute("element").as_string()] = {define, file.name};
  }

  [[noreturn]] void Fault(const pugi::xml_node& node, const std::string& what) {
    StopWithFault(source_->name + ":" + std::to_string(source_->Line(node.offset_debug())) + ": " + what);
  }

  // Where the drawing's origin lies in the parent's coordinates.
  void Build(const pugi::xml_node& node, Object* parent, Point drawn) {
    if (node.type() != pugi::node_element) return;
    std::string_view element = node.name();
    if (auto found = templates_.find(element); found != templates_.end()) return Expand(found->second.node, node, parent, drawn);
    auto kind = std::find(std::begin(KINDS), std::end(KINDS), element);
    if (kind == std::end(KINDS)) {
      std::vector<std::string_view> known(std::begin(KINDS), std::end(KINDS));
      for (auto& [name, unused] : templates_) known.push_back(name);
      Fault(node, "there is no element <" + std::string(element) + ">; the nearest is <" + std::string(NearestName(element, known)) + ">");
    }
    std::string_view name = node.attribute("name").as_string();
    if (name.empty()) Fault(node, "an object needs a name; give it name=\"...\"");
    Object& object = CreateObject(static_cast<Kind>(kind - std::begin(KINDS)), name);
    Props set;
    bool placed = ReadAttributes(node, object, set);
    TakeFromDrawing(object, set, placed, drawn);
    object.properties.pos_z = set.pos_z.value_or(0);
    AttachObject(object, parent);
    Apply(object, set);
    for (auto& child : node.children())
      if (std::string_view(child.name()) != "point") Build(child, &object, {drawn.x + object.properties.pos_x, drawn.y + object.properties.pos_y});
    if (object.kind == Kind::grd) ReadPoints(node, object);
  }

  // A picture without `res` is the baked one of its own name, and stands where it was drawn.
  void TakeFromDrawing(Object& object, Props& set, bool placed, Point drawn) {
    auto& p = object.properties;
    if ((object.kind == Kind::anim || object.kind == Kind::vid) && p.res.empty()) {
      p.res = "assets/" + std::string(folder_) + "/" + object.name;
      set.res = p.res;
    }
    if (object.kind != Kind::spr || !p.res.empty()) return;
    const Baked* baked = FindBaked(folder_, object.name);
    p.res = baked ? baked->path : "assets/" + std::string(folder_) + "/" + object.name;
    if (baked && !placed) {
      p.pos_x = baked->centre.x - drawn.x;
      p.pos_y = baked->centre.y - drawn.y;
    }
  }

  // Answers whether the file places the object itself.
  bool ReadAttributes(const pugi::xml_node& node, Object& object, Props& set) {
    bool placed = false;
    for (auto& attribute : node.attributes()) {
      std::string_view name = attribute.name(), text = attribute.value();
      if (name == "name") continue;
      if (name == "area") {
        ReadArea(node, object, text);
      } else if (name == "at") {
        std::istringstream(std::string(text)) >> object.properties.pos_x >> object.properties.pos_y;
        placed = true;
      } else {
        ReadProperty(node, object, name, text, set);
        placed |= name == "pos_x" || name == "pos_y";
      }
    }
    return placed;
  }

  void ReadArea(const pugi::xml_node& node, Object& object, std::string_view text) {
    auto& p = object.properties;
    if (!(std::istringstream(std::string(text)) >> p.inputrect_x >> p.inputrect_y >> p.inputrect_w >> p.inputrect_h))
      Fault(node, "area=\"" + std::string(text) + "\" should be four numbers: x y width height");
    p.inputrect_init = true;
  }

  void ReadProperty(const pugi::xml_node& node, Object& object, std::string_view name, std::string_view text, Props& set) {
    if (name == "user_data") {
      object.properties.user_data = text;
      return;
    }
    const PropertyInfo* info = FindProperty(name);
    if (!info) Fault(node, "there is no property '" + std::string(name) + "'; the nearest is '" + std::string(NearestProperty(name)) + "'");
    auto& p = object.properties;
    if (auto* number = std::get_if<double Properties::*>(&info->member)) {
      std::string digits(text);
      char* end = nullptr;
      p.*(*number) = std::strtod(digits.c_str(), &end);
      if (text.empty() || *end) Fault(node, std::string(name) + "=\"" + std::string(text) + "\" should be a number");
    } else if (auto* on = std::get_if<bool Properties::*>(&info->member)) {
      p.*(*on) = text != "0" && text != "false";
    } else if (auto* words = std::get_if<std::string Properties::*>(&info->member)) {
      p.*(*words) = text;
    } else {
      std::string fault;
      p.*std::get<Handler Properties::*>(info->member) = CompileHandler(text, fault);
      if (!fault.empty()) Fault(node, fault);
    }
    if (name == "pos_z") set.pos_z = p.pos_z;
    if (name == "active") set.active = p.active;
    if (name == "frame") set.frame = p.frame;
    if (name == "time") set.time = p.time;
    if (name == "playing") set.playing = p.playing;
    if (name == "animfunc") set.animfunc = p.animfunc;
  }

  // Clips and timers begin, and inactive things stand still, once the object hangs in its place.
  void Apply(Object& object, const Props& set) {
    if (set.active) FreezeIfNeeded(object);
    if (object.kind == Kind::timer || ((object.kind == Kind::anim || object.kind == Kind::vid) && (set.playing || set.frame)))
      MediaChanged(object, set);
  }

  // The points as the file lays them say which part of the picture goes where; moving them later bends it.
  void ReadPoints(const pugi::xml_node& node, Object& grid) {
    auto& p = grid.properties;
    int cols = std::max(2, static_cast<int>(p.cols)), rows = std::max(2, static_cast<int>(p.rows));
    Size size = PictureOf(grid) ? grid.picture->size : Size{64, 64};
    grid.grid.clear();
    for (auto& point : node.children("point")) grid.grid.push_back({point.attribute("x").as_double(), point.attribute("y").as_double()});
    if (grid.grid.empty()) {
      for (int i = 0; i < cols * rows; ++i)
        grid.grid.push_back({size.w * (i % cols / (cols - 1.0) - 0.5), size.h * (i / cols / (rows - 1.0) - 0.5)});
    }
    if (grid.grid.size() != static_cast<size_t>(cols * rows))
      Fault(node, "a grid of " + std::to_string(cols) + " by " + std::to_string(rows) + " needs as many points, or none");
    grid.spread.clear();
    for (auto& point : grid.grid) grid.spread.push_back({0.5 + point.x / size.w, 0.5 + point.y / size.h});
  }

  // Fills {x} from the attributes of the use, else from the template's defaults; what no {...} asks for goes to the
  // template's first object, as do the children of the use.
  void Expand(const pugi::xml_node& define, const pugi::xml_node& use, Object* parent, Point drawn) {
    Values values;
    for (auto& attribute : define.attributes())
      if (std::string_view(attribute.name()) != "element") values[attribute.name()] = attribute.value();
    for (auto& attribute : use.attributes()) values[attribute.name()] = attribute.value();
    std::string asked;
    auto document = std::make_unique<pugi::xml_document>();
    for (auto& child : define.children()) Fill(document->append_copy(child), values, asked, use);
    auto first = document->document_element();
    for (auto& attribute : use.attributes())
      if (asked.find("{" + std::string(attribute.name()) + "}") == std::string::npos) {
        first.remove_attribute(attribute.name());
        first.append_attribute(attribute.name()) = attribute.value();
      }
    for (auto& child : use.children()) first.append_copy(child);
    for (auto& child : document->children()) Build(child, parent, drawn);
  }

  void Fill(pugi::xml_node node, const Values& values, std::string& asked, const pugi::xml_node& use) {
    for (auto attribute = node.first_attribute(); attribute;) {
      auto next = attribute.next_attribute();
      std::string text = attribute.value();
      for (size_t from = text.find('{'); from != std::string::npos; from = text.find('{', from)) {
        size_t to = text.find('}', from);
        if (to == std::string::npos) break;
        std::string name = text.substr(from + 1, to - from - 1);
        auto found = values.find(name);
        bool is_name = !name.empty() && std::all_of(name.begin(), name.end(), [](unsigned char c) { return std::isalpha(c) || c == '_'; });
        if (!is_name) {  // a list in a handler text
          ++from;
          continue;
        }
        if (found == values.end()) Fault(use, "<" + std::string(use.name()) + "> needs " + name + "=\"...\"");
        asked += "{" + name + "}";
        text.replace(from, to - from + 1, found->second);
        from += found->second.size();
      }
      attribute.set_value(text.c_str());
      attribute = next;
    }
    for (auto child : node.children())
      if (child.type() == pugi::node_element) Fill(child, values, asked, use);
  }

  std::unique_ptr<SourceFile> source_;
  std::string_view folder_;
  std::map<std::string, Template, std::less<>> templates_;
};
}  // namespace

void LoadSceneFile(const std::string& file, std::string_view folder) { Loader(file, folder).Load(); }
