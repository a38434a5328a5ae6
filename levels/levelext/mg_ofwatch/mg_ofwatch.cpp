// The Great Clock: fifteen gears in five compartments, of which one is open at a time. They travel by three spare pegs.
#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Lets gears be dragged between numbered pegs until each sits on the peg with its own number.
// state_ holds the peg of every gear and changes on a good drop or a load; SetState draws
// everything from it, so a drop that fails or is broken off is mended by calling it again. opened_
// says which compartment can be reached besides the spare pegs. A compartment whose three gears
// are home shuts for good and shows them running, and when all fifteen are home the clock is won.
constexpr int COVERS = 5, EACH = 3, GEARS = COVERS * EACH, PLACES = GEARS + EACH, SPARE = COVERS + 1;
constexpr double REACH = 20, SWING = 0.4;
using Places = std::array<int, GEARS>;  // the place of each gear; its own has its number
constexpr Places START{15, 3, 1, 8, 7, 2, 14, 11, 10, 4, 5, 9, 6, 12, 13};

const std::string HAND = "obj_ofwatch_hand", LIGHT = "spr_ofwatch_gear_light", CENTER = "obj_ofwatch_places_center",
                  WIN = "anm_ofwatch_gears_win";
std::string Gear(int number) { return "spr_ofwatch_gear" + std::to_string(number); }
std::string Shadow(int gear) { return "spr_ofwatch_gear_shadow" + std::to_string(gear); }
std::string Half(int cover, int half) {
  return "spr_ofwatch_cover" + std::to_string(cover) + "_" + std::to_string(half);
}
std::string Running(int cover) { return "anm_ofwatch_gears_" + std::to_string(cover); }
std::string Holder(int group) { return group == SPARE ? CENTER : "obj_ofwatch_undercover" + std::to_string(group); }
// Places 1 to 3 give 1, 13 to 15 give 5, and the spare ones, 16 to 18, give 6.
int GroupOf(int place) { return (place + EACH - 1) / EACH; }
Point PegAt(int place) { return PositionOnField("obj_ofwatch_place" + std::to_string(place)); }

// Both halves and their shadows, apart or together; without a time, at once.
void Swing(int cover, bool open, double seconds = 0) {
  // 0 stands for no compartment, so callers can pass opened_ or the next one without asking first.
  if (!cover) return;
  for (int half : {1, 2}) {
    std::string shadow = "spr_ofwatch_cover" + std::to_string(cover) + "_shadow" + std::to_string(half);
    // The halves part in opposite directions: -1 for the first, 1 for the second.
    double ang = open ? 2 * half - 3 : 0;
    for (auto& part : {Half(cover, half), shadow})
      seconds ? Animate(part, Key::ang, {{seconds, ang, EASE_BOTH}}) : Set(part, {.ang = ang});
  }
  Set("obj_ofwatch_cover" + std::to_string(cover), {.pos_z = open ? 1 : 0});
}

void Run(int cover) { Set(Running(cover), {.alp = 1, .playing = true}); }

class GreatClock : public PuzzleScene {
  PuzzleTable Table() override {
    return {.ambience = {"saloon_env", "ofwatch_env"}, .drag_mode = IsReplay(), .exit = "saloon"};
  }

  SavedFields Fields() const override { return {{"state", AsList(START), ListOf(GEARS, Whole(1, PLACES))}}; }
  Places SavedState() const {
    Places state;
    for (int i = 0; i < GEARS; ++i) state[i] = Saved("state").At(i).Int();
    return state;
  }
  bool FitsTogether() const override {
    Places state = SavedState();
    // A set drops equal numbers, so fewer than fifteen means two gears on one peg. A finished
    // clock is refused too.
    return std::set(state.begin(), state.end()).size() == GEARS && !IsHome(state, 1, GEARS);
  }
  static bool IsHome(const Places& state, int first, int last) {
    for (int gear = first; gear <= last; ++gear)
      if (state[gear - 1] != gear) return false;
    return true;
  }
  bool IsComplete(int cover) const { return IsHome(state_, EACH * (cover - 1) + 1, EACH * cover); }

  void BindPieces() override {
    for (int cover = 1; cover <= COVERS; ++cover) BindCover(cover);
    for (int gear = 1; gear <= GEARS; ++gear) BindGear(gear);
  }

  void BindCover(int cover) {
    auto hover = [cover](bool over) {
      return [=] {
        SetCursor(over ? CURSOR_HAND : CURSOR_DEFAULT);
        if (over) PlayAudio("sfx", "guidance");
        for (int half : {1, 2}) Set(Half(cover, half) + "_add", {.alp = over ? 1 : 0});
      };
    };
    for (int half : {1, 2})
      Set(Half(cover, half), {.event_mdown = OwnMove([this, cover] { return PressCover(cover); }),
                              .event_menter = hover(true),
                              .event_mleave = hover(false)});
  }

  void BindGear(int gear) {
    auto enter = [gear] {
      SetCursor(CURSOR_HAND);
      Set(LIGHT, {.res = Get(Gear(gear)).res});
      Attach(LIGHT, Gear(gear));
    };
    auto leave = [] {
      SetCursor(CURSOR_DEFAULT);
      Detach(LIGHT);
    };
    auto take_up = [this, gear] {
      Attach(Gear(gear), HAND);
      Set(Shadow(gear), {.visible = false});
      PlayAudio("sfx", "get_chip1");
    };
    // The pointer decides where it drops, so it is carried by its middle.
    auto carry = [gear] { SetPosition(Gear(gear), PointerPosition()); };
    Set(Gear(gear), {.drag = true,
                     .event_menter = enter,
                     .event_mleave = leave,
                     .event_startdrag = take_up,
                     .event_drag = carry,
                     .event_dragdrop = [this, gear] { Drop(gear); }});
  }

  void ShowState() override {
    state_ = SavedState();
    // opened_ must be 0 before SetState, which decides by it whose gears take input.
    Swing(std::exchange(opened_, 0), false);
    SetState();
  }

  void SetState() {
    for (int gear = 1; gear <= GEARS; ++gear) {
      int place = state_[gear - 1];
      Point at = PegAt(place);
      for (auto& part : {Shadow(gear), Gear(gear)}) Attach(part, Holder(GroupOf(place)));
      // The place is set after the gear has changed its holder, and from the peg, so it doesn't
      // matter where the gear was dropped.
      SetPosition(Gear(gear), at);
      Set(Shadow(gear), {.pos_x = at.x - 2, .pos_y = at.y + 2, .visible = true});
    }
    for (int cover = 1; cover <= COVERS; ++cover) {
      bool complete = IsComplete(cover);
      // A complete compartment can't be opened again, which keeps its gears from being taken out.
      Set({Half(cover, 1), Half(cover, 2)}, {.input = !complete});
      Set(Holder(cover), {.alp = complete ? 0 : 1, .input = cover == opened_ && !complete});
      Set(Running(cover), {.alp = complete ? 1 : 0});
    }
  }

  void Halt() override {
    // Only a carried gear hangs on the hand. Its place in state_ is still the old one, so SetState
    // puts it back.
    if (Children(HAND).empty()) return;
    EndDrag();
    SetState();
  }

  Act PressCover(int cover) {
    int next = cover == opened_ ? 0 : cover;
    // Going straight from one open compartment to another, say from 2 to 4, makes neither sound;
    // they are for the first opening and the last closing.
    if (!opened_ || !next) PlayAudio("sfx", next ? "disk_open" : "disk_close");
    Swing(opened_, false, SWING);
    Swing(next, true, SWING);
    co_await Wait(SWING);
    // The gears change hands only now, when the covers have stopped; until then SetState would
    // still go by the old compartment.
    opened_ = next;
    SetState();
  }

  // The first in reach, of the open compartment or the spare ones; 0 for none.
  int PlaceAt(Point pointer) const {
    for (int place = 1; place <= PLACES; ++place) {
      Point at = PegAt(place);
      bool is_open = GroupOf(place) == opened_ || GroupOf(place) == SPARE;
      if (is_open && std::abs(at.x - pointer.x) < REACH && std::abs(at.y - pointer.y) < REACH) return place;
    }
    return 0;
  }

  Act Drop(int gear) {
    int place = PlaceAt(PointerPosition());
    // The gear's own peg counts as taken, since state_ still has it there, so dropping it where it
    // came from changes and saves nothing.
    bool is_free = place && !std::ranges::count(state_, place);
    if (is_free) state_[gear - 1] = place;
    SetState();
    if (!is_free) co_return;
    PlayAudio("sfx", "ins_chip");
    Locked input;
    // A gear can go from one spare peg to another with all covers shut. IsComplete(0) would then
    // read before the start of state_, so opened_ is asked first.
    if (opened_ && IsComplete(opened_)) {
      Run(opened_);
      PlayAudio("sfx", "ratchet1");
      co_await Wait(0.7);
      co_await Shut();
    }
    // Comes after Shut, so the last compartment is closed before the win. A solved state isn't
    // saved, as FitsTogether wouldn't take it back.
    if (IsHome(state_, 1, GEARS)) co_await Win();
    else Save("state", AsList(state_));
  }

  Act Shut() {
    Swing(std::exchange(opened_, 0), false, SWING);
    co_await Wait(SWING);
  }

  Act Solve() override {
    if (opened_) co_await Shut();
    co_await Win();
  }

  Act Finale() override {
    // Solve can get here with compartments still unfinished, whose running gears SetState left
    // invisible, so all five are shown and started.
    for (int cover = 1; cover <= COVERS; ++cover) Run(cover);
    Set({"obj_ofwatch_covers", "obj_ofwatch_places", CENTER}, {.alp = 0});
    Set(WIN, {.alp = 1});
    PlayAudio("sfx", "win_ofwatch");
    co_await Clip(WIN, "anm_win_open");
  }

  // A gear being carried keeps its old place here until Drop finds it a free one.
  Places state_ = START;
  int opened_ = 0;  // the open compartment, if any
};
const ModuleClass<GreatClock> ofwatch("levels/levelext/mg_ofwatch/mg_ofwatch");
}  // namespace
