// A search: things to find, a list of them, a prize. It is a table, and what it has beyond that it adds in the hooks.
// It is a scene of its own (search_scene.hpp) or lies in a zone or an item's close-up (mini_search.hpp).
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/rooms/states.hpp"
#include "levels/common/scenes/resumable.hpp"
#include "platform/data/message.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/lock.hpp"

// One row of the list. Its thing is spr_<search>_<name>, and a press finds it.
struct SearchTask {
  std::string name;
  std::vector<std::string> objects{};  // in place of that thing; each is one find
  bool listed = true;                  // else the list keeps quiet about it
  bool pressed = true;                 // else the search's own rules call HoTaskFind
  size_t after = 0;                    // it takes no press before so many finds are made ...
  bool marked = false;                 // ... or before UnmarkTask; until then its row has another colour
  bool shown_marked = true;            // else it looks like any other
  // What must be done first, step by step: a thing to press, or one to carry and its place. The hint shows the first
  // step whose objects take input, and at last the thing itself.
  std::vector<std::vector<std::string>> hint{};
  States unmarked{}, found{};  // what holds from then on: the box stands open, the thing's shadow is gone
};
using SearchTasks = std::vector<SearchTask>;
SearchTasks PlainTasks(const std::vector<std::string>& names);

class Search : public Resumable {
 public:
  struct Find {
    std::string task, object;
  };
  ~Search() override;
  const std::string& Scope() const { return place_; }  // "ho_darkgrotto", "zz_net", "inv_bag"
  const SearchTasks& Tasks() const { return tasks_; }
  bool IsListed() const { return listed_; }  // it is on screen
  void FindAll();                            // for the bot; only while its list is up

 protected:
  SavedFields Fields() const override { return {}; }  // when they don't fit, the whole search begins anew
  virtual void Restore() {}           // once after a load: the found things are gone, the rest follows from the record
  virtual void Found(const Find&) {}  // just now

  // The thing fades away; without a name, the task's first that is left. Nothing counts twice.
  void HoTaskFind(std::string_view task, std::string_view object = "", bool no_anim = false);
  bool HoTaskIsFound(std::string_view object) const;
  bool IsFound(std::string_view task) const;  // all its things
  size_t FindsMade() const { return Saved("found").Size(); }
  void UnmarkTask(std::string_view task);
  bool IsUnmarkedTask(std::string_view task) const;

  // For the two kinds. `things` is how the names of the things begin.
  void InitSearch(std::string place, SearchTasks tasks, const std::string& things);
  void Resume();  // its list comes up; the first time this begins it
  void Pause();
  void Win();
  virtual void ShowList(std::vector<TaskRow> rows) = 0;
  virtual void HideList() = 0;
  virtual void Strike(const Find& find, bool no_anim) = 0;
  virtual void Unmark(std::string_view task) = 0;
  virtual void Complete() = 0;       // the last thing was found
  virtual void DialogHo_Show() = 0;  // it has faded away
  virtual void DialogHo_Hide() = 0;  // the prize was pressed
 private:
  const SearchTask* Task(std::string_view name) const;
  Value AsSaved(const Find& find) const;
  size_t ThingCount() const;
  void InitHo();
  void KeepKnownFinds();
  void ProcessHoStart();
  void Rebuild();
  void OfferThings() const;
  TaskRow RowOf(const SearchTask& task) const;
  Subscription WhenOwn(std::string_view message, std::function<void()> answer);

  std::string place_;
  SearchTasks tasks_;
  bool listed_ = false, rebuilt_ = false;
  std::optional<Locked> ending_;  // from the last find to the dialog
  Subscription faded_, prize_pressed_;
};

const std::vector<Search*>& Searches();  // of the running level
bool IsSearchingOrSolving();             // every press is meant for the scene, and nothing should lie over it
