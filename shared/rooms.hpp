// Rooms, and the way from one to another through black.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "platform/scene/module.hpp"

// A room, a hidden-object scene, a mini-game or a menu room: one root object named like its module. A class overrides
// what it needs.
class Room : public Module {
 public:
  virtual void Init() {}      // once a level, before the profile is loaded: registers handlers, hints and bindings
  virtual void Load() {}      // after the profile was loaded, before the first room is entered
  virtual void PreOpen() {}   // attached, still under black
  virtual void Open() {}      // faded in, takes input
  virtual void PreClose() {}  // the black begins
  virtual void Close() {}     // black, about to leave the screen

  virtual bool Use(std::string_view) { return false; }  // "use_scythe": an item was dropped; true when it was taken
  virtual void CompleteAnimFunc() {}                    // the completion dialog begins to go
  virtual bool Back() { return false; }                 // the back key; true when the room has its own way back
  // A scene that first has to scroll to what the hint will show, and calls when it is there.
  virtual bool BringHintIntoView(std::function<void()>) { return false; }
};

void GotoRoom(std::string_view room, bool dontsave = false);  // dontsave: shown over a chapter, not where it resumes
std::string GetCurrentRoom();                                 // on screen; "" before the first
std::string GetRecordedRoom();  // where the chapter resumes: the newest request, before any fade; "" in the menu
std::string GetPrevRoom();
Room* FindRoom(std::string_view name);

void SetAutosave(bool on);  // every room change and every few presses inside a chapter store the profile
void SetCurrentRoomActive(bool on);
void SetCurrentRoomInput(bool on);
void Scale(bool allowed, std::string_view room = "");  // two-finger zoom, in hidden-object scenes only
void InitRooms();                                      // at every level start
