// Mother's satchel. Three petals open its lock's board, the board opens the satchel, a key the secret pocket.
#include <algorithm>
#include <array>

#include "levels/common/help/tutorial.hpp"
#include "levels/level1/level1_inv/bag_dots.hpp"
#include "levels/level1/level1_inv/bag_search.hpp"
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr std::string_view BOARD = "obj_bag_mmg";
constexpr Point IN_THE_LOCK = {-132, -75}, IN_FRONT = {0, -42};
constexpr double BOARD_SCALE = 0.9;
constexpr std::array<std::string_view, 3> PETALS = {"rosepart", "tulippart", "chamomilepart"};

int PetalsWith(std::string_view what) {
  return static_cast<int>(std::count_if(
      PETALS.begin(), PETALS.end(), [&](auto petal) { return IsEventDone(std::string(what) + std::string(petal)); }));
}
int PetalsIn() { return PetalsWith("use_"); }
bool AllPetalsIn() { return PetalsIn() == static_cast<int>(PETALS.size()); }

class Bag : public HolderItem {
 public:
  Bag()
      : HolderItem({
            .name = "bag",
            .fills = {{.item = "key",
                       .needs = {"win_bag_mg"},
                       .sound = "use_key_bag",
                       .play = Plays("anm_bag_pocket", "anm_open_pocket"),
                       .end = {LastFrame("anm_bag_pocket", "anm_open_pocket"), Put("obj_bag_close2", {.input = true}),
                               Enable("spr_bag_blackheart"), Enable("spr_bag_matches")},
                       .bar = {Put("inv_bag_basis2_open", {.alp = 1})},
                       .refusal = {.sound = "xx_bag1", .play = Plays("anm_bag_pocket", "anm_hh_pocket")}}},
            .results = {{.item = "blackheart", .needs = {"use_key"}, .bar = {Erase("inv_bag_blackhead")}},
                        // With oil in it, or oil at hand, the lamp can use the matches.
                        {.item = "matches",
                         .needs = {"use_key"},
                         .bar = {Erase("inv_bag_matches"), IfDone("get_fuelflask", {Plus("lamp")})}}},
            .has_more = [] { return AllPetalsIn() || PetalsWith("get_") > PetalsIn(); },
        }) {
    table_.fills.push_back(Petal("rosepart", "spr_bag_parts_rose", "inv_bag_basis_rose"));
    table_.fills.push_back(Petal("tulippart", "spr_bag_parts_tulip", "inv_bag_basis_tulip"));
    table_.fills.push_back(Petal("chamomilepart", "spr_bag_parts_chamomile_1", "inv_bag_basis_chamomile"));
  }

  void Init() override {
    HolderItem::Init();
    dots_.Init();
    search_.Init();
    Set("obj_bag_use_parts", {.event_mdown = [this] {
          PlayRefusal(PETALS_MISSING, "bbt_deploy_inv_bag_use_parts" + std::to_string(PetalsIn() + 1));
        }});
    Hint("win_bag_mg", HintRow::click);
    Hint("win_bag", HintRow::win);
    Subscribe("win_bag_mg", [this] { IsEventDone("win_bag_mg") ? StandOpen() : dots_.Load(); });
    AddSubscriber("win_bag_mg", [] {
      if (!IsEventDone("win_bag_mg")) return;
      Delete("inv_bag_basis");
      Set("inv_bag_basis2", {.alp = 1});
    });
    AddSubscriber("win_bag", [this] {
      if (!IsEventDone("win_bag")) return;
      InventoryItemAdd("inv_furball", "spr_bag_win");
      Delete("inv_bag_ho");
      PlusGoesOut();
    });
    Subscribe("win_bag", [this] { search_.Restore(); });
    prize_taken_ = Subscription("Event_DialogHo_Hide", [this](const Value& closed) {
      if (closed["ho_name"].TextView() != Item()) return;
      search_.Hide();
      search_.PutAway();
    });
  }

  void Skip(std::string_view event) override {
    if (event == "win_bag_mg") dots_.Skip();
  }
  void Reset(std::string_view event) override {
    if (event == "win_bag_mg") dots_.Reset();
  }

 private:
  static inline const Refusal PETALS_MISSING{.sound = "xx_bag", .play = Plays("anm_bag_hh", "anm_hh")};

  FillRow Petal(std::string item, std::string picture, std::string picture_in_bar) {
    return {
        .item = item,
        .target = "obj_bag_use_parts",
        .sound = "use_rosepart_bag",
        .play = [this, picture] { return PlacePetal(picture); },
        .end = {Put(picture, {.alp = 1}),
                [] {
                  if (AllPetalsIn()) ShowBoard();
                }},
        .bar = {Put(picture_in_bar, {.alp = 1}),
                [] {
                  if (AllPetalsIn()) Set("inv_bag_basis2", {.visible = true});
                }},
        .then =
            [this] {
              if (!AllPetalsIn()) return;
              ShowTutorial("tutorial_page_10");
              dots_.Show();
            },
    };
  }

  Act PlacePetal(std::string picture) {
    BBTHide();  // it may have counted the petals that are missing
    Animate(picture, Key::alp, {{0, 0}, {0.3, 1}});
    Animate(picture, Key::scale_xy, {{0, 1.05}, {0.3, 1.05}, {0.6, 1}});
    Animate(picture, Key::pos_xy, {{0, {-20, -15}}, {0.3, {-20, -15}}, {0.6, {0, 0}}}, {.relative = true});
    co_await Wait(0.6);
    if (PetalsIn() + 1 == static_cast<int>(PETALS.size())) co_await OpenLock();
  }

  // The petals turn out of their hollows, and the board comes out of the lock.
  Act OpenLock() {
    dots_.Load();
    Set("anm_bag_hh", {.alp = 0});
    Set("spr_bag_close1", {.alp = 1});
    PlayAudio("sfx", "metal_open_mech_tin");
    co_await Clip("anm_bag_open_mmg", "anm_open_mmg");
    Animate(BOARD, Key::pos_xy, {{0, IN_THE_LOCK}, {0.6, IN_THE_LOCK}, {0.9, IN_FRONT}});
    Animate(BOARD, Key::scale_xy, {{0, 0}, {0.6, 0}, {0.9, BOARD_SCALE}});
    co_await Moved(BOARD, Key::alp, At{0, 0}, At{0.6, 0}, At{0.9, 1});
  }

  static void ShowBoard() {
    Delete({"obj_bag_use_parts", "anm_bag_hh"});
    Set("obj_bag_use", {.input = false});
    Set("spr_bag_close1", {.alp = 1});
    Set("anm_bag_open_mmg", {.frame = 300});
    Set(BOARD, {.alp = 1, .input = true});
  }

  Act OpenBag() {
    Locked input;
    PlayAudio("sfx", "win_mmg");
    Animate(BOARD, Key::scale_xy, {{0, BOARD_SCALE}, {0.3, BOARD_SCALE}, {0.6, 0}});
    Animate(BOARD, Key::pos_xy, {{0, IN_FRONT}, {0.3, IN_FRONT}, {0.6, IN_THE_LOCK}});
    co_await Moved(BOARD, Key::alp, At{0, 1}, At{0.3, 1}, At{0.6, 0});
    Set("obj_bag_open1", {.alp = 1});
    Set("obj_bag_close1", {.alp = 0});
    PlayAudio("sfx", "open_bag");
    co_await Clip("anm_bag_open_bag", "anm_open_bag");
    input.Open();
    dots_.Finish();
    CallEventHandler("win_bag_mg", Item());
    search_.Open();
  }

  void StandOpen() {
    Delete({BOARD, "obj_bag_close1"});
    Set("obj_bag_use", {.input = true});
    Set("obj_bag_open1", {.alp = 1});
    Set("anm_bag_open_bag", {.frame = 300});
    Set("obj_bag_ho", {.input = true});
  }

  void Open() override {
    if (AllPetalsIn() && !IsEventDone("win_bag_mg")) dots_.Show();
    if (IsEventDone("win_bag_mg")) search_.Open();
  }
  void PreClose() override {
    dots_.Hide();
    if (search_.IsRunning()) search_.Hide();
  }
  void Close() override {
    if (search_.IsRunning()) search_.PutAway();
  }

  BagDots dots_{[this] { OpenBag(); }};
  BagSearch search_;
  Subscription prize_taken_;
};
}  // namespace

std::unique_ptr<HolderItem> MakeBag() { return std::make_unique<Bag>(); }
