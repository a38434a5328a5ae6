// Chooses tasks, goes there, does them, and answers what comes up on the way.
#include "tests/player.hpp"

#include <span>

#include "interface/int_map/int_map.hpp"
#include "levels/common/help/hints.hpp"
#include "levels/common/puzzle/puzzle.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double BLINK = 0.05, GLANCE = 0.2, CALM = 1.6, PATIENCE = 600, LATE = 5;  // seconds
constexpr int MOST_MOVES = 200, TASKS_TO_A_BREAK = 8;
const std::string MAP_BUTTON = "obj_int_button_map_button";

// To a room that nothing in the story needs, and that only the map leads to.
bool IsOuting(const ProgressRow& row) { return row.event.starts_with("opn_") && row.needs.empty(); }
const Map::Place* OpenOnTheMap(const std::string& room) {
  auto* place = Added<Map>() ? Added<Map>()->Find(GetObjectName(room)) : nullptr;
  return place && place->visit && !place->lock && !place->barred ? place : nullptr;
}

// Nothing marks the second fin: it is the prize of the keeper's cabinet.
bool IsBesideTheStory(const ProgressRow& row) {
  return row.event.starts_with("get_collect") || row.event == "get_fin2";
}
bool HappensByItself(const std::string& event) { return !HintRows().contains(event); }
bool IsCutScene(const std::string& event) { return event.starts_with("see_"); }

std::string Told(const Whereabouts& place) {
  std::string words = place.room.empty() ? "any room" : place.room;
  for (auto& zone : place.zones) words += " > " + zone;
  return place.close_up.empty() ? words : words + " > " + place.close_up;
}

std::string PutDown(const Move& move) {
  if (std::string answer = Command("hold " + move.object); answer != "ok") return answer;
  Command("move " + std::to_string(move.x) + " " + std::to_string(move.y));
  return Command("release");
}

std::string Draw(const std::vector<Point>& stroke) {
  for (std::string verb = "hold "; Point at : stroke)
    Command(std::exchange(verb, "move ") + NumberText(at.x) + " " + NumberText(at.y));
  return Command("release");
}

std::string Try(const Move& move) {
  if (move.stroke) return Draw(move.stroke());
  if (move.x) return PutDown(move);
  return move.turn ? TurnByHand(move.object, move.turn) : Command(move.AsCommand());
}

// A zone's gate may lead into a puzzle or search instead, until that is won. Answers its event.
std::string SceneInTheWay(const Whereabouts& place) {
  auto step = MoveTowards(place);
  if (!step || !step->object.starts_with("gzz_") || Get(step->object).input) return "";
  for (auto& row : GetChapter().progress)
    if (row.event.starts_with("win_") && row.room == GetCurrentRoom() && TaskIsReady(row.event) &&
        WhereToDo(row.event).zones.empty())
      return row.event;
  return "";
}

std::string ViewArrow(int view) {
  return "obj_" + GetObjectName(GetCurrentSubRoom()) + "_arrow" + std::to_string(view);
}

// One can still look round in the inner one, but not come back.
bool OuterZoneIsUsedUp() {
  auto open = GetListSubRoom();
  return open.size() > 1 && !Exists(GateName(GetCurrentRoom(), open.front()));
}

// In the smugglers' loft a load shuts a cover that is without its partner.
bool HalfAPairIsOpen() {
  auto is_cover = [](auto& object) { return object.ends_with("_over"); };
  return GetCurrentRoom() == "ho_ofroom" && std::ranges::count_if(Pressable("ho_ofroom"), is_cover) % 2;
}

long CutScenesSeen() {
  return std::ranges::count_if(GetChapter().progress,
                               [](auto& row) { return IsCutScene(row.event) && IsEventDone(row.event); });
}
}  // namespace

void Player::Begin(const std::string& level, const std::string& from, Ways ways) {
  ways_ = std::move(ways);
  dice_.seed(ways_.seed);
  Start(level, from, ways_.mode);
  chapter_ = GetChapter();
  if (FindProgressRow("get_pet") && !IsEventDone("get_pet")) return;
  EventRecord("get_pet")["choice"] = ways_.wants_cat;  // as it was answered earlier in the story
  Restart();
}

void Player::GoOnWithTheNextChapter() {
  chapter_ = GetChapter();
  visited_.clear();
  moments_.clear();
}

// ---- Which task

bool Player::ChapterGoesOn() const {
  return !IsInMenu() && GetChapter().level == chapter_.level && GetCurrentRoom() != "rm_credits";
}

// A room waits for its cut-scene, so that comes first. What has no hint gets one visit, and may happen then.
std::string Player::NextTask() {
  std::vector<std::string> ready;
  for (auto& row : chapter_.progress) {
    if (!TaskIsReady(row.event) || visited_.contains(row.event)) continue;
    if (IsOuting(row) && !OpenOnTheMap(row.room)) continue;
    if (IsCutScene(row.event) || (IsOuting(row) && ways_.thorough && ways_.seed == 0)) return row.event;
    if (!HappensByItself(row.event) || row.event.starts_with("opn_")) ready.push_back(row.event);
  }
  if (std::string hinted = FindNextTask(); ways_.seed == 0 && !hinted.empty()) return hinted;
  return ready.empty() ? "" : ready[Dice(ready.size())];
}

bool Player::DoNextTask() {
  Settle();
  if (!ChapterGoesOn()) return false;
  std::string event = NextTask();
  if (event.empty()) return false;
  try {
    if (ways_.seed != 0 && Dice(TASKS_TO_A_BREAK) == 0) Restart();
    Do(event);
    if (ways_.thorough && ChapterGoesOn() && IsOuting(*FindProgressRow(event))) LookIntoEveryZone();
  } catch (const Stuck& stuck) {
    throw Stuck(event + ": " + stuck.what());
  }
  return true;
}

// Not every cut-scene is for every player, and a step may have been overtaken by the one that needs it.
std::vector<std::string> Player::LeftUndone() {
  std::set<std::string> overtaken;
  for (auto& row : chapter_.progress)
    if (IsEventDone(row.event)) overtaken.insert(row.needs.begin(), row.needs.end());
  std::vector<std::string> undone;
  for (auto& row : chapter_.progress)
    if (!IsEventDone(row.event) && !IsBesideTheStory(row) && !IsOuting(row) && !overtaken.contains(row.event) &&
        !(IsCutScene(row.event) && visited_.contains(row.event)))
      undone.push_back(row.event);
  return undone;
}

// ---- Doing it

void Player::Do(const std::string& event) {
  Settle();
  for (int moves = 0; ChapterGoesOn() && TaskIsReady(event); ++moves) {
    if (moves == MOST_MOVES) throw Stuck("it stays undone, however often one tries in " + Told(Here()));
    Whereabouts place = WhereToDo(event);
    bool searching =
        place.room.starts_with("ho_") && place.room == GetCurrentRoom();  // its list leads through its zones
    if (std::string scene = SceneInTheWay(place); !scene.empty()) return Do(scene);
    if (ways_.thorough) Collect();
    if (!searching && StepTowards(place)) continue;
    if (HappensByItself(event)) return void(visited_.insert(event));
    if (CurrentPuzzle() && ways_.solutions.empty() && given_up_.insert(event).second) {
      GiveUp(event);
      continue;
    }
    std::string puzzle = CurrentPuzzle() ? CurrentPuzzle()->Event() : "";
    if (puzzle != event && ways_.solutions.contains(puzzle)) return Do(puzzle);  // what is wanted lies beneath it
    bool solves = puzzle == event && ways_.solutions.contains(event);
    if (puzzle == event && !solves && !ways_.solutions.empty()) throw Stuck("its folder's test has no Solution for it");
    for (auto& move : solves ? ways_.solutions[event] : MovesFor(event)) {
      if (searching && move.onto.empty() && !move.object.empty() && !TakesInput(move.object))
        continue;  // a difference goes from both pictures at one press
      if (move.only_if && !move.only_if()) continue;
      if (!move.onto.empty() && !solves) TryWithBareHands(event, move.onto);
      Make(move);
      if (ChapterGoesOn()) Remember(event + ", `" + move.AsCommand() + "`");
    }
    if (solves && ChapterGoesOn() && !IsEventDone(event)) throw Stuck("its solution doesn't win it");
  }
}

// Makes some of the right moves, begins again, and goes away.
void Player::GiveUp(const std::string& event) {
  auto solution = PuzzleSolutions().find(event);
  if (solution == PuzzleSolutions().end()) return;
  for (auto& move : std::span(solution->second).first(Dice(solution->second.size()))) {
    if (move.when && !move.when()) break;
    Try(move);
    Settle();
  }
  if (!CurrentPuzzle()) return;
  Make({"obj_int_button_reset_impl"});
  bool in_zone = GetCurrentRoom().starts_with("rm_");
  if (auto away = MoveTowards({in_zone ? GetCurrentRoom() : ""}); away && !away->object.empty()) Make(*away);
}

bool Player::StepTowards(const Whereabouts& place) {
  auto step = MoveTowards(place);
  if (step && step->object.empty()) TravelByMap(place);
  else if (step) Make(*step);
  return step.has_value();
}

void Player::TravelByMap(const Whereabouts& place) {
  auto* won = place.room.starts_with("rm_") ? nullptr : FindProgressRow("win_" + GetObjectName(place.room));
  auto* goal = OpenOnTheMap(won ? won->room : place.room);  // a search or puzzle lies in its room
  for (auto& neighbour : LevelRooms())                      // the map doesn't know where nobody has been yet
    if (!goal && !GatesBetween(neighbour, place.room).empty()) goal = OpenOnTheMap(neighbour);
  if (!goal) throw Stuck("no open way leads from " + Told(Here()) + " to " + Told(place));
  std::string marker = goal->Area("_marker");
  for (auto& object : {MAP_BUTTON + (TakesInput(MAP_BUTTON) ? "" : "_mini"), marker}) Make({object});
  Settle();  // the map takes its time
}

void Player::TryWithBareHands(const std::string& event, const std::string& place) {
  if (!TakesInput(place) || !Get(place).event_mdown) return;
  if (Try({place}) != "ok") Try({ReachedObject(PositionOnField(place))});  // several may lie under one target
  Settle();
  if (IsEventDone(event)) throw Stuck("a bare press on " + place + " has done it");
}

void Player::Collect() {
  Whereabouts here = Here();
  if (!here.close_up.empty()) return;
  std::string holder = GetObjectName(here.zones.empty() ? here.room : here.zones.back());
  for (auto* kind : {"_collect", "_collect2", "_collect_item", "_collect_morph_item"})
    if (std::string thing = "spr_" + holder + kind; TakesInput(thing) && Try({thing}) == "ok") Settle();
}

void Player::LookIntoEveryZone() {
  Collect();
  for (auto& gate : Pressable(GetCurrentRoom())) {
    if (!gate.starts_with("gzz_")) continue;
    Make({gate});
    Collect();
    StepTowards({GetCurrentRoom()});
  }
}

void Player::Make(const Move& move) {
  for (double waited = 0; move.when && !move.when(); waited += BLINK) {
    if (waited > PATIENCE) throw Stuck("the moment for `" + move.AsCommand() + "` never comes");
    LetTimePass(BLINK);
  }
  if (move.when && move.object.empty()) return Settle();
  if (move.object.empty()) throw Stuck("nothing tells what to do in " + Told(Here()));
  if (move.object == SKIP_BUTTON && !ModeAllows("skip")) throw Stuck("it can't be skipped, and has no solution");
  for (double waited = 0; move.object == SKIP_BUTTON && ButtonSkipGetTime() > 0 && waited < PATIENCE; ++waited)
    LetTimePass(1);
  if (move.object.starts_with("inv_")) {
    if (!IsInBar(move.object)) throw Stuck(move.object + " is not in the bar");
    InventoryOpen();
    InventoryShowObject(move.object);
    LetTimePass(0.5);
  }
  BeforeMove(move);
  std::string answer = Try(move);
  for (double waited = 0; answer != "ok" && waited < LATE; waited += CALM, answer = Try(move)) Settle();
  if (answer != "ok") throw Stuck("in " + Told(Here()) + ", `" + move.AsCommand() + "` gives " + answer);
  Settle();
}

void Player::Settle() {
  for (double waited = 0, calm = 0; calm < CALM; waited += GLANCE) {
    auto answers = AnswersWanted(ways_.wants_cat);
    if (waited > PATIENCE)
      throw Stuck("the game doesn't come to rest in " + Told(Here()) + "; the middle of the screen reaches " +
                  ReachedObject({512, 384}) + (answers.empty() ? "" : ", and " + answers[0] + " wants a press"));
    calm = SomethingIsUnderWay() || !answers.empty() ? 0 : calm + GLANCE;
    for (auto& answer : answers)
      if (!(ways_.thorough && answer == SKIP_FILM) && Try({answer}) == "ok") break;
    PointerLeave();
    LetTimePass(GLANCE);
    if (!ChapterGoesOn()) return;
  }
}

// ---- The living scene and the loaded one

// The bar may be paged, toasts come and go, and the cat may be busy.
bool MayDiffer(const std::string& button) {
  constexpr WidgetId THESE[] = {InterfaceWidget_Inventory, InterfaceWidget_achievements, InterfaceWidget_collectibles,
                                InterfaceWidget_collectibles2, InterfaceWidget_morph};
  return button == "obj_int_pet_input_dummy" ||
         std::ranges::any_of(THESE, [&](auto& widget) { return IsBelow(button, widget.name); });
}

Looks Player::LooksHere() {
  Whereabouts here = Here();
  std::vector<std::string> roots = here.zones;
  roots.insert(roots.end(), {here.room, "deploy_" + here.close_up});
  std::istringstream items(Command("items"));
  for (std::string item; items >> item;) roots.push_back(item);
  Looks looks = LooksOf(roots);
  for (auto& button : Pressable("zv_interface"))
    if (!MayDiffer(button)) looks["on the play screen: " + button] = "there";
  if (HasPet() && Exists("int_pet") && Get("int_pet").visible)  // it can't be picked up while it mews about a job
    looks["on the play screen: " + PetGetHintObj("cat")] = "there";
  if (std::string middle = ReachedObject({512, 384}); IsBelow(middle, "zv_interface")) looks["over the scene"] = middle;
  return looks;
}

void Player::ExpectNothingMissing(const std::string& when) {
  std::string missing = Command("missing");
  if (missing != "ok" && missing != told_missing_) ADD_FAILURE() << missing << " is missing " << when;
  told_missing_ = missing;
}

void Player::Remember(const std::string& step) {
  ExpectNothingMissing("after " + step);
  if (SomethingIsUnderWay()) return;  // a third bump on the river, just now
  if (!HalfAPairIsOpen() && !OuterZoneIsUsedUp())
    moments_.push_back({step, Here(), Root(), LooksHere(), TakesInput(ViewArrow(2)), GetSettings()});
}

void Player::LoadEveryMoment() {
  for (auto& moment : std::exchange(moments_, {})) {
    Root() = moment.root;
    long seen = CutScenesSeen();
    StoreRoot();
    AbortApplication();
    Start(chapter_.level, "", "");
    ChangeSettings(moment.settings);
    try {
      Settle();
      for (int steps = 0; StepTowards(moment.place);)
        if (++steps == MOST_MOVES) throw Stuck("one never arrives in " + Told(moment.place));
      if (moment.scrolled != TakesInput(ViewArrow(2))) Make({ViewArrow(moment.scrolled ? 1 : 2)});
    } catch (const Stuck& stuck) {
      if (CutScenesSeen() > seen) continue;  // one that waited behind a close-up has shut the way there
      throw Stuck("loaded after " + moment.step + ": " + stuck.what());
    }
    ExpectNothingMissing("when loaded after " + moment.step);
    Looks loaded = LooksHere();
    // A load enters the room, and a cut-scene may have waited for that. It changes the room, and may add to the bar.
    if (CutScenesSeen() > seen) {
      std::erase_if(moment.looks, [](auto& look) { return !look.first.starts_with("in the bar"); });
      std::erase_if(loaded, [&](auto& look) { return !moment.looks.contains(look.first); });
    }
    EXPECT_EQ(Differences(moment.looks, loaded), "") << "after " << moment.step;
  }
}
