// Every property of a scene object, once: the state that an object keeps, the short form in which code sets some of
// them, the names that scene files use, and the keys that can be animated all come from this table.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/data/value.hpp"
#include "platform/scene/handler.hpp"

// N(name, default): numbers, which can be animated. S: switches. T: texts. H: handlers.
// Code that sets several at once names them in this order.
// clang-format off
#define OBJECT_PROPERTIES(N, S, T, H)                                                                               \
  N(pos_x, 0) N(pos_y, 0) N(pos_z, 0)                                                                               \
  N(scale_x, 1) N(scale_y, 1) N(ang, 0)                                                                             \
  N(alp, 1) N(color_r, 1) N(color_g, 1) N(color_b, 1)                                                               \
  S(visible, true) S(active, true) S(input, true) S(inputhidden, false) S(inputgaps, false)                         \
  S(inputrect_init, false) N(inputrect_x, 0) N(inputrect_y, 0) N(inputrect_w, 0) N(inputrect_h, 0)                  \
  S(croprect_init, false) N(croprect_x, 0) N(croprect_y, 0) N(croprect_w, 0) N(croprect_h, 0)                       \
  N(drawoff_x, 0) N(drawoff_y, 0)                                                                                   \
  T(res, "") N(blendmode, 0) S(bake, false) S(clear_bake, false)                                                    \
  S(drag, false) S(candrag, false) S(canzoom, false)                                                                \
  T(anim_tag, "") T(animfunc, "") N(frame, 0) S(playing, false) S(loop, false)                                      \
  N(time, 0) S(countup, false) S(unheld, false)                                                                     \
  T(text, "") T(param0, "") T(param1, "") T(param2, "") T(param3, "") T(param4, "") S(disprawtext, false)           \
  N(maxwidth, 0) N(align, 1) N(fontsize, 20) N(linespace, 1) N(outline, 0) N(outline_alp, 1) N(maxlength, 0)        \
  N(cols, 2) N(rows, 2)                                                                                             \
  H(event_mdown) H(event_mup) H(event_menter) H(event_mleave)                                                       \
  H(event_startdrag) H(event_drag) H(event_dragdrop) H(event_menter_drag) H(trg_enter) H(endtrig)
// clang-format on

#define N(name, initial) double name = initial;
#define S(name, initial) bool name = initial;
#define T(name, initial) std::string name = initial;
#define H(name) Handler name;
// What an object keeps. Read it with Get(name).
struct Properties {
  OBJECT_PROPERTIES(N, S, T, H)
  Value user_data;
};
#undef N
#undef S
#undef T
#undef H

// A text property takes numbers too: .text = 7
class TextOrNumber : public std::string {
 public:
  template <Arithmetic V>
  TextOrNumber(V number) : std::string(NumberText(static_cast<double>(number))) {}
  TextOrNumber(const char* text) : std::string(text) {}
  TextOrNumber(std::string text) : std::string(std::move(text)) {}
  TextOrNumber(std::string_view text) : std::string(text) {}
};

#define N(name, initial) std::optional<double> name{};
#define S(name, initial) std::optional<bool> name{};
#define T(name, initial) std::optional<TextOrNumber> name{};
#define H(name) std::optional<Handler> name{};
// What a call sets: Set("spr_x", {.alp = 1, .visible = true}).
struct Props {
  OBJECT_PROPERTIES(N, S, T, H)
  std::optional<Value> user_data{};
};
#undef N
#undef S
#undef T
#undef H

// Keys of an animation: every number, and three that move several at once.
#define N(name, initial) name,
#define SKIP(...)
enum class Key { OBJECT_PROPERTIES(N, SKIP, SKIP, SKIP) pos_xy, scale_xy, color_rgb };
#undef N
#undef SKIP
