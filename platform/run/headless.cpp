// The commands of the headless run. Presses and drags go through the same code as those of a hand.
#include "platform/run/headless.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <vector>

#include "platform/data/json_file.hpp"
#include "platform/data/storage.hpp"
#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/screen/window.hpp"
#include "platform/time/timeline.hpp"

namespace {
constexpr double TICK = 0.1, STEP = 1 / 60.0, LONGEST_START = 10;

struct Failure {
  std::string reason;
};

std::map<std::string, std::function<std::string(std::string_view)>, std::less<>>& Queries() {
  static std::map<std::string, std::function<std::string(std::string_view)>, std::less<>> queries;
  return queries;
}
std::function<bool()> is_ready;

double NumberFrom(const std::string& word) {
  char* end = nullptr;
  double number = std::strtod(word.c_str(), &end);
  if (word.empty() || *end) throw Failure{"'" + word + "' is not a number"};
  return number;
}

std::vector<std::string> Words(std::string_view text) {
  std::istringstream in{std::string(text)};
  std::vector<std::string> words;
  for (std::string word; in >> word;) words.push_back(word);
  return words;
}

std::string OneLine(std::string text) {
  for (size_t at = 0; (at = text.find('\n', at)) != std::string::npos; at += 2) text.replace(at, 1, "\\n");
  return text;
}

Point Middle(Object& object) {
  Rect area = OwnArea(object);
  return ScreenTransform(object)({area.x + area.w / 2, area.y + area.h / 2});
}

std::string WhyNotReached(Object& object) {
  for (Object* o = &object; o; o = o->parent) {
    if (!o->properties.visible && !o->properties.inputhidden) return o == &object ? "hidden" : "hidden by " + o->name;
    if (!o->properties.input) return o == &object ? "takes no input" : "no input in " + o->name;
    if (!o->parent && o->name != "zv_application") return "not on screen";
  }
  std::string other = ReachedObject(Middle(object));
  return other.empty() || other == object.name ? "has no area on screen" : "covered by " + other;
}

// A point where that object is the one reached: the middle if possible, else the first of a net over its area.
Point ReachablePoint(const std::string& name) {
  Object* object = FindQuietly(name);
  if (!object) throw Failure{"no object " + name};
  Rect area = OwnArea(*object);
  Transform t = ScreenTransform(*object);
  constexpr int NET = 16;
  for (int ring = 0; ring <= NET / 2; ++ring)
    for (int i = -ring; i <= ring; ++i)
      for (int j = -ring; j <= ring; ++j) {
        if (std::max(std::abs(i), std::abs(j)) != ring) continue;
        Point at = t({area.x + area.w * (0.5 + i * 0.98 / NET), area.y + area.h * (0.5 + j * 0.98 / NET)});
        if (ReachedObject(at) == name) return at;
      }
  throw Failure{WhyNotReached(*object)};
}

Point Place(const std::vector<std::string>& words) {
  if (words.size() == 2) return {NumberFrom(words[0]), NumberFrom(words[1])};
  if (words.size() == 1) return ReachablePoint(words[0]);
  throw Failure{"a name or X Y is wanted"};
}

std::string GetProperty(const std::string& path) {
  size_t dot = path.rfind('.');
  if (dot == std::string::npos) throw Failure{"NAME.PROPERTY is wanted"};
  std::string name = path.substr(0, dot), property = path.substr(dot + 1);
  Object* object = FindQuietly(name);
  if (!object) return "absent";
  if (property == "draw_width") return NumberText(NaturalSize(*object).w);
  if (property == "draw_height") return NumberText(NaturalSize(*object).h);
  if (property == "realdrag") return DraggedObject() == name && DragIsReal() ? "true" : "false";
  const PropertyInfo* info = FindProperty(property);
  if (!info) throw Failure{"no property " + property + "; the nearest is " + std::string(NearestProperty(property))};
  const Properties& p = Get(name);
  struct {
    const Properties& p;
    std::string operator()(double Properties::*member) const { return NumberText(p.*member); }
    std::string operator()(bool Properties::*member) const { return p.*member ? "true" : "false"; }
    std::string operator()(std::string Properties::*member) const { return p.*member; }
    std::string operator()(Handler Properties::*member) const { return p.*member ? "handler" : ""; }
  } read{p};
  return std::visit(read, info->member);
}

void DragTo(const std::string& name, const std::string& target) {
  Object* place = FindQuietly(target);
  if (!place) throw Failure{"no object " + target};
  PointerPress(ReachablePoint(name));
  if (DraggedObject().empty()) {
    PointerRelease(ScreenPointer());
    throw Failure{name + " can't be dragged"};
  }
  for (int i = 0; i < 60 && StillOnTheWay(DraggedObject()); ++i) Tick(STEP);
  PointerMove(Middle(*place));
  Tick(STEP);
  PointerRelease(ScreenPointer());
  if (DraggedObject() == name) PointerPress(ScreenPointer()), PointerRelease(ScreenPointer());
}

std::string Answer(std::string_view line);

std::string WaitUntil(std::string_view words) {
  size_t equals = words.find(" ="), last = words.find_last_of(' ');
  if (equals == std::string_view::npos || last <= equals) throw Failure{"until QUERY = VALUE MAX"};
  std::string value(words.substr(equals + 2, last - equals - 2));
  value.erase(0, value.find_first_not_of(' ') == std::string::npos ? value.size() : value.find_first_not_of(' '));
  double most = NumberFrom(std::string(words.substr(last + 1)));
  std::string_view query = words.substr(0, equals);
  for (double waited = 0;; waited += STEP) {
    std::string is = Answer(query);
    if (is == value) return "";
    if (waited >= most) throw Failure{"it is still '" + is + "'"};
    Tick(STEP);
  }
}

std::string SavedValue(std::string_view path) {
  const Value* value = &std::as_const(Root());
  for (size_t at = 0; at < path.size();) {
    size_t dot = std::min(path.find('.', at), path.size());
    std::string field(path.substr(at, dot - at));
    value = value->IsList() ? &value->At(static_cast<size_t>(std::atoi(field.c_str()))) : &(*value)[field];
    at = dot + 1;
  }
  return value->Absent() ? "absent" : JsonText(*value);
}

std::string Joined(const std::vector<std::string>& names) {
  std::string all;
  for (auto& name : names) all += (all.empty() ? "" : " ") + name;
  return all;
}

// What stands after `ok`.
std::string Answer(std::string_view line) {
  size_t blank = line.find(' ');
  std::string command(line.substr(0, blank));
  std::string_view rest = blank == std::string_view::npos ? "" : line.substr(blank + 1);
  auto words = Words(rest);
  auto first = [&] { return words.empty() ? throw Failure{command + " needs a word more"} : words[0]; };

  if (command == "wait") return LetTimePass(NumberFrom(first())), "";
  if (command == "press") {
    Point at = Place(words);
    PointerPress(at);
    PointerRelease(at);
  } else if (command == "hold") PointerPress(Place(words));
  else if (command == "hover" || command == "move") PointerMove(Place(words));
  else if (command == "release") PointerRelease(ScreenPointer());
  else if (command == "drag") {
    first();
    DragTo(words[0], words.size() > 1 ? words[1] : "");
  } else if (command == "type") TypeText(rest);
  else if (command == "key") KeyPress(static_cast<int>(NumberFrom(first())));
  else if (command == "get") return GetProperty(first());
  else if (command == "exists") return Exists(first()) ? "true" : "false";
  else if (command == "until") return WaitUntil(rest);
  else if (command == "root") return SavedValue(rest);
  else if (command == "missing") return Joined(MissingNames());
  else if (command == "shot") {
    if (!SaveScreenshot(first())) throw Failure{"can't write " + first()};
  } else if (command == "quit") CloseApplication();
  else if (command == "abort") AbortApplication();
  else if (auto query = Queries().find(command); query != Queries().end()) return query->second(rest);
  else throw Failure{"no command " + command};
  return "";
}
}  // namespace

Query::Query(std::string_view name, std::function<std::string(std::string_view)> answer) { Queries()[std::string(name)] = std::move(answer); }
void WhenReady(std::function<bool()> ready) { is_ready = std::move(ready); }

void LetTimePass(double seconds) {
  for (double left = seconds; left > 1e-9 && Running(); left -= TICK) Tick(std::min(left, TICK));
}

std::string Command(std::string_view line) {
  try {
    std::string value = OneLine(Answer(line));
    return value.empty() ? "ok" : "ok " + value;
  } catch (const Failure& failure) {
    return "error: " + failure.reason;
  }
}

int RunHeadless(std::istream& commands, std::ostream& answers) {
  for (double waited = 0; Running() && is_ready && !is_ready() && waited < LONGEST_START; waited += STEP) Tick(STEP);
  bool failed = false;
  for (std::string line; Running() && std::getline(commands, line);) {
    if (line.find_first_not_of(" \t\r") == std::string::npos) continue;
    std::string answer = Command(line);
    failed |= answer.starts_with("error");
    answers << answer << std::endl;
  }
  CloseApplication();
  return failed;
}
