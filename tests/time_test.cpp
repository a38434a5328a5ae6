// The one time line: how long the frames are changes nothing about what happens, and in which order.
#include <cmath>

#include "platform/time/act.hpp"
#include "tests/game.hpp"

namespace {
class TimeLine : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("");
    Create(Kind::obj, "test", "zv_level_internal");
  }
  // Lets the same time pass in one step or in many.
  void Pass(double seconds, int steps) {
    for (int i = 0; i < steps; ++i) Tick(seconds / steps);
  }
  std::string log_;
};

TEST_F(TimeLine, ChainsKeepTheirLengthAtAnyFrameRate) {
  struct {
    double length;
    int count;
  } const CHAINS[] = {{1, 64}, {0.015, 100}, {0, 60}};
  for (auto& [length, count] : CHAINS)
    for (int steps : {1, 600}) {
      Create(Kind::timer, "tmr_test", "test");
      int calls = 0;
      double began = Now(), ended = 0;
      std::function<void()> next = [&, length = length, count = count] {
        if (++calls == count) ended = Now();
        else StartTimer("tmr_test", length, next);
      };
      StartTimer("tmr_test", length, next);
      Pass(length * count + 1, steps);
      EXPECT_NEAR(ended - began, (length > 0 ? length : 1 / 60.0) * count, 1e-6) << length << " in " << steps;
    }
}

TEST_F(TimeLine, CallbacksOfOneMomentRunInTheOrderOfTheirStart) {
  for (int steps : {1, 37}) {
    log_.clear();
    Create(Kind::obj, "a", "test");
    Create(Kind::timer, "tmr_test", "test");
    StartTimer("tmr_test", 0.3, [this] { log_ += "t"; });
    Animate("a", Key::pos_x, {{0.1, 5}}, [this] {
      log_ += "1";
      Animate("a", Key::pos_x, {{0.2, 9}}, [this] { log_ += "2"; });
      Animate("a", Key::alp, {{0, 0.5}}, [this] { log_ += "0"; });  // nothing to wait for: right afterwards
      log_ += ".";
    });
    Pass(1, steps);
    EXPECT_EQ(log_, "1.0t2") << steps;
  }
}

// Timers, moves, flights and pauses that start and stop each other.
TEST_F(TimeLine, TheSameHappensInOneStepAsInMany) {
  std::string first;
  for (int steps : {1, 7, 600}) {
    log_.clear();
    for (std::string name : {"a", "b", "c"}) Create(Kind::obj, name, "test");
    Create(Kind::timer, "tmr_beat", "zv_level");
    Create(Kind::timer, "tmr_a", "a");
    double began = Now();
    auto note = [&](const std::string& what) {
      log_ += what + "@" + std::to_string(std::lround(1000 * (Now() - began))) + "," +
              NumberText(std::round(Get("b").pos_x)) + " ";
    };
    int beats = 0;
    std::function<void()> beat = [&] {
      note("beat");
      Set("a", {.active = ++beats % 2 == 0});
      if (beats == 3) Animate("b", Key::pos_xy, {{0.35, {9, 9}}}, [&] { note("replaced"); });
      if (beats == 5) Carry(Transport::scene_to_inventory, "c", "b", {}, [&] { note("landed"); });
      if (beats < 20) StartTimer("tmr_beat", 0.21, beat);
    };
    std::function<void()> tick = [&] {
      note("tick");
      StartTimer("tmr_a", 0.3, tick);
    };
    StartTimer("tmr_beat", 0.21, beat);
    StartTimer("tmr_a", 0.3, tick);
    Animate("b", Key::pos_x, {{0, 0}, {4, 400}}, [&] { note("never"); });
    Pass(5.95, steps);
    if (first.empty()) first = log_;
    EXPECT_EQ(log_, first) << steps;
  }
  EXPECT_NE(first.find("landed@1650"), std::string::npos) << first;
  EXPECT_EQ(first.find("never"), std::string::npos);
}

TEST_F(TimeLine, WhatCanNoLongerHappenIsForgotten) {
  Create(Kind::obj, "a", "test");
  auto held = std::make_shared<int>();
  auto wait = [&](const char* name) { Animate(name, Key::alp, {{1, 0}}, [this, held] { log_ += "!"; }); };
  wait("a");
  Animate("a", Key::alp, {{0.5, 1}});
  EXPECT_EQ(held.use_count(), 1) << "replaced";
  wait("a");
  StopAnimation("a", Key::alp);
  EXPECT_EQ(held.use_count(), 1) << "stopped";
  wait("a");
  Delete("test");
  EXPECT_EQ(held.use_count(), 1) << "deleted";
  Pass(3, 1);
  EXPECT_EQ(log_, "");
  wait("nobody");
  Pass(0.02, 1);
  EXPECT_EQ(log_, "!") << "a missing object never leaves anyone waiting";
}

TEST_F(TimeLine, AnActEndsWithWhatItWaitsFor) {
  Create(Kind::obj, "a", "test");
  struct Guard {
    std::string& log;
    ~Guard() { log += "freed "; }
  };
  auto act = [](std::string& log) -> Act {
    Guard guard{log};
    co_await Fade("a", 0, 1, 1);
    log += "done ";
  };
  act(log_);
  Pass(2, 3);
  EXPECT_EQ(log_, "done freed ");
  act(log_);
  Delete("a");
  Pass(2, 3);
  EXPECT_EQ(log_, "done freed freed ");
}

TEST_F(TimeLine, TimeStandsStillForWhatIsInactive) {
  Create(Kind::obj, "a", "test");
  Animate("a", Key::pos_x, {{0, 0}, {1, 10}}, [this] { log_ += "!"; });
  Pass(0.5, 1);
  Set("test", {.active = false});
  Pass(5, 2);
  EXPECT_EQ(Get("a").pos_x, 5);
  Set("test", {.active = true});
  Pass(0.4, 1);
  EXPECT_EQ(log_, "");
  Pass(0.2, 1);
  EXPECT_EQ(log_, "!");
}

TEST_F(TimeLine, APausedLevelWaitsButTheInterfaceGoesOn) {
  Create(Kind::timer, "tmr_room", "test");
  Create(Kind::timer, "tmr_loose");
  Create(Kind::timer, "tmr_widget", "zv_interface_internal");
  Create(Kind::timer, "tmr_level", "zv_level");
  PauseLevel();
  for (std::string timer : {"tmr_room", "tmr_loose", "tmr_widget", "tmr_level"})
    StartTimer(timer, 1, [this, timer] { log_ += timer + " "; });
  Pass(5, 2);
  EXPECT_EQ(log_, "tmr_widget tmr_level ");
  ResumeLevel();
  Pass(0.9, 1);
  EXPECT_EQ(log_, "tmr_widget tmr_level ");
  Pass(0.2, 1);
  EXPECT_EQ(log_, "tmr_widget tmr_level tmr_room tmr_loose ");
}

TEST_F(TimeLine, WhatIsSetStandsUntilTimeGoesOn) {
  Create(Kind::obj, "a", "test");
  Animate("a", Key::pos_x, {{0, 0}, {1, 10}});
  Pass(0.5, 1);
  Set("a", {.pos_x = 100});
  EXPECT_EQ(Get("a").pos_x, 100);
  Pass(0.1, 1);
  EXPECT_EQ(Get("a").pos_x, 6);
}

TEST_F(TimeLine, RelativeMovesStartFromWhereTheFirstBegan) {
  Create(Kind::obj, "a", "test");
  Set("a", {.pos_x = 100, .scale_x = 2});
  for (int i = 0; i < 5; ++i) {
    Animate("a", Key::pos_x, {{0, 0}, {1, 10}}, {.loop = true, .relative = true}, {});
    Pass(0.7, 1);
  }
  EXPECT_NEAR(Get("a").pos_x, 107, 1e-9);
  Animate("a", Key::scale_x, {{1, 1.5}}, {.relative = true}, {});
  Pass(2, 1);
  EXPECT_EQ(Get("a").scale_x, 3);
}

// One of the game's own: 28 frames and more, without a loop.
class Media : public TimeLine {
 protected:
  void SetUp() override {
    TimeLine::SetUp();
    Create(Kind::anim, "anm", "test");
    Set("anm", {.res = "assets/levels/level1/rm_shore/anm_thicket_hh", .animfunc = "scythe"});
    length_ = ClipLength("anm", "scythe");
    Create(Kind::vid, "vid", "test");
    Set("vid", {.res = "assets/levels/level1/rm_shore/vid_shore_intro"});
  }
  double length_ = 0;
};

TEST_F(Media, AClipCallsBackOnlyWhenItReachesItsEndByRunning) {
  ASSERT_GT(length_, 1);
  auto ended = [this] { log_ += "end "; };
  Set("anm", {.playing = true, .endtrig = ended});
  Pass(length_ / 2, 1);
  Set("anm", {.frame = 5000});
  Pass(length_, 1);
  EXPECT_EQ(log_, "");
  EXPECT_FALSE(Get("anm").playing);
  double last = Get("anm").frame;
  EXPECT_EQ(last, std::round(length_ * 30) - 1);
  Set("anm", {.playing = true});
  Pass(length_ - 0.1, 1);
  EXPECT_EQ(log_, "") << "from its beginning";
  Pass(0.2, 1);
  EXPECT_EQ(log_, "end ");
  Set("anm", {.animfunc = "scythe", .frame = 300});
  EXPECT_EQ(Get("anm").frame, last) << "both in one call";

  PlayClip("anm", "scythe", ended);
  PlayClip("anm", "scythe", [this] { log_ += "new "; });
  Pass(length_ * 3, 7);
  Set("anm", {.playing = true});
  Pass(length_ * 3, 7);
  EXPECT_EQ(log_, "end new ") << "what was asked for by a call ends once";
}

TEST_F(Media, SubtitlesFollowTheirFilm) {
  Subscription shown("Command_ShowSubtitles", [this](const Value& line) {
    log_ += line["show"].Bool() ? "[" + line["text_id"].Text().substr(16) : "]";
  });
  PlayFilm("vid", [this] { log_ += "end"; });
  Pass(1, 1);
  EXPECT_EQ(log_, "[1");
  PauseFilm("test");
  Pass(100, 3);
  EXPECT_EQ(log_, "[1]");
  ResumeFilm("test");
  Pass(9, 2);
  EXPECT_EQ(log_, "[1][1][2");
  Pass(100, 1);
  EXPECT_EQ(log_, "[1][1][2][3][4][5]end");
  log_ = "";
  ResumeFilm("test");
  EXPECT_FALSE(Get("vid").playing) << "it has ended";
  PlayFilm("vid", [this] { log_ += "end"; });
  Pass(1, 1);
  Delete("vid");
  Pass(100, 1);
  EXPECT_EQ(log_, "[1]") << "no line stays behind";
}
}  // namespace
