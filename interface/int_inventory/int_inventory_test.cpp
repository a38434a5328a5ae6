// The inventory bar in a level of its own: seven items, a few things to pick up, a place that takes one of them.
#include "shared/chapter.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/widget.hpp"
#include "tests/game.hpp"

namespace {
constexpr const char* PICTURE = "assets/interface/int_inventory/slot";

const LevelModule level("bar", [](std::string_view) {
  WidgetsAdd({{InterfaceWidget_Inventory, 14}, {InterfaceWidget_BtnLock, 0}});
  for (int i = 1; i <= 7; ++i) {
    std::string item = "inv_item" + std::to_string(i), thing = "spr_thing" + std::to_string(i);
    Create(Kind::spr, item);
    Set(item, {.res = PICTURE, .drag = true, .event_dragdrop = [item] {
                 if (DropTest(item, "obj_place")) InventoryItemRemove(item);
               }});
    Create(Kind::spr, thing, "zv_level_internal");
    Set(thing, {.pos_x = 100.0 * i, .pos_y = 100, .res = PICTURE});
  }
  Create(Kind::obj, "obj_place", "zv_level_internal");
  Set("obj_place", {.pos_x = 512, .pos_y = 400, .inputrect_init = true, .inputrect_w = 50, .inputrect_h = 50});
  InventoryAutoHideLoad();
});

class Bar : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Configure("inventory_slots", "5");  // fewer than there are things
    Start("bar", "", "");
  }
  void Fill(int count) {
    for (int i = 1; i <= count; ++i) InventoryItemAdd("inv_item" + std::to_string(i));
    LetTimePass(0.4);
  }
  // With the bar up and held by its lock, as in a new game; then the lock lets go, and the bar closes.
  void LetItHide() {
    Play({"press obj_int_button_lock", "wait 0.6"});
    ASSERT_EQ(Y(), DOWN);
  }
  static std::vector<double> Places(std::vector<int> items) {
    std::vector<double> all;
    for (int i : items) all.push_back(Get("hub_int_inventory_item" + std::to_string(i)).pos_x);
    return all;
  }
  double Y() { return Get("obj_int_inventory").pos_y; }

  static constexpr double UP = 38, DOWN = 124, FRAME = 1 / 60.0;
};

TEST_F(Bar, ScrollsItsSlots) {
  Fill(7);
  auto place = [](int i) { return Get("hub_int_inventory_item" + std::to_string(i)).pos_x; };
  const double SLOTS[] = {-40, 19, 78, 137, 196};
  for (int i = 0; i < 5; ++i) EXPECT_EQ(place(3 + i), SLOTS[i]);
  EXPECT_TRUE(Get("obj_int_inventory_btn_left").input);
  EXPECT_FALSE(Get("obj_int_inventory_btn_right").input);

  Play({"drag inv_item4 obj_place", "wait 0.4"});
  const int LEFT[] = {3, 5, 6, 7};
  for (int i = 0; i < 4; ++i) EXPECT_EQ(place(LEFT[i]), SLOTS[i ? i + 1 : 0]) << "what is left stays where it is";
  InventoryItemAdd("inv_item4");
  LetTimePass(0.4);
  EXPECT_EQ(place(4), SLOTS[1]);

  Play({"press obj_int_inventory_btn_left", "wait 0.4"});
  EXPECT_EQ(Get("hub_int_inventory_item1").alp, 1) << "one press brings all that waited there";
  Play({"press obj_int_inventory_btn_right", "wait 0.4"});
  EXPECT_EQ(place(7), SLOTS[4]);
  EXPECT_EQ(Get("hub_int_inventory_item1").alp, 0);
  InventoryItemAdd("inv_item1");
  LetTimePass(0.4);
  EXPECT_EQ(Get("hub_int_inventory_item1").alp, 1) << "where one more of it lands";
}

TEST_F(Bar, WhatIsScrolledOutComesBackInItsOrder) {
  Fill(7);
  for (auto* used : {"inv_item4", "inv_item5"}) InventoryItemRemove(used);
  InventoryBringBack();
  LetTimePass(0.4);
  EXPECT_EQ(Places({1, 2, 3, 6, 7}), (std::vector<double>{-40, 19, 78, 137, 196}));
  InventoryItemRemove("inv_item3");
  InventoryBringBack();
  LetTimePass(0.4);
  EXPECT_EQ(Places({1, 2, 6, 7}), (std::vector<double>{-40, 19, 137, 196}))
      << "all are in view, and stay where they are";
}

TEST_F(Bar, WhatThePlayerHasKeepsItsPlace) {
  Fill(5);
  auto before = Places({1, 2, 3, 4, 5});
  Play({"hover inv_item4"});
  InventoryItemAdd("inv_item6", "spr_thing6");
  LetTimePass(2);
  EXPECT_EQ(Places({1, 2, 3, 4, 5}), before) << "nothing slips away under the pointer";
  EXPECT_EQ(Get("hub_int_inventory_item6").alp, 0);
  InventoryItemRemove("inv_item2");
  LetTimePass(0.4);
  EXPECT_EQ(Places({1, 3, 4, 5}), (std::vector<double>{-40, 78, 137, 196}));
  EXPECT_TRUE(Get("spr_int_inventory_slot2").visible);
  Play({"move 500 300", "wait 0.6"});
  EXPECT_EQ(Places({1, 6, 3, 4, 5}), before) << "the new thing comes into the gap";

  InventoryItemRemove("inv_item6", "inv_item7");
  InventoryItemRemove("inv_item3");
  InventoryItemAdd("inv_item7");
  LetTimePass(0.4);
  EXPECT_EQ(Places({1, 7, 4, 5}), (std::vector<double>{-40, 19, 137, 196})) << "what an item becomes takes its place";
  InventoryItemRemove("inv_item5");
  InventoryItemAdd("inv_item2");
  InventoryItemRemove("inv_item1", "inv_item2");
  LetTimePass(0.4);
  EXPECT_EQ(Places({2, 7, 4}), (std::vector<double>{-40, 19, 137})) << "also when it comes before the other goes";
  InventoryItemAdd("inv_item6");
  LetTimePass(0.4);
  EXPECT_EQ(Places({2, 7, 4, 6}), (std::vector<double>{-40, 19, 137, 196})) << "a new thing lies at the end";
}

TEST_F(Bar, HidesByItselfWhenTheLockIsOpen) {
  Fill(1);
  ASSERT_EQ(Y(), UP);
  Play({"press obj_int_button_lock"});
  LetTimePass(0.1 - FRAME);
  EXPECT_EQ(Y(), UP);
  LetTimePass(2 * FRAME);
  EXPECT_GT(Y(), UP);
  LetTimePass(0.4);
  EXPECT_EQ(Y(), DOWN);
  EXPECT_TRUE(Root()["inventory_autohide"].Bool());

  Play({"press spr_int_inventory"});
  LetTimePass(0.4 + FRAME);
  EXPECT_EQ(Y(), UP);
  LetTimePass(10);
  EXPECT_EQ(Y(), UP);
  LetTimePass(0.6);
  EXPECT_EQ(Y(), DOWN);

  // An item on the pointer holds it; back in its slot it doesn't.
  Play({"press spr_int_inventory", "wait 0.5", "press inv_item1", "wait 12"});
  EXPECT_EQ(Y(), UP);
  Play({"press 100 300", "wait 0.3"});
  EXPECT_EQ(Parent("itm_int_inventory_item1"), "sub_int_inventory_item1");
  EXPECT_EQ(Y(), UP);
  LetTimePass(0.5 + FRAME);
  EXPECT_EQ(Y(), DOWN);
}

// Nothing unseen is pressed through the closed bar.
TEST_F(Bar, ClosedItTakesPressesAsWideAsItIsSeen) {
  Fill(7);
  LetItHide();
  for (int x : {272, 320, 372, 470, 512, 560, 652, 704, 752}) {
    Play({"press " + std::to_string(x) + " 766", "wait 0.6"});
    EXPECT_EQ(Y(), UP) << x;
    EXPECT_EQ(DraggedObject(), "") << x;
    Play({"press spr_int_inventory", "wait 0.6"});
    ASSERT_EQ(Y(), DOWN);
  }
}

TEST_F(Bar, AQuickHandDropsWhereItLetsGo) {
  Fill(3);
  Play({"hold inv_item1", "wait 0.02", "move 530 420", "wait 0.05", "release"});
  EXPECT_EQ(Play({"items"}), "inv_item2 inv_item3");
  Play({"wait 0.4", "press inv_item2"});
  EXPECT_EQ(DraggedObject(), "inv_item2") << "a short click takes it up";
  Point slot = PointerPosition();
  Play({"wait 0.4", "hold " + NumberText(slot.x) + " " + NumberText(slot.y), "move 530 420", "release", "wait 0.4"});
  EXPECT_EQ(Play({"items"}), "inv_item3");
}

TEST_F(Bar, WhatIsLetGoDoesNotHangInTheAirWhileTheGameIsHeld) {
  Fill(1);
  Play({"hold inv_item1", "wait 0.4", "move 530 100", "release", "wait 0.1"});
  EXPECT_EQ(Parent("itm_int_inventory_item1"), "zv_interface_transporter");
  PauseCarries(true);
  EXPECT_EQ(Parent("itm_int_inventory_item1"), "sub_int_inventory_item1");
}

TEST_F(Bar, AnotherItemIsTakenInsteadOfTheOneInHand) {
  Fill(3);
  auto at = [](const char* item) { return PositionOnField(item); };
  Point first = at("inv_item1"), second = at("inv_item2");
  Play({"press inv_item1", "wait 0.4", "press inv_item2", "wait 0.5"});
  EXPECT_EQ(DraggedObject(), "inv_item2");
  EXPECT_EQ(at("inv_item1"), first);
  Play({"hold " + NumberText(first.x) + " " + NumberText(first.y), "move 530 420", "release", "wait 0.5"});
  EXPECT_EQ(Play({"items"}), "inv_item2 inv_item3") << "a pull takes it along";
  EXPECT_EQ(at("inv_item2"), second);
  Play({"press inv_item3", "wait 0.4"});
  StartDrag("spr_thing1");  // a puzzle's piece
  LetTimePass(0.5);
  EXPECT_EQ(Parent("itm_int_inventory_item3"), "sub_int_inventory_item3");
}

TEST_F(Bar, OneItemPickedTwiceFillsOneSlot) {
  LetItHide();
  int landed = 0;
  InventoryItemAdd("inv_item1", "spr_thing1", [&] { ++landed; });
  LetTimePass(0.3);
  InventoryItemAdd("inv_item1", "spr_thing2", [&] { ++landed; });
  LetTimePass(0.7);
  EXPECT_EQ(landed, 1);
  EXPECT_EQ(Y(), UP) << "the second is still in the air";
  LetTimePass(0.9);
  EXPECT_EQ(landed, 2);
  EXPECT_EQ(Y(), DOWN);
  EXPECT_EQ(Play({"items"}), "inv_item1");
  EXPECT_TRUE(Children("int_top").empty());
  EXPECT_EQ(Get("sub_int_inventory_item1").scale_x, 1);
}

// An item that is used up while a copy of it flies takes that flight along, and no other.
TEST_F(Bar, RemovedItemLeavesNothingInTheAir) {
  LetItHide();
  InventoryItemAdd("inv_item1", "spr_thing1");
  InventoryItemAdd("inv_item2", "spr_thing2");
  LetTimePass(0.5);
  InventoryItemRemove("inv_item1");
  EXPECT_EQ(Children("int_top").size() + Children("zv_interface_transporter").size(), 1u);
  LetTimePass(0.3);
  EXPECT_EQ(Y(), UP);
  LetTimePass(0.7);
  EXPECT_EQ(Y(), DOWN);
  EXPECT_EQ(Play({"items"}), "inv_item2");
}
}  // namespace
