// Redbeard's house: Ilvesa and Calum wait behind a lattice, and its owner comes home just as it has opened.
#include "levels/common/help/map.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/levelext/rm_redbeardhouse/redbeardhouse_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace redbeardhouse {
namespace {
// Describes the house as a table whose events lead from the captives to the fight. Fitting the
// prisonersemblem in the cell sets off the films in which the owner returns, and their row swaps
// the room from its "before" objects to its "after" ones and shuts the way back. That scene's
// event, see_returnvillain, then lets the rapier be used, which leads to the fight. The table's
// box and the shield are side branches with their own items.
const std::string ILVESA = "obj_redbeardhouse_clk_locked_pers", CAPTIVES = "obj_redbeardhouse_clk_locked",
                  THE_TWO = "anm_redbeardhouse_captives";

// The emblem's event, use_prisonersemblem, is what the returnvillain scene waits for. Its last
// step goes back out of the zone, so the scene plays over the room.
Zone Cell() {
  return {.name = "camera",
          .frame = NOT_FRAME,
          .button = {{164, -181}},
          .rows = {
              PickRow{.item = "tinmug", .room = {Erase(Afar("zz_camera_cup"))}},
              UseRow{.item = "prisonersemblem",
                     .look_alikes = {"rapier"},
                     .fits = {.picture = "spr_camera_amulet", .seconds = 0.6, .scale = 1.1},
                     .clip = {"anm_camera_lattice", "unlock"},
                     .room = {Reveal("house_emblem"), Erase("house_bolt")},
                     .then = StepBack,
                     .refusal = {{"xx_lattice2", Plays("anm_camera_lattice", "lattice")}}},
              ReactionRow{"banditsymbol", "obj_camera_use_prisonersemblem", {}},
          }};
}

// Opening the box with the banditsymbol enables the ofcaptain scene in the room. Winning that
// scene is answered by a row of its own in House, which swaps the pictures again.
Zone CaptainsTable() {
  const std::string BOX = "anm_table_ext_box";
  return {.name = "table_ext",
          .frame = NOT_FRAME,
          .button = {{164, -179}},
          .rows = {
              PickRow{.item = "heraldiclion", .room = {Erase(Afar("zz_table_ext_heraldiclion"))}},
              UseRow{.item = "banditsymbol",
                     .clip = {BOX, "box_open"},
                     .room = {Enable("gho_redbeardhouse_ofcaptain"), Reveal(Afar("ho_op_box")), Erase("house_box")},
                     .refusal = {{"xx_drawer1", Plays(BOX, "box_hh")}}},
              Note{"paper"},
          }};
}

// Two heraldic beasts open the shield, and each has its own animation until the opening clip takes
// the place of both and of the shut shield. What lies behind is enabled only then. The
// davyjonessymbol can be taken earlier, and taking it also erases a remark that belongs to the
// portrait.
Zone Shield() {
  const std::string SHUT = "anm_shield_xx", OPEN = "anm_shield_op", SERPENT = "anm_shield_amulet1",
                    LION = "anm_shield_amulet2";
  // Shared by both beasts and by the remark on the shut shield, so that it rattles alike for each
  // of them.
  const Refusal RATTLES{"xx_shield1", Plays(SHUT, "DoAnim")};
  auto beast = [&](std::string item, std::string animation, std::string afar) {
    return UseRow{.item = item, .clip = {animation, "DoAnim"}, .room = {Reveal(Afar(afar))}, .refusal = RATTLES};
  };
  return {
      .name = "shield",
      .rows = {
          PickRow{.item = "davyjonessymbol", .room = {Erase(Afar("zz_shield_amulet_monstr"), "bbt_portrait_octopus")}},
          PiecesRow{.pieces = {beast("heraldicserpent", SERPENT, "zz_shield_amulet_1"),
                               beast("heraldiclion", LION, "zz_shield_amulet_2")},
                    .sound = "shield_slide",
                    .clip = {OPEN, "DoAnim", {SHUT, SERPENT, LION}},
                    .room = {Erase(Afar("zz_shield_shield1")), Reveal(Afar("zz_shield_shield2"))},
                    .here = {Enable("spr_shield_pieces", "spr_shield_collect"), Erase("obj_shield_xx")}},
          RemarkRow{"obj_shield_xx", RATTLES},
          PickRow{.item = "pieces", .room = {Erase(Afar("zz_shield_object"))}},
          Coin{32, Afar("zz_shield_collect")},
      }};
}

// Ilvesa says it all again as often as she is asked, until Redbeard is home.
struct Captives {
  // Performs the same event at every press, which is how the talk can be repeated. The remark and
  // the danger music follow the talk each time.
  static void Ask() {
    Perform({.event = "see_locked", .watch = Talks("locked", {{.character = "talk"}, {}, {}}), .then = [] {
               ShowBbt("bbt_phrase_after_locked");
               PlayMusEnv("danger2_mus");
             }});
  }
  // Nobody can ask her any more, so the hint doesn't send him who never did.
  static void FallSilent() { LetHappen("see_locked"); }
  void Bind(Place& place) const {
    // The first talk erases only CAPTIVES, so ILVESA stays and can be asked again. Her object goes
    // with see_returnvillain, which also marks the talk as having happened.
    place.Add({EventRow{.event = "see_locked", .room = {Erase(CAPTIVES)}, .hint = ILVESA},
               EventRow{.event = "see_returnvillain", .everywhere = {FallSilent}, .room = {Erase(ILVESA)}}});
    // Both objects start the same talk, but only ILVESA gets the dialogue cursor and serves as the
    // hint.
    Set({CAPTIVES, ILVESA}, {.event_mdown = Ask});
    CursorOver(ILVESA, CURSOR_DIALOG_CHARACTER);
  }
};

// They are free for as long as it takes to argue about it. Between the two films one would see them still shut in.
Act NearlyFree() {
  const std::string ROOM = "rm_redbeardhouse";
  // The room is shaded to 0 by a cue at 1 in the first film, so it is already out of sight when
  // that film gives way to the second.
  std::vector<Footage> parts{{.film = "vid_redbeardhouse_lattice", .cues = {{1, Shade(ROOM, 0)}}},
                             {.film = "vid_redbeardhouse_returnvillain", .sound = "redbeardhouse_villainreturn"}};
  co_await Watch(parts);
  // Shade() returns an action. The cue above stores it for later, while here the second pair of
  // brackets runs it at once; without it the room would stay at 0.
  Shade(ROOM, 1)();
}

// Locks on the map the three rooms one could return to. The scene's own row disables the gate to
// the settlement as well, so neither map nor door leads back.
void BarTheWayBack() {
  for (auto room : {"schooner", "piratesettlement", "saloon"}) LockMapRoom(room, true);
}

// The order of play comes from the needs of the rows: the returnvillain scene waits for the
// emblem, and the second ambience and the rapier wait for that scene. The rapier's event is named
// use_rapier2 here, so anything that should follow this use must ask for that name. Its last step
// goes straight to the fight, and its row also enables the fight's object in the room, so that it
// can be entered again from there.
class House : public TableRoom {
  RoomTable Table() override {
    return {.from = "piratesettlement",
            .music = "danger_moment_1_mus",
            .first_visit = [] { ShowBbt("bbt_phrase_after_opn_redbeardhouse"); },
            .rows = {
                Ambience{"redbeardhouse_env"},
                Ambience{.sound = "red_beard_env", .needs = {"see_returnvillain"}},
                Captives{},
                Shield(),
                CaptainsTable(),
                Portrait(),
                Safe(),
                Cell(),
                EventRow{.event = "win_ofcaptain", .room = {Erase(Afar("ho_object")), Reveal(Afar("ho_op"))}},
                CutScene{.name = "returnvillain",
                         .needs = {"use_prisonersemblem"},
                         .watch = NearlyFree,
                         .everywhere = {BarTheWayBack},
                         .room = {Put("obj_redbeardhouse_before", {.visible = false, .input = false}),
                                  Put("obj_redbeardhouse_after", {.visible = true, .input = true}),
                                  Disable("grm_redbeardhouse_piratesettlement"), LastFrame(THE_TWO, "freed"),
                                  Erase("bbt_redbeardhouse_calum")},
                         .music = "danger_moment_2_mus"},
                UseRow{.item = "rapier",
                       .event = "use_rapier2",
                       .needs = {"see_returnvillain"},
                       .play = CutsIn("anm_redbeardhouse_use_rapier", "rapier", "house_redbeard"),
                       .room = {Enable("gmg_redbeardhouse_fightwithpirate"), Erase("anm_redbeardhouse_use_rapier")},
                       .then = [] { GotoMg("fightwithpirate"); }},
                Morph{"4_8"},
                Keepsake{"4_3"},
            }};
  }
};
const ModuleClass<House> room("levels/levelext/rm_redbeardhouse/rm_redbeardhouse");
}  // namespace
}  // namespace redbeardhouse
