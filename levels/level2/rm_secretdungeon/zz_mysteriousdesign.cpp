// The Wall of Runes. With all four in their places it falls open.
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Fits four runes into the wall, and when they are in, lets it fall and show cabinetstar. Rune
// makes a row for one of them, FallOpen plays the end and Grumble answers a wrong item. The hum is
// steered by callbacks: the zone's Ambience starts it, and Hush cuts the sounds back to the room's
// own.
const std::string GLOW = "anm_mysteriousdesign_light_up", WALL = "anm_mysteriousdesign_idle";
std::string Afar(const std::string& part) { return "spr_secretdungeon_" + part; }

// The rocks hum again when one comes back to them.
void Hush() { EnvPlay({"secretdungeon_env"}); }

// An empty callback in place of Hush leaves the hum going, as for rune 3. The far sprites aren't
// numbered like the runes: rune 1 shows amulet2, rune 2 amulet4.
UseRow Rune(std::string number, Point from, std::string from_afar, Callback then = Hush) {
  return {.item = "pictogram" + number,
          .sound = "use_pictogram1_secretdungeon",
          .fits = {"spr_mysteriousdesign_rune" + number, from},
          .room = {Opaque(Afar(from_afar))},
          .then = then};
}

Act FallOpen() {
  co_await Clip(GLOW, "light_up");
  // Not awaited, so the glow fades over one second while the wall is already falling.
  FadeTo(GLOW, 0, 1);
  co_await Clip(WALL, "use_runes");
}

// The second layers of the four glyphs turn red by 0.2 seconds and are white again by 0.4. They
// run beside the nudge, which is the act returned.
Act Grumble() {
  for (auto& glyph : Numbered("spr_mysteriousdesign_pt", 4))
    Animate(glyph + "_l2", Key::color_rgb, {{0, 1}, {0.2, {1, 0, 0}, EASE_SLOW_END}, {0.4, 1, EASE_SLOW_START}});
  return Nudges("obj_mysteriousdesign_stone", {-4, 0})();
}

// The blade is a key to many things down here, but not to this.
struct NoUseForBlade {
  // Having a Bind lets this stand in the table like any other row. It adds a reaction for each of
  // the four hollows, so the blade gets its own text there and not the common refusal.
  void Bind(Place& place) const {
    for (auto& hollow : Numbered("obj_mysteriousdesign_use_pictogram", 4))
      place.Add({ReactionRow{"flameblade", hollow, {.text = "bbt_mysteriousdesign_use_blade_wrong"}}});
  }
};
}  // namespace

Zone secretdungeon::MysteriousDesign() {
  // The last rune has a Hush of its own, and the row's then calls it once more after the fall; a
  // repeat merely sets the same single sound.
  return {.name = "mysteriousdesign",
          .frame = UNDER_FRAME,
          .rows = {
              Ambience{"magic_rocks_env"},
              PickRow{.item = "basreliefpart2", .room = {Erase(Afar("head"))}},
              PiecesRow{
                  .pieces = {Rune("1", {-10, -5}, "amulet2"), Rune("2", {-1, -10}, "amulet4"),
                             Rune("3", {-5, -20}, "amulet", {}), Rune("4", {-5, -20}, "amulet3")},
                  .sound = "stone_crash",
                  .play = FallOpen,
                  .room = {Erase("anm_secretdungeon_sign")},
                  .here = {Enable("spr_mysteriousdesign_cabinetstar"), Erase(WALL, GLOW, "bbt_mysteriousdesign_star")},
                  .then = Hush,
                  .refusal = {{"xx_magic_rocks", Grumble}},
                  .refusal_texts = Numbered("bbt_mysteriousdesign_use_pictogram", 4)},
              NoUseForBlade{},
              PickRow{.item = "cabinetstar", .room = {Erase(Afar("star"))}},
          }};
}
