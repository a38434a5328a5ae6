// Object names: a type prefix, an underscore and the name proper (rm_shore, zz_drownedchest_2).
#pragma once
#include <string>
#include <string_view>

std::string GetObjectName(std::string_view name);    // "shore"; "" without an underscore
std::string GetObjectPrefix(std::string_view name);  // "rm"
