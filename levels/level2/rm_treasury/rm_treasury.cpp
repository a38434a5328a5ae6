// The treasury, where the evening is kept in a silver egg.
#include <cmath>

#include "levels/common/rooms/room_table.hpp"
#include "shared/interface/overlays.hpp"

namespace {
// Sets out the treasury and the close-up of its egg. Two pieces open the egg, and taking the relic
// from it starts LightLeavesTheSalt: the glow fades and twenty lights fly one after another to the
// relic in the bar, while the room's gloom deepens. The flight is not tied to the close-up, which
// may be left meanwhile. The room's ambience changes once see_target is done.
const std::string SHUT = "anm_reliquary_egg_hh", OPENING = "anm_reliquary_egg_open", DIM = "anm_reliquary_gloom",
                  DIM_AFAR = "spr_treasury_gloom", BAR = "obj_int_inventory";
constexpr int LIGHTS = 20;

// The slot names both the animation and its clip, from_afar the picture in the room. The numbers
// of the two run crosswise: amulet1 goes with amulet_2, and amulet2 with amulet_1.
UseRow Piece(std::string item, std::string slot, std::string from_afar) {
  std::string animation = "anm_reliquary_" + slot;
  return {.item = item,
          .sound = "use_diamondshapedpart_treasury",
          .clip = {animation, slot},
          .room = {Opaque("spr_treasury_" + from_afar)},
          .refusal = {{"xx_metal_creak", Plays(SHUT, "egg_hh")}}};
}

// The light of the gold and the salt goes first, that of the cup last. It flies over close-up and room, but behind
// whatever covers the bar.
void FlyAfterTheGlass(int number) {
  std::string suffix = "_" + std::to_string(number), light = "anm_treasury_light" + suffix;
  // The starting points wind inward round the cup. Each light stands 2.4 radians further on and 14
  // nearer: the first is at 14 * 19 = 266, the twentieth at 0, on the cup itself. The height uses
  // -0.35 to 0.85 of that distance, which flattens the ring and shifts it to one side.
  double turn = 2.4 * number, far = 14 * (LIGHTS - number);
  // Both ends are measured in the bar, because the copies are made there and move in its
  // coordinates.
  Point cup = PositionIn("reliquary_glow", BAR), glass = PositionIn("inv_relic", BAR),
        from{cup.x + far * std::cos(turn), cup.y + far * (0.25 + 0.6 * std::sin(turn))};
  Copy("anm_treasury_light", suffix, BAR);
  Set(light, {.scale_y = number % 2 ? 1 : -1, .ang = std::atan2(from.y - glass.y, glass.x - from.x)});
  Animate(light, Key::pos_xy, {{0, from}, {0.6, glass, EASE_BOTH}});
  // The callback runs after this function has returned, so it keeps its own copy of the name.
  // Through it each light removes itself when its clip ends.
  PlayClip(light, "flies", [light] { Delete(light); });
}

Act LightFollowsTheGlass() {
  // The row reveals this picture as its lasting state. For the show it goes back to 0 and climbs
  // with the lights: 0.25 at the fifth, 1 at the twentieth.
  Set(DIM_AFAR, {.alp = 0});
  co_await Wait(0.4);  // the glass turns into an item first
  // The last light leaves after 0.4 + 19 * 0.05 = 1.35 seconds and lands 0.6 later, at about 1.95.
  for (int number = 1; number <= LIGHTS; ++number) {
    FlyAfterTheGlass(number);
    Set(DIM_AFAR, {.alp = 1.0 * number / LIGHTS});
    co_await Wait(0.05);
  }
}

void LightLeavesTheSalt() {
  // Glow, dust and gloom end as the row's here sets them, so a loaded game shows the same picture
  // without the show.
  Animate("reliquary_glow", Key::alp, {{0, 1}, {0.6, 0}});
  Animate("reliquary_dust", Key::alp, {{0, 0}, {1.8, 1}});
  PlayClip(DIM, "falls");
  // Not awaited: the task below is done at once, not when the last light lands.
  LightFollowsTheGlass();
  KeyTaskDone("get_relic");
}

Zone Reliquary() {
  return {.name = "reliquary",
          .rows = {
              Coin{16, "spr_treasury_collect"},
              PickRow{.item = "monogram", .room = {Erase("spr_treasury_letter")}},
              PiecesRow{.pieces = {Piece("ovalpiece", "amulet1", "amulet_2"),
                                   Piece("diamondshapedpart", "amulet2", "amulet_1")},
                        .sound = "elephants_creak",
                        .play = StandsIn(OPENING, "egg_open", {SHUT}),
                        .room = {Erase("obj_treasury_close"), Opaque("obj_treasury_open")},
                        .here = {Put("spr_reliquary_relic", {.alp = 1, .input = true}),
                                 Put("gfx_reliquary_relic", {.active = true}), Opaque("anm_reliquary_elephant"),
                                 Erase(OPENING, SHUT, "bbt_reliquary_light")}},
              PickRow{.item = "relic",
                      .sound = "light_leaves",
                      .room = {Erase("spr_treasury_open_relic2", "obj_treasury_shine", "bbt_treasury_salt"),
                               Reveal(DIM_AFAR)},
                      .here = {Erase("bbt_reliquary_salt"), Put("reliquary_glow", {.alp = 0}), LastFrame(DIM),
                               Opaque("reliquary_dust")},
                      .then = LightLeavesTheSalt},
          }};
}

class Treasury : public TableRoom {
  RoomTable Table() override {
    return {.from = "secretdungeon",
            .rows = {
                CutScene{.name = "target",
                         .watch = Watches({.camera = {{.shift = {-280, -120}, .until = 5.9}},
                                           .sound = "treasury_aim",
                                           .subtitle = "sub_see_target"}),
                         .room = {Reveal("obj_treasury_gates")},
                         .music = "nerrative1_mus",
                         .then = [] { KeyTaskAdd("get_relic"); }},
                Ambience{.sound = "secretdungeon_env", .until = "see_target"},  // through the open barrier
                Ambience{.sound = "treasury_env", .needs = {"see_target"}},
                Reliquary(),
                Morph{"2_6"},
            }};
  }
};
const ModuleClass<Treasury> room("levels/level2/rm_treasury/rm_treasury");
}  // namespace
