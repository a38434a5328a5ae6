// The registry of widgets, the layers they lie on, and the list of those that are open over the others.
#include "shared/interface/widget.hpp"

#include <algorithm>
#include <map>
#include <set>

#include "platform/run/engine.hpp"
#include "shared/device.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"

namespace {
// Above the locks and the narration bar: what holds them may stand still until the window has gone.
constexpr double WINDOW_Z = 1510;

using Reasons = std::set<std::string>;
struct Registry {
  int count = 0;
  std::vector<std::string> int_list;
  std::map<std::string_view, Reasons> unseen, deaf;
};
PerLevel<Registry> registry;

void Note(Reasons& reasons, std::string_view why, bool stands) {
  if (stands) reasons.emplace(why);
  else reasons.erase(std::string(why));
}

void TakePresses(std::string_view widget) {
  Set(widget, {.input = registry->unseen[widget].empty() && registry->deaf[widget].empty()});
}

void SetVisible(std::string_view root, bool visible, double time) {
  StopAnimation(root, Key::alp);
  if (time == 0) return Set(root, {.alp = visible, .visible = visible});
  Set(root, {.visible = true});
  Animate(root, Key::alp, {{time, visible}}, [root = std::string(root), visible] { Set(root, {.visible = visible}); });
}
}  // namespace

double SideWidth() { return (FieldWidth() - 1024) / 2.0; }

void Widget::Add(double z) {
  Set(Name(), {.pos_z = z});
  Attach(Name(), WIDGET_LAYER);
  Init();
  PlaceForScreen();
  FitLabels(Name());
  KeepClearOfBottom(Name());
}

void Widget::PlaceForScreen() {
  if (edge.direction != 0) Set(Name() + "_impl", {.pos_x = edge.position + edge.direction * SideWidth()});
  WideScreenUpdate();
}

Until Widget::Wait(double seconds) const { return ::Wait(seconds, Name()); }

void InterfaceInit() {
  Create(Kind::obj, InterfaceWidget_Top_Name, ZV_INTERFACE);
  Set(InterfaceWidget_Top_Name, {.pos_z = 665});
}

void WidgetAdd(WidgetId widget, std::optional<double> z) {
  ++registry->count;
  WidgetRemove(widget);
  std::string path = "interface/" + std::string(widget.name) + "/" + std::string(widget.name);
  if (!ModuleRegistered(path))
    RegisterModule(path, [] { return std::make_unique<Widget>(); });  // all in its scene file
  auto* added = dynamic_cast<Widget*>(LoadModule(path));
  if (added) added->Add(z.value_or(registry->count));
}

void WidgetsAdd(const std::vector<WidgetPlace>& set) {
  for (auto& place : set) WidgetAdd(place.widget, place.z);
}

const std::vector<WidgetPlace>& ChapterWidgets() {
  static const std::vector<WidgetPlace> SET = {
      {InterfaceWidget_Pause, 10000000},
      {InterfaceWidget_BtnMenu, 15, STANDS_AROUND},
      {InterfaceWidget_BtnGuide, 14, STANDS_AROUND},
      {InterfaceWidget_BtnHint, 13, STANDS_AROUND},
      {InterfaceWidget_BtnSkip, 13, STANDS_BELOW | YIELDS_TO_ROOMS},
      {InterfaceWidget_BtnInfo, 13, STANDS_BELOW | YIELDS_TO_ROOMS},
      {InterfaceWidget_BtnReset, 13, YIELDS_TO_ROOMS},
      {InterfaceWidget_Inventory, 14, STANDS_AROUND},
      {InterfaceWidget_TaskPanel, 12, YIELDS_TO_ROOMS},
      {InterfaceWidget_Effects, 15},
      {InterfaceWidget_BtnMap, 15, STANDS_AROUND},
      {InterfaceWidget_DialogHo, 16, YIELDS_TO_ROOMS},
      {InterfaceWidget_BtnLock, 0},
      {InterfaceWidget_Lock, 1490},
      {InterfaceWidget_FrameSubroom, 8},
      {InterfaceWidget_Popup, {}, YIELDS_TO_ROOMS},
      {InterfaceWidget_BlackBarText, 1500},
      {InterfaceWidget_Dialog},
      {InterfaceWidget_DialogVideo, 26},
      {InterfaceWidget_DialogCharacter, 8},
      {InterfaceWidget_StrategyGuide},
      {InterfaceWidget_Window, WINDOW_Z, YIELDS_TO_ROOMS},
      {InterfaceWidget_Tutorial, {}, YIELDS_TO_ROOMS},
      {InterfaceWidget_Map, 26, YIELDS_TO_ROOMS},
      {InterfaceWidget_Change_Difficult, 0},
      {InterfaceWidget_PanelNotification, 0},
      {InterfaceWidget_Dialog_Hint, 0, YIELDS_TO_ROOMS},
      {InterfaceWidget_Button_Task, 1, YIELDS_TO_FILMS | YIELDS_TO_ROOMS},
      {InterfaceWidget_Dialog_Task, 20, YIELDS_TO_ROOMS},
      {InterfaceWidget_Pet, 11, YIELDS_TO_FILMS | YIELDS_TO_SCREENS | YIELDS_TO_ROOMS},
      {InterfaceWidget_Deploy_Inv, 10, YIELDS_TO_ROOMS},
      {InterfaceWidget_TaskMiniPanel, 11, YIELDS_TO_ROOMS},
      {InterfaceWidget_collectibles2, 25, YIELDS_TO_ROOMS},
      {InterfaceWidget_collectibles, 25, YIELDS_TO_ROOMS},
      {InterfaceWidget_achievements, 25, YIELDS_TO_ROOMS},
      {InterfaceWidget_morph, 25, YIELDS_TO_ROOMS},
  };
  return SET;
}

std::vector<WidgetId> WidgetsThat(Habit habit) {
  std::vector<WidgetId> widgets;
  for (auto& place : ChapterWidgets())
    if (place.habits & habit) widgets.push_back(place.widget);
  return widgets;
}

const std::vector<WidgetPlace>& ReplayWidgets() {
  static const std::vector<WidgetPlace> SET = {
      {InterfaceWidget_Pause, 10000000},
      {InterfaceWidget_BtnInfo, 12},
      {InterfaceWidget_BtnReset, 12},
      {InterfaceWidget_TaskPanel, 11},
      {InterfaceWidget_Effects, 13},
      {InterfaceWidget_DialogHo, 16},
      {InterfaceWidget_BtnLock, 0},
      {InterfaceWidget_Lock, 1490},
      {InterfaceWidget_FrameSubroom, 8},
      {InterfaceWidget_Popup},
      {InterfaceWidget_Dialog},
      {InterfaceWidget_BtnMenu, 15},
      {InterfaceWidget_BlackBarText, 1500},
      {InterfaceWidget_Window, WINDOW_Z},
      {InterfaceWidget_PanelNotification, 0},
      {InterfaceWidget_achievements, 25},
  };
  return SET;
}

const std::vector<WidgetPlace>& MenuWidgets() {
  static const std::vector<WidgetPlace> SET = {
      {InterfaceWidget_Window, WINDOW_Z}, {InterfaceWidget_Pause, 10000000}, {InterfaceWidget_DialogVideo},
      {InterfaceWidget_Effects},          {InterfaceWidget_StrategyGuide},   {InterfaceWidget_Popup},
      {InterfaceWidget_FrameSubroom, 8},  {InterfaceWidget_Lock, 1490},
  };
  return SET;
}

void WidgetRemove(WidgetId widget) {
  if (!Exists(widget.name)) return;
  if (auto* going = FindModule<Widget>(widget.name)) going->Destroy();
  std::erase(registry->int_list, widget.name);
  Delete(widget.name);
  EndModule(widget.name);
}

std::optional<Properties> WidgetGetParams(WidgetId widget) {
  return Exists(widget.name) ? std::optional(Get(widget.name)) : std::nullopt;
}

double GetGlobalVector(std::string_view object, std::string_view other) {
  return Distance(PositionOnField(object), PositionOnField(other));
}

void WidgetSetVisible(WidgetId widget, bool visible, std::string_view why, double time) {
  if (!Exists(widget.name)) return;
  auto& reasons = registry->unseen[widget.name];
  bool was_seen = reasons.empty();
  Note(reasons, why, !visible);
  if (was_seen != reasons.empty()) SetVisible(widget.name, !was_seen, time);
  TakePresses(widget.name);
}

void WidgetSetInput(WidgetId widget, bool on, std::string_view why) {
  if (!Exists(widget.name)) return;
  Note(registry->deaf[widget.name], why, !on);
  TakePresses(widget.name);
}

void InterfaceSetVisible(bool visible, bool fade) { SetVisible(ZV_INTERFACE, visible, fade ? 0.6 : 0); }

void InterfaceSetInput(bool on) {
  Set(WIDGET_LAYER, {.input = on});
  Attach(InterfaceWidget_Pause.name, on ? WIDGET_LAYER : ZV_INTERFACE);
}

void AddIntToList(std::string_view name) { registry->int_list.emplace_back(name); }

void RemoveIntFromList(std::string_view name) {
  auto& list = registry->int_list;
  auto newest = std::find(list.rbegin(), list.rend(), name);
  if (newest != list.rend()) list.erase(std::next(newest).base());
}

std::string GetIntShown() { return registry->int_list.empty() ? "" : registry->int_list.back(); }

std::string HideInt() {
  std::string name = GetIntShown();
  if (auto* widget = FindModule<Widget>(name)) widget->Dismiss();
  return name;
}

void HideWhatWasCalled() {
  for (auto called : {InterfaceWidget_Map, InterfaceWidget_StrategyGuide, InterfaceWidget_Dialog_Hint})
    if (auto* widget = FindModule<Widget>(called.name)) widget->Hide();
}
