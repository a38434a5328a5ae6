// The tree of scene objects: names, order, properties, places.
#include "platform/scene/scene.hpp"

#include <algorithm>
#include <cmath>
#include <memory>
#include <set>
#include <unordered_map>

#include "platform/scene/object.hpp"
#include "platform/scene/property_table.hpp"
#include "platform/time/clip_file.hpp"
#include "platform/time/timeline.hpp"

namespace {
std::unordered_map<std::string_view, std::unique_ptr<Object>> objects;  // the keys are the objects' own names
std::set<std::string, std::less<>> gone_names, missing_names;

void TakeFromParent(Object& object) {
  if (object.parent) std::erase(object.parent->children, &object);
  object.parent = nullptr;
}

void InsertInOrder(Object& parent, Object& child) {
  auto behind = [](double z, const Object* other) { return z < other->properties.pos_z; };
  auto& all = parent.children;
  all.insert(std::upper_bound(all.begin(), all.end(), child.properties.pos_z, behind), &child);
  child.parent = &parent;
}

bool Below(const Object* object, const Object& holder) {
  for (; object; object = object->parent)
    if (object == &holder) return true;
  return false;
}

void CopySubtree(Object& from, std::string_view suffix, Object* parent) {
  Object& to = CreateObject(from.kind, from.name + std::string(suffix));
  Refresh(from);
  to.properties = from.properties;
  to.grid = from.grid;
  to.spread = from.spread;
  to.shape = from.shape;
  AttachObject(to, parent);
  CopyMedia(from, to);
  for (auto* child : std::vector(from.children)) CopySubtree(*child, suffix, &to);
}

// What follows from a change beyond the value itself.
void Changed(Object& object, const Props& set) {
  if (set.pos_z) KeepOrder(object);
  if (set.active) FreezeIfNeeded(object);
  if (set.res && object.kind == Kind::pfx) object.emitter_started = OwnTime(object);
  if (object.kind == Kind::anim || object.kind == Kind::vid || object.kind == Kind::timer) MediaChanged(object, set);
}

void SetObject(Object& object, const Props& set) {
  Refresh(object);
#define ROW(name, ...) \
  if (set.name) object.properties.name = *set.name;
  OBJECT_PROPERTIES(ROW, ROW, ROW, ROW)
#undef ROW
  if (set.user_data) object.properties.user_data = *set.user_data;
  object.placed += set.pos_x || set.pos_y;
  Changed(object, set);
}
}  // namespace

Object* FindQuietly(std::string_view name) {
  auto found = objects.find(name);
  return found == objects.end() ? nullptr : found->second.get();
}

Object* Find(std::string_view name) {
  Object* object = FindQuietly(name);
  if (!object && !name.empty() && !gone_names.contains(name)) missing_names.emplace(name);
  return object;
}

void ForgetNames() {
  gone_names.clear();
  missing_names.clear();
}

std::vector<std::string> MissingNames() {
  std::vector<std::string> names;
  for (auto& name : missing_names)
    if (!gone_names.contains(name) && !FindQuietly(name)) names.push_back(name);
  return names;
}

Object& CreateObject(Kind kind, std::string_view name) {
  if (Object* old = FindQuietly(name)) DeleteObject(*old);
  auto object = std::make_unique<Object>();
  object->name = name;
  object->kind = kind;
  if (kind == Kind::grd) object->grid = object->spread = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
  Object& made = *object;
  objects.emplace(made.name, std::move(object));
  FreezeIfNeeded(made);
  return made;
}

void AttachObject(Object& child, Object* parent) {
  if (parent && Below(parent, child)) return;  // never below itself
  TakeFromParent(child);
  if (parent) InsertInOrder(*parent, child);
  FreezeIfNeeded(child);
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
  gone_names.emplace(object.name);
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

void ForEachRoot(const std::function<void(Object&)>& visit) {
  for (auto& [name, object] : objects)
    if (!object->parent) visit(*object);
}

void DeleteAllObjects() {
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
  if (Object* object = Find(name)) CopySubtree(*object, suffix, parent.empty() ? nullptr : Find(parent));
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

Transform Transform::operator*(const Transform& in) const {
  return {a * in.a + c * in.b, b * in.a + d * in.b, a * in.c + c * in.d, b * in.c + d * in.d, a * in.e + c * in.f + e, b * in.e + d * in.f + f};
}

Transform Transform::Inverse() const {
  double area = a * d - b * c;
  if (area == 0) return {0, 0, 0, 0, 0, 0};
  Transform t{d / area, -b / area, -c / area, a / area, 0, 0};
  t.e = -(t.a * e + t.c * f);
  t.f = -(t.b * e + t.d * f);
  return t;
}

Transform PlacedBy(const Pose& pose) {
  double cos = 1, sin = 0;
  if (pose.ang != 0) cos = std::cos(pose.ang), sin = std::sin(pose.ang);
  return {pose.scale_x * cos, -pose.scale_x * sin, pose.scale_y * sin, pose.scale_y * cos, pose.x, pose.y};
}

namespace {
std::optional<Pose> FollowedPose(Object& object) {
  if (object.properties.anim_tag.empty() || !object.parent) return {};
  return TrackPose(*object.parent, object.properties.anim_tag);
}
}  // namespace

Transform LocalTransform(Object& object) {
  Refresh(object);
  auto& p = object.properties;
  Transform own = PlacedBy({p.pos_x, p.pos_y, p.ang, p.scale_x, p.scale_y});
  if (auto pose = FollowedPose(object)) return PlacedBy(*pose) * own;
  return own;
}

double TrackOpacity(Object& object) {
  auto pose = FollowedPose(object);
  return pose ? pose->alp : 1;
}

Transform FieldTransform(Object& object) {
  Transform t = LocalTransform(object);
  for (Object* above = object.parent; above; above = above->parent)
    if (above->name != "zv_level_internal") t = LocalTransform(*above) * t;
  return t;
}

Transform ScreenTransform(Object& object) {
  Transform t = LocalTransform(object);
  for (Object* above = object.parent; above; above = above->parent) t = LocalTransform(*above) * t;
  return t;
}

Point PositionIn(std::string_view name, std::string_view other) { return PositionIn(name, Point(), other); }

Point PositionIn(std::string_view name, Point at, std::string_view other) {
  Object *from = Find(name), *to = Find(other);
  if (!from) return {};
  Point field = FieldTransform(*from)(at);
  return to ? FieldTransform(*to).Inverse()(field) : field;
}

Point PositionOnField(std::string_view name) {
  Object* object = Find(name);
  return object ? FieldTransform(*object)({}) : Point();
}

Size DrawSize(std::string_view name) {
  Object* object = Find(name);
  return object ? NaturalSize(*object) : Size();
}

void SetGridPoint(std::string_view grid, int index, double x, double y) {
  Object* object = Find(grid);
  if (object && index >= 0 && index < static_cast<int>(object->grid.size())) object->grid[index] = {x, y};
}

Point GridPoint(std::string_view grid, int index) {
  Object* object = Find(grid);
  return object && index >= 0 && index < static_cast<int>(object->grid.size()) ? object->grid[index] : Point();
}

void RestartEmitter(std::string_view name) {
  if (Object* object = Find(name)) object->emitter_started = OwnTime(*object);
}

void LimitEmitter(std::string_view name, std::string_view shape) {
  if (Object* object = Find(name)) object->shape = shape;
}
