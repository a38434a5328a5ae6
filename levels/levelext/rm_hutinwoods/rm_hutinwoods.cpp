// The pirates' hut over the creek: Calum is caught here, and the key to its door lies at the end of a long errand.
#include "levels/common/rooms/room_table.hpp"
#include "levels/common/ways/gates.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
// Builds the creek's room as a table: a function per zone returns rows that say what an item or a
// press does, with `here` for the change in the zone and `room` for the same change seen from the
// creek. Items and events, passed on by name, tie the zones together. The bird from the boulder
// and the fish from the raft open the way into the chest, the jar of fireflies lights the hollow,
// and the figurine opens the box on the raft that holds the door's key. HutInWoods puts the two
// scenes with Calum before the zones.
std::string Afar(const std::string& thing) { return "spr_hutinwoods_" + thing; }

// The key comes out of the box in Raft. Using it ends the task into_hut_ext, which the chase scene
// in HutInWoods adds, so both must spell the task alike. The figurine that opens that box has a
// reaction on the key's own target, so trying it on the door gets its own answer.
Zone Door() {
  return {.name = "doortohut",
          .rows = {
              PickRow{.item = "sharkamulet", .room = {Erase(Afar("doortohut_amulet"))}},
              UseRow{.item = "keytohut",
                     .look_alikes = {"pickaxe"},
                     .clip = {"anm_doortohut_open", "DoAnim", {"anm_doortohut_hh"}},
                     .room = {OpenWay("grm_hutinwoods_hutroom_ext"), Erase("hutinwoods_door"),
                              Opaque(Afar("doortohut_op"))},
                     .then = [] { KeyTaskDone("into_hut_ext"); },
                     .refusal = {{"xx_door5", Plays("anm_doortohut_hh", "DoAnim")}}},
              ReactionRow{"keymanfigurine", "obj_doortohut_use_keytohut", {}},
          }};
}

// The bird can be taken at once, but the feather waits: its row names no needs, and it is the
// Enable in the pickaxe's row that frees it. It is picked as feather3 yet counts as feather, the
// item that the eagle in the lighthouse asks for once three are found.
Zone Boulder() {
  const std::string WHOLE = "anm_boulder_hh", SPLIT = "anm_boulder_use_pick";
  return {.name = "boulder",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "goldenbird", .room = {Erase(Afar("boulder_bird"))}},
              UseRow{.item = "pickaxe",
                     .clip = {SPLIT, "DoAnim", {WHOLE}},
                     .room = {Erase(Afar("boulder_stone")), Opaque(Afar("boulder_stone2"))},
                     .here = {Enable("spr_boulder_feather3")},
                     .refusal = {{.play = Plays(WHOLE, "DoAnim")}}},
              PickRow{.item = "feather3", .counts_as = "feather", .room = {Erase(Afar("boulder_wing"))}},
              Coin{.number = 27, .object = "spr_boulder_collect2"},
          }};
}

// ---- The net alone catches the fireflies, but only the cover keeps them.

const std::string SWARM = "anm_fireflies_fireflies_static", COVER = "spr_fireflies_cap", NET = "anm_fireflies_net_use",
                  NET_IN_VAIN = "anm_fireflies_net_use_wrong";

// The fade is started but not awaited, so it runs during the slide, and the step lasts as long as
// the slide: 0.8 against 0.3.
Act LayCover() {
  Animate(COVER, Key::alp, {{0, 0}, {0.3, 1}});
  // Read before the slide, which overwrites it. With x at 100 the cover runs from 130 to 101.
  double x = Get(COVER).pos_x;
  co_await Moved(COVER, Key::pos_x, At{0, x + 30}, At{0.8, x + 1});
}

// A catch in two parts, one after the other: the net takes the swarm, then the cover lying there
// fades for the clip that uses it. The row's `here` afterwards erases these objects and shows the
// filled jar.
Act Catch() {
  Set(NET, {.visible = true});
  // Not awaited, so its times run along with the net's clip: the swarm is in full sight until 0.32
  // and gone by 0.37.
  Animate(SWARM, Key::alp, {{0, 1}, {0.32, 1}, {0.37, 0, EASE_BOTH}});
  co_await Clip(NET, "DoAnim");
  Animate(COVER, Key::alp, {{0, 1}, {0.2, 0, EASE_BOTH}});
  co_await Clip("anm_fireflies_use_cap", "DoAnim");
}

// The swarm goes as it does in Catch, but it is back between 6.1 and 6.3, for without the cover it
// gets away. The net stays with the player, so this can be played again and again.
Act CatchInVain() {
  Animate(SWARM, Key::alp, {{0, 1}, {0.32, 1}, {0.37, 0, EASE_BOTH}, {6.1, 0}, {6.3, 1, EASE_BOTH}});
  co_await Clip(NET_IN_VAIN, "DoAnim");
  // Back to the first frame, so that the net doesn't rest at the end of its swing before the next
  // try.
  Set(NET_IN_VAIN, {.frame = 0});
}

// The frogs that sit here are heard until one comes back to the creek.
void HearFrogs() { EnvPlay({"hutinwoods_env"}, 1); }
void HearSwarm() {
  // Once they are caught there is no swarm to hear, so opening the zone leaves the ambience as it
  // is.
  if (!IsEventDone("use_scoopnetforinsects")) EnvPlay({"hutinwoods_env", "insect_env"}, 1);
}

// The zone is still open when the swarm is caught, so the insects are silenced here and not left
// humming until PreClose.
void TakeJar() {
  HearFrogs();
  Take("jaroffireflies");
}

// The cover goes first, then the net. A net used too early fails its need of use_cover and falls
// to the reaction row, which plays CatchInVain and gives its text afterwards.
Zone Fireflies() {
  return {
      .name = "fireflies",
      .frame = UNDER_FRAME,
      .rows = {
          Hooks{.PreOpen = HearSwarm, .PreClose = HearFrogs},
          PickRow{.item = "drawerhandle", .room = {Erase(Afar("fireflies_pen"))}},
          UseRow{.item = "cover",
                 .look_alikes = {"coin", "sailorbadge", "symbolofmedicine"},
                 .play = LayCover,
                 .room = {Reveal(Afar("fireflies_cap"))},
                 .here = {Opaque(COVER)}},
          UseRow{.item = "scoopnetforinsects",
                 .needs = {"use_cover"},
                 .play = Catch,
                 .room = {Erase("anm_hutinwoods_fireflies_fireflies", Afar("fireflies_bank"), Afar("fireflies_cap"))},
                 .here = {Erase(NET, NET_IN_VAIN, SWARM, COVER, "anm_fireflies_use_cap"),
                          Opaque("spr_fireflies_jaroffireflies")},
                 .then = TakeJar,
                 .refusal = {{"xx_fireflies", Plays("anm_fireflies_fireflies_click", "DoAnim")}}},
          ReactionRow{
              "scoopnetforinsects", "obj_fireflies_use_scoopnetforinsects", {.play = CatchInVain, .text_last = true}},
          PickRow{.item = "jaroffireflies", .needs = {"use_scoopnetforinsects"}, .here = {Erase("obj_fireflies_bank")}},
      }};
}

// Three steps in a fixed order: a press on the bag uncovers the shut box and enables the
// figurine's target, the figurine opens the box, and then the key is on offer. The fish can be
// taken at any point.
Zone Raft() {
  // The bag's row spells out the name in SHUT once more when it brings the box into sight, so the
  // two must change together.
  const std::string SHUT = "anm_raft_hh_box", OPEN = "anm_raft_open_box";
  // Shared by the fish and the box, so the spider runs at either. The clip is started and not
  // awaited.
  auto startle_spider = [] { PlayClip("anm_raft_spider_ran", "DoAnim"); };
  return {.name = "raft",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "goldfish", .room = {Erase(Afar("raft_fish"))}, .then = startle_spider},
              ClickRow{.name = "bag",
                       .event = "clk_bag",
                       .sound = "get_box",
                       .play = Plays("anm_raft_bag", "DoAnim"),
                       .room = {Opaque(Afar("raft_casket_op"), Afar("raft_empty_bag")), Erase(Afar("raft_casket_bag"))},
                       .here = {Enable("obj_raft_use_keymanfigurine"), Opaque("anm_raft_hh_box", "anm_raft_open_bag"),
                                Erase("anm_raft_bag")}},
              UseRow{.item = "keymanfigurine",
                     .needs = {"clk_bag"},
                     .clip = {OPEN, "DoAnim", {SHUT}},
                     .room = {Erase(Afar("raft_key")), Reveal("obj_hutinwoods_raft_open")},
                     .here = {Offer("spr_raft_keytohut")},
                     .then = startle_spider,
                     .refusal = {{"xx_metal_box1", Plays(SHUT, "DoAnim")}}},
              PickRow{.item = "keytohut", .room = {Erase(Afar("raft_cap"))}},
          }};
}

Act LightHollow() {
  // Started without waiting, so that the back of the hollow changes while the jar's clip plays.
  // The row's `here` then erases both clips and leaves anm_hollow_back_2 as the lasting picture.
  PlayClip("anm_hollow_back", "DoAnim");
  co_await Clip("anm_hollow_use_bank", "DoAnim");
}

// The medicine symbol can be taken in the dark, and its Plus names the doctor's bag that Chest
// gives. The jar clears the dark and makes the way into the hollow both seen and enabled.
Zone Hollow() {
  return {.name = "hollow",
          .frame = NOT_FRAME,
          .button = {{158, -182}},
          .rows = {
              PickRow{.item = "symbolofmedicine",
                      .everywhere = {Plus("doctorsgripsack")},
                      .room = {Erase(Afar("hollow_medicine"))}},
              UseRow{.item = "jaroffireflies",
                     .look_alikes = {"clamp", "pickaxe", "scoopnetforinsects"},
                     .play = LightHollow,
                     .room = {Opaque("gho_hutinwoods_ofhollow"), Enable("gho_hutinwoods_ofhollow"),
                              Erase(Afar("hollow_dark")), Reveal("hutinwoods_hollow_jar")},
                     .here = {Erase("anm_hollow_use_bank", "anm_hollow_back", "anm_hollow_back_1"),
                              Opaque("anm_hollow_back_2")}},
          }};
}

// ---- Bird and fish free the ring of signs, and the ring the lid.

const std::string CHEST_GATE = "gzz_hutinwoods_chest", RING_GATE = "gmg_hutinwoods_ofchest_ext",
                  LID = "anm_chest_anm_open_box", SHUT_LID = "anm_chest_anm_hh", PLATE = "anm_chest_anm_open_mg";

// Makes one half of the chest's lock. The item and the animal are given apart because their names
// differ: goldenbird goes with sprites that end in bird, goldfish with those that end in fish.
UseRow Figure(std::string item, const std::string& animal) {
  // This object shows the figure on its way in. `here` erases it and puts a still sprite in its
  // place, or the figure would be seen twice.
  std::string coming = "anm_chest_anm_use_" + animal;
  return {.item = item,
          .play = StandsIn(coming, "anm_use_" + animal),
          .room = {Opaque(Afar("chest_" + animal))},
          .here = {Erase(coming), Opaque("spr_chest_hh_" + animal)},
          .refusal = {{"xx_chest1", Plays(SHUT_LID, "anm_hh")}}};
}

Act UncoverRing() {
  // Erase only makes a change to be applied later, as in the rows; the brackets at the end apply
  // it at once. The figures and the shut lid must be gone before the lid and plate that can open
  // appear.
  Erase("anm_chest_anm_use_bird", "anm_chest_anm_use_fish", "obj_chest_figures", SHUT_LID)();
  Set({LID, PLATE}, {.alp = 1});
  co_await Clip(PLATE, "anm_open_mg");
}

// Leaves the zone before it goes to the ring, as the last step after both figures are set.
void GoToRing() {
  CloseSubRoom();
  GotoMg("ofchest_ext");
}

// While the ring is unsolved its gate stands in for the chest's: the figures enable the one and
// disable the other, and win_ofchest_ext turns that round. So who leaves the ring halfway gets
// back to it from the creek.
Zone Chest() {
  // The scene named chest_open is known elsewhere as the event see_chest_open, which the bag's row
  // needs. The feather and the shark amulet answer on the places of the bird and the fish.
  return {.name = "chest",
          .frame = UNDER_FRAME,
          .rows = {
              PiecesRow{.pieces = {Figure("goldenbird", "bird"), Figure("goldfish", "fish")},
                        .sound = "open_metal_smal2",
                        .play = UncoverRing,
                        .room = {Enable(RING_GATE), Disable(CHEST_GATE), Erase(Afar("chest_plate"))},
                        .here = {Erase(SHUT_LID, PLATE, "obj_chest_figures"), Opaque(LID)},
                        .then = GoToRing},
              ReactionRow{"feather", "obj_chest_use_goldenbird", {}},
              ReactionRow{"sharkamulet", "obj_chest_use_goldfish", {}},
              EventRow{.event = "win_ofchest_ext", .room = {Erase(RING_GATE), Enable(CHEST_GATE)}},
              CutScene{.name = "chest_open",
                       .needs = {"win_ofchest_ext"},
                       .opens_zone = true,
                       .sound = "chest_open1",
                       .clip = {LID, "anm_open_box"},
                       .room = {Erase("obj_hutinwoods_chest_shut"), Opaque(Afar("chest_open"))},
                       .here = {Enable("spr_chest_doctorsgripsack")}},
              PickRow{.item = "doctorsgripsack", .needs = {"see_chest_open"}, .room = {Erase(Afar("chest_bag"))}},
          }};
}

class HutInWoods : public TableRoom {
  RoomTable Table() override {
    // The chase needs see_calum, so the talk comes first. Its empty ambience leaves the creek
    // silent until the room is entered anew or a zone sets a sound.
    return {.from = "coast",
            .rows = {
                Ambience{"foresthut_env"},
                CutScene{.name = "calum",
                         .watch = Talks("calum", {{.character = "talk"}, {}, {}}, "anm_hutinwoods_calum"),
                         .room = {Erase("obj_hutinwoods_clk_calum")}},
                CutScene{.name = "chasingcalum",
                         .needs = {"see_calum"},
                         .watch = Watches({.film = "vid_hutinwoods_chasingcalum", .sound = "hutinwoods_chasecallum"}),
                         .music = "danger2_mus",
                         .ambience = "",
                         .then = [] { KeyTaskAdd("into_hut_ext"); }},
                Door(),
                Boulder(),
                Fireflies(),
                Raft(),
                Hollow(),
                Chest(),
                Morph{"4_2"},
            }};
  }
};
const ModuleClass<HutInWoods> room("levels/levelext/rm_hutinwoods/rm_hutinwoods");
}  // namespace
