// Scene files: XML in which an element is an object, its attributes are the object's properties and nesting is nesting.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/life.hpp"

// What a file says of an object and of all below it.
struct Blueprint {
  Kind kind;
  std::string name;
  ptrdiff_t offset;  // where in the file
  Properties properties{};
  Life life{};
  std::string drawing{};        // that its picture is taken from
  bool placed = false;          // by the file, and not by the drawing
  std::vector<Point> points{};  // of a grid
  std::vector<Blueprint> children{};
};

class SceneFile {
 public:
  SceneFile(const std::string& file, std::string_view folder);  // a fault stops the program with file, line and remedy
  void Build() const;                                           // creates its objects, off screen

 private:
  std::string file_;
  std::vector<Blueprint> objects_;
};
