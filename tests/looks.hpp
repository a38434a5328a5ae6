// What the player can see and press below some objects, to compare a living scene with one rebuilt from its save.
#pragma once
#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "platform/scene/scene.hpp"

using Looks = std::map<std::string, std::string>;  // object -> "visible input 0.5"

inline void AddLooks(const std::string& object, Looks& looks) {
  if (!Exists(object) || Exists(object, Kind::pfx) || Exists(object, Kind::timer)) return;
  const Properties& p = Get(object);
  looks[object] = std::string(p.visible ? "visible" : "hidden") + (p.input ? " input " : " no input ") +
                  std::to_string(std::lround(p.alp * 100));
  for (auto& child : Children(object)) AddLooks(child, looks);
}
inline Looks LooksOf(const std::vector<std::string>& roots) {
  Looks looks;
  for (auto& root : roots) AddLooks(root, looks);
  return looks;
}

// "" when they agree; else a line for each object that doesn't.
inline std::string Differences(const Looks& live, const Looks& loaded) {
  std::string lines;
  auto look = [](const Looks& looks, const std::string& object) {
    return looks.contains(object) ? looks.at(object) : "gone";
  };
  Looks all = live;
  all.insert(loaded.begin(), loaded.end());
  for (auto& [object, unused] : all)
    if (look(live, object) != look(loaded, object))
      lines += object + ": live " + look(live, object) + ", loaded " + look(loaded, object) + "\n";
  return lines;
}
