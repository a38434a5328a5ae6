// Zoom zones: close-ups of a part of a room. They open from the pointer, lie on a stack, and the top one closes first.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

struct ZoneHooks {
  std::function<void()> PreOpen{}, Open{}, PreClose{}, Close{};
};

// How the brass frame lies on a zone, and where its close button is when there is none to carry it.
inline constexpr std::string_view OVER_FRAME = "over_frame", UNDER_FRAME = "under_frame", NOT_FRAME = "not_frame";

struct ZonePlaces {
  std::optional<Point> start{}, end{};  // the pointer, and just above the middle of the field
};
struct ZoneLook {
  std::string_view frame = OVER_FRAME;
  ZonePlaces places{};
  std::optional<Point> button{};
};
void DefineZone(std::string_view zone, ZoneHooks hooks, ZoneLook look = {});

void EnterZone(std::string_view zone, std::optional<Point> start = {});  // as it was defined
void GotoSubRoom(std::string_view zone, std::string_view frame = OVER_FRAME, ZonePlaces places = {},
                 std::optional<Point> button = {});
void CloseSubRoom();
void CloseSubRoomAll();

// Nothing more is to be done there, so it closes by itself; in a moment, for the player may be doing so himself.
void StepBackFrom(std::string_view zone);
void StepBack();        // from the top one
void StepBackToRoom();  // and from those around it

bool IsInSubRoom();                         // a zone is open, and not yet closing
std::string GetCurrentSubRoom();            // the top one of these, "" for none
std::vector<std::string> GetListSubRoom();  // bottom first
bool ZoneIsMoving();
void PutZonesAside(bool aside);  // unseen while another room is shown; but they go on, and can close
bool ZonesArePutAside();
void InitZones();  // at every level start
