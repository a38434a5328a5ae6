// An impatient player: quick, double and stray presses, drags, buttons, the back key and leaving the game, in the
// middle of whatever is going on. Afterwards the scene can be reached, looks as a fresh load of it does, and the story
// can go on.
#include <deque>

#include "levels/common/help/hints.hpp"
#include "levels/common/rooms/notes.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "tests/player.hpp"

namespace {
// Each beginning is played with several seeds, in fits of random moves. After a fit the scene is
// calmed down and its state remembered; at the end a few tasks are done properly and every
// remembered moment is loaded. Moves go through `Give`, which accepts refusals and writes what
// succeeded into `story_`, so that a failed run can be played again. Chance comes from `Dice`, so
// the order and number of its calls decide what a seed plays.
struct Beginning {
  std::string level, from;
  friend void PrintTo(const Beginning& beginning, std::ostream* out) { *out << beginning.from; }
};
// `from` must be unique across all levels, because the test's name is made of it and the seed and
// leaves the level out.
const Beginning BEGINNINGS[] = {
    {"level1", "see_oldkidnapper"},
    {"level1", "use_fishnet"},
    {"level1", "use_rosepart"},
    {"level1", "use_furball"},
    {"level1", "use_fuelflask"},
    {"level1", "opn_darkgrotto"},
    {"level1", "use_scythe"},
    {"level1", "use_handkerchief"},
    {"level1", "use_magictalisman"},
    {"level1", "opn_foresthut"},
    {"level1", "use_travelersign1"},
    {"level1", "use_shard"},
    {"level1", "use_boatswaintoken"},
    {"level1", "use_cork"},
    {"level1", "opn_hutroom"},
    {"level1", "use_boathook"},
    {"level1", "opn_lighthouse"},
    {"level1", "use_shard2"},
    {"level1", "use_star"},
    {"level1", "use_emeraldclover"},
    {"level1", "use_mgmap"},
    {"level1", "use_hookonchain"},
    {"level1", "win_figured"},
    {"level1", "use_moonsign"},
    {"level1", "use_hammer"},
    {"level1", "use_fangs"},
    {"level1", "opn_corridor"},
    {"level1", "use_rune1"},
    {"level1", "opn_tower"},
    {"level1", "use_emerald"},
    {"level1", "use_cabinetkey"},
    {"level2", "see_prisonerinpads"},
    {"level2", "use_lidpart"},
    {"level2", "use_tow"},
    {"level2", "use_brighttorch"},
    {"level2", "use_bowlwithwater"},
    {"level2", "use_broom"},
    {"level2", "use_leafpart1"},
    {"level2", "use_prisonersmark"},
    {"level2", "opn_servantsroom"},
    {"level2", "use_shardofglasspainting1"},
    {"level2", "use_bloodsuckerssymbol1"},
    {"level2", "use_dungeonkey"},
    {"level2", "use_firesymbol"},
    {"level2", "use_basreliefpart1"},
    {"level2", "use_flameblade"},
    {"level2", "use_cabinetstar"},
    {"level2", "use_ovalpiece"},
    {"level2", "use_flameblade2"},
    {"level3", "opn_ofshopwindow"},
    {"level3", "opn_secretroom"},
    {"level3", "win_journey"},
    {"level3", "see_marcusbehindbars"},
    {"level3", "use_beater3"},
    {"level3", "see_marcus_appear"},
    {"level3", "use_billhook"},
    {"level3", "use_crossswords"},
    {"level3", "use_oldscrewdriver"},
    {"level3", "use_pet5"},
    {"level3", "use_jarwithyield"},
    {"level3", "use_sleepingpotionpulverizer"},
    {"level3", "use_smithykey"},
    {"level3", "use_tongs3"},
    {"level3", "use_grindstonehandle"},
    {"level3", "use_crystalofhellheat"},
    {"level3", "use_fixedlocket"},
    {"level3", "see_signsoflife"},
    {"level3", "use_balm"},
    {"level3", "use_signplatepart1"},
    {"level3", "clk_lever"},
    {"level3", "use_captainbadge"},
    {"level3", "use_trident"},
    {"level3", "use_wick"},
    {"level3", "see_battlefinale"},
    {"level3", "win_removingcurse"},
    {"levelext", "win_fightwithpirate"},
    {"levelext", "opn_coast"},
    {"levelext", "win_lighthouseentrance"},
    {"levelext", "opn_lighthouse_ext"},
    {"levelext", "use_feather3"},
    {"levelext", "opn_hutinwoods"},
    {"levelext", "use_counter"},
    {"levelext", "see_leaving"},
    {"levelext", "use_hammer_ext"},
    {"levelext", "use_holdkey"},
    {"levelext", "use_smallaxe"},
    {"levelext", "use_diagram"},
    {"levelext", "opn_saloon"},
    {"levelext", "use_latchhandle"},
    {"levelext", "use_seahorse"},
    {"levelext", "opn_redbeardhouse"},
    {"levelext", "use_pieces"},
    {"levelext", "use_safecode"},
    {"levelext", "use_prisonersemblem"},
};

constexpr int FITS = 6, MOVES_IN_A_FIT = 80, TASKS_AFTERWARDS = 8;
// Values that stand twice are drawn twice as often: two of the ten are "0", so about a fifth of
// the moves follow at once.
const char* const WAITS[] = {"0", "0", "0.02", "0.1", "0.1", "0.25", "0.4", "0.55", "0.8", "1.5"};

// These leave the chapter, or change its rules; and the smithy's lock doesn't save that it was reset.
bool IsTaboo(const std::string& object) {
  return object == "dialog_options_button_left" || object == "dialog_options_button_credits" ||
         object == "dialog_options_button_gamemode" ||
         (GetCurrentRoom() == "mg_entrering" && object == "obj_int_button_reset_impl");
}

class Impatient : public Player, public testing::WithParamInterface<std::tuple<Beginning, unsigned>> {
 protected:
  void ThrowAFit() {
    for (int i = 0; i < MOVES_IN_A_FIT && ChapterGoesOn(); ++i) {
      // The limits add up, so each share is the difference to the one before: 40 in 100 hurry on,
      // 26 press something, 7 drag, and only a 99 walks out. A new branch shifts the shares of
      // those after it.
      int what = Dice(100);
      if (what < 40) HurryOn();
      else if (what < 66) Give("press " + Anything());
      else if (what < 73) Carry();
      else if (what < 78) Dawdle();
      else if (what < 86) PressAt({Dice(1500) - 238.0, Dice(850) - 41.0});
      else if (what < 93) PressAt(PointerPosition());
      else if (what < 99) Give("key 166");
      else WalkOut();
      Wait();
    }
  }

  // Puts down what is in hand, and shuts what the fit has opened over the scene.
  void CalmDown() {
    // Closing one thing may uncover another or start something new, so the whole round is
    // repeated, with a second of game time after each.
    for (int i = 0; i < 10; ++i) {
      // What is in hand goes first, so that the presses below are not made while something is
      // still being dragged.
      if (!DraggedObject().empty()) Give("press 512 -1");
      if (GetCurrentRoom() != GetRecordedRoom()) Give("key 166");  // a room of rewards
      for (auto* close : {"dialog_options_button_right", "btn_int_strategy_guide_button_close", "obj_map_btn_close",
                          "wnd_int_strategy_guide_image", "obj_int_dialog_hint_stay"})
        if (TakesInput(close)) Give(std::string("press ") + close);
      // A wanted answer goes before the press in the middle, so a question is answered and not
      // just pressed at.
      if (auto answers = AnswersWanted(ways_.wants_cat); !answers.empty()) Give("press " + answers[0]);
      else if (!NoteIsClose()) Give("press 512 384");
      Give("wait 1");
    }
    Settle();
  }

  // It is protected, not private, because the test's body prints it.
  std::string story_;  // the commands that did something, to play it again

 private:
  // Unlike `Play`, a refused command is no failure here, as most guesses may be wrong at that
  // moment. `wait 0` counts as done but is left out of the story, since it changes nothing.
  bool Give(const std::string& command) {
    bool done = Command(command) == "ok";
    if (done && command != "wait 0") story_ += command + "; ";
    return done;
  }
  void Wait() { Give(std::string("wait ") + WAITS[Dice(std::size(WAITS))]); }
  void Carry() {
    // The first pick has its own statement because C++ doesn't fix the order of two calls within
    // one sum, and the same seed must give the same drag.
    std::string thing = Anything();
    Give("drag " + thing + " " + Anything());
  }
  // The game goes on while the button is held.
  void Dawdle() {
    // If nothing could be held there is nothing to release. Once the hold succeeds, the release is
    // tried whatever the steps between answer.
    if (!Give("hold " + Anything())) return;
    Wait();
    Give("hover " + Anything());
    if (Dice(4) == 0) Give("key 166");
    Wait();
    Give("release");
  }
  void WalkOut() {
    bool closed_well = Dice(2);
    // Written before the restart, so the story shows the leaving even if starting again fails.
    story_ += closed_well ? "quit\n" : "abort\n";
    Restart(closed_well);
  }
  void PressAt(Point at) {
    // A bare point could hit a forbidden button by chance, so what it would reach is looked up
    // first.
    if (!IsTaboo(ReachedObject(at))) Give("press " + NumberText(at.x) + " " + NumberText(at.y));
  }

  std::string Anything() {
    // An open window is the only source while it is shown; otherwise scene and interface are
    // equally likely, however many objects each has.
    auto all = Pressable(WindowIsShown() ? "int_window" : Dice(2) ? "zv_level_internal" : "zv_interface");
    std::erase_if(all, IsTaboo);
    // The fallback also keeps `Dice` from being asked for a number out of none.
    return all.empty() ? "zv_level" : all[Dice(all.size())];
  }

  // The right move, without looking whether the game is ready for it.
  void HurryOn() {
    // One accepted answer is the whole move; if all are refused, it goes on below.
    for (auto& answer : AnswersWanted(ways_.wants_cat))
      if (Give("press " + answer)) return;
    if (TakesInput("dialog_options_button_right") || !GetIntShown().empty()) {
      // The opened inventory is left alone, since the next move may need an item from it. If the
      // key is refused, the task is tried all the same.
      if (GetIntShown() != InterfaceWidget_Deploy_Inv.name && Give("key 166")) return;
    }
    std::string event = FindNextTask();
    if (event.empty()) return;
    auto step = MoveTowards(WhereToDo(event));
    // While the place is still elsewhere, only the one step towards it is made; the task's own
    // moves follow on a later call, once no step is needed.
    for (auto& move : step ? std::vector{*step} : MovesFor(event)) {
      InventoryShowObject(move.object);
      Give(move.AsCommand());
    }
  }
};

TEST_P(Impatient, BreaksNothing) {
  auto [beginning, seed] = GetParam();
  // Seed 0 plays casual with `wants_cat`, seed 1 advanced without it, seed 2 advanced with it and
  // seed 3 casual without.
  Begin(beginning.level, beginning.from,
        {.mode = seed % 3 ? "advanced" : "casual", .wants_cat = seed % 2 == 0, .thorough = false, .seed = seed});
  try {
    for (int fit = 1; fit <= FITS; ++fit) {
      ThrowAFit();
      if (ChapterGoesOn()) CalmDown();
      // Asked again because calming down presses things too and may itself end the chapter; then
      // there is no state left to remember.
      if (!ChapterGoesOn()) break;
      Remember("fit " + std::to_string(fit));
    }
    // `i` counts only tasks that were done, and the loop ends early when none is left.
    for (int i = 0; i < TASKS_AFTERWARDS && DoNextTask();) ++i;
    LoadEveryMoment();
  } catch (const Stuck& stuck) {
    ADD_FAILURE() << stuck.what();
  }
  if (HasFailure()) std::cout << "It went so: " << story_ << "\n";
}

INSTANTIATE_TEST_SUITE_P(Chapters, Impatient,
                         testing::Combine(testing::ValuesIn(BEGINNINGS), testing::Range(0u, Seeds(2))), [](auto& run) {
                           // Gives names such as `use_fishnet_1`, which tell the beginning and
                           // seed to run again.
                           return std::get<0>(run.param).from + "_" + std::to_string(std::get<1>(run.param));
                         });
}  // namespace
