// A hidden-object scene: a search that fills the screen. The same class plays its twin (scenes/twin.hpp).
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "levels/common/scenes/play_scene.hpp"
#include "levels/common/search/search.hpp"
#include "platform/platform.hpp"

// Where the scene's own panel, obj_<scene>_taskpanel, hangs in the list.
enum class Pictures {
  none,
  instead,  // of the words
  later,    // the same, once the scene calls ShowPictures
  beside,   // the words stay, their title goes
};

// The scene ho_<name> has the events opn_<name> and win_<name>.
struct SearchTable {
  std::string room;      // "shore": it holds the gate, which goes with the win; the scene leads back there
  std::string reward{};  // "scythe"; it flies out of spr_<name>_win
  States everywhere{};   // what else holds once it is won
  std::vector<std::string> ambience{};
  Pictures pictures = Pictures::none;
  SearchTasks tasks;
  Rows rows{};  // as in a room: a Zone, Hooks
};

// Sparks, <thing>_fly under `holder`, fly from a found thing to its place in the list.
Act FlySparks(std::string thing, std::string place, std::string holder);
// The thing shrinks away, and a picture flies with those sparks.
Act ItemFlyAnim(std::string thing, std::string place, std::string picture);

class SearchScene : public PlayScene, public Search {
 public:
  void Init() final;
  void PreOpen() final;
  void PreClose() final;
  void Close() final;

 protected:
  virtual SearchTable Table() = 0;
  virtual void HoComplete() {}                  // the last thing was found
  virtual bool PlayHoVideo() { return false; }  // true: in the story it ends itself, with Leave, and shows no prize
  void Leave();                                 // the win is announced, and the player goes back

  void ShowPictures();
  // A thing of the scene or its panel that the player carries, with the one place that it is for, if there is one.
  // `held` is told when it is picked up and let go. Dropped elsewhere, it goes home.
  void Carried(const std::string& object, std::function<void(bool)> held);
  void Carried(const std::string& object, const std::string& place, std::function<void()> arrived,
               std::function<void(bool)> held = {});  // without it, the thing is a little larger meanwhile
  static void ShowHeld(const std::string& object, bool in_hand);

 private:
  void ShowList(std::vector<TaskRow> rows) final;
  void HideList() final;
  void Strike(const Find& find, bool no_anim) final;
  void Unmark(std::string_view task) final;
  void Complete() final;
  void DialogHo_Show() final;
  void DialogHo_Hide() final { Leave(); }
  void WinByKey(int key);

  SearchTable table_;
  Subscription cheat_{"Event_Level_CheatKeyPressed", [this](const Value& key) { WinByKey(key["key"].Int()); }};
};
