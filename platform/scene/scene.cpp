// The tree of scene objects: names, order, properties.
#include "platform/scene/scene.hpp"

#include <algorithm>
#include <memory>
#include <tuple>
#include <unordered_map>

#include "platform/scene/missing.hpp"
#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/time/timeline.hpp"

namespace {
std::unordered_map<std::string_view, std::unique_ptr<Object>> objects;  // the keys are the objects' own names
uint64_t changes_of_tree = 0;
std::string silent_word;

std::string WithoutSilentWord(std::string_view spoken) {
  std::string name(spoken);
  for (size_t at = 0; !silent_word.empty() && (at = name.find(silent_word, at)) != std::string::npos;) {
    size_t end = at + silent_word.size();
    if (end == name.size() || name[end] == '_') name.erase(at, silent_word.size());
    else at = end;
  }
  return name;
}

void TakeFromParent(Object& object) {
  if (object.parent) std::erase(object.parent->children, &object);
  object.parent = nullptr;
}

void InsertInOrder(Object& parent, Object& child) {
  auto behind = [](const Object* a, const Object* b) {
    return std::tie(a->properties.pos_z, a->attached) < std::tie(b->properties.pos_z, b->attached);
  };
  auto& all = parent.children;
  all.insert(std::upper_bound(all.begin(), all.end(), &child, behind), &child);
  child.parent = &parent;
}

bool Below(const Object* object, const Object& holder) {
  for (; object; object = object->parent)
    if (object == &holder) return true;
  return false;
}

// A copy takes the place of an older one of its name, wherever that hangs; only not of what it is copied from.
Object* CopySubtree(Object& from, std::string_view suffix) {
  std::string original = from.name, name = original + std::string(suffix);
  if (Object* old = FindQuietly(name)) {
    if (Below(&from, *old)) return nullptr;
    DeleteObject(*old);
    if (FindQuietly(original) != &from) return nullptr;  // it went with what the older one held
  }
  Object& to = CreateObject(from.kind, name);
  Refresh(from);
  to.properties = from.properties;
  to.grid = from.grid;
  to.spread = from.spread;
  to.life = from.life;
  to.shape = from.shape;
  to.timer_length = from.timer_length;
  if (from.kind == Kind::timer) to.properties.playing = false;
  FreezeIfNeeded(to);
  CopyClip(from, to);
  for (auto& child : Children(from.name)) {
    Object* next = FindQuietly(child);
    Object* copy = next && next->parent == &from ? CopySubtree(*next, suffix) : nullptr;
    if (FindQuietly(name) != &to) return nullptr;  // the copy itself went that way
    if (copy) AttachObject(*copy, &to);
  }
  return &to;
}

void SetObject(Object& object, const Props& set) {
  Refresh(object);
  std::vector<Handler> replaced;  // what they hold may call the game when it goes, so it goes last
#define ROW(name, ...) \
  if (set.name) object.properties.name = *set.name;
#define HANDLER(name) \
  if (set.name) replaced.push_back(std::exchange(object.properties.name, *set.name));
  OBJECT_PROPERTIES(ROW, ROW, ROW, HANDLER)
#undef ROW
#undef HANDLER
  if (set.user_data) object.properties.user_data = *set.user_data;
  object.placed += set.pos_x || set.pos_y;
  Changed(object, set);
}
}  // namespace

Object* FindQuietly(std::string_view name) {
  auto found = objects.find(name);
  if (found == objects.end() && !silent_word.empty()) found = objects.find(WithoutSilentWord(name));
  return found == objects.end() ? nullptr : found->second.get();
}

Object* Find(std::string_view name) {
  Object* object = FindQuietly(name);
  if (!object && !name.empty()) NoteMissingObject(WithoutSilentWord(name));
  return object;
}

void AnswerToNamesWith(std::string_view word) { silent_word = word; }

Object& CreateObject(Kind kind, std::string_view name) {
  if (Object* old = FindQuietly(name)) DeleteObject(*old);
  auto object = std::make_unique<Object>();
  object->name = name;
  object->kind = kind;
  object->created = ++changes_of_tree;
  if (kind == Kind::grd) object->grid = object->spread = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
  Object& made = *object;
  objects.emplace(made.name, std::move(object));
  FreezeIfNeeded(made);
  return made;
}

void AttachObject(Object& child, Object* parent) {
  if (parent && Below(parent, child)) return;  // never below itself
  TakeFromParent(child);
  child.attached = ++changes_of_tree;
  if (parent) InsertInOrder(*parent, child);
  FreezeIfNeeded(child);
  if (child.kind == Kind::pfx) child.emitter_started = OwnTime(child);
}

void DeleteObject(Object& object) {
  // What handlers and callbacks hold may call the game when it goes, so it goes when the tree is whole again.
  static int depth = 0;
  static std::vector<std::unique_ptr<Object>> dead;
  ++depth;
  TakeFromParent(object);
  for (Object* child : std::exchange(object.children, {})) {
    child->parent = nullptr;
    DeleteObject(*child);
  }
  DropRuns(object);
  NoteGoneObject(object.name);
  auto node = objects.extract(object.name);
  dead.push_back(std::move(node.mapped()));
  if (--depth == 0)
    while (!dead.empty()) auto going = std::exchange(dead, {});
}

void KeepOrder(Object& object) {
  Object* parent = object.parent;
  if (!parent) return;
  TakeFromParent(object);
  InsertInOrder(*parent, object);
}

void Changed(Object& object, const Props& set) {
  if (set.pos_z) KeepOrder(object);
  if (set.active || set.unheld) FreezeIfNeeded(object);
  bool as_it_is = object.kind == Kind::ted || object.properties.disprawtext;
  for (auto* words : {&set.text, &set.param0, &set.param1, &set.param2, &set.param3, &set.param4})
    if (*words && !as_it_is) NoteIfUnwritten(**words);
  if (object.kind == Kind::pfx && set.res) object.emitter_started = OwnTime(object);
  if (object.kind == Kind::grd && (set.cols || set.rows)) LayPoints(object);
  if (object.kind == Kind::timer) TimerChanged(object, set);
  if (object.kind == Kind::anim || object.kind == Kind::vid) ClipChanged(object, set);  // who hears of it may delete it
}

void ForEachRoot(const std::function<void(Object&)>& visit) {
  for (auto& [name, object] : objects)
    if (!object->parent) visit(*object);
}

void DeleteAllObjects() {
  silent_word.clear();
  while (!objects.empty()) {
    Object* top = objects.begin()->second.get();
    while (top->parent) top = top->parent;
    DeleteObject(*top);
  }
}

void Create(Kind kind, std::string_view name, std::string_view parent) {
  Object& object = CreateObject(kind, name);
  if (!parent.empty()) AttachObject(object, Find(parent));
}

void Delete(std::string_view name) {
  if (Object* object = Find(name)) DeleteObject(*object);
}
void Delete(std::initializer_list<std::string_view> names) {
  for (auto name : names) Delete(name);
}

void Attach(std::string_view child, std::string_view parent) {
  if (Object* object = Find(child)) AttachObject(*object, Find(parent));
}
void Detach(std::string_view name) {
  if (Object* object = Find(name)) AttachObject(*object, nullptr);
}

void Copy(std::string_view name, std::string_view suffix, std::string_view parent) {
  Object* object = Find(name);
  Object* copy = object ? CopySubtree(*object, suffix) : nullptr;
  if (copy && !parent.empty()) AttachObject(*copy, Find(parent));
}

void Set(std::string_view name, const Props& props) {
  if (Object* object = Find(name)) SetObject(*object, props);
}
void Set(std::initializer_list<std::string_view> names, const Props& props) {
  for (auto name : names) Set(name, props);
}

const Properties& Get(std::string_view name) {
  static const Properties NONE;
  Object* object = Find(name);
  if (!object) return NONE;
  Refresh(*object);
  return object->properties;
}

Props GetAll(std::string_view name) {
  Props all;
  if (!Exists(name)) return all;
  const Properties& now = Get(name);
#define ROW(name, ...) all.name = now.name;
  OBJECT_PROPERTIES(ROW, ROW, ROW, ROW)
#undef ROW
  all.user_data = now.user_data;
  return all;
}

bool Exists(std::string_view name) { return FindQuietly(name); }
bool Exists(std::string_view name, Kind kind) {
  Object* object = FindQuietly(name);
  return object && object->kind == kind;
}

std::string Parent(std::string_view name) {
  Object* object = Find(name);
  return object && object->parent ? object->parent->name : "";
}

std::vector<std::string> Children(std::string_view name) {
  std::vector<std::string> names;
  if (Object* object = Find(name))
    for (auto* child : object->children) names.push_back(child->name);
  return names;
}

bool IsBelow(std::string_view name, std::string_view holder) {
  Object* above = FindQuietly(holder);
  return above && Below(FindQuietly(name), *above);
}

void RestartEmitter(std::string_view name) {
  if (Object* object = Find(name)) object->emitter_started = OwnTime(*object);
}

void LimitEmitter(std::string_view name, std::string_view shape) {
  if (Object* object = Find(name)) object->shape = shape;
}
