// Turns an XML file into a tree of values.
#include "platform/data/xml.hpp"

#include <pugixml.hpp>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"

namespace {
Value Read(const pugi::xml_node& node) {
  Value element = Value::Record();
  for (auto& attribute : node.attributes()) element[attribute.name()] = attribute.value();
  if (*node.text().get()) element["text"] = node.text().get();
  for (auto& child : node.children())
    if (child.type() == pugi::node_element) element[child.name()].Push(Read(child));
  return element;
}
}  // namespace

Value ReadXml(std::string_view path) {
  std::string file = FindFile(path, ".xml");
  if (file.empty()) return {};
  pugi::xml_document document;
  auto result = document.load_file(file.c_str());
  if (result) return Read(document.document_element());
  Log(file + ": " + result.description());
  return {};
}
