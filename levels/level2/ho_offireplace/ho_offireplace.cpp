// The hearth: every fifth flower frees an amulet, and three amulets open the chest in the bread oven.
#include "levels/common/rooms/zone.hpp"
#include "levels/common/search/search_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a flower search that feeds a small task in the chest's zone. Found lights a bloom for each
// flower, and each fifth one goes through FreeAmulet, which lifts a shutter; a freed amulet is
// carried to its own socket, where PutOn saves it. ShowAmulets rebuilds shutters, amulets and
// chest from the finds and the saved `used` flags, both after a load and after each step. With
// three amulets on, the badge can be taken.
constexpr size_t AMULETS = 3, PER_AMULET = 5, FLOWERS = AMULETS * PER_AMULET;

const std::string GATE_HINT = "gzz_offireplace_fireplacechest_hint", LID = "anm_offoreplace_cover",
                  BADGE = "spr_fireplacechest_bloodbadge1", AMULETS_ON_LID = "obj_fireplacechest_amulets";
// Indexes start at 0 and names at 1, so index 0 gives flower1.
std::string Nth(const std::string& name, size_t i) { return name + std::to_string(i + 1); }
std::string Bloom(size_t k) { return Nth("spr_offireplace_taskpanel_flower", k); }
std::string Shutter(size_t i) { return Nth("spr_offireplace_panel", i); }
std::string Amulet(size_t i) { return Nth("spr_offireplace_taskpanel_amulet", i); }
std::string Socket(size_t i) { return Nth("obj_fireplacechest_apply", i); }
std::string SocketHint(size_t i) { return Nth("obj_fireplacechest_use_amulet", i); }
std::string AmuletOnChest(size_t i) { return Nth("spr_fireplacechest_amulet", i); }

RemarkRow Rattles(size_t i) {
  return {Socket(i), {.sound = "xx_metal_box", .play = Plays(LID, "cover_hh"), .text = "bbt_offoreplace_use_amulets"}};
}

class Hearth : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "bloodbadge1", .objects = {BADGE}, .hint = {{GATE_HINT}}}};
    // Relies on the badge being the first task. Each amulet adds a hint of two places, the amulet
    // and where it belongs.
    for (size_t i = 0; i < AMULETS; ++i) tasks[0].hint.push_back({Amulet(i), SocketHint(i)});
    for (size_t i = 0; i < FLOWERS; ++i) tasks.push_back({.name = Nth("flower", i)});
    return {.room = "servantsroom",
            .reward = "bloodbadge1",
            .everywhere = {Erase("spr_offireplace_item")},
            .ambience = {"servantsroom_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Zone{.name = "fireplacechest", .frame = NOT_FRAME, .button = {{170, -185}}, .stays = true},
                     Rattles(0), Rattles(1), Rattles(2)}};
  }

  SavedFields Fields() const override { return {Flags("used", AMULETS)}; }

  void BindPieces() override {
    for (size_t i = 0; i < AMULETS; ++i) {
      CursorOver(Socket(i), CURSOR_USE);
      // Each amulet is bound to the socket of its own number, so no other socket calls PutOn for
      // it.
      Carried(Amulet(i), Socket(i), [this, i] { PutOn(i); });
    }
  }

  size_t AmuletsUsed() const { return CountTrue(Saved("used")); }

  void Restore() override {
    for (size_t k = 0; k < FindsMade(); ++k) Set(Bloom(k), {.alp = 1});
    ShowAmulets();
  }

  void ShowAmulets() {
    // Whole fives count: seven flowers free one amulet, ten free two.
    size_t freed = FindsMade() / PER_AMULET;
    for (size_t i = 0; i < freed; ++i) {
      Delete(Shutter(i));
      if (Saved("used").At(i).Bool()) {
        Delete({Amulet(i), Socket(i), SocketHint(i)});
        Set({AmuletOnChest(i), Nth("spr_offireplace_amulet", i)}, {.alp = 1});
      } else {
        Set({Amulet(i), SocketHint(i)}, {.input = true});
      }
    }
    bool open = AmuletsUsed() == AMULETS;
    // The way to the chest is hinted while a freed amulet is still unused, or once the lid is open
    // and the badge waits. With one freed and one used, there is nothing to do there.
    Set(GATE_HINT, {.input = open || AmuletsUsed() < freed});
    if (!open) return;
    Set(BADGE, {.input = true});
    Set("spr_offireplace_box_open", {.alp = 1});
    // Shows the lid as it is after the clip, without playing it, so a load and a fresh opening end
    // alike.
    LastFrame(LID, "cover")();
    Set({AMULETS_ON_LID, "obj_offireplace_shut", "obj_offireplace_taskpanel_bed"}, {.visible = false});
    Set("txt_offireplace_last_task", {.visible = true});
  }

  void Found(const Find& find) override {
    // The badge is no flower and has no bloom, so it leaves before the count below.
    if (find.object == BADGE) return CloseSubRoom();
    // The count already includes this find, so the first flower gives 0, the index of its bloom.
    size_t k = FindsMade() - 1;
    Animate(Bloom(k), Key::alp, {{0, 0}, {0.3, 0}, {0.6, 1}});
    if (FindsMade() % PER_AMULET == 0) FreeAmulet(find.object, k);
    else SendSparks(find.object, k);
  }

  Act SendSparks(std::string flower, size_t k) {
    std::string slot = Nth("spr_offireplace_taskpanel_slot", k), scene = Parent(flower);
    // Raised before the first wait, so a FreeAmulet started later sees these sparks as still
    // flying.
    ++flying_;
    co_await FlySparks(flower, slot, scene);
    --flying_;
  }

  Act FreeAmulet(std::string flower, size_t k) {
    // Its own sparks come first, then those of flowers picked just before or after, and only then
    // does the shutter move.
    co_await SendSparks(flower, k);
    while (flying_ > 0) co_await Wait(0.05);
    co_await Wait(0.5);
    PlayAudio("sfx", "slide_panel_inv");
    // The fifth, tenth and fifteenth flowers have k = 4, 9 and 14, which give shutters 0, 1 and 2.
    std::string shutter = Shutter(k / PER_AMULET);
    double y = Get(shutter).pos_y;
    co_await Moved(shutter, Key::pos_y, At{0, y}, At{0.5, y + 200});
    ShowAmulets();
  }

  Act PutOn(size_t i) {
    Locked input;
    // The carried picture goes at once, and the one on the chest fades in while it drops from 50
    // above its place.
    Set(Amulet(i), {.visible = false, .input = false});
    PlayAudio("sfx", "ins_metal_smal");
    Animate(AmuletOnChest(i), Key::alp, {{0, 0}, {0.3, 1}});
    double y = Get(AmuletOnChest(i)).pos_y;
    co_await Moved(AmuletOnChest(i), Key::pos_y, At{0, y - 50}, At{0.7, y});
    // Saved before the count is asked, so the third amulet sees three used and opens the lid.
    Save("used", i, true);
    if (AmuletsUsed() == AMULETS) {
      Set(AMULETS_ON_LID, {.visible = false});  // the lid that swings has its own
      PlayAudio("sfx", "open_metal_box");
      co_await Clip(LID, "cover");
    }
    ShowAmulets();
  }

  // How many flights of sparks are under way; it is not saved, and Restore does not need it.
  int flying_ = 0;
};

const ModuleClass<Hearth> hearth("levels/level2/ho_offireplace/ho_offireplace");
}  // namespace
