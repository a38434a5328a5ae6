// Inside scene files: an element that stands for a group of objects.
//   <define element="gate_zone" frame="over_frame"> <spr name="gzz_{to}" .../> </define>
// {to} is filled from the attribute `to` of the use, else from the define's own.
#pragma once
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

class Templates {
 public:
  void Read(const pugi::xml_document& file);  // its defines; they must stay as long as this
  bool Has(std::string_view element) const { return defines_.contains(element); }
  std::vector<std::string_view> Elements() const;

  // The group for one use. Attributes that no {...} asks for go to its first object, as do the children of the use.
  // On a fault the answer is empty, and `fault` says what is wrong.
  std::unique_ptr<pugi::xml_document> Expand(const pugi::xml_node& use, std::string& fault) const;

 private:
  std::map<std::string, pugi::xml_node, std::less<>> defines_;
};
