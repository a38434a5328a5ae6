// The safe: it lacks a button, and opens to eight presses, in the order of an evening that Redbeard wrote down.
#include "levels/common/touch/cursors.hpp"
#include "levels/levelext/rm_redbeardhouse/redbeardhouse_zones.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int safe_code[] = {3, 2, 2, 1, 4, 2, 1, 3};  // hat, glass, glass, heart ...: as str_safe_note tells it
const std::string OPENED = "clk_safe_ext", DOOR = "anm_safe_door", ON_DOOR = "obj_safe_on_door",
                  SHEET = "spr_safe_note";
PerLevel<int> matched;  // presses in a row; a load begins anew

std::string Button(int number) { return "spr_safe_button" + std::to_string(number); }

const Refusal RATTLES{"xx_cabinet_door3", Plays(DOOR, "hh")};

// While the bolts draw, the sheet slips out of its clip.
Act OpenDoor() {
  PlayAudio("sfx", "clk_paper");
  Animate(SHEET, Key::ang, {{0.1, 0.03, EASE_SLOW_START}, {0.6, -0.2, EASE_BOTH}});
  co_await Moved(SHEET, Key::pos_y, At{0.6, Get(SHEET).pos_y + 340, EASE_SLOW_START});
  Set(ON_DOOR, {.visible = false});
  co_await Clip(DOOR, "open");
}

Act PressButton(int button) {
  PlayAudio("sfx", "clk_knob");
  Act nudge = Nudges(Button(button), {-1, 0}, 0.2)();
  *matched = button == safe_code[*matched] ? *matched + 1 : button == safe_code[0];
  if (*matched < std::ssize(safe_code)) {
    HintRows()[OPENED].use_place = Button(safe_code[*matched]);
    co_return;
  }
  {
    Locked input;
    co_await nudge;
  }
  Perform({.event = OPENED, .sound = "safe_open", .play = OpenDoor});
}

struct Buttons {
  void Bind(Place&) const {
    for (int button = 1; button <= 4; ++button) {
      Set(Button(button), {.event_mdown = [button] { PressButton(button); }});
      CursorOver(Button(button), CURSOR_HAND);
    }
  }
};
}  // namespace

Zone redbeardhouse::Safe() {
  const State READY = IfAllDone({"use_safepart", "use_safecode"}, {Put(ON_DOOR, {.input = true})});
  return {.name = "safe",
          .rows = {
              PickRow{.item = "glassmug", .room = {Erase(Afar("zz_safe_cup"))}},
              UseRow{.item = "safepart",
                     .fits = {Button(4), {40, -30}, 0.7},
                     .room = {Reveal(Afar("zz_safe_button"))},
                     .here = {READY},
                     .refusal = RATTLES},
              UseRow{.item = "safecode",
                     .fits = {SHEET, {40, -30}, 0.7},
                     .room = {Reveal(Afar("zz_safe_note"))},
                     .here = {READY},
                     .refusal = RATTLES},
              RemarkRow{"obj_safe_clk_door", RATTLES},
              Buttons{},
              EventRow{.event = OPENED,
                       .room = {Erase(Afar("zz_safe_closed")), Reveal(Afar("zz_safe_op"))},
                       .here = {Erase("obj_safe_clk_door", ON_DOOR), LastFrame(DOOR, "open"),
                                Enable("spr_safe_banditsymbol")},
                       .hint = Button(safe_code[0])},
              PickRow{.item = "banditsymbol", .room = {Erase(Afar("zz_safe_amulet"))}},
          }};
}
