// The pointer: which object it reaches, what is pressed, hovered, dragged and dropped.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "platform/scene/scene.hpp"

Point PointerPosition();  // field units; may lie outside the field

// Input from the window, the headless run and the debug tools, in field units. Delivered inside the call.
void PointerMove(Point to, bool touch = false);
void PointerPress(Point at);
void PointerRelease(Point at, bool touch = false);
void PointerLeave();  // the mouse left the window

// A letter or digit is its own code, as a capital.
// clang-format off
enum KeyCode {
  KEY_INSERT = 0, KEY_BACKSPACE = 8, KEY_ENTER = 13, KEY_SHIFT = 16, KEY_ALT = 18, KEY_PAUSE = 19,
  KEY_SPACE = 32, KEY_PAGE_UP, KEY_PAGE_DOWN, KEY_END, KEY_HOME, KEY_DELETE = 46,
  KEY_PAD_0 = 96, KEY_PAD_1, KEY_PAD_2, KEY_PAD_3, KEY_PAD_4, KEY_PAD_5, KEY_PAD_6, KEY_PAD_7, KEY_PAD_8, KEY_PAD_9,
  KEY_PAD_MULTIPLY = 106, KEY_PAD_PLUS, KEY_PAD_MINUS = 109, KEY_PAD_PERIOD, KEY_PAD_DIVIDE,
  KEY_F1 = 112, KEY_F2, KEY_F3, KEY_F4, KEY_F5, KEY_F6, KEY_F7, KEY_F8, KEY_F9, KEY_F10, KEY_F11, KEY_F12,
  KEY_NUM_LOCK = 144, KEY_SCROLL_LOCK, KEY_BACK = 166, KEY_PLUS = 187, KEY_MINUS = 189,
};
// clang-format on
void KeyPress(int code, bool alt = false);

void TypeText(std::string_view text);      // into the text field that has the focus
void EraseLast(const std::string& field);  // a whole character
void FocusTextField(std::string_view field);
std::string FocusedTextField();

std::string ReachedObject(Point at);       // the one object that the pointer reaches there, "" for none
bool TakesInput(std::string_view object);  // it and all above it; it may still be covered
// Where a press reaches it, in its own coordinates: its middle, or what lies free of it around that, well inside.
std::optional<Point> ReachablePoint(std::string_view object);

void StartDrag(std::string_view name);  // takes an object in hand, at the pointer
void EndDrag();                         // without a drop
void SetScriptedDrags(bool allowed);    // off: StartDrag does nothing, and what is dropped stays where it is
std::string DraggedObject();
bool DragIsReal();                                   // with the button held
void OnNextRelease(std::function<void()> callback);  // one at a time

// True when the two areas overlap on the field and the target can take a drop (docs/engine.md, section 6).
bool DropTest(std::string_view object, std::string_view target, std::string_view holder = "");
bool PointerIsOver(std::string_view target);  // the same for the pointer alone

// Flights between scene, inventory and task list.
enum class Transport { scene_to_inventory, inventory_to_cursor, cursor_to_inventory, scene_to_task_panel };
struct CarryHow {
  bool show = false;    // at the landing the target gets scale 1
  double scale = 1;     // of the holder in the inventory
  double red_time = 0;  // taken off the flight's time
};
void Carry(Transport type, std::string_view object, std::string_view target, CarryHow how = {},
           std::function<void()> end = {});
void StopCarry(std::string_view object);
void PauseCarries(bool pause);
