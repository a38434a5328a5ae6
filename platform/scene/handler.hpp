// What a scene object calls when something happens to it: a function, or a text such as "*GotoZz('thicket')" that the
// game's registered operations turn into one.
#pragma once
#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/data/value.hpp"

// What a pointer handler learns: the object it was set on, and the pointer's place on the field.
struct PointerEvent {
  std::string sender;
  double pos_x = 0, pos_y = 0;
};

class Handler {
 public:
  Handler() = default;
  template <std::invocable F>
  Handler(F function) : call_([f = std::move(function)](const PointerEvent&) mutable { f(); }) {}
  template <std::invocable<const PointerEvent&> F>
  Handler(F function) : call_(std::move(function)) {}
  Handler(std::nullptr_t) {}
  Handler(const char* text) : Handler(std::string_view(text)) {}
  Handler(std::string_view text);  // "" is none; an unknown operation gives a log line and no handler

  explicit operator bool() const { return static_cast<bool>(call_); }
  void operator()(const PointerEvent& event = {}) const {
    if (call_) call_(event);
  }

 private:
  std::function<void(const PointerEvent&)> call_;
};

// Turns a handler text into a function. On a fault the answer is empty and `fault` says what is wrong, with the
// nearest known name.
Handler CompileHandler(std::string_view text, std::string& fault);

// An operation that scene data may call by name:
//   static const Operation goto_zz("GotoZz", GotoZz);
// Arguments that the text leaves out arrive as absent, "", 0 or false.
class Operation {
 public:
  using Arguments = std::vector<Value>;
  template <class R, class... A>
  Operation(std::string_view name, R (*function)(A...)) {
    Register(name, [function](const Arguments& given) { CallWith(function, given, std::index_sequence_for<A...>()); });
  }
  Operation(std::string_view name, std::function<void(const Arguments&)> function) {
    Register(name, std::move(function));
  }

  // A name that scene data may use as an argument: CURSOR_HAND.
  static void DefineConstant(std::string_view name, Value value);

 private:
  static void Register(std::string_view name, std::function<void(const Arguments&)> function);

  template <class T>
  static std::remove_cvref_t<T> Convert(const Value& v) {
    using U = std::remove_cvref_t<T>;
    if constexpr (std::same_as<U, Value>) return v;
    else if constexpr (std::same_as<U, bool>) return v.Bool();
    else if constexpr (std::is_floating_point_v<U>) return static_cast<U>(v.Number());
    else if constexpr (std::is_integral_v<U> || std::is_enum_v<U>) return static_cast<U>(v.Int());
    else if constexpr (std::same_as<U, std::string>) return v.Text();
    else if constexpr (std::same_as<U, std::string_view>) return v.TextView();
    else return v.Absent() ? U() : U(Convert<typename U::value_type>(v));  // std::optional
  }

  template <class R, class... A, size_t... I>
  static void CallWith(R (*function)(A...), const Arguments& given, std::index_sequence<I...>) {
    static const Value NONE;
    function(Convert<A>(I < given.size() ? given[I] : NONE)...);
  }
};
