// The tables of texts are read as their writer sees them.
#include <gtest/gtest.h>

#include "platform/data/strings.hpp"

TEST(Strings, AreReadAsWritten) {
  AddStrings("# a = comment\n\nt_blank = Find: \nt_break = one\\ntwo\r\nt_equals = 1 = 1\nt_none =\n", "test");
  EXPECT_EQ(String("t_blank"), "Find: ");
  EXPECT_EQ(String("t_break"), "one\ntwo");
  EXPECT_EQ(String("t_equals"), "1 = 1");
  EXPECT_EQ(String("t_none"), "");
  EXPECT_EQ(String("2/6"), "2/6");
  LoadStrings();
  EXPECT_EQ(String("t_blank"), "t_blank");
  EXPECT_EQ(String("window_title_ce"), "Saltglass");
}
