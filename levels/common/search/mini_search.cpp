// The list of a small search, its column of pictures, and its end.
#include "levels/common/search/mini_search.hpp"

#include "levels/common/help/tutorial.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rooms/tasks.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/names.hpp"

namespace {
// Puts a search into a zone or close-up: binding a row sets up the record, the hint and the
// changes, and opening the place brings up the list. Closing it pauses the search. With a column,
// the pictures are laid out again after each find, and their places decide which things take
// input. The last find counts the win, and the press on the prize brings the row's changes.
constexpr double TASKPANEL_UP = -70, TASKPANEL_DIFF = 70;
constexpr int TASKPANEL_COUNT = 3;
}  // namespace

void SearchRow::Bind(Place& place) const {
  // Init comes first because it gives the search its name and place, on which the event in the
  // next lines depends.
  search->Init(*this, place);
  place.Hint(search->Event(), HintRow::win);
  place.Follow(search->Event(), ChangesOf(*this));
  place.Counts(search->Event());
}

void MiniSearch::Init(const SearchRow& row, Place& place) {
  // Only the address is kept, so the row must stay where it is as long as the search is used.
  row_ = &row;
  InitSearch(place.Scope(), row.tasks, Or(row.things, place.Object("spr", "")));
  place.WhenOpen(row.needs, [this] { Open(); });
  place.Add({Hooks{.PreClose = [this] { Pause(); }}});
  if (!row.column) return;
  pictures_ = ShortName() + "_ho";
  // Once the event is done every task counts as found, so this call deletes all the pictures of
  // the column.
  place.Listen(Event(), [this] { PlaceColumn(false); });
}

void MiniSearch::Open() {
  // Asked before Resume, because Resume starts the event and a first opening could no longer be
  // told from a later one.
  bool begins = !IsRunning() && !IsWon();
  Resume();
  if (begins && !row_->tutorial.empty()) ShowTutorial(row_->tutorial);
}

// ---- The list

void MiniSearch::ShowList(std::vector<TaskRow> rows) {
  TaskMiniPanelShow(std::move(rows), Scope(), row_->list_at);
  if (!pictures_.empty()) TaskMiniPanelShowTextPanel(pictures_);
  if (row_->column) PlaceColumn(false);
}

void MiniSearch::ShowPictures() {
  pictures_ = ShortName();
  if (IsListed()) TaskMiniPanelShowTextPanel(pictures_);
}

void MiniSearch::HideList() { TaskMiniPanelHide(Scope()); }
void MiniSearch::Unmark(std::string_view task) { TaskMiniPanelTaskUnmark(ShortName(), task); }

void MiniSearch::Strike(const Find& find, bool no_anim) {
  TaskMiniPanelTaskComplete(Scope(), find.task, find.object, no_anim);
  if (row_->column) PictureGoes(find.task);
}

std::string MiniSearch::Picture(std::string_view task) const {
  return "spr_" + ShortName() + "_ho_taskpanel_" + std::string(task);
}

Act MiniSearch::PictureGoes(std::string task) {
  std::string picture = Picture(task);
  // The picture stays full until 0.4 seconds and is gone at 0.6; then the others move up.
  co_await Moved(picture, Key::alp, At{0, 1}, At{0.4, 1}, At{0.6, 0});
  PlaceColumn(true);
}

// Found things have no picture; the others close up.
void MiniSearch::PlaceColumn(bool slowly) {
  int place = 0;
  for (auto& task : Tasks()) {
    if (IsFound(task.name)) {
      Delete(Picture(task.name));
      continue;
    }
    // Places 0, 1 and 2 lie at -70, 0 and 70; a fourth would lie at 140, out of view.
    double y = TASKPANEL_UP + place * TASKPANEL_DIFF;
    // The place is counted up once, when the lambda is made, not when it runs. With a slow move, a
    // thing coming into view takes input once its picture has arrived.
    auto offer = [this, &task, in_view = place++ < TASKPANEL_COUNT] {
      for (auto& object : task.objects)
        if (!HoTaskIsFound(object)) Set(object, {.input = in_view});
    };
    if (slowly) {
      Animate(Picture(task.name), Key::pos_y, {{0.4, y, EASE_BOTH}}, offer);
    } else {
      StopAnimation(Picture(task.name), Key::pos_y);  // it stood still while the list was away
      Set(Picture(task.name), {.pos_y = y});
      offer();
    }
  }
}

// ---- The end

// The searches in items don't count for the achievements.
void MiniSearch::Complete() {
  MiniHoComplete();
  if (GetObjectPrefix(Scope()) == "zz") PassingHoWin(Scope());
}

void MiniSearch::DialogHo_Show() { DialogHoShow(Scope()); }

void MiniSearch::DialogHo_Hide() {
  // The list is taken down before the event's handler and `then` run, so both find the search
  // already paused.
  Pause();
  CallEventHandler(Event());
  if (row_->then) row_->then();
}
