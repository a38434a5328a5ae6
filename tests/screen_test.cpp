// What is drawn; how texts are laid out.
#include <gtest/gtest.h>

#include "platform/platform.hpp"
#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/image.hpp"
#include "platform/screen/text.hpp"

namespace {
class Screen : public testing::Test {
 protected:
  void SetUp() override { Create(Kind::obj, "zv_application"); }
  void TearDown() override { Delete("zv_application"); }

  // A plain square of 64 by 64.
  void Square(const std::string& name, double x, double y, const std::string& parent = "zv_application") {
    Create(Kind::spr, name, parent);
    Set(name, {.pos_x = x, .pos_y = y, .res = "assets/no_such_picture"});
  }
  const DisplayList& Shown() {
    FillDisplayList(list_);
    return list_;
  }
  DisplayList list_;
};
}  // namespace

TEST_F(Screen, ObjectsHandDownPlaceTintAndClip) {
  Create(Kind::obj, "holder", "zv_application");
  Set("holder", {.pos_x = 100,
                 .scale_x = 2,
                 .alp = 0.5,
                 .color_r = 0.5,
                 .croprect_init = true,
                 .croprect_x = 0,
                 .croprect_y = 0,
                 .croprect_w = 50,
                 .croprect_h = 50});
  Square("child", 10, 20, "holder");
  Set("child", {.alp = 0.5});
  Square("outside_the_clip", 200, 20, "holder");
  Square("outside_the_screen", 5000, 20);
  Square("hidden", 300, 300);
  Set("hidden", {.visible = false});
  ASSERT_EQ(Shown().shapes.size(), 1u);
  const Shape& shape = list_.shapes[0];
  EXPECT_EQ(shape.tint, (Tint{0.5, 1, 1, 0.25}));
  EXPECT_EQ(shape.seen, (Rect{100, 0, 84, 50}));
}

TEST_F(Screen, NothingIsDrawnBehindBlack) {
  Square("room", 500, 400);
  Square("black", 512, 384);
  Square("button", 900, 600);
  Set("black", {.scale_x = 21.3438, .scale_y = 12, .alp = 0.99});
  Shown().shapes[1].picture->opaque = true;
  LeaveOutWhatIsHidden(list_);
  EXPECT_EQ(list_.shapes.size(), 3u) << "one still sees the room";
  Set("black", {.alp = 1});
  Shown();
  LeaveOutWhatIsHidden(list_);
  EXPECT_EQ(list_.shapes.size(), 2u);
  EXPECT_EQ(list_.hidden.size(), 1u) << "to be read meanwhile";
  for (auto [name, is_seen] : {std::pair("room", false), {"button", true}}) {
    DisplayList before = list_;
    Set(name, {.ang = 1});
    Shown();
    LeaveOutWhatIsHidden(list_);
    EXPECT_EQ(list_.LooksLike(before), !is_seen) << name;
  }
  list_.shapes[0].picture->opaque = false;
}

TEST(Text, FillsInColoursAndWraps) {
  Properties p;
  p.text = "Found <c {0} 0 0>{1}</c>";
  p.param0 = "1";
  p.param1 = "two";
  auto pieces = LayOutText(p).pieces;
  ASSERT_EQ(pieces.size(), 2u);
  EXPECT_EQ(pieces[1].text, "two");
  EXPECT_EQ(pieces[1].colour, (Colour{1, 0, 0}));
  EXPECT_GT(pieces[1].x, pieces[0].x);
  p.disprawtext = true;
  EXPECT_EQ(LayOutText(p).pieces[0].text, p.text) << "a player may type anything";

  p.text = "The lamp has burned for eleven years, and nobody knows who fills it.";
  Size line = LayOutText(p).size;
  p.maxwidth = 200;
  Size wrapped = LayOutText(p).size;
  EXPECT_LE(wrapped.w, 200);
  EXPECT_GT(wrapped.h, 2 * line.h);
}

TEST(Text, IsAsWideOnAnyScreen) {
  Properties line;
  line.text = "She never talked about the place on the map.";
  line.disprawtext = true;
  for (double size : {13, 20, 22, 26}) {
    line.fontsize = size;
    double usual = LayOutText(line).size.w;
    for (double sharpness : {0.75, 1.17, 1.41, 2.81}) {
      SetTextSharpness(sharpness);
      EXPECT_NEAR(TextPicture(line.text, line.res, size, 0)->size.w / usual, 1, 0.01) << size << ", " << sharpness;
    }
  }
  SetTextSharpness(1);
}
