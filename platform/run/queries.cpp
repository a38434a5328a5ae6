// The questions that the engine itself answers, and those that the game adds.
#include "platform/run/queries.hpp"

#include <charconv>
#include <map>

#include "platform/data/json_file.hpp"
#include "platform/data/message.hpp"
#include "platform/data/storage.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/scene/missing.hpp"
#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"

namespace {
using Reply = std::function<std::string(std::string_view words)>;
std::map<std::string, Reply, std::less<>>& Queries() {
  static std::map<std::string, Reply, std::less<>> queries;
  return queries;
}

std::string TruthText(bool value) { return value ? "true" : "false"; }
std::string ValueText(const Value& value) {
  return value.Absent() ? "absent" : value.IsText() ? value.Text() : JsonText(value);
}

// Properties that are read only, or no plain value.
std::optional<std::string> SpecialProperty(Object& object, std::string_view property) {
  if (property == "name") return object.name;
  if (property == "draw_width") return NumberText(NaturalSize(object).w);
  if (property == "draw_height") return NumberText(NaturalSize(object).h);
  if (property == "realdrag") return TruthText(DraggedObject() == object.name && DragIsReal());
  if (property == "user_data") return ValueText(object.properties.user_data);
  return {};
}

struct PropertyText {
  const Properties& p;
  std::string operator()(double Properties::*member) const { return NumberText(p.*member); }
  std::string operator()(bool Properties::*member) const { return TruthText(p.*member); }
  std::string operator()(std::string Properties::*member) const { return p.*member; }
  std::string operator()(Handler Properties::*member) const { return p.*member ? "handler" : ""; }
};

const Query get("get", [](std::string_view path) -> std::string {
  size_t dot = path.rfind('.');
  if (dot == std::string_view::npos) throw Failure{"get NAME.PROPERTY"};
  std::string_view property = path.substr(dot + 1);
  Object* object = FindQuietly(path.substr(0, dot));
  if (!object) return "absent";
  if (auto special = SpecialProperty(*object, property)) return *special;
  if (auto* info = FindProperty(property)) return std::visit(PropertyText{Get(object->name)}, info->member);
  throw Failure{"no property " + std::string(property) + "; the nearest is " + std::string(NearestProperty(property))};
});

const Query exists("exists", [](std::string_view name) { return TruthText(Exists(name)); });

const Value& Field(const Value& tree, std::string_view name) {
  size_t index = 0;
  auto [end, fault] = std::from_chars(name.data(), name.data() + name.size(), index);
  bool is_index = fault == std::errc() && end == name.data() + name.size();
  return tree.IsList() ? tree.At(is_index ? index : tree.Size()) : tree[name];
}

const Query root("root", [](std::string_view path) -> std::string {
  const Value* value = &std::as_const(Root());
  while (!path.empty()) {
    size_t dot = std::min(path.find('.'), path.size());
    value = &Field(*value, path.substr(0, dot));
    path.remove_prefix(std::min(dot + 1, path.size()));
  }
  return value->Absent() ? "absent" : JsonText(*value);
});

const Query missing("missing", [](std::string_view) {
  std::string all;
  for (auto& name : MissingNames()) all += (all.empty() ? "" : " ") + name;
  return all;
});

const Query subscriptions("subscriptions", [](std::string_view) { return std::to_string(CountSubscriptions()); });
}  // namespace

Query::Query(std::string_view name, Reply reply) { Queries()[std::string(name)] = std::move(reply); }

std::optional<std::string> Ask(std::string_view line) {
  size_t blank = std::min(line.find(' '), line.size());
  auto query = Queries().find(line.substr(0, blank));
  if (query == Queries().end()) return {};
  std::string answer = query->second(line.substr(std::min(blank + 1, line.size())));
  for (size_t at = 0; (at = answer.find('\n', at)) != std::string::npos; at += 2) answer.replace(at, 1, "\\n");
  return answer;
}
