// Modules: a class with its scene file. A module lives from its loading to the end of the level.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Module {
 public:
  virtual ~Module() = default;
  const std::string& Name() const { return name_; }      // "rm_shore"
  const std::string& Folder() const { return folder_; }  // of its scene file and pictures

 private:
  friend Module* LoadModule(std::string_view path);
  std::string name_, folder_;
};

// Binds a class to the path of its module, without ending:
//   static const ModuleClass<Shore> shore("levels/level1/rm_shore/rm_shore");
using ModuleMaker = std::function<std::unique_ptr<Module>()>;
void RegisterModule(std::string_view path, ModuleMaker make);
template <class T>
struct ModuleClass {
  explicit ModuleClass(std::string_view path) {
    RegisterModule(path, [] { return std::make_unique<T>(); });
  }
};
bool ModuleRegistered(std::string_view path);
// The same class, scene file and pictures under another name. False when the first path has no class.
bool RegisterModuleAgain(const std::string& path, const std::string& first_path);

// Creates the objects of the scene file <path>.xml, off screen, then a fresh instance of the class bound to the path.
// Loading again replaces both.
Module* LoadModule(std::string_view path);
Module* FindModule(std::string_view name);
template <class T>
T* FindModule(std::string_view name) {
  return dynamic_cast<T*>(FindModule(name));
}

void EndModule(std::string_view name);  // its objects are the caller's to delete, and first
void EndModules();                      // at a level's end

// Something that is new at every level start: `static PerLevel<Rules> rules; rules->hints.clear();`
void AtLevelEnd(std::function<void()> reset);
template <class T>
class PerLevel {
 public:
  PerLevel() : value_(std::make_unique<T>()) {
    AtLevelEnd([this] { value_ = std::make_unique<T>(); });
  }
  T* operator->() { return value_.get(); }
  T& operator*() { return *value_; }

 private:
  std::unique_ptr<T> value_;
};
