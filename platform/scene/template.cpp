// Fills in the elements that stand for a group of objects.
#include "platform/scene/template.hpp"

#include <algorithm>
#include <cctype>
#include <set>

namespace {
using Values = std::map<std::string, std::string, std::less<>>;

bool IsName(std::string_view text) {
  return !text.empty() &&
         std::all_of(text.begin(), text.end(), [](unsigned char c) { return std::isalpha(c) || c == '_'; });
}

class Filler {
 public:
  explicit Filler(Values values) : values_(std::move(values)) {}

  void Fill(pugi::xml_node node) {
    for (auto attribute : node.attributes()) attribute.set_value(Filled(attribute.value()).c_str());
    for (auto child : node.children())
      if (child.type() == pugi::node_element) Fill(child);
  }

  std::set<std::string, std::less<>> asked;
  std::string missing;

 private:
  std::string Filled(std::string text) {
    for (size_t from = 0; (from = text.find('{', from)) != std::string::npos;) {
      size_t to = std::min(text.find('}', from), text.size());
      std::string name = text.substr(from + 1, to - from - 1);
      auto value = values_.find(name);
      if (!IsName(name)) {  // a list in a handler text
        ++from;
        continue;
      }
      if (value == values_.end()) {
        missing = name;
        return text;
      }
      asked.insert(name);
      text.replace(from, to - from + 1, value->second);
      from += value->second.size();
    }
    return text;
  }

  Values values_;
};
}  // namespace

void Templates::Read(const pugi::xml_document& file) {
  for (auto& define : file.document_element().children("define"))
    defines_[define.attribute("element").as_string()] = define;
}

std::vector<std::string_view> Templates::Elements() const {
  std::vector<std::string_view> names;
  for (auto& [name, define] : defines_) names.push_back(name);
  return names;
}

std::unique_ptr<pugi::xml_document> Templates::Expand(const pugi::xml_node& use, std::string& fault) const {
  const pugi::xml_node& define = defines_.find(std::string_view(use.name()))->second;
  Values values;
  for (auto& attribute : define.attributes()) values[attribute.name()] = attribute.value();
  values.erase("element");
  for (auto& attribute : use.attributes()) values[attribute.name()] = attribute.value();
  Filler filler(std::move(values));
  auto group = std::make_unique<pugi::xml_document>();
  for (auto& child : define.children()) filler.Fill(group->append_copy(child));
  if (!filler.missing.empty()) {
    fault = "<" + std::string(use.name()) + "> needs " + filler.missing + "=\"...\"";
    return nullptr;
  }
  auto first = group->document_element();
  for (auto& attribute : use.attributes())
    if (!filler.asked.contains(std::string_view(attribute.name()))) {
      first.remove_attribute(attribute.name());
      first.append_attribute(attribute.name()) = attribute.value();
    }
  for (auto& child : use.children()) first.append_copy(child);
  return group;
}
