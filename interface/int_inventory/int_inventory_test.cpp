// The inventory bar in a level of its own: seven items, a few things to pick up, a place that takes one of them.
#include "shared/chapter.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/widget.hpp"
#include "tests/game.hpp"

namespace {
// Drives the inventory bar through presses, drags and passing time, in a small level made for it,
// and checks where the bar and its items stand. SetUp starts that level anew for each test, Fill
// puts in the first few items, and LetItHide opens the lock so that the bar may close. The waits
// are measured in seconds against the times in which the bar slides, stays and closes, so a change
// to those times shifts the waits here too.
constexpr const char* PICTURE = "assets/interface/int_inventory/slot";

const LevelModule level("bar", [](std::string_view) {
  WidgetsAdd({{InterfaceWidget_Inventory, 14}, {InterfaceWidget_BtnLock, 0}});
  for (int i = 1; i <= 7; ++i) {
    std::string item = "inv_item" + std::to_string(i), thing = "spr_thing" + std::to_string(i);
    Create(Kind::spr, item);
    Set(item, {.res = PICTURE, .drag = true, .event_dragdrop = [item] {
                 // On obj_place the item is used up, which the tests then read from the list of
                 // items; dropped elsewhere it isn't removed.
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
  double Y() { return Get("obj_int_inventory").pos_y; }

  // UP and DOWN repeat SHOW_POS_Y and HIDE_POS_Y from opening.cpp and must change with them.
  static constexpr double UP = 38, DOWN = 124, FRAME = 1 / 60.0;
};

TEST_F(Bar, ScrollsItsFiveSlots) {
  const std::string LEFT = "press obj_int_inventory_btn_left", RIGHT = "press obj_int_inventory_btn_right";
  // The items that are seen, each in its place.
  auto expect = [](std::vector<int> shown, const char* why) {
    LetTimePass(0.4);
    const double PLACES[] = {0, 97, 196, 295, 392};
    auto hub = [](int i) { return "hub_int_inventory_item" + std::to_string(i); };
    for (size_t place = 0; place < 5; ++place) EXPECT_EQ(Get(hub(shown[place])).pos_x, PLACES[place]) << why;
    for (int i = 1; i <= 7; ++i)
      EXPECT_EQ(Exists(hub(i)) && Get(hub(i)).alp == 1, std::ranges::count(shown, i) == 1) << why << ": " << i;
  };
  Fill(7);
  expect({3, 4, 5, 6, 7}, "a new thing lies at the end, and is seen");
  EXPECT_TRUE(Get("obj_int_inventory_btn_left").input);
  EXPECT_FALSE(Get("obj_int_inventory_btn_right").input);
  // The second press comes 0.25 seconds after the first, while the row still slides, and is lost:
  // 3 to 7 becomes 2 to 6, not 1 to 5.
  Play({LEFT, "wait 0.25", LEFT});
  expect({2, 3, 4, 5, 6}, "an arrow moves one step, and none while things move");
  // The arrow brings back 3 to 7. With item 4 gone six are left, 1 2 3 5 6 7, and the last five
  // fill the slots.
  Play({RIGHT, "wait 0.4", "drag inv_item4 obj_place"});
  expect({2, 3, 5, 6, 7}, "the row closes up");
  // The row is now 1 2 3 5 6 7 4, and its end is shown.
  InventoryItemAdd("inv_item4", "spr_thing4");
  expect({3, 5, 6, 7, 4}, "what comes back is new");
  InventoryItemAdd("inv_item1");
  expect({1, 2, 3, 5, 6}, "where one more of it lands");
  // From 1 2 3 5 6 one step brings item 7 in; going on to the end would show 3 5 6 7 4.
  InventoryShowObject("inv_item7");
  expect({2, 3, 5, 6, 7}, "no further than it must");
}

TEST_F(Bar, HidesByItselfWhenTheLockIsOpen) {
  Fill(1);
  ASSERT_EQ(Y(), UP);
  Play({"press obj_int_button_lock"});
  // The bar waits CLOSE_DELAY, 0.1 seconds, before it moves: one frame earlier it still stands, a
  // frame later it is on its way.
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
  // The ten seconds count from the end of the slide. They are over here, but the closing delay of
  // 0.1 is not; with it and the slide of 0.4 the bar is down at about 10.5, within the 0.6 that
  // follow.
  LetTimePass(10);
  EXPECT_EQ(Y(), UP);
  LetTimePass(0.6);
  EXPECT_EQ(Y(), DOWN);

  // An item on the pointer holds it; back in its slot it doesn't.
  Play({"press spr_int_inventory", "wait 0.5", "press inv_item1", "wait 12"});
  // Twelve seconds outlast the ten that the bar stays open by itself, so it is up here because of
  // the item in hand.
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

TEST_F(Bar, WhatIsInHandGoesHomeFirst) {
  Fill(3);
  Point first = PositionOnField("inv_item1");
  Play({"press inv_item1", "wait 0.4", "press inv_item2", "wait 0.5"});
  EXPECT_EQ(DraggedObject(), "");
  EXPECT_EQ(PositionOnField("inv_item1"), first);
}

TEST_F(Bar, OneItemPickedTwiceFillsOneSlot) {
  LetItHide();
  int landed = 0;
  InventoryItemAdd("inv_item1", "spr_thing1", [&] { ++landed; });
  LetTimePass(0.3);
  InventoryItemAdd("inv_item1", "spr_thing2", [&] { ++landed; });
  // One second after the first pick and 0.7 after the second, the first has landed.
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
  // A flight may hang under either parent, so both are counted; the one left is that of item 2.
  EXPECT_EQ(Children("int_top").size() + Children("zv_interface_transporter").size(), 1u);
  LetTimePass(0.3);
  EXPECT_EQ(Y(), UP);
  LetTimePass(0.7);
  EXPECT_EQ(Y(), DOWN);
  EXPECT_EQ(Play({"items"}), "inv_item2");
}
}  // namespace
