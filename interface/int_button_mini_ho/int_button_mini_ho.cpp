// Counts the finds of a small search in a corner of its zone.
#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/pickup_effect.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs one small search at a time, held in search_. Show hangs the panel in the search's zone and
// removes what was found before; Find records an object, updates the number and fades the object
// away; End marks the task done and calls its handlers, at once or after the dialog. The finds
// live in the event record of the task and not in the widget, so a search that is shown again goes
// on where it stood.
constexpr std::string_view BODY = "obj_int_button_mini_ho_root", PANEL = "obj_int_button_mini_ho",
                           ITEMS = "obj_int_button_mini_ho_items";
constexpr double FADE = 0.3, FIND = 0.5, DIALOG_LOCK = 0.7;

class MiniHo : public Widget {
 public:
  void Show(CountedSearch search) {
    search_ = std::move(search);
    std::string zone = "zz_" + search_.zone;
    Size size = DrawSize(zone);
    // With no place given, the panel goes near a corner, measured from the zone's middle: a zone
    // of 800 by 600 gives (-370, 260).
    Point at = search_.at.value_or(Point{-size.w / 2 + 30, size.h / 2 - 40});
    Attach(Name(), zone);
    Set(Name(), {.pos_z = 150});
    Set(PANEL, {.pos_x = at.x, .pos_y = at.y});
    Set(BODY, {.alp = 1, .visible = true, .active = true, .input = false});
    if (Exists(search_.picture)) Set("spr_int_button_mini_ho_picture", {.res = Get(search_.picture).res});
    // Earlier finds are removed from the zone, so that they do not lie there to be found again.
    for (const Value& object : Found().Items()) Delete(object.TextView());
    Count();
    Animate(PANEL, Key::alp, {{0, 0}, {FADE, 1, EASE_SLOW_END}});
    // The last find is recorded before its fade but the task is marked done after it. If the
    // search was left in between, it is ended here.
    if (Complete()) End();
  }

  void Find(const std::string& object, std::string_view in_room) {
    // An object that is not of this search, or is already recorded, changes nothing; a second
    // press does not count twice.
    if (!std::ranges::count(search_.objects, object) || std::ranges::count(Found().Items(), Value(object))) return;
    PlayAudio("sfx", "hide_sfx");
    Found().Push(object);
    Count();
    // The place is worked out in the terms of ITEMS before the object moves there, so it stays put
    // on the screen when its parent changes.
    Point place = PositionIn(object, ITEMS);
    Attach(object, ITEMS);
    Set(object, {.pos_x = place.x, .pos_y = place.y, .input = false});
    AddSparks(object, "pfx_" + GetObjectName(object) + "_mini_ho");
    FadeAway(object);
    if (!in_room.empty()) Delete(in_room);
  }

  void Hide() override {
    Animate(PANEL, Key::alp, {{FADE, 0, EASE_SLOW_END}}, [this] {
      Set(BODY, {.visible = false});  // what was found last may still fade in it
      Detach(Name());
    });
  }

 private:
  void Init() override { Detach(Name()); }

  // Takes the name by value, as the fade outlasts the call. Whether the search is complete is
  // asked only when the object is gone, so the last one fades fully before the end; input is
  // opened again first.
  Act FadeAway(std::string object) {
    Locked input;
    co_await Fade(object, 1, 0, FIND);
    Delete(object);
    input.Open();
    if (Complete()) End();
  }

  Value& Found() { return EventRecord(search_.task)["found"]; }
  // The second half keeps End from running again for a task that is already done.
  bool Complete() { return Found().Size() == search_.objects.size() && !IsEventDone(search_.task); }

  // The number on the panel, and the next thing for the hint.
  void Count() {
    auto& found = Found().Items();
    Set("txt_int_button_mini_ho_count",
        {.text = std::to_string(found.size()) + "/" + std::to_string(search_.objects.size())});
    // The first object in the search's own order that is not yet recorded: of a, b, c with b found
    // it is a, and after that c.
    auto next = std::find_if(search_.objects.begin(), search_.objects.end(),
                             [&](auto& o) { return std::find(found.begin(), found.end(), Value(o)) == found.end(); });
    // A task whose name starts with "get" has the object put in get_obj, any other in use_place.
    // With nothing left to find, or no row for the task, the hints stay as they are.
    auto hint = HintRows().find(search_.task);
    if (next == search_.objects.end() || hint == HintRows().end()) return;
    (search_.task.starts_with("get") ? hint->second.get_obj : hint->second.use_place) = *next;
  }

  void End() {
    auto search = search_;  // what follows may show the next one
    SetEventDone(search.task);
    if (!search.dialog) {
      Hide();
      if (search.won) search.won();
      return CallEventHandler(search.task, GetCurrentRoom());
    }
    PlayAudio("sfx", "win_miniho");
    HoldInput();
    // The task is already marked done, but its handler and won wait for the press. The lambda
    // keeps its own copy of the search, since search_ may hold another by then.
    DialogHoShow("zz_" + search.zone, [search] {
      PlayAudio("sfx", "get_inv_sfx");
      MiniHoHide();
      CallEventHandler(search.task, GetCurrentRoom());
      DialogHoHide();
      if (search.won) search.won();
    });
  }

  // End does not wait for this. The lock lives as long as the coroutine, 0.7 seconds, a little
  // more than the dialog's 0.6 seconds of coming in, so a hasty press cannot close it unseen.
  Act HoldInput() {
    Locked input;
    co_await Wait(DIALOG_LOCK);
  }

  CountedSearch search_;
};
const WidgetClass<MiniHo> widget("int_button_mini_ho");
}  // namespace

void MiniHoShow(CountedSearch search) {
  if (auto* counter = Added<MiniHo>()) counter->Show(std::move(search));
}
void MiniHoFound(const std::string& object, std::string_view in_room) {
  if (auto* counter = Added<MiniHo>()) counter->Find(object, in_room);
}
void MiniHoHide() {
  if (auto* counter = Added<MiniHo>()) counter->Hide();
}

// Objects are matched by the last character of the recorded name: a find "coin_3" with the base
// "zone_coin" deletes "zone_coin_3". Empty names are passed over, as they have no last character.
void UpdateLocation(std::string_view task, const std::string& base) {
  for (const Value& found : std::as_const(ProgressTable())[task]["found"].Items())
    if (!found.Text().empty()) Delete(base + "_" + found.Text().back());
}
