// Reads XML files whose faults stop the start.
#include "platform/data/source_file.hpp"

#include <algorithm>
#include <sstream>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/data/spelling.hpp"

SourceFile::SourceFile(const std::string& path) : path_(path), text_(ReadFile(path)) {
  if (text_.empty()) StopWithFault(path + ": the file is missing or empty");
  auto result = document_.load_string(text_.c_str());
  if (!result) Fault(result.offset, std::string(result.description()) + "; mend the XML there");
}

void SourceFile::Fault(const pugi::xml_node& at, const std::string& what) const { Fault(at.offset_debug(), what); }

void SourceFile::Fault(ptrdiff_t offset, const std::string& what) const {
  auto before = text_.substr(0, static_cast<size_t>(offset));
  StopWithFault(path_ + ":" + std::to_string(1 + std::ranges::count(before, '\n')) + ": " + what);
}

void SourceFile::FaultWhatNobodyReads(const pugi::xml_node& node) const {
  auto& known = words_.at(node.name());
  auto look = [&](const pugi::xml_node& at, const std::string& word) {
    if (known.contains(word)) return;
    std::string nearest(NearestName(word, {known.begin(), known.end()}));
    Fault(at, "there is no '" + word + "' here; the nearest is '" + nearest + "'");
  };
  for (auto& attribute : node.attributes()) look(node, attribute.name());
  for (auto& child : node.children()) {
    if (child.type() != pugi::node_element) continue;
    look(child, "<" + std::string(child.name()) + ">");
    FaultWhatNobodyReads(child);
  }
}

pugi::xml_attribute Element::Attribute(const char* name) const {
  words_->insert(name);
  return node_.attribute(name);
}

double Element::Number(const char* name, double fallback) const {
  auto attribute = Attribute(name);
  if (!attribute) return fallback;
  char* end = nullptr;
  double number = std::strtod(attribute.value(), &end);
  if (end == attribute.value() || *end) Fault(std::string(name) + "=\"" + attribute.value() + "\" should be a number");
  return number;
}

std::vector<double> Element::Numbers(const char* name) const {
  std::istringstream words(Text(name));
  std::vector<double> numbers;
  for (double number; words >> number;) numbers.push_back(number);
  if (!words.eof()) Fault(std::string(name) + "=\"" + words.str() + "\" should be numbers");
  return numbers;
}

std::vector<Element> Element::Children(const char* name) const {
  words_->insert("<" + std::string(name) + ">");
  std::vector<Element> children;
  for (auto& child : node_.children(name)) children.push_back({*file_, child});
  return children;
}
