// The shore: I wake beside the wreck, an old man drags my brother into the thicket, and three ways have to be opened.
#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/rooms/drop.hpp"
#include "levels/common/rooms/room_table.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/level1/rm_shore/shipwreck_puzzle.hpp"
#include "levels/level1/rm_shore/shore_acts.hpp"
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string ROOM = "rm_shore", OLD_MAN = "obj_shore_clk_oldkidnapper", MAP = "spr_pelican_map";

const Value& PetChoice() { return EventRecord("get_pet")["choice"]; }

void ShowPetButton() {
  bool ours = PetChoice().Bool();
  if (ours) PetSetStyle("normal");
  PetInput(ours, !ours);
  SetButtonMapSize(ours);
}

State IfPetIsOurs(State then) {
  return [then] {
    if (PetChoice().Bool()) then();
  };
}

// The satchel takes the flower's petals: a tip when it turns up after one of them, or a second one is found for it.
void TipForSatchel(int petals) {
  int found = IsEventDone("get_rosepart") + IsEventDone("get_tulippart") + IsEventDone("get_chamomilepart");
  if (IsEventDone("get_bag") && found >= petals) ShowTutorial("tutorial_page_8");
}
}  // namespace

class Shore : public TableRoom {
 public:
  Shore()
      : TableRoom({.name = "shore",
                   .ambience = "shore_env",
                   .zones = Zones(this),
                   .picks = Picks(this),
                   .uses = Uses(this),
                   .clicks = Clicks(),
                   .events = Events(),
                   .morph = "get_collect_morph_item_1_1"}) {}

  void Init() override {
    TableRoom::Init();
    puzzle_.Init();
    Set(ROOM, {.color_r = 0, .color_g = 0, .color_b = 0});
    Set(OLD_MAN, {.event_mdown = [] { SeeOldMan(); }});
    Set(OLD_MAN + "_pers", {.event_mdown = [] { SeeOldMan(); }});
    CursorOver(OLD_MAN + "_pers", CURSOR_LOUPE);
  }

  void PreOpen() override {
    if (!IsEventDone("beg_level1")) LetHappen("beg_level1");
    TableRoom::PreOpen();
    if (IsEventDone("get_pet") && !PetChoice().Bool() && !IsEventDone("see_pet_hide")) {
      ShowBbt("bbt_shore_pet_hide");
      LetHappen("see_pet_hide");
    }
  }

  void Open() override {
    if (IsEventDone("see_intro")) TableRoom::Open();
    else SeeIntro();
  }

  void Skip(std::string_view event) override {
    if (event == "win_shipwreck") puzzle_.Skip();
  }
  void Reset(std::string_view event) override {
    if (event == "win_shipwreck") puzzle_.Reset();
  }

 private:
  // The rows may keep the room, but not yet use it: it is only being made.
  static std::vector<ZoneRow> Zones(Shore* room);
  static std::vector<PickRow> Picks(Shore* room);
  static std::vector<UseRow> Uses(Shore* room);
  static std::vector<ClickRow> Clicks();
  static std::vector<EventRow> Events();
  // Whichever of the two is pressed: the key comes along, and the kitten asks as long as it has no answer.
  void TakeKeyOrKitten() {
    Take("key");
    if (PetChoice().Absent()) DialogWindowShow("common", "petchoice");
  }

  ShipwreckPuzzle puzzle_;
};

std::vector<ZoneRow> Shore::Zones(Shore* room) {
  return {
      {.name = "thicket", .frame = UNDER_FRAME, .hooks = {.Open = [] { ShowTutorial("tutorial_page_3"); }}},
      {.name = "boardeddoor"},
      {.name = "shipwreck",
       .frame = UNDER_FRAME,
       .stays = true,
       .hooks = {.PreOpen =
                     [room] {
                       if (room->puzzle_.IsRunning()) room->puzzle_.Load();
                     },
                 .Open =
                     [room] {
                       if (IsEventDone("get_fishnet")) ShowTutorial("tutorial_page_4");
                       if (IsEventDone("use_magictalisman") && !IsEventDone("win_shipwreck")) room->puzzle_.Open();
                     },
                 .PreClose = [room] { room->puzzle_.Hide(); }},
       .notes = {"note"}},
      {.name = "grotto",
       .hooks = {.PreOpen = [] { PlayAudio("env", "waterfall_tin_env", true); },
                 .Close = [] { StopAudio("env", "waterfall_tin_env", 0.2); }}},
      {.name = "pelican",
       .frame = UNDER_FRAME,
       .coin = 1,
       .hooks = {.Open =
                     [] {
                       if (!IsGetCollect2(1)) ShowTutorial("tutorial_page_12");
                     }}},
  };
}

std::vector<PickRow> Shore::Picks(Shore* room) {
  auto take_key_or_kitten = [room] { room->TakeKeyOrKitten(); };
  return {
      {.zone = "pelican",
       .item = "mainmap",
       .object = MAP,
       .everywhere = {Erase(MAP), Put("obj_int_button_map_impl", {.visible = true, .input = true})},
       .room = {Erase("spr_shore_pelican_map"), Put("spr_pelican_tulippart", {.input = true})},
       .press = [] { TakeMap(); },
       .to_bar = false},
      // They hang side by side: who takes one takes the other.
      {.zone = "thicket",
       .item = "anchorsymbol",
       .room = {Erase("spr_shore_thicket_anchor")},
       .then = [room] { room->Take("fishnet"); }},
      {.zone = "thicket",
       .item = "fishnet",
       .room = {Erase("spr_shore_thicket_nettle")},
       .then = [room] { room->Take("anchorsymbol"); }},
      {.zone = "boardeddoor", .item = "lamp", .room = {Erase("spr_shore_boardeddoor_lamp")}},
      {.zone = "boardeddoor", .item = "travelersign1", .room = {Erase("spr_shore_boardeddoor_amulet")}},
      {.zone = "boardeddoor", .item = "shard"},
      {.zone = "shipwreck",
       .item = "bag",
       .room = {Erase("spr_shore_shipwreck_bag")},
       .then = [] { TipForSatchel(1); }},
      {.zone = "shipwreck", .item = "monsterhorn", .room = {Erase("spr_shore_shipwreck_horn")}},
      {.zone = "shipwreck", .item = "fish"},
      {.zone = "shipwreck", .item = "key", .everywhere = {Plus("bag")}, .press = take_key_or_kitten},
      {.zone = "shipwreck",
       .item = "pet",
       .everywhere = {ShowPetButton},
       .room = {IfPetIsOurs(Erase("anm_shore_cat", "spr_shore_cat_ball"))},
       .in_zone = {IfPetIsOurs(Erase("obj_shipwreck_pet"))},
       .press = take_key_or_kitten,
       .to_bar = false},
      {.zone = "shipwreck", .item = "acid", .room = {Erase("spr_shore_shipwreck_acid")}},
      {.zone = "grotto",
       .item = "rosepart",
       .everywhere = {Plus("bag")},
       .room = {Erase("spr_shore_grotto_amulet")},
       .then = [] { TipForSatchel(2); }},
      {.zone = "pelican",
       .item = "tulippart",
       .everywhere = {Plus("bag")},
       .room = {Erase("spr_shore_pelican_amulet_board")},
       .in_zone = {Erase("anm_pelican_tulip")},
       .then = [] { TipForSatchel(2); }},
      {.zone = "pelican",
       .item = "chamomilepart",
       .everywhere = {Plus("bag")},
       .room = {Erase("spr_shore_pelican_amulet_chest")},
       .then = [] { TipForSatchel(2); }},
      {.zone = "pelican", .item = "carabiner", .everywhere = {Plus("chain")}},
      {.zone = "pelican", .item = "fuelflask", .everywhere = {Plus("lamp")}},
  };
}

std::vector<UseRow> Shore::Uses(Shore* room) {
  return {
      {.zone = "thicket",
       .item = "scythe",
       .play = Plays("anm_thicket_hh", "scythe"),
       .room = {OpenWay("grm_shore_foresthut"), Erase("spr_shore_thicket_twiks")},
       .then = [] { KeyTaskDone("through_thicket"); },
       .refusal = {"xx_branches", Plays("anm_thicket_hh", "hh")}},
      {.zone = "boardeddoor",
       .item = "handkerchief",
       .play = WipeShard,
       .in_zone = {Put("spr_boardeddoor_shard", {.alp = 1, .active = true, .input = true}),
                   Erase("anm_boardeddoor_handkerchief", "anm_boardeddoor_shard_shine")},
       .then = [room] { room->Take("shard"); },
       .refusal = {"xx_bottle", Plays("anm_boardeddoor_shard_shine", "hh"),
                   Plays("anm_boardeddoor_shard_shine", "shine")}},
      {.zone = "boardeddoor",
       .item = "tongs",
       .play = PullNails,
       .room = {Erase("spr_shore_boardeddoor_boards")},
       .in_zone = {Enable("obj_boardeddoor_clk_door"), Erase("obj_boardeddoor_boards")},
       .refusal = {"xx_wood_creak", Plays("anm_boardeddoor_board", "anm_hh_door")}},
      {.zone = "shipwreck",
       .item = "fishnet",
       .play = CatchFish,
       .in_zone = {Offer("spr_shipwreck_fish"),
                   Erase("vid_shipwreck_fish", "vid_shipwreck_fish_normal", "vid_shipwreck_fish_add")},
       .then = [room] { room->Take("fish"); },
       .refusal = {"xx_pool", GraspAtFish}},
      {.zone = "shipwreck",
       .item = "furball",
       .play = LureKitten,
       .room = {Erase("spr_shore_shipwreck_cat"), Reveal("anm_shore_cat"), Reveal("spr_shore_cat_ball")},
       .in_zone = {Put("anm_shipwreck_cat_static", {.alp = 1, .input = true}), Put("anm_shipwreck_grass", {.alp = 1}),
                   Offer("spr_shipwreck_key"), Erase("anm_shipwreck_cat_ball", "anm_shipwreck_cat")},
       .refusal = {"xx_kitten", Plays("anm_shipwreck_cat", "click"), Plays("anm_shipwreck_cat", "hide")}},
      {.zone = "shipwreck",
       .item = "magictalisman",
       .needs = {"clk_shipwreck_box"},
       .play = TurnTalisman,
       .room = {Reveal("anm_shore_mg"), Erase("anm_shore_sign")},
       .in_zone = {Put("obj_shipwreck_mg", {.alp = 1, .input = true}),
                   Erase("anm_shipwreck_mmg_static", "anm_shipwreck_mmg_use")},
       .then = [room] { room->puzzle_.Open(); },
       .refusal = {"xx_stone_plate3", Plays("anm_shipwreck_mmg_static", "hh"),
                   Plays("anm_shipwreck_mmg_static", "wait")}},
      {.zone = "shipwreck",
       .item = "lockpick",
       .needs = {"win_shipwreck"},
       .play = Plays("anm_shipwreck_box", "box_open"),
       .room = {Reveal("spr_shore_shipwreck_open"), Reveal("spr_shore_shipwreck_acid"),
                Erase("spr_shore_shipwreck_cover")},
       .in_zone = {Enable("spr_shipwreck_acid"), LastFrame("anm_shipwreck_box", "box_open"),
                   Put("anm_shipwreck_box", {.input = true})},
       .refusal = {"xx_chest1", Plays("anm_shipwreck_box", "hh_box")}},
      {.zone = "grotto",
       .item = "litlamp",
       .play = ScareBats,
       .room = {Enable("gho_shore_darkgrotto"), Reveal("spr_shore_grotto_lamp")},
       .in_zone = {Erase("vid_grotto_bats")},
       .then =
           [] {
             ShowTutorial("tutorial_page_5");
             ShowBbt("bbt_grotto_use_litlamp_after");
           },
       .refusal = {"xx_bats", Plays("anm_grotto_shadow", "hh"), Plays("anm_grotto_shadow", "eyes")}},
      {.zone = "pelican",
       .item = "fish",
       .play = Plays("anm_pelican_pelican_idle", "use_fish"),
       .room = {Erase("anm_shore_pelican")},
       .in_zone = {Put("anm_pelican_chest_closed", {.input = true}), Put("gfx_pelican_chamomilepart", {.active = true}),
                   Put("obj_pelican_use_blackheart", {.input = true}), Erase("anm_pelican_pelican_idle")},
       .refusal = {.sound = "xx_pelican",
                   .play = Plays("anm_pelican_pelican_idle", "pelican_click"),
                   .then = Plays("anm_pelican_pelican_idle", "pelican_idle"),
                   .text_last = true},
       .elsewhere =
           [] {
             bool hit = ApplyObj("inv_fish", "obj_shipwreck_use_furball", Where::in_zone);
             if (hit) OfferFishToKitten();
             return hit;
           }},
      {.zone = "pelican",
       .item = "blackheart",
       .play =
           [room] {
             room->Take("chamomilepart");
             return FitHeart();
           },
       .room = {Erase("spr_shore_pelican_chest_closed"), Reveal("spr_shore_pelican_chest_opened")},
       .in_zone = {Put("anm_pelican_chest_opened", {.visible = true, .input = true}),
                   Erase("anm_pelican_use_heart", "anm_pelican_chest_closed")},
       .refusal = {"xx_chest", Plays("anm_pelican_chest_closed", "chest_click"),
                   Plays("anm_pelican_chest_closed", "chest_closed")}},
  };
}

std::vector<ClickRow> Shore::Clicks() {
  return {
      {.zone = "shipwreck",
       .name = "box",
       .sound = "clk_sign",
       .play = Plays("anm_shipwreck_mmg_appear", "stamp_appear"),
       .room = {Reveal("anm_shore_sign")},
       .in_zone = {Enable("obj_shipwreck_use_magictalisman"), Put("anm_shipwreck_mmg_static", {.alp = 1}),
                   Erase("anm_shipwreck_mmg_appear")},
       .uses_up = false},
      {.zone = "boardeddoor",
       .name = "door",
       .event = "clk_boardeddoor",
       .sound = "open_door1",
       .play = Plays("anm_boardeddoor_door", "anm_open_door"),
       .room = {OpenWay("grm_shore_lighthouse"), Reveal("spr_shore_boardeddoor_opendoor")},
       .in_zone = {LastFrame("anm_boardeddoor_door")}},
  };
}

std::vector<EventRow> Shore::Events() {
  return {
      {.event = "beg_level1", .everywhere = {[] {
                                PetAdd("cat", "lock");
                                PetInput(false, true);
                              }}},
      {.event = "see_intro", .room = {Put(ROOM, {.color_r = 1, .color_g = 1, .color_b = 1})}},
      {.event = "see_oldkidnapper",
       .room = {Erase(OLD_MAN, "anm_shore_oldkidnapper"), Reveal("spr_shore_thicket_twiks"), Reveal("obj_shore_gates")},
       .hint = true,
       .place = OLD_MAN + "_pers"},
      {.event = "see_pet_hide",
       .zone = "shipwreck",
       .room = {Erase("anm_shore_cat", "spr_shore_cat_ball")},
       .in_zone = {Erase("obj_shipwreck_pet")}},
      {.event = "win_darkgrotto", .room = {Erase("gho_shore_darkgrotto")}},
      {.event = "win_shipwreck",
       .zone = "shipwreck",
       .room = {Erase("anm_shore_mg", "anm_shore_chest")},
       .in_zone = {Erase("obj_shipwreck_mg", "obj_shipwreck_box"), Enable("obj_shipwreck_use_lockpick"),
                   Put("anm_shipwreck_box", {.alp = 1})},
       .hint = true},
  };
}

static const ModuleClass<Shore> shore("levels/level1/rm_shore/rm_shore");
