// An XML file as a free tree, for documents that the game reads as they are.
#pragma once
#include <string_view>

#include "platform/data/value.hpp"

// "assets/interface/x/guide" reads guide.xml. An element is a record: its attributes, its words as "text", and under
// each element name below it the list of those. Absent when there is no such file, or none that can be read.
Value ReadXml(std::string_view path);
