// The text commands: what they answer, and that they reach the game as a hand does.
#include <cstdio>
#include <sstream>

#include "tests/game.hpp"

namespace {
// A small scene of known objects is put under the menu, and text commands are run against it with
// the answer, the clock and the exit code compared exactly. Single commands come first, then a
// whole input stream through `RunHeadless`, which ends the game by itself. The second fixture
// starts the built program as a process of its own and reads what it prints. Tests share nothing
// but their fixtures' set-up, so each one starts from an emptied data folder.
class Commands : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    // Both get the same place and input area, and `front` is made last, so it takes the press:
    // that is why `back` answers that it is covered.
    for (std::string name : {"back", "front"}) {
      Create(Kind::obj, name, "top");
      Set(name, {.pos_x = 200, .pos_y = 200, .inputrect_init = true, .inputrect_w = 100, .inputrect_h = 100});
    }
    Create(Kind::ted, "field", "top");
    Set("field", {.text = "two\nlines", .user_data = Value{{"a", 1}}});
    // Without a parent it exists but is not on screen, which must be answered differently from an
    // unknown name.
    Create(Kind::obj, "loose");
    Root()["list"] = Value::List{"x", Value{{"deep", 2.5}}};
  }
};

TEST_F(Commands, AnswerWithOneLine) {
  const std::pair<const char*, const char*> CASES[] = {
      {"press front", "ok"},
      {"press back", "error: covered by front"},
      {"press loose", "error: not on screen"},
      {"press nobody", "error: no object nobody"},
      {"press", "error: press needs more words"},
      {"press 1 x", "error: 'x' is not a number"},
      {"drag front back", "error: front can't be dragged"},
      {"drag front nobody", "error: no object nobody"},
      {"shot /dev/null/shot.png", "error: can't write /dev/null/shot.png"},
      {"jump", "error: no command jump"},
      {"get front.pos_x", "ok 200"},
      {"get front.visible", "ok true"},
      {"get front.visble", "error: no property visble; the nearest is visible"},
      {"get front.res", "ok"},
      {"get field.text", "ok two\\nlines"},
      {"get field.user_data", "ok {\"a\":1}"},
      {"get front.user_data", "ok absent"},
      {"get nobody.pos_x", "ok absent"},
      {"exists nobody", "ok false"},
      {"root list.1.deep", "ok 2.5"},
      {"root list.x", "ok absent"},
      {"root list.0", "ok \"x\""},
      {"type a", "error: no text field has the focus"},
      {"until get field.text = two\\nlines 0", "ok"},
      {"until get front.pos_x = 7 0.5", "error: it is still '200'"},
      {"until get front.res =  1", "ok"},
      {"until press front = 1 1", "error: 'press front' is no question"},
      {"until room", "error: until QUERY = VALUE MAX"},
      {"wait soon", "error: 'soon' is not a number"},
      {"wait -1", "error: time doesn't run backwards"},
  };
  for (auto& [command, answer] : CASES) EXPECT_EQ(Command(command), answer) << command;
  // The order matters: once `front` is hidden it no longer covers `back`, so the next press can
  // show that input is refused by the parent `top`.
  Set("front", {.visible = false});
  EXPECT_EQ(Command("press front"), "error: hidden");
  Set("top", {.input = false});
  EXPECT_EQ(Command("press back"), "error: no input in top");
}

TEST_F(Commands, TimePassesOnlyWhenItIsAskedFor) {
  double began = Now();
  Play({"hover front", "hold front", "release", "press 250 250", "get front.alp"});
  EXPECT_EQ(Now(), began);
  Play({"wait 1.25"});
  EXPECT_NEAR(Now() - began, 1.25, 1e-6);
  // This goes through `Command`, as `Play` would fail on its error. The condition never comes
  // true, so the full 0.125 is spent: 1.25 + 0.125 = 1.375.
  Command("until exists nobody = true 0.125");
  EXPECT_NEAR(Now() - began, 1.375, 1e-6);
}

TEST_F(Commands, TheRunEndsWithItsInputAndTellsOfErrors) {
  // The empty line gets no answer, and leading spaces and a carriage return are ignored. In `bad`
  // nothing after `abort` is answered.
  std::istringstream good("wait 1\n\n  exists front\r\n"), bad("press nobody\nabort\nwait 1\n");
  std::ostringstream answers;
  EXPECT_EQ(RunHeadless(good, answers), 0);
  EXPECT_EQ(answers.str(), "ok\nok true\n");
  EXPECT_FALSE(Running());
  Start("");
  EXPECT_EQ(RunHeadless(bad, answers), 1);
  // Both runs write to the same stream, so the first two lines are still those of the good run.
  EXPECT_EQ(answers.str(), "ok\nok true\nerror: no object nobody\nok\n");
}

class Program : public Game {
 protected:
  // All that it says. Without a PATH it finds no program that would show it in a box, on somebody's desktop.
  static std::string Run(const std::string& options) {
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    // The pipe gives the program one command, and `timeout` ends it if it hangs. PATH is emptied
    // only for the program, after the shell has found the tools. Options go through the shell as
    // they are, so callers quote their paths.
    std::string command = "echo root gamemode | timeout 60 env -u DISPLAY PATH= '" + (folder / "saltglass").string() +
                          "' " + options + " 2>&1";
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
    std::string all;
    // `c` is an int so that EOF stays distinct from every byte.
    for (int c; (c = std::getc(output.get())) != EOF;) all += static_cast<char>(c);
    return all;
  }
};

TEST_F(Program, DoesWhatItsOptionsSayOrTellsWhichItDoesNotKnow) {
  const std::pair<std::string, std::string> CASES[] = {
      {"--data '" + folder_.string() + "' --level level1 --from get_mainmap --mode hardcore --seed 7", "\nok 2\n"},
      {"--from get_mainmap", "--from get_mainmap needs --level"},
      {"--levle level1", "what is --levle level1?\nsaltglass [--headless]"},
      {"--level", "what is --level?"},
      {"--set cheats", "what is --set cheats?"},
      {"--set cheat=1", "what is --set cheat=1?"},
      {"--seed soon", "--seed takes a number, not 'soon'"},
  };
  for (auto& [options, answer] : CASES) {
    std::string all = Run("--headless " + options);
    EXPECT_NE(all.find(answer), std::string::npos) << options << "\n" << all;
  }
}

TEST_F(Program, HasOneWindowForTheSameSaves) {
  LoadStrings();
  SetDataFolder(folder_);
  // This process plays the first window. If the folder already counted as open here, the answer of
  // the second process would prove nothing.
  ASSERT_FALSE(IsOpenElsewhere());
  EXPECT_EQ(Run("--data '" + folder_.string() + "'"), String("str_open_elsewhere") + "\n");
}
}  // namespace
