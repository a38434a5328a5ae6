// A hidden-object scene: things to find, a list of them, a prize. What a scene has beyond that it adds in the hooks.
// The replayed scenes are the same classes with another name, so every object's name is made from the scene's.
#pragma once
#include <string>
#include <vector>

#include "platform/data/value.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/rooms.hpp"

struct SearchTable {
  std::string name;      // "darkgrotto": the module ho_darkgrotto, the events opn_darkgrotto and win_darkgrotto
  std::string room;      // "shore": it holds the gate, and the scene leads back there
  std::string reward{};  // "inv_scythe"
  std::vector<std::string> ambience{};
  std::vector<TaskRow> tasks;  // each is found by pressing spr_<name>_<task>; without a hint group the hint shows that
};

class SearchScene : public Room {
 public:
  explicit SearchScene(SearchTable table);
  void Init() override;
  void PreOpen() override;
  void PreClose() override;
  void Close() override;

 protected:
  virtual void FirstVisit() {}               // writes what the scene itself remembers
  virtual void Restore() {}                  // the found things are gone; the rest of the scene follows from its record
  virtual void Found(const std::string&) {}  // the player has just found this task

  std::string Object(std::string_view prefix, std::string_view rest) const;  // ("spr", "door"): spr_darkgrotto_door
  bool IsFound(std::string_view task) const;
  Value& Record() const;

 private:
  SearchTable table_;
};
