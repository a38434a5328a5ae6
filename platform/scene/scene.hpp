// The scene: named objects in a tree. Objects are found by name when they are needed; a call that names a missing
// one does nothing.
#pragma once
#include <cmath>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/properties.hpp"

enum class Kind { obj, spr, anim, vid, txt, ted, grd, pfx, timer };

struct Point {
  double x = 0, y = 0;
  bool operator==(const Point&) const = default;
};
inline double Distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }
struct Size {
  double w = 0, h = 0;
  bool operator==(const Size&) const = default;
};
struct Rect {
  double x = 0, y = 0, w = 0, h = 0;
  bool Contains(Point p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
  bool operator==(const Rect&) const = default;
};

void Create(Kind kind, std::string_view name, std::string_view parent = "");
void Delete(std::string_view name);
void Delete(std::initializer_list<std::string_view> names);
void Attach(std::string_view child, std::string_view parent);
void AttachInPlace(std::string_view child, std::string_view parent);  // it stays where and as large as it is seen
void Detach(std::string_view name);
// The whole subtree; the suffix is added to every name in it.
void Copy(std::string_view name, std::string_view suffix, std::string_view parent = "");

void Set(std::string_view name, const Props& props);
void Set(std::initializer_list<std::string_view> names, const Props& props);
// The object's own properties as they are now; of a missing object the defaults.
const Properties& Get(std::string_view name);
// All of them, to be set on another object; empty when the object is missing.
Props GetAll(std::string_view name);

// Until the level ends, a name with this word in it ("_scr") also finds the object that is spelt without the word.
void AnswerToNamesWith(std::string_view word);
bool Exists(std::string_view name);
bool Exists(std::string_view name, Kind kind);
std::string Parent(std::string_view name);                 // "" when there is none
std::vector<std::string> Children(std::string_view name);  // in drawing order
bool IsBelow(std::string_view name, std::string_view holder);

Size DrawSize(std::string_view name);                             // natural size, without scale
Point PositionIn(std::string_view name, std::string_view other);  // the origin in another's coordinates, as seen
Point PositionIn(std::string_view name, Point at, std::string_view other);  // a point of its own coordinates
Point PositionOnField(std::string_view name);
void SetGridPoint(std::string_view grid, int index, double x, double y);

// Makes emitters start again, and shows their particles only inside another object's shape.
void RestartEmitter(std::string_view name);
void LimitEmitter(std::string_view name, std::string_view shape);
