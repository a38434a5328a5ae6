// What the bot does with its hands. Presses and drags go the same way as a player's.
#include <cmath>

#include "levels/common/help/hints.hpp"
#include "levels/common/puzzle/puzzle.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/names.hpp"
#include "shared/trace.hpp"

namespace cheater {
namespace {
// From the press to the release. At the default step_wait of 1 the drop comes before the next
// step.
constexpr double DRAG_TIME = 0.65;
// Three calls wait for the switch, the fourth forces it.
constexpr int PATIENT_CALLS = 3;
const std::string TRANSPORTER = "zv_interface_transporter";

// ---- Clicks

// Its origin, unless that lies outside its own area.
Point AimAt(const std::string& object) {
  Rect area = AreaOf(object);
  Point middle = MiddleOf(area);
  // An area 40 wide from -5 to 35 has its middle at 15, less than 20, so the origin is inside and
  // is used. From 10 to 50 the middle is 30, and the aim moves there.
  bool inside = std::abs(middle.x) < area.w / 2 && std::abs(middle.y) < area.h / 2;
  return PositionIn(object, inside ? Point() : middle, "zv_application");
}

// How many tries on this object came directly before: 0 for the first. Clicks and drags share the
// streak, and a try on any other object starts it afresh.
int BotClickLogger(const std::string& object) { return Run().clicks.Add(object) - 1; }

void FakeClick(const std::string& object) {
  // In the order of a real click. Existence is asked before each handler, since the one before may
  // have removed the object.
  for (auto event :
       {&Properties::event_menter, &Properties::event_mdown, &Properties::event_mup, &Properties::event_mleave})
    if (Exists(object)) Handler(Get(object).*event)({object});
}

// A cross through the origin first, then a net of about 20 by 20.
std::vector<Point> Probes(Size size) {
  double step_x = std::ceil(size.w / 10), step_y = std::ceil(size.h / 10);
  // An object without size has no probes, and the divisions below would have a step of zero.
  if (step_x <= 0 || step_y <= 0) return {};
  double across = size.w / step_x, down = size.h / step_y, half_x = std::ceil(step_x / 2),
         half_y = std::ceil(step_y / 2);
  std::vector<Point> probes;
  // These lie closest to the origin and come first, so callers that take the first hit prefer a
  // point near it.
  for (double y = -down; y <= down; y += step_y) probes.push_back({0, y});
  for (double x = -across; x <= across; x += step_x) probes.push_back({x, 0});
  // For 100 by 50 the steps are 10 and 5 and the halves 5 and 3. The factors are then -5 and 5
  // across, -3 and 2 down, each times 1 to 10: 400 points, x from -50 to 50, y from -30 to 20.
  for (int j = 1; j <= down; ++j)
    for (int i = 1; i <= across; ++i)
      for (double x : {-half_x, step_x - half_x})
        for (double y : {-half_y, step_y - half_y}) probes.push_back({i * x, j * y});
  return probes;
}

// An input rectangle of its own outranks the drawn size, since it is what takes the press.
Size SizeOf(const std::string& object) {
  const Properties& p = Get(object);
  return p.inputrect_init ? Size{p.inputrect_w, p.inputrect_h} : DrawSize(object);
}

// It may be see-through in its middle, or covered there.
std::vector<Point> PointsThatReach(const std::string& object) {
  // A probe counts if the object itself is reached there, not something above it. The hits keep
  // the order of the probes.
  std::vector<Point> hits;
  for (Point probe : Probes(SizeOf(object)))
    if (Point at = PositionIn(object, probe, "zv_application"); ReachedObject(at) == object) hits.push_back(at);
  return hits;
}

// For what has no second try.
Point GripOf(const std::string& object) {
  // The scan is costly and runs just when the usual aim misses. With no hit at all the usual aim
  // is returned anyway, so the caller gets a point in any case.
  if (ReachedObject(AimAt(object)) == object) return AimAt(object);
  auto hits = PointsThatReach(object);
  return hits.empty() ? AimAt(object) : hits[0];
}

// With no hit it does nothing. The click found here is in addition to the usual one that
// BotTryObjClick makes in the same call.
void FindClickablePoint(const std::string& object) {
  Size size = SizeOf(object);
  auto hits = PointsThatReach(object);
  if (hits.empty()) return;
  auto tried = static_cast<double>(Probes(size).size()), hit = static_cast<double>(hits.size());
  std::string report = "BOT: Clickable point finded >> \nПроверено точек >> " + NumberText(tried) + " из " +
                       NumberText(std::round(size.w * size.h)) + "\nВсего найдено кликабельных точек объекта >> " +
                       NumberText(hit) + " ( " + NumberText(100 * hit / tried) + " percents )";
  // The point is captured by value; the object isn't looked up again when the timer runs.
  DelayFunc("tmr_cheater_bot_scan", 0, [=, at = hits[0]] {
    cmn::LogTrace({report});
    cmn::LogTrace({at.x, at.y, size.w, size.h});
    BotMouseClick(at);
  });
}

// Parents are listed before their children. An object without input, or a gate, cuts off
// everything below it too; touching a gate could lead the bot away from the place.
void BotToucherGetObjs(const std::string& root, std::vector<std::string>& found) {
  for (auto& child : Children(root)) {
    if (!Get(child).input || IsGate(child)) continue;
    if (Get(child).event_mdown) found.push_back(child);
    BotToucherGetObjs(child, found);
  }
}

// ---- Drags

void TryObjDragDrop(const std::string& object, const std::string& target) {
  // The inventory has to show the item before GripOf measures it, or the grip would be taken from
  // its old position.
  if (object.starts_with("inv_")) InventoryShowObject(object);
  BotMouseDragDrop(GripOf(object), AimAt(target));
}

// A switch that stays off is waited for, and then forced.
void Force(const std::string& object, const std::string& which, const Props& on) {
  // The count is by object, shared by Input and Drag, and lasts for the run: once Input has used
  // up the waiting, a missing Drag is forced at once.
  if (Run().waited_for[object]++ < PATIENT_CALLS) return;
  BotLog("BotTryObjUse: '" + object + "' - у объекта для драга выключен " + which + ", включаем програмно");
  Set(object, on);
}

// False lets the caller give the event up, so waiting for Input answers true. A try is counted
// only when a drag is really about to begin; at the default limit of 6 the seventh in a row is
// refused.
bool TryCarry(const std::string& caller, const std::string& object, const std::string& place) {
  if (!Exists(object))
    return BotLog("BotTryObjUse: '" + object + "' - объкт для драга не существует или Input/Drag выключен"), false;
  if (!Get(object).input) return Force(object, "Input", {.input = true}), true;
  if (!Exists(place)) return BotLog(caller + ": '" + place + "' - места применения не существует"), false;
  if (BotClickLogger(object) >= Bot().BOT_CLICKS_BEFORE_STOP) return false;
  TryObjDragDrop(object, place);
  return true;
}
}  // namespace

void BotMouseClick(Point at) {
  PointerPress(at);
  PointerRelease(at);
}

void BotLetGo(Point at) {
  PointerMove(at);
  // A scripted drag hangs at the pointer without a held button, so it takes a full click to drop.
  // With a real drag, or none, the release is enough.
  DraggedObject().empty() || DragIsReal() ? PointerRelease(at) : BotMouseClick(at);
}

// The press and the move happen at once, the release after DRAG_TIME; dropped is called after the
// release.
void BotMouseDragDrop(Point take, Point drop, Callback dropped) {
  PointerPress(take);
  PointerMove(drop);
  DelayFunc("tmr_cheater_bot_drop", DRAG_TIME, [drop, dropped] {
    BotLetGo(drop);
    if (dropped) dropped();
  });
}

// What doesn't react is tried harder each time: at its sparkle, at a point that reaches it, by its handlers.
bool BotTryObjClick(const std::string& object, bool fake, const std::string& error) {
  if (!Exists(object) || !Get(object).input)
    return BotLog("BotTryObjClick: '" + object + "' - объект не существует или Input выключен"), false;
  // With the defaults 4 and 6, tries 1 to 3 click the aim, the fourth the sparkle if there is one,
  // the fifth the aim again plus a scanned point, the sixth calls the handlers, and the seventh
  // answers false.
  double before = BotClickLogger(object), patience = Bot().BOT_CLICKS_BEFORE_FAKE;
  if (before >= Bot().BOT_CLICKS_BEFORE_STOP) return false;
  if (before == patience) FindClickablePoint(object);
  if (before > patience) {
    BotLog("BotTryObjClick: prg_current >> '" + BotGetNextProgresName() + "'; object >> '" + object +
           "' - стандартный клик не удался (BOT_CLICKS_BEFORE_FAKE), возможно кликаем в прозрачку или объект "
           "перекрыт, пытаемся дёрнуть события объекта");
    if (!error.empty()) BotLog(error);
  }
  std::string sparkle = "gfx_" + GetObjectName(object);
  if (fake || before > patience) FakeClick(object);
  else BotMouseClick(AimAt(before == patience - 1 && Exists(sparkle) ? sparkle : object));
  return true;
}

bool BotTryAnswer() {
  // False also when the click is refused, and Decide then goes on to the event.
  auto answers = AnswersWanted(true);
  return !answers.empty() && BotTryObjClick(answers[0]);
}

bool BotTryTouch() {
  std::vector<std::string> objects;
  // Gathered anew at each call, since a touch may add or remove objects. One object is touched per
  // call, and a refused one is passed over without being counted.
  BotToucherGetObjs(BotGetCurrentPlace(), objects);
  for (auto& object : objects) {
    if (Run().touched[object] >= Bot().BOT_ALL_OBJS_TOUCH) continue;
    if (!BotTryObjClick(object, false, "BotTryTouch Error: >> " + object)) continue;
    ++Run().touched[object];
    --Run().steps.length;  // a board with many pieces doesn't mean that the bot is stuck
    return true;
  }
  return false;
}

bool BotTryUsePlaceClick(const std::string& place) {
  int& clicks = Run().use_place_clicks;
  // With a limit of 1 the answers alternate: the first call clicks and says true, the second
  // resets to 0 and says false, which lets TryUse go on to the drag. A refused click resets it
  // too.
  clicks = clicks < Bot().BOT_USE_PLACE_CLICKS && BotTryObjClick(place) ? clicks + 1 : 0;
  return clicks > 0;
}

bool BotInvObjShow(const std::string& item) {
  // An item already in hand or absent from the bar needs no scrolling. Otherwise the first call
  // opens the bar and answers false; the next one for the same item finds its name remembered and
  // answers true.
  bool in_bar = IsBelow("hub_int_inventory_" + GetObjectName(item), "obj_int_inventory");
  if (IsBelow(item, TRANSPORTER) || !in_bar || std::exchange(Run().BotInvObjShowed, item) == item) return true;
  InventoryItemAdd(item);  // the bar opens and scrolls to it
  return false;
}

bool BotTryObjUse(const std::string& item, const std::string& place) {
  // Drag is looked at only when Input is on; a missing object or a missing Input is left to
  // TryCarry.
  if (Exists(item) && Get(item).input && !Get(item).drag) return Force(item, "Drag", {.drag = true}), true;
  return TryCarry("BotTryObjUse", item, place);
}

bool BotTryPetUse(const std::string& pet, const std::string& place) {
  // Scripted drags are on just for the press and the move. The release comes later by timer, when
  // BotLetGo asks again what kind of drag it is.
  SetScriptedDrags(true);  // it comes to the hand in no other way
  bool acted = TryCarry("BotTryPetUse", pet, place);
  SetScriptedDrags(false);
  return acted;
}

bool BotTrySkipMg() {
  Puzzle* puzzle = CurrentPuzzle();
  if (puzzle) puzzle->Skip();
  // After Skip the pointer is merely tested for null, not followed.
  return puzzle;
}

bool BotTryHint() {
  if (!Bot().BOT_HINT_ON_STEP || !TakesInput("int_button_hint")) return false;
  // An open hint dialog is answered first, by its teleport, and the step ends whether or not the
  // click was accepted.
  if (TakesInput("obj_int_dialog_hint_impl")) return BotTryObjClick("obj_int_dialog_hint_teleport"), true;
  std::string place = BotGetCurrentPlace(), event = BotGetNextProgresName();
  // One hint for each pairing of place and event, or the bot would ask for the same one at every
  // step and never act.
  if (place == Run().hinted_place && event == Run().hinted_event) return false;
  Run().hinted_place = place, Run().hinted_event = event;
  DeleteHintFx();
  ButtonHintReload(0);
  Get("obj_int_button_hint_button").event_mdown();
  // 0 takes the picture at once, a positive time after that delay, a negative one takes none.
  double later = Bot().BOT_HINT_SCREENSHOT_TIME;
  if (later == 0) BotMakeScreenshot();
  if (later > 0) DelayFunc("tmr_cheater_bot_hint", later, BotMakeScreenshot);
  return true;
}

void BotMakeScreenshot() { Send("Event_Level_CheaterSaveScreenshot"); }

void BotTryMakeScreenshot() {
  double every = Bot().BOT_SCREENSHOT_STEPS_WAIT;
  // With 3, every third call takes a picture; with 0 or less none does, and the counter stands
  // still.
  if (every <= 0 || ++Run().steps_since_screenshot < every) return;
  Run().steps_since_screenshot = 0;
  BotMakeScreenshot();
}

void BotStepHo() {
  auto hint = TaskPanelGetHoHint();
  // One spot is clicked. Two mean a drag of the first onto the second if the first can be dragged,
  // else a click on the first. Other numbers of spots are left alone.
  if (!hint || hint->spots.empty() || hint->spots.size() > 2) return;
  std::string first = hint->spots[0].object;
  if (hint->spots.size() == 2 && Get(first).drag) TryObjDragDrop(first, hint->spots[1].object);
  else BotMouseClick(GripOf(first));
}
}  // namespace cheater
