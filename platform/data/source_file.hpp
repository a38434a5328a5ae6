// Inside the engine: an XML file of the game's own data. A fault in it stops the start with file, line and remedy.
#pragma once
#include <pugixml.hpp>
#include <string>

class SourceFile {
 public:
  explicit SourceFile(const std::string& path);
  const pugi::xml_document& Document() const { return document_; }
  [[noreturn]] void Fault(const pugi::xml_node& at, const std::string& what) const;

 private:
  [[noreturn]] void Fault(ptrdiff_t offset, const std::string& what) const;

  std::string path_, text_;
  pugi::xml_document document_;
};
