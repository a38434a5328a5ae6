// A small search in a zone or an item's close-up, with its list beside it, and the row that puts it there.
#pragma once
#include <memory>
#include <string>

#include "levels/common/rooms/place.hpp"
#include "levels/common/search/search.hpp"

struct SearchRow;

class MiniSearch : public Search {
 protected:
  virtual void MiniHoComplete() {}  // the last thing was found
  void ShowPictures();              // obj_<name>_taskpanel takes the place of the words, from now on

 private:
  friend SearchRow;
  void Init(const SearchRow& row, Place& place);
  void Open();

  void ShowList(std::vector<TaskRow> rows) final;
  void HideList() final;
  void Strike(const Find& find, bool no_anim) final;
  void Unmark(std::string_view task) final;
  void Complete() final;
  void DialogHo_Show() final;
  void DialogHo_Hide() final;

  std::string Picture(std::string_view task) const;  // in the column
  Act PictureGoes(std::string task);
  void PlaceColumn(bool slowly);

  const SearchRow* row_ = nullptr;
  std::string pictures_;  // whose picture list is shown in place of the words
};

// Its event is win_<place>. Once `needs` are done its list is up whenever the place is open, until it is won. The
// changes and `then` come when the prize, spr_<place>_win, was pressed (rooms/place.hpp).
struct SearchRow {
  std::shared_ptr<MiniSearch> search = std::make_shared<MiniSearch>();  // a class of its own where it has rules
  std::vector<std::string> needs{};
  Point list_at;
  // The list is obj_<place>_ho_taskpanel, a column of pictures spr_<place>_ho_taskpanel_<task>. Three are in view, and
  // only these can be found.
  bool column = false;
  std::string things{};    // how their names begin, in place of spr_<place>_
  std::string tutorial{};  // the page that is shown when it begins
  SearchTasks tasks;
  States everywhere{}, room{}, outer{}, here{};
  Callback then{};
  void Bind(Place& place) const;
};
