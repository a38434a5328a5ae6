// Values as JSON, and JSON files in the data folder that can't be lost: each is written beside the old one and then
// renamed, the one before it is kept, and a damaged file is set aside, never overwritten.
#pragma once
#include <string>

#include "platform/data/value.hpp"

std::string JsonText(const Value& value);

struct JsonFile {
  Value value;           // absent when neither the newest nor the one before it can be read
  bool damaged = false;  // one of them was there, and had to be set aside
};
// By name without ending: "settings". A file is damaged too when the record or list that it is there for is missing.
JsonFile ReadJsonFile(const std::string& name, std::string_view there_for = "");
bool WriteJsonFile(const std::string& name, const Value& value);
// A busy disk takes many frames to promise that a file is safe. Where that is allowed, this one is written beside them;
// whatever is done with files next waits for it.
bool WriteJsonFileSoon(const std::string& name, const Value& value);
std::string WriteFault();  // why the last one that came to its end couldn't be written; "" when it could
void AllowWritingBesideFrames(bool allowed);  // waits too
void DeleteJsonFile(const std::string& name);
bool JsonFileExists(const std::string& name);
