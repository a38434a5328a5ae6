// The tables of texts, and those of words in columns, are read as their writer sees them.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "platform/data/paths.hpp"
#include "platform/data/strings.hpp"
#include "platform/data/table.hpp"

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

namespace {
long Letters(const std::string& text) {
  return std::ranges::count_if(text, [](char c) { return (c & 0xc0) != 0x80; });  // in UTF-8
}
}  // namespace

// Whoever writes or translates them works from that list.
TEST(Strings, AreAllInTheWritersListAndNoLongerThanItSays) {
  LoadStrings();
  std::ifstream list(RootFile("strings/ids.tsv"));
  std::set<std::string> known;
  std::string line;
  std::getline(list, line);  // its columns' names
  while (std::getline(list, line)) {
    std::string id = line.substr(0, line.find('\t'));
    known.insert(id);
    EXPECT_NE(String(id), id) << "no text has this id any more";
    if (size_t most = line.find("max "); most != line.npos) {
      EXPECT_LE(Letters(String(id)), std::atoi(&line[most + 4])) << id;
    }
  }
  for (auto& file : std::filesystem::directory_iterator(RootFile("strings"))) {
    std::ifstream texts(file.path().extension() == ".txt" ? file.path() : "");
    while (std::getline(texts, line))
      if (size_t end = line.find(" ="); line[0] != '#' && end != line.npos) {
        EXPECT_TRUE(known.contains(line.substr(0, end))) << line << " is missing in strings/ids.tsv";
      }
  }
}

TEST(Strings, OfFilmsCanBeReadWhileTheyAreSeen) {
  constexpr double LETTERS_IN_A_SECOND = 18;
  LoadStrings();
  const std::regex subtitle(R"re(<sub at="[^"]*" for="([^"]*)" id="([^"]*)")re");
  for (auto& file : std::filesystem::recursive_directory_iterator(RootFile("levels"))) {
    std::ifstream film(file.path().extension() == ".film" ? file.path() : "");
    std::smatch found;
    for (std::string line; std::getline(film, line);)
      if (std::regex_search(line, found, subtitle)) {
        EXPECT_LE(Letters(String(found[2].str())), std::stod(found[1]) * LETTERS_IN_A_SECOND) << found[2];
      }
  }
}

TEST(Columns, AreReadAsWrittenAndAFaultyRowStopsTheStart) {
  auto file = std::filesystem::temp_directory_path() / ("table-" + std::to_string(getpid()) + ".txt");
  auto read = [&](const char* text) {
    std::ofstream(file) << text;
    return ReadTable(std::filesystem::relative(file, RootFile("")).replace_extension().string());
  };
  EXPECT_EQ(read("name z  # how near\n\nlamp 1.5\n2b -\n"),
            (std::vector<Value>{{{"name", "lamp"}, {"z", 1.5}}, {{"name", "2b"}, {"z", Value()}}}));
  EXPECT_EXIT(read("name z\nlamp 1\nnet\n"), testing::ExitedWithCode(2), ":3: 2 words are wanted");
  EXPECT_EXIT(read("# none yet\n"), testing::ExitedWithCode(2), "the table is missing");
  std::filesystem::remove(file);
}
