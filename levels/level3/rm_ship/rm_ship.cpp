// Calum's ship. His eagle has to sleep before he will talk, and his locket has to be whole before he will sail.
#include "levels/common/rooms/room_table.hpp"
#include "levels/common/ways/gates.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string VIEW = "obj_ship_view", EAGLE = "anm_ship_eagle", ASLEEP = "anm_ship_eagle_sleep",
                  CALUM = "anm_ship_kalum";
constexpr Point WIDE{513.5, 384}, NEAR{516, 414.4};  // of the picture's middle
constexpr double WIDE_SCALE = 0.67, NEAR_SCALE = 1.15;

State ViewAt(Point middle, double scale) {
  return Put(VIEW, {.pos_x = middle.x, .pos_y = middle.y, .scale_x = scale, .scale_y = scale});
}

Act FlyIn() {
  PlayAudio("sfx", "eagle_comes");
  co_await Clip(EAGLE, "eagle_fly_in");
  PlayClip(EAGLE, "eagle_idle");
}

Act PutToSleep() {
  co_await Clip(EAGLE, "use_potion");
  Delete(EAGLE);
  Set(ASLEEP, {.alp = 1});
  Animate(VIEW, Key::pos_xy, {{0, WIDE}, {2, NEAR, EASE_BOTH}});
  co_await Moved(VIEW, Key::scale_xy, At{0, WIDE_SCALE}, At{2, NEAR_SCALE, EASE_BOTH});
}

Act StrikeBargain() {
  Footage meeting{.film = "vid_ship_meetingkalum"};
  co_await Watch(meeting);
  PlayMusEnv();
  std::vector<Phrase> phrases{{.character = "talk"}, {.character = "broken"}, {.character = "get"}};
  co_await Talk("contract", phrases);
}

void TakeMyPart() {
  KeyTaskAdd("fix_and_return");
  Take("bevellocket");
  Take("smithykey");
}

Act TakeLeave() {
  co_await SayTaskDone("fix_and_return");
  std::vector<Phrase> phrases{{.character = "talk"}};
  co_await Talk("beforeleaving", phrases, CALUM);
}

void CastOff() {
  EndKeyTask();
  GotoMg("journey");
}

// We have cast off, and no gate leads to the chart.
void BackToSea() {
  if (IsEventDone("use_fixedlocket") && !IsEventDone("win_journey")) GotoMg("journey");
}

class Ship : public TableRoom {
  RoomTable Table() override {
    ViewAt(WIDE, WIDE_SCALE)();
    return {.from = "harbor",
            .first_visit = [] { FlyIn(); },
            .rows = {
                Ambience{"ship_env"},
                Idlers{{"anm_ship_rearplane", ASLEEP, CALUM}},
                Ambience{.sound = "calum_ropes_env", .needs = {"see_meetingkalum"}},
                PickRow{"druidsymbol1"},
                RemarkRow{"obj_ship_charms_aboard", {.sound = "clk_bell", .text = "bbt_ship_charms"}},
                UseRow{.item = "sleepingpotionpulverizer",
                       .play = PutToSleep,
                       .room = {Enable("obj_ship_clk_meetingkalum"),
                                Erase(EAGLE, "obj_ship_quay", "bbt_ship_plank", "bbt_ship_cabin"), Opaque(ASLEEP),
                                ViewAt(NEAR, NEAR_SCALE)},
                       .then = [] { KeyTaskDone("get_on_board"); },
                       .refusal = {{.sound = "xx_eagle",
                                    .play = Plays(EAGLE, "eagle_click"),
                                    .then = Loop(EAGLE, "eagle_idle"),
                                    .text_last = true}}},
                CutScene{.name = "meetingkalum",
                         .needs = {"use_sleepingpotionpulverizer"},
                         .due = CutScene::pressed,
                         .watch = StrikeBargain,
                         .room = {Opaque(CALUM), Offer("obj_ship_use_fixedlocket")},
                         .comment = "bbt_phrase_after_contract",
                         .music = "danger3_mus",
                         .then = TakeMyPart},
                PickRow{.item = "bevellocket", .needs = {"see_meetingkalum"}},
                PickRow{.item = "smithykey", .needs = {"see_meetingkalum"}},
                UseRow{.item = "fixedlocket", .look_alikes = {"bevellocket"}, .watch = TakeLeave, .then = CastOff},
                EventRow{.event = "win_journey", .room = {Reveal("obj_ship_ablaze"), Erase("obj_ship_castle")}},
                Hooks{.Open = BackToSea},
                Morph{"3_6"},
            }};
  }
};
const ModuleClass<Ship> room("levels/level3/rm_ship/rm_ship");
}  // namespace
