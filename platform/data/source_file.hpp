// Inside the engine: an XML file of the game's own data. A fault in it stops the start with file, line and remedy.
#pragma once
#include <map>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <vector>

class SourceFile {
 public:
  explicit SourceFile(const std::string& path);
  const pugi::xml_document& Document() const { return document_; }
  [[noreturn]] void Fault(const pugi::xml_node& at, const std::string& what) const;
  [[noreturn]] void Fault(ptrdiff_t offset, const std::string& what) const;
  void FaultWhatNobodyReads() const { FaultWhatNobodyReads(document_); }  // once its elements are read

 private:
  friend class Element;
  using Words = std::set<std::string>;  // "res", "<key>"
  void FaultWhatNobodyReads(const pugi::xml_node& node) const;

  std::string path_, text_;
  pugi::xml_document document_;
  std::map<std::string, Words> words_;  // that were asked for, by the element they may stand in
};

// An element whose reader needs no list of known words: what it asks for is noted.
class Element {
 public:
  explicit Element(SourceFile& file) : Element(file, file.document_) {}
  bool Has(const char* name) const { return bool(Attribute(name)); }
  std::string Text(const char* name) const { return Attribute(name).value(); }
  double Number(const char* name, double fallback = 0) const;
  std::vector<double> Numbers(const char* name) const;  // "4.4 8.4"
  std::vector<Element> Children(const char* name) const;
  [[noreturn]] void Fault(const std::string& what) const { file_->Fault(node_, what); }

 private:
  Element(SourceFile& file, const pugi::xml_node& node)
      : file_(&file), node_(node), words_(&file.words_[node.name()]) {}
  pugi::xml_attribute Attribute(const char* name) const;

  SourceFile* file_;
  pugi::xml_node node_;
  SourceFile::Words* words_;
};
