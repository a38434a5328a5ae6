// The niche with its row of small horrors. When the three missing ones are back, they are a puzzle.
#include "levels/level1/rm_tower/tower_zones.hpp"
#include "shared/progress.hpp"

namespace {
// Builds the niche, where three figurines are put back in their slots, which enables the gate to a
// puzzle. Winning the puzzle opens the picture in the room, and the gate goes once both prizes are
// taken. The names in IN_SLOTS tie the figurine rows to the clips that stir the empty slots.
const std::string PUZZLE_GATE = "gmg_tower_figured";
// The place in this list picks the slot clip, so the first item stirs slot1. The figurine pictures
// are numbered the other way, 3, 2, 1.
const std::string IN_SLOTS[] = {"ghoulfigurine", "werewolffigurine", "demonfigurine"};

// Three tracks run together: it fades in where it is held, is over its place at 0.6 and stands at
// 0.9. Awaiting the move is enough, as the other two are shorter.
Act DropIn(std::string figurine, Point held, Point above, Point stands) {
  Animate(figurine, Key::alp, {{0, 0}, {0.3, 1}});
  Animate(figurine, Key::scale_xy, {{0, 1.04}, {0.3, 1.04}, {0.6, 1}});
  co_await Moved(figurine, Key::pos_xy, At{0, held}, At{0.3, held}, At{0.6, above}, At{0.9, stands});
}

UseRow Figurine(std::string item, std::string number, Point held, Point above, Point stands) {
  std::string figurine = "spr_figurines_figurine" + number;
  // The drop is only a show; `.here` sets the same end position and full alpha by itself.
  return {.item = item,
          .sound = "use_demonfigurine_tower",
          .play = [=] { return DropIn(figurine, held, above, stands); },
          .room = {Reveal("spr_tower_figurine_figurines" + number)},
          .here = {Put(figurine, {.pos_x = stands.x, .pos_y = stands.y, .alp = 1})}};
}

Act StirEmptySlots() {
  double longest = 0;
  for (int number = 0; auto& item : IN_SLOTS) {
    std::string slot = "slot" + std::to_string(++number);
    // A filled slot stays still; the number has already gone up, so the later items keep their own
    // slots.
    if (IsEventDone("use_" + item)) continue;
    PlayClip("anm_figurines_" + slot, slot);
    longest = std::max(longest, ClipLength("anm_figurines_" + slot, slot));
  }
  // The clips play at the same time, so the wait is the longest of them and not their sum.
  co_await Wait(longest);
}

// Both prizes use this row, so they may be taken in either order: the first finds the other undone
// and leaves the gate, the second erases it.
EventRow PrizeTaken(std::string item, std::string from_afar) {
  return {.event = "get_" + item,
          .room = {Erase("spr_tower_figurines_" + from_afar),
                   IfAllDone({"get_figureamulet", "get_councillorsseal"}, {Erase(PUZZLE_GATE)})}};
}
}  // namespace

Zone tower::Figurines() {
  return {.name = "figurines",
          .rows = {
              PickRow{.item = "crownsymbol", .room = {Erase("spr_tower_figurines_crown")}},
              PiecesRow{.pieces = {Figurine(IN_SLOTS[0], "3", {214, 6}, {183, 14}, {183, 26}),
                                   Figurine(IN_SLOTS[1], "2", {40, 11}, {8, 26}, {12, 30}),
                                   Figurine(IN_SLOTS[2], "1", {-55, 12}, {-89, 25}, {-88, 42})},
                        .target = "obj_figurines_use_figurine",
                        .room = {Enable(PUZZLE_GATE)},
                        .refusal = {{"xx_metal_smal3", StirEmptySlots}},
                        .refusal_texts = Numbered("bbt_figurines_use_figurine", 4)},
              EventRow{
                  .event = "win_figured",
                  .room = {Opaque("spr_tower_figurines_open", "spr_tower_figurines_win"), Erase("obj_tower_figurine")}},
              PrizeTaken("figureamulet", "figureamulet"),
              PrizeTaken("councillorsseal", "printing"),
          }};
}
