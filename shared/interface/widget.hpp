// Widgets: what lies over the rooms. Each is one class with its scene file, in interface/<name>/. A level adds those it
// wants; they end with it. Everybody else reaches them through the functions of the headers beside this one, which do
// nothing where the level did not add the widget.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/message.hpp"
#include "platform/scene/module.hpp"
#include "platform/scene/properties.hpp"
#include "platform/time/act.hpp"

inline constexpr std::string_view ZV_INTERFACE = "zv_interface";           // holds the widget layer and the top layer
inline constexpr std::string_view WIDGET_LAYER = "zv_interface_internal";  // every widget's root hangs here
inline constexpr std::string_view InterfaceWidget_Top_Name = "int_top";    // above it: what flies there from the scene

class Widget : public Module {
 public:
  void Add(double z);                            // hangs the root under the widget layer, then Init
  void PlaceForScreen();                         // at the start and whenever the screen's width changes
  virtual void Hide() {}                         // closes it, if it is one that opens
  virtual bool IsOpen() const { return false; }  // so that the back key closes it
  virtual void Dismiss() { Hide(); }             // the same as the player would: a cut-scene is skipped
  virtual void Destroy() {}                      // before it is taken away: ends what it has under way elsewhere

 protected:
  virtual void Init() {}
  virtual void WideScreenUpdate() {}
  Until Wait(double seconds) const;  // for its acts: they end with it, not with the level

  // The side of the screen that int_<name>_impl keeps to (-1 left, 1 right), and its x on the narrow field.
  struct Edge {
    int direction = 0;
    double position = 0;
  } edge;

 private:
  Subscription screen_{"Command_Interface_UpdateTextures", [this](const Value&) { PlaceForScreen(); }};
};
// How far the wide screen reaches beyond the field, on each side.
double SideWidth();

// Binds a widget's class to its name:  static const WidgetClass<Popup> popup("int_popup");
template <class T>
inline std::string_view widget_name;
template <class T>
struct WidgetClass {
  explicit WidgetClass(std::string_view name) : module("interface/" + std::string(name) + "/" + std::string(name)) {
    widget_name<T> = name;
  }
  ModuleClass<T> module;
};
// The running level's widget of this class; nullptr when the level did not add it.
template <class T>
T* Added() {
  return FindModule<T>(widget_name<T>);
}

// A widget is named by its module, which is its root object too.
struct WidgetId {
  std::string_view name;
};
inline constexpr WidgetId InterfaceWidget_FrameSubroom{"int_frame_subroom"};
inline constexpr WidgetId InterfaceWidget_Inventory{"int_inventory"};
inline constexpr WidgetId InterfaceWidget_TaskPanel{"int_taskpanel"};
inline constexpr WidgetId InterfaceWidget_TaskHeader{"int_taskheader"};
inline constexpr WidgetId InterfaceWidget_TaskMiniPanel{"int_taskminipanel"};
inline constexpr WidgetId InterfaceWidget_BtnHint{"int_button_hint"};
inline constexpr WidgetId InterfaceWidget_BtnSkip{"int_button_skip"};
inline constexpr WidgetId InterfaceWidget_BtnInfo{"int_button_info"};
inline constexpr WidgetId InterfaceWidget_BtnReset{"int_button_reset"};
inline constexpr WidgetId InterfaceWidget_BtnGuide{"int_button_guide"};
inline constexpr WidgetId InterfaceWidget_BtnMap{"int_button_map"};
inline constexpr WidgetId InterfaceWidget_BtnMenu{"int_button_menu"};
inline constexpr WidgetId InterfaceWidget_BtnLock{"int_button_lock"};
inline constexpr WidgetId InterfaceWidget_Button_Task{"int_button_task"};
inline constexpr WidgetId InterfaceWidget_Change_Difficult{"int_button_cd"};
inline constexpr WidgetId InterfaceWidget_Map{"int_map"};
inline constexpr WidgetId InterfaceWidget_Pet{"int_pet"};
inline constexpr WidgetId InterfaceWidget_StrategyGuide{"int_strategy_guide"};
inline constexpr WidgetId InterfaceWidget_Deploy_Inv{"int_deploy_inv"};
inline constexpr WidgetId InterfaceWidget_ComplexInv{"int_complex_inv"};
inline constexpr WidgetId InterfaceWidget_MiniHO{"int_button_mini_ho"};
inline constexpr WidgetId InterfaceWidget_Dialog{"int_dialog"};
inline constexpr WidgetId InterfaceWidget_DialogHo{"int_dialog_ho"};
inline constexpr WidgetId InterfaceWidget_DialogVideo{"int_dialog_video"};
inline constexpr WidgetId InterfaceWidget_DialogCharacter{"int_dialog_character"};
inline constexpr WidgetId InterfaceWidget_Dialog_Hint{"int_dialog_hint"};
inline constexpr WidgetId InterfaceWidget_Dialog_Task{"int_dialog_task"};
inline constexpr WidgetId InterfaceWidget_Window{"int_window"};
inline constexpr WidgetId InterfaceWidget_Popup{"int_popup"};
inline constexpr WidgetId InterfaceWidget_Tutorial{"int_tutorial"};
inline constexpr WidgetId InterfaceWidget_BlackBarText{"int_blackbartext"};
inline constexpr WidgetId InterfaceWidget_Effects{"int_effects"};
inline constexpr WidgetId InterfaceWidget_Pause{"int_pause"};
inline constexpr WidgetId InterfaceWidget_Lock{"int_lock"};
inline constexpr WidgetId InterfaceWidget_achievements{"int_achievements"};
inline constexpr WidgetId InterfaceWidget_collectibles{"int_button_collectibles"};
inline constexpr WidgetId InterfaceWidget_collectibles2{"int_button_collectibles2"};
inline constexpr WidgetId InterfaceWidget_morph{"int_button_morph"};
inline constexpr WidgetId InterfaceWidget_PanelNotification{"int_panel_notification"};
inline constexpr WidgetId InterfaceWidget_Puzzle_Help{"int_puzzlehelp"};  // below int_dialog, which speaks for it

void InterfaceInit();  // at every level start, before the level adds its widgets

// What a widget of the play screen does beside its work.
enum Habit : unsigned {
  STANDS_BELOW = 1,       // at the lower edge of the screen
  YIELDS_TO_FILMS = 2,    // it fades while a cut-scene is watched,
  YIELDS_TO_SCREENS = 4,  // while an overlay fills the screen,
  YIELDS_TO_ROOMS = 8,    // while a room of the menu lies over the chapter
  STANDS_AROUND = 15,     // all of it: the bar, and the buttons beside it
};
struct WidgetPlace {
  WidgetId widget;
  std::optional<double> z{};  // among the widgets; without one, the number of widgets added so far
  unsigned habits = 0;
};
void WidgetAdd(WidgetId widget, std::optional<double> z = {});
void WidgetsAdd(const std::vector<WidgetPlace>& set);
const std::vector<WidgetPlace>& ChapterWidgets();
const std::vector<WidgetPlace>& ReplayWidgets();
const std::vector<WidgetPlace>& MenuWidgets();
std::vector<WidgetId> WidgetsThat(Habit habit);  // of a chapter

void WidgetRemove(WidgetId widget);                                       // with its objects
std::optional<Properties> WidgetGetParams(WidgetId widget);               // of its root
double GetGlobalVector(std::string_view object, std::string_view other);  // how far apart they are on the field

// Whoever wants a widget out of sight, or deaf to presses, says why, and takes it back under the same name. It is seen,
// and takes presses, when nobody has a reason left.
void WidgetSetVisible(WidgetId widget, bool visible, std::string_view why, double time = 0.6);
void WidgetSetInput(WidgetId widget, bool on, std::string_view why);

void InterfaceSetVisible(bool visible, bool fade = false);
void InterfaceSetInput(bool on);  // the pause overlay stays pressable

// The widgets that lie over the others and are open, the newest last.
void AddIntToList(std::string_view name);
void RemoveIntFromList(std::string_view name);  // when it is there
std::string GetIntShown();                      // "" for none
std::string HideInt();                          // closes the newest and answers its name
// Map, guide and the hint's question. Called on the threshold, they would cover what begins there by itself.
void HideWhatWasCalled();
