// Modules by path and name, and what is new at every level start.
#include "platform/scene/module.hpp"

#include <filesystem>
#include <map>
#include <utility>
#include <vector>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/scene/scene_file.hpp"

namespace {
std::map<std::string, ModuleMaker, std::less<>>& Makers() {
  static std::map<std::string, ModuleMaker, std::less<>> makers;
  return makers;
}
std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
std::map<std::string, std::unique_ptr<Module>, std::less<>> modules;
}  // namespace

void RegisterModule(std::string_view path, ModuleMaker make) { Makers()[std::string(path)] = std::move(make); }
bool ModuleRegistered(std::string_view path) { return Makers().contains(path); }

Module* LoadModule(std::string_view path) {
  std::string name(path.substr(path.rfind('/') + 1)), folder(path.substr(0, path.rfind('/')));
  std::string scene = RootFile(std::string(path) + ".xml");
  if (std::filesystem::exists(scene)) LoadSceneFile(scene, folder);
  auto maker = Makers().find(path);
  if (!std::filesystem::exists(scene) && maker == Makers().end()) Log("no module " + std::string(path));
  auto module = maker == Makers().end() ? std::make_unique<Module>() : maker->second();
  module->name_ = name;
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
}
