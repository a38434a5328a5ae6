// Where the next open task is, and how the hint points at it.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

// What to point at for one event. Modules write theirs when the level starts, and may change them while it runs.
struct HintRow {
  enum Type { get, use, click, win } type = get;
  std::string room;                    // where it is done; of an "opn_" row the room with the gate
  std::string zz{}, zz_gate{};         // the zone that holds it and the gate that opens this
  std::string subzz{}, subzz_gate{};   // a zone inside that zone
  std::string get_obj{};               // what to press
  std::string inv_obj{}, use_place{};  // what to carry where
  std::string becomes{};               // the item that it is turned into there
  std::string pet_place{};             // the pet can do it: where to send it. Without a pet use_place is pressed
  // Other items that one takes for it.
  std::vector<std::string> look_alikes{};
  std::vector<std::string> beside{};    // the uses of its set
  std::function<std::string()> says{};  // the text that tells what its place wants
};
std::map<std::string, HintRow, std::less<>>& HintRows();  // by event

inline constexpr std::string_view IN_CLOSE_UP = "int_deploy_inv";  // the room of what is done in an item's close-up
inline constexpr std::string_view ZONE_CLOSE_BUTTON = "obj_int_frame_subroom_button_";  // and the zone's name
inline constexpr std::string_view CLOSE_UP_CLOSE_BUTTON = "spr_int_deploy_inv_close";

// What this task wants, what will be made into it, or what one takes for it.
bool IsMeantFor(const std::string& item, const HintRow& task);

bool TaskIsReady(std::string_view event);  // not done, and everything before it is
std::string FindNextTask();                // the ready task nearest to where the player stands, "" for none

// Pointers: a sparkle over an object of the scene or an item in the bar.
void PointAtTask(std::string_view event);                            // the task's own objects; this uses the hint up
void PointAt(std::string_view object, std::string_view event = "");  // a step on the way
void DeleteHintFx();                                                 // every pointer on the screen

// What rings, sparkles and the arrows of tips point at, in the object's coordinates: where a press reaches it, or else
// the middle of its area, wherever that was painted. In the middle of a thing of two parts there is nothing: it holds
// an object <its name>_aim on the one that is meant.
Point AimOf(std::string_view object);
