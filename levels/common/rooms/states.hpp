// What a scene looks like after an event, in small values. The live action and a loaded game apply the very same ones.
#pragma once
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

// A change that can be made at any time, any number of times, without a sound.
class State {
 public:
  State(std::function<void()> apply) : apply_(std::move(apply)) {}
  template <class F>
    requires std::invocable<F>
  State(F apply) : apply_(std::move(apply)) {}
  State(std::vector<std::string> objects, std::function<void()> apply) : objects_(std::move(objects)), apply_(std::move(apply)) {}
  void Apply() const { apply_(); }
  const std::vector<std::string>& Objects() const { return objects_; }  // they must exist in the scene file

 private:
  std::vector<std::string> objects_;
  std::function<void()> apply_;
};
using States = std::vector<State>;

State Put(std::string object, Props props);
State Put(std::vector<std::string> objects, Props props);
template <class... Names>
State Erase(Names... names) {
  std::vector<std::string> objects{std::string(names)...};
  return State(objects, [objects] {
    for (auto& object : objects) Delete(object);
  });
}
State Reveal(std::string object);                     // it becomes visible
State Enable(std::string object);                     // it takes input and moves
State Offer(std::string object);                      // visible, moving, ready to be taken
State OpenWay(std::string gate);                      // a gate to another room works and shimmers for a while
State LastFrame(std::string animation, std::string clip = "");
State Plus(std::string item);                         // a compound item shows that something new fits in
