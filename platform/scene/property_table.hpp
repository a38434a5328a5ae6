// Properties by name, for scene files, the headless run and copies.
#pragma once
#include <string_view>
#include <variant>

#include "platform/scene/properties.hpp"

struct PropertyInfo {
  std::string_view name;
  std::variant<double Properties::*, bool Properties::*, std::string Properties::*, Handler Properties::*> member;
};
const PropertyInfo* FindProperty(std::string_view name);  // nullptr for an unknown one
std::string_view NearestProperty(std::string_view name);
double& NumberOf(Properties& properties, Key key);  // of a single number, not of pos_xy and its like
