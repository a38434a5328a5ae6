// The signpost: smugglers have hidden something in its arm, under its stone and at its foot.
#include "levels/levelext/rm_coast/coast_zones.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"

namespace {
const std::string ARM = "anm_signpost_index_open", CAP = "anm_signpost_cap_open", SOIL = "anm_signpost_use_pet";
// The lock's second piece is dug up here by the cat, or lies where the cat sat that wasn't wanted.
const std::string BURIED = "spr_signpost_lockpart2", LEFT_BEHIND = "spr_telescope_lockpart2";

void SecondPieceIntoBar() {
  Set("txt_inv_lockpart_count", {.text = IsEventDone("get_lockpart1") ? "2" : "1"});
  Give("lockpart", HasPet() ? BURIED : LEFT_BEHIND)();
}

State IfDug(States then) {
  return [then] {
    if (HasPet()) Apply(then);
  };
}

void TakeWhatWasLeft() {
  if (!HasPet()) Take("lockpart2");
}
}  // namespace

Zone coast::Signpost() {
  const std::string RECESS = "obj_signpost_use_sailorbadge";
  const Refusal ROUND{.text = "bbt_signpost_round"};
  return {
      .name = "signpost",
      .frame = UNDER_FRAME,
      .rows = {
          PickRow{.item = "lockpart1", .counts_as = "lockpart", .room = {Erase("spr_coast_signpost_part_lock")}},
          PickRow{.item = "step1", .counts_as = "step", .room = {Erase("spr_coast_signpost_bar_2")}},
          PetRow{.needs = {"get_pet"},
                 .stays_in_hand = false,
                 .by_cat = {.play = Uncovers(Plays(SOIL, "DoAnim"), BURIED, 1)},
                 .by_hand = {.area = LEFT_BEHIND},
                 .room = {IfDug({Erase("spr_coast_signpost_pile"), Opaque("spr_coast_signpost_part_lock_hole")})},
                 .here = {IfDug({Offer(BURIED), Erase(SOIL)})},
                 .then = TakeWhatWasLeft,
                 .refusal = Refusal{}},
          PickRow{.item = "lockpart2",
                  .needs = {"use_pet"},
                  .to_bar = false,
                  .everywhere = {SecondPieceIntoBar},
                  .room = {Erase("spr_coast_signpost_part_lock_hole")}},
          UseRow{.item = "anchoremblem",
                 .play = Uncovers(StandsIn(ARM, "DoAnim", {"anm_signpost_index_click"}), "spr_signpost_turningknob", 1,
                                  {0, -150}),
                 .room = {Opaque("spr_coast_signpost_pointer_lowered", "spr_coast_signpost_twister"),
                          Erase("spr_coast_signpost_pointer")},
                 .here = {Offer("spr_signpost_turningknob"), Opaque(ARM), LastFrame(ARM),
                          Erase("anm_signpost_index_click")},
                 .refusal = {{"xx_wood_hatch", Plays("anm_signpost_index_click", "DoAnim")}}},
          PickRow{.item = "turningknob", .room = {Erase("spr_coast_signpost_twister")}},
          UseRow{.item = "sailorbadge",
                 .look_alikes = {"coin"},
                 .play = Uncovers(StandsIn(CAP, "DoAnim", {"anm_signpost_cap_click"}), "spr_signpost_cover", 1),
                 .room = {Opaque("spr_coast_signpost_op_stone", "spr_coast_signpost_cover"),
                          Erase("spr_coast_signpost_over_stone")},
                 .here = {Offer("spr_signpost_cover"), Opaque(CAP), LastFrame(CAP), Erase("anm_signpost_cap_click")},
                 .refusal = {{"xx_stone_plate3", Plays("anm_signpost_cap_click", "DoAnim")}}},
          ReactionRow{"symbolofmedicine", RECESS, {.text = "bbt_signpost_symbolofmedicine"}},
          ReactionRow{"lens", RECESS, ROUND},
          ReactionRow{"turningknob", RECESS, ROUND},
          PickRow{.item = "cover", .room = {Erase("spr_coast_signpost_cover")}},
      }};
}
