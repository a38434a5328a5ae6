// Inside the engine: what the parts of the pointer tell each other, and what the engine tells them.
#pragma once
#include <string>
#include <string_view>

#include "platform/scene/object.hpp"

// What is in hand (drag.cpp). Called by the pointer.
void DragFromPress(std::string_view name);
void HoldButton(bool held);
void MoveDragged(bool by_pointer);  // it follows the pointer, whatever moves below it
void HoverWhileDragging(const std::string& reached);
bool TakeHold();  // true when something was on the pointer: the press reaches nothing else
void DropByRelease();
void RunNextRelease();
bool DragUnderWay();
bool IsInHand(const Object& object);
void ForgetDrag();

// The pointer itself (pointer.cpp).
void UpdatePointer();   // once a tick: what moved under a resting pointer
void ForgetPointer();   // at a level switch
Point ScreenPointer();  // where the pointer stands on the screen, in field units with the touch zoom
// Nobody is called any more on a level that is being left.
void Tell(const std::string& name, const Handler& handler);
void Tell(const std::string& name, Handler Properties::*handler);
void Announce(const std::string& reached, bool answers);  // a press or drop, before anybody is told of it

// Flights (carry.cpp).
void UpdateCarries();
bool CarriedToPointer(std::string_view object);  // it, or what it hangs under, is carried to the pointer or held there
bool StillOnTheWay(std::string_view object);     // that carry has not landed
void HurryToPointer(std::string_view object);    // it lands now
void ForgetCarries();
