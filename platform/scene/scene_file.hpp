// Scene files: XML in which an element is an object, its attributes are the object's properties and nesting is nesting.
#pragma once
#include <string>
#include <string_view>

// Creates the objects of a file, off screen. A fault stops the program with file, line and remedy.
void LoadSceneFile(const std::string& file, std::string_view folder);
