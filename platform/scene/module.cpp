// Modules by path and name, and what is new at every level start.
#include "platform/scene/module.hpp"

#include <filesystem>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/scene/scene_file.hpp"

namespace {
struct Binding {
  ModuleMaker make;
  std::string files;  // the path of its scene file and pictures
};
std::map<std::string, Binding, std::less<>>& Bindings() {
  static std::map<std::string, Binding, std::less<>> bindings;
  return bindings;
}
std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
std::map<std::string, std::unique_ptr<Module>, std::less<>> modules;

// A scene file is read once for a level that starts again and again. What the last level did without is forgotten.
struct KnownScene {
  std::optional<SceneFile> file;  // none: the module has no objects
  int last_used;                  // in which level
};
std::map<std::string, KnownScene> scenes;
int levels_ended = 0;

const SceneFile* FindSceneFile(const std::string& path, std::string_view folder) {
  auto [known, is_new] = scenes.try_emplace(path);
  auto& [file, last_used] = known->second;
  if (std::string name = RootFile(path + ".xml"); is_new && std::filesystem::exists(name)) file.emplace(name, folder);
  last_used = levels_ended;
  return file ? &*file : nullptr;
}
}  // namespace

void RegisterModule(std::string_view path, ModuleMaker make) {
  Bindings()[std::string(path)] = {std::move(make), std::string(path)};
}
bool ModuleRegistered(std::string_view path) { return Bindings().contains(path); }

bool RegisterModuleAgain(const std::string& path, const std::string& first_path) {
  if (!ModuleRegistered(first_path)) return false;
  Bindings()[path] = Bindings()[first_path];
  return true;
}

Module* LoadModule(std::string_view path) {
  auto bound = Bindings().find(path);
  bool has_class = bound != Bindings().end();
  std::string name(path.substr(path.rfind('/') + 1)), files(has_class ? bound->second.files : path);
  std::string folder = files.substr(0, files.rfind('/'));
  if (auto* scene = FindSceneFile(files, folder)) scene->Build();
  else if (!has_class) Log("no module " + files);
  auto module = has_class ? bound->second.make() : std::make_unique<Module>();
  module->name_ = name;
  module->folder_ = folder;
  auto& place = modules[name];
  auto old = std::exchange(place, std::move(module));
  return place.get();
}

Module* FindModule(std::string_view name) {
  auto found = modules.find(name);
  return found == modules.end() ? nullptr : found->second.get();
}

void AtLevelEnd(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void EndModule(std::string_view name) { auto ending = modules.extract(std::string(name)); }

void EndModules() {
  auto ending = std::exchange(modules, {});
  ending.clear();
  for (auto& reset : Resets()) reset();
  std::erase_if(scenes, [](auto& scene) { return scene.second.last_used != levels_ended; });
  ++levels_ended;
}
