// An action that reads from top to bottom: a function that waits where the player waits.
//   Act CutThicket() { Locked input; PlayAudio("sfx", "use_scythe"); co_await Clip("anm_thicket_hh", "scythe"); ... }
// When what it waits for is replaced, stopped or deleted, or the level goes, the function ends there and its locals
// clean up. g++ 12 mishandles braced lists and plain structs with strings inside a co_await expression: use the
// functions below, or give the value a name first.
#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "platform/time/animate.hpp"

class Act {
 public:
  struct promise_type {
    std::coroutine_handle<> waiting;  // the act that awaits this one
    ~promise_type() {
      if (act) act->running_ = {};
      if (waiting) waiting.destroy();
    }
    Act get_return_object() { return Act(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
      struct End {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> self) noexcept {
          auto next = std::exchange(self.promise().waiting, {});
          self.destroy();
          return next ? next : std::noop_coroutine();
        }
        void await_resume() noexcept {}
      };
      return End();
    }
    void return_void() {}
    void unhandled_exception() { std::terminate(); }
    Act* act = nullptr;  // the object that the caller still holds
  };

  Act(Act&& other) noexcept : running_(std::exchange(other.running_, {})) { Bind(); }
  Act& operator=(Act&&) = delete;
  ~Act() {
    if (running_) running_.promise().act = nullptr;  // it goes on by itself
  }

  bool await_ready() const { return !running_; }
  void await_suspend(std::coroutine_handle<> waiting) { running_.promise().waiting = waiting; }
  void await_resume() {}

 private:
  explicit Act(std::coroutine_handle<promise_type> handle) : running_(handle) { Bind(); }
  void Bind() {
    if (running_) running_.promise().act = this;
  }
  std::coroutine_handle<promise_type> running_;
};

// Waits for anything that takes an end callback: co_await Until([&](Callback end) { PlayClip("anm_x", "open", end); });
class Until {
 public:
  explicit Until(std::function<void(Callback)> start) : start_(std::move(start)) {}
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<> act) {
    // Whoever holds the callback holds the act: when the last copy goes without a call, the act ends.
    struct Held {
      std::coroutine_handle<> act;
      ~Held() {
        if (act) act.destroy();
      }
    };
    auto held = std::make_shared<Held>();
    held->act = act;
    auto start = std::move(start_);
    start([held = std::move(held)] {
      if (auto go_on = std::exchange(held->act, {})) go_on.resume();
    });
  }
  void await_resume() {}

 private:
  std::function<void(Callback)> start_;
};

Until Clip(std::string_view animation, std::string_view clip);
Until Film(std::string_view video);
Until Wait(double seconds, std::string_view whose = "zv_level_internal");  // on its time, while it is there
Until Fade(std::string_view name, double from, double to, double seconds);
// A whole act of one clip, for the rows of a table: .play = Plays("anm_thicket_hh", "scythe")
std::function<Act()> Plays(std::string animation, std::string clip);
// Until Moved("spr_x", Key::pos_xy, At{0, {0, 0}}, At{0.5, {10, 0}})
template <class... Keyframes>
Until Moved(std::string_view name, Key key, Keyframes... keyframes) {
  return Until([name = std::string(name), key, frames = std::vector<At>{keyframes...}](Callback end) {
    Animate(name, key, frames, std::move(end));
  });
}
