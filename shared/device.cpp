// Languages, screen sizes and the ways of phones.
#include "shared/device.hpp"

#include <algorithm>

#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr std::string_view LANGUAGES[] = {"en", "ja", "ru", "de", "fr"};
constexpr Size FIELD{1024, 768};

constexpr double ABOVE_BOTTOM = 0.96;
constexpr std::string_view BOTTOM = "spr_bottom_background_ui";
constexpr std::string_view SLIDING[] = {"int_inventory",   "int_taskpanel",          "int_taskheader",
                                        "int_button_info", "int_panel_notification", "int_pet"};

bool KeepsBottom() { return Platform() == "ios" && DeviceModel() == "iPhone X"; }
Point Ratios(Size screen) { return {screen.w / FIELD.w, screen.h / FIELD.h}; }
}  // namespace

bool IsPC() { return !IsPhoneOrTablet(); }
std::string ios_lang() { return std::ranges::count(LANGUAGES, DeviceLanguage()) ? DeviceLanguage() : "en"; }

Size GetScreenSize() { return FIELD; }
Size GetGameFieldSize() { return FIELD; }
double GetInterfaceScale(Size screen) { return std::min(Ratios(screen).x, Ratios(screen).y); }
Point CorrectCoords(Point at, Size screen) { return {at.x * Ratios(screen).x, at.y * Ratios(screen).y}; }

Point CorrectCoordsTutorial(Point at, Size screen) {
  auto away = [](double place, double length, double ratio) {
    return place * (place < length / 2 ? 2 - ratio : ratio);
  };
  return {away(at.x, FIELD.w, Ratios(screen).x), away(at.y, FIELD.h, Ratios(screen).y)};
}

Point CorrectInterfaceScale(Point scale, Size screen) {
  return {scale.x / Ratios(screen).x * GetInterfaceScale(screen),
          scale.y / Ratios(screen).y * GetInterfaceScale(screen)};
}

void LogScreenSize() {
  Log("[SetScreenSize] " + Platform());
  Log("[SetScreenSize] private.screenSize.w = " + NumberText(GetScreenSize().w));
  Log("[SetScreenSize] private.screenSize.h = " + NumberText(GetScreenSize().h));
}

// What slides out below the field would now be seen there, so it is cut off.
void KeepClearOfBottom(std::string_view widget) {
  if (!KeepsBottom()) return;
  bool slides = std::ranges::count(SLIDING, widget);
  auto is_it = [&](WidgetId button) { return button.name == widget; };
  if (slides || std::ranges::any_of(WidgetsThat(STANDS_BELOW), is_it)) Set(widget, {.scale_y = ABOVE_BOTTOM});
  if (slides)
    Set(widget,
        {.croprect_init = true, .croprect_x = -171, .croprect_y = 0, .croprect_w = 1366, .croprect_h = FIELD.h});
}

void fixUI() {
  if (!KeepsBottom() || Exists(BOTTOM)) return;
  Create(Kind::spr, BOTTOM, "zv_interface_internal");
  Set(BOTTOM, {.pos_x = 512,
               .pos_y = FIELD.h * ABOVE_BOTTOM + 38,
               .pos_z = 201,
               .input = false,
               .res = "assets/interface/resources/bottom_background"});
}

void EnableZoom(bool on) {
  if (IsPC() || isTablet()) Send("Command_Level_SetZoom", {{"zoom", on}});
}

void EnableHoZoom(std::string_view object, bool on, bool only_object) {
  if (only_object) Send("Command_Level_SetZoom", {{"zoom", false}});
  if (IsPhoneOrTablet()) Set(object, {.candrag = on, .canzoom = on});
}
