// Plays the real game inside a test: in a fresh data folder, by the commands of the headless run.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/json_file.hpp"
#include "platform/data/paths.hpp"
#include "platform/platform.hpp"
#include "platform/run/headless.hpp"
#include "tests/looks.hpp"

// How a failed test tells what is saved.
inline void PrintTo(const Value& value, std::ostream* out) { *out << JsonText(value); }

class Game : public testing::Test {
 protected:
  void SetUp() override {
    folder_ = std::filesystem::temp_directory_path() / ("saltglass-" + std::to_string(getpid()));
    std::filesystem::remove_all(folder_);
  }
  void TearDown() override {
    Stop();
    for (auto& [key, before] : configured_) SetConfig(key, before);
    std::filesystem::remove_all(folder_);
  }

  void Configure(const std::string& key, const std::string& value) {  // until the test ends
    configured_.emplace(key, Config(key));
    SetConfig(key, value);
  }

  // Starts a level as the options --level, --from and --mode do; "" starts the menu.
  void Start(std::string level, std::string from = "", std::string mode = "casual") {
    Stop();
    started_ = true;
    SetDataFolder(folder_);
    SetConfig("start.level", level);
    SetConfig("start.from", from);
    SetConfig("start.mode", mode);
    StartEngine({.seed = 1});
    LetTimePass(1);
  }
  // For a player who has never played.
  void StartAnew(const std::string& level, const std::string& from = "", const std::string& mode = "casual") {
    std::filesystem::remove_all(folder_);
    Start(level, from, mode);
  }
  // Leaves as a player would, or as a power cut would, and starts again from what was saved.
  void Restart(bool closed_well = true) {
    closed_well ? CloseApplication() : AbortApplication();
    Start(Config("start.level"), "", "");
  }

  // What stands below these objects must be what a fresh load of the save builds. `come_back` leads to where it was.
  void SameAfterLoad(const std::vector<std::string>& roots, const std::string& step,
                     const std::function<void()>& come_back = {}) {
    auto looks = [&] {
      PointerLeave();
      LetTimePass(1);
      return LooksOf(roots);
    };
    Looks live = looks();
    Restart();
    if (come_back) come_back();
    EXPECT_EQ(Differences(live, looks()), "") << step;
  }

  // Gives commands one after the other; every one must succeed. Answers what stood after the last `ok`.
  std::string Play(std::vector<std::string> commands) {
    std::string answer;
    for (auto& command : commands) {
      answer = Command(command);
      EXPECT_EQ(answer.substr(0, 2), "ok") << command << " -> " << answer;
    }
    return answer.size() > 3 ? answer.substr(3) : "";
  }

  std::filesystem::path folder_;

 private:
  // Whatever the game has asked for must exist. A test's own level has no texts.
  void Stop() {
    if (!std::exchange(started_, false)) return;
    if (std::filesystem::exists(RootFile("levels/" + Config("start.level")))) {
      EXPECT_EQ(Command("missing"), "ok");
    }
    StopEngine();
  }

  bool started_ = false;
  std::map<std::string, std::string> configured_;  // what stood there before
};

inline bool IsInBar(const std::string& item) {
  return (Command("items") + " ").find(" " + item + " ") != std::string::npos;
}

// Drags something round its middle, against the clock. Answers as a command does.
inline std::string TurnByHand(const std::string& object, double turn) {
  constexpr int STEPS = 12;
  if (std::string answer = Command("hover " + object); answer != "ok") return answer;
  Point middle = PositionOnField(object), grip = PointerPosition();
  double reach = std::max(20.0, std::hypot(grip.x - middle.x, grip.y - middle.y));
  for (int step = 0; step <= STEPS; ++step) {
    double ang = std::atan2(grip.x - middle.x, grip.y - middle.y) + turn * step / STEPS;
    Command((step ? "move " : "hold ") + NumberText(middle.x + reach * std::sin(ang)) + " " +
            NumberText(middle.y + reach * std::cos(ang)));
  }
  return Command("release");
}

// A variable of the environment has another value while this lives.
class Variable {
 public:
  Variable(const char* name, const std::string& value) : name_(name) {
    if (const char* before = std::getenv(name)) before_ = before;
    setenv(name, value.c_str(), 1);
  }
  ~Variable() { before_ ? setenv(name_, before_->c_str(), 1) : unsetenv(name_); }

 private:
  const char* name_;
  std::optional<std::string> before_;
};

// With an empty holder in front of the menu, for the test's own objects.
class Stage : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("");
    Create(Kind::obj, "top", "zv_level");
    Set("top", {.pos_z = 1000});
  }
};
