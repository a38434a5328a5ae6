// What the player can see, press and carry, to compare a living scene with one rebuilt from its save.
#pragma once
#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <sstream>
#include <string>
#include <vector>

#include "platform/run/headless.hpp"
#include "platform/scene/scene.hpp"

using Looks = std::map<std::string, std::string>;  // object -> "visible input 0.5"

// Everything below it that takes a press or can be carried. It may still be covered.
inline std::vector<std::string> Pressable(const std::string& object) {
  const Properties& p = Get(object);
  if (!p.input || !(p.visible || p.inputhidden)) return {};
  std::vector<std::string> found;
  if (p.event_mdown || p.drag) found.push_back(object);
  for (auto& child : Children(object)) std::ranges::move(Pressable(child), std::back_inserter(found));
  return found;
}

// What a load need not bring back, by a part of its name.
inline bool LivesByItself(const std::string& object) {
  const std::string PARTS[] = {
      // effects, glows, shimmers, changing objects and the river
      "gfx_", "_focus", "_morph_item", "_add", "_replace", "_light_enter", "spr_swimin_",
      // the arrows of what scrolls
      "_arrow1", "_arrow2", "shopwindow_arrow",
      // the marks of a selection
      "carts_move_", "_mmg_arrow", "saloondoor_arrows", "_part_light", "_detail_light", "_tile_light", "_light_active",
      "obj_entrering_button", "_sign_light", "_mmg_button_light",
      // an open cover of the clock; a counter just lifted from the chest's ring; what an
      // eye of the lighthouse's lock looks at
      "spr_ofwatch_cover", "ofchest_ext_symbol", "oflighthouse_eye", "oflighthouse_tile",
      // a strike that the duel offers, a course that is pegged out, a stroke between the stars
      "_buttons_press", "_btn_win", "knight_blaze", "_queue_button", "entrance_star", "entrance_line", "entrance_point",
      "lighthouseentrance_mmg_back"};
  return Exists(object, Kind::pfx) || Exists(object, Kind::timer) || Exists(object + "_replace") ||
         std::any_of(std::begin(PARTS), std::end(PARTS),
                     [&](auto& part) { return object.find(part) != std::string::npos; });
}

// Of a zone that scrolls: which view is up is not saved either, nor whether the captain holds his medallion up or the
// star lock is looked at closely, nor which compartment of the clock is open. What lies in them is.
inline bool IsView(const std::string& object) {
  return object.starts_with("obj_") &&
         (object.ends_with("_back1") || object.ends_with("_back2") || object == "obj_shotdown_mmg" ||
          object == "obj_lighthouseentrance_mmg" || object.starts_with("obj_ofwatch_undercover"));
}

// Of what can be pressed or carried, such as a puzzle's parts.
inline std::string PoseOf(const Properties& p) {
  long degrees = (std::lround(p.ang * 180 / std::numbers::pi) % 360 + 360) % 360;
  return p.res + " at " + std::to_string(std::lround(p.pos_x)) + " " + std::to_string(std::lround(p.pos_y)) +
         " turned " + std::to_string(degrees);
}

inline void AddLooks(const std::string& object, Looks& looks) {
  if (!Exists(object) || LivesByItself(object)) return;
  const Properties& p = Get(object);
  // A gate glows when hovered, and an arrow back is still coming after a film.
  const std::string GATES[] = {"gzz_", "gho_", "gmg_", "grm_"};
  bool glows = std::ranges::any_of(GATES, [&](auto& gate) { return object.starts_with(gate); });
  bool input = p.input || IsBelow(object, "obj_ofshopwindow_move_obj");  // there only what is in view takes any
  looks[object] = std::string(p.visible ? "visible" : "hidden") + (input ? " input " : " no input ") +
                  (glows ? "" : NumberText(std::round(p.alp * 2) / 2));  // some pictures breathe
  if (!p.text.empty()) looks[object] += " '" + p.text + "'";
  if (input && (p.event_mdown || p.drag) && !object.starts_with("inv_")) looks[object] += " " + PoseOf(p);
  if (IsView(object)) looks.erase(object);
  if (p.alp == 0 && !input) return;  // nothing below it is seen or reached
  for (auto& child : Children(object)) AddLooks(child, looks);
}
inline Looks LooksOf(const std::vector<std::string>& roots) {
  Looks looks;
  std::istringstream items(Command("items"));  // after "ok", in any order
  for (std::string item; items >> item;) looks["in the bar: " + item] = "there";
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
