// Reads XML files whose faults stop the start.
#include "platform/data/source_file.hpp"

#include <algorithm>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"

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
