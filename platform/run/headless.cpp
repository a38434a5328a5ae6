// The commands of the headless run. Presses and drags go through the same code as those of a hand.
#include "platform/run/headless.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <vector>

#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/run/queries.hpp"
#include "platform/scene/object.hpp"
#include "platform/screen/window.hpp"

namespace {
constexpr double TICK = 0.1, STEP = 1 / 60.0, LONGEST_START = 10;

// Made at the first call, because the game's comes before main, perhaps before this file's variables are made.
std::function<bool()>& IsReady() {
  static std::function<bool()> is_ready = [] { return true; };
  return is_ready;
}

double NumberFrom(const std::string& word) {
  char* end = nullptr;
  double number = std::strtod(word.c_str(), &end);
  if (word.empty() || *end || !std::isfinite(number)) throw Failure{"'" + word + "' is not a number"};
  return number;
}

double SecondsFrom(const std::string& word) {
  double seconds = NumberFrom(word);
  return seconds < 0 ? throw Failure{"time doesn't run backwards"} : seconds;
}

Object& Existing(const std::string& name) {
  Object* object = FindQuietly(name);
  return object ? *object : throw Failure{"no object " + name};
}

Point Middle(Object& object) {
  Rect area = OwnArea(object);
  return ScreenTransform(object)({area.x + area.w / 2, area.y + area.h / 2});
}

std::string WhyNotReached(Object& object) {
  for (Object* o = &object; o; o = o->parent) {
    bool itself = o == &object;
    if (!o->properties.visible && !(itself && o->properties.inputhidden))
      return itself ? "hidden" : "hidden by " + o->name;
    if (!o->properties.input) return itself ? "takes no input" : "no input in " + o->name;
    if (!o->parent && o->name != "zv_application") return "not on screen";
  }
  std::string other = ReachedObject(Middle(object));
  return other.empty() || other == object.name ? "has no area on screen" : "covered by " + other;
}

Point PointToPress(const std::string& name) {
  Object& object = Existing(name);
  auto at = ReachablePoint(name);
  return at ? ScreenTransform(object)(*at) : throw Failure{WhyNotReached(object)};
}

using Words = std::vector<std::string>;

Point Place(const Words& words) {
  if (words.size() == 2) return {NumberFrom(words[0]), NumberFrom(words[1])};
  if (words.size() == 1) return PointToPress(words[0]);
  throw Failure{"a NAME or X Y is wanted"};
}

void Press(Point at) {
  PointerPress(at);
  PointerRelease(at);
}

void DragTo(const std::string& name, const std::string& target) {
  Existing(target);
  const Properties lying = Existing(name).properties;
  bool is_in_hand = DraggedObject() == Existing(name).name;  // since a click
  if (!is_in_hand) PointerPress(PointToPress(name));
  if (!DragUnderWay()) {
    PointerRelease(ScreenPointer());
    throw Failure{name + " can't be dragged"};
  }
  Point place = Middle(Existing(target));
  // A finger may carry a picture above itself, and lays it down where it is seen.
  if (const Properties& held = Get(name); held.res == lying.res) place.y -= held.drawoff_y - lying.drawoff_y;
  PointerMove(place);
  Tick(STEP);
  DragIsReal() ? PointerRelease(ScreenPointer()) : Press(ScreenPointer());
}

void Type(std::string_view text) {
  if (FocusedTextField().empty()) throw Failure{"no text field has the focus"};
  TypeText(text);
}

// until QUERY = VALUE MAX
void WaitUntil(std::string_view words) {
  size_t equals = words.find(" ="), last = words.find_last_of(' ');
  if (equals == std::string_view::npos || last <= equals) throw Failure{"until QUERY = VALUE MAX"};
  std::string_view query = words.substr(0, equals), value = words.substr(equals + 2, last - equals - 2);
  value.remove_prefix(std::min(value.find_first_not_of(' '), value.size()));
  for (double left = NumberFrom(std::string(words.substr(last + 1)));; left -= STEP) {
    auto is = Ask(query);
    if (!is) throw Failure{"'" + std::string(query) + "' is no question"};
    if (*is == value) return;
    if (left <= 0) throw Failure{"it is still '" + *is + "'"};
    Tick(std::min(left, STEP));
  }
}

struct Action {
  size_t least_words;
  std::function<void(const Words& words, std::string_view line)> act;
};
const std::map<std::string, Action, std::less<>> ACTIONS = {
    {"wait", {1, [](auto& words, auto) { LetTimePass(SecondsFrom(words[0])); }}},
    {"until", {1, [](auto&, auto line) { WaitUntil(line); }}},
    {"press", {1, [](auto& words, auto) { Press(Place(words)); }}},
    {"hold", {1, [](auto& words, auto) { PointerPress(Place(words)); }}},
    {"hover", {1, [](auto& words, auto) { PointerMove(Place(words)); }}},
    {"move", {1, [](auto& words, auto) { PointerMove(Place(words)); }}},
    {"release", {0, [](auto&, auto) { PointerRelease(ScreenPointer()); }}},
    {"drag", {2, [](auto& words, auto) { DragTo(words[0], words[1]); }}},
    {"type", {0, [](auto&, auto line) { Type(line); }}},
    {"key", {1, [](auto& words, auto) { KeyPress(static_cast<int>(NumberFrom(words[0])), words.back() == "alt"); }}},
    {"shot",
     {1,
      [](auto& words, auto) {
        int width = words.size() > 1 ? int(NumberFrom(words[1])) : 0;
        SaveScreenshot(words[0], width) ? void() : throw Failure{"can't write " + words[0]};
      }}},
    {"quit", {0, [](auto&, auto) { CloseApplication(); }}},
    {"abort", {0, [](auto&, auto) { AbortApplication(); }}},
};

void Do(std::string_view line) {
  size_t blank = std::min(line.find(' '), line.size());
  std::string command(line.substr(0, blank));
  line.remove_prefix(std::min(blank + 1, line.size()));
  auto found = ACTIONS.find(command);
  if (found == ACTIONS.end()) throw Failure{"no command " + command};
  std::istringstream in{std::string(line)};
  Words words;
  for (std::string word; in >> word;) words.push_back(word);
  if (words.size() < found->second.least_words) throw Failure{command + " needs more words"};
  found->second.act(words, line);
  Tick(0);  // what a frame does at its end: who is under the pointer now, and a change of level
}
}  // namespace

void WhenReady(std::function<bool()> ready) { IsReady() = std::move(ready); }

void LetTimePass(double seconds) {
  for (double left = seconds; left > 1e-9 && Running(); left -= TICK) Tick(std::min(left, TICK));
}

std::string Command(std::string_view line) {
  try {
    auto answer = Ask(line);
    if (!answer) Do(line);
    return answer.value_or("").empty() ? "ok" : "ok " + *answer;
  } catch (const Failure& failure) {
    return "error: " + failure.reason;
  }
}

int RunHeadless(std::istream& commands, std::ostream& answers) {
  for (double waited = 0; Running() && !IsReady()() && waited < LONGEST_START; waited += STEP) Tick(STEP);
  bool failed = false;
  for (std::string line; Running() && std::getline(commands, line);) {
    if (line.ends_with('\r')) line.pop_back();
    line.erase(0, line.find_first_not_of(" \t"));
    if (line.empty()) continue;
    std::string answer = Command(line);
    failed |= answer.starts_with("error");
    answers << answer << std::endl;
  }
  CloseApplication();
  return failed;
}
