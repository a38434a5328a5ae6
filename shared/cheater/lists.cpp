// The panel's two long lists, of rooms and of events: columns of records, five in view, paged one at a time.
#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/cursors.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace cheater {
namespace {
constexpr int LINE_MAX_COUNT = 35, COLUMN_MAX_COUNT = 5;
constexpr double RECORD_WIDTH = 160, RECORD_HEIGHT = 20;
constexpr double DONE_DARKER = 0.4, HOVER_DARKER = 0.2;

struct Record {
  std::string text;
  Props bar;  // its tint and its handlers
  double text_light = 0;
};
struct Lists {
  std::map<std::string, int> column;  // how far each is paged
  bool is_show_done = false;
  std::map<int, Rgb> before_hover;  // by record
};
PerLevel<Lists> lists;

// ---- Records and columns

std::string Bar(const std::string& type, int number) { return "spr_cheater_" + type + "_" + std::to_string(number); }
std::string Label(const std::string& bar) { return "txt_" + GetObjectName(bar); }

// D: it is done in an item's close-up. M: its item has more uses than this one.
std::string Marks(const std::string& event) {
  auto found = HintRows().find(event);
  if (found == HintRows().end()) return "";
  const HintRow& hint = found->second;
  auto uses = std::ranges::count_if(HintRows(), [&](auto& other) { return other.second.inv_obj == hint.inv_obj; });
  return std::string(hint.room == IN_CLOSE_UP ? "D" : "") + (!hint.inv_obj.empty() && uses > 1 ? "M" : "");
}

void CreateRecord(const std::string& bar, const Record& record, const std::string& column, double y) {
  std::string label = Label(bar), box = bar + "_dm", marks = Marks(record.text);
  if (!Exists(bar)) {
    Create(Kind::spr, bar);
    Set(bar, {.scale_x = RECORD_WIDTH / 2, .scale_y = RECORD_HEIGHT / 2, .active = false, .res = BAR_PICTURE});
    SetArea(bar, AreaAround({2, 2}));
    Create(Kind::spr, box, bar);
    Set(box, {.color_r = 0.65, .color_g = 0.65, .input = false, .res = BAR_PICTURE});
    Create(Kind::txt, label);
    Set(label, {.pos_x = -RECORD_WIDTH / 2, .active = false, .input = false, .disprawtext = true, .align = 0});
    Set(label, {.res = "assets/shared/cheater/courier_new", .fontsize = 12});
  }
  auto count = static_cast<double>(marks.size());
  Set(box, {.pos_x = -0.98 + 0.05 * count, .scale_x = count / 21, .alp = marks.empty() ? 0 : 1});
  Set(bar, record.bar);
  Set(label, {.text = marks + record.text});
  Tint(label, {record.text_light, record.text_light, record.text_light});
  for (auto& object : {bar, label}) {
    Set(object, {.pos_y = y});
    Attach(object, column);
  }
}

std::string CreateColumn(const std::string& type, int number) {
  std::string column = "cheater_" + type + "_column_" + std::to_string(number);
  if (!Exists(column)) Create(Kind::obj, column);
  Set(column, {.pos_x = RECORD_WIDTH * (number - 1), .active = false});
  for (auto& earlier : Children(column)) Detach(earlier);
  Attach(column, "cheater_" + type + "_names");
  return column;
}

void SetArrow(const std::string& side, const std::string& type, bool on) {
  Set("obj_cheater_" + type + "_arrow_" + side, {.visible = on, .input = on});
}

// Records and columns are made once; what is out of view is only taken off the screen.
void Fill(const std::string& type, const std::vector<Record>& records, int shift) {
  std::string hub = "cheater_" + type + "_names", column;
  for (auto& earlier : Children(hub)) Detach(earlier);
  int count = static_cast<int>(records.size()), end = (shift + COLUMN_MAX_COUNT) * LINE_MAX_COUNT;
  for (int i = shift * LINE_MAX_COUNT; i < std::min(count, end); ++i) {
    if (i % LINE_MAX_COUNT == 0) column = CreateColumn(type, i / LINE_MAX_COUNT + 1);
    CreateRecord(Bar(type, i + 1), records[i], column, i % LINE_MAX_COUNT * RECORD_HEIGHT);
  }
  lists->column[type] = shift;
  Set(hub, {.pos_x = -RECORD_WIDTH * shift});
  SetArrow("left", type, shift > 0);
  SetArrow("right", type, count > end);
}

void MoveList(const std::string& side, const std::string& type) {
  int shift = lists->column[type] + (side == "right" ? 1 : -1);
  type == "room" ? ShowRooms(shift) : ShowProgress(shift);
}

// ---- The events

Rgb Darker(Rgb colour, double by) {
  auto lower = [by](double share) { return share > by ? share - by : share; };
  return {lower(colour.r), lower(colour.g), lower(colour.b)};
}

Rgb ColourOf(const std::string& event) {
  static const std::map<std::string, Rgb> COLOURS = {{"use", {1, 0.8, 0.8}},   {"get", {0.8, 1, 0.8}},
                                                     {"opn", {0, 0, 0}},       {"win", {0.9, 0.3, 0.9}},
                                                     {"mmg", {1, 0.65, 0.65}}, {"dlg", {0, 0.8, 0.8}}};
  auto found = COLOURS.find(GetObjectPrefix(event));
  return Darker(found == COLOURS.end() ? Rgb{1, 1, 1} : found->second, IsEventDone(event) ? DONE_DARKER : 0);
}

// The darker run shows what a press would do.
void ProgressMouseOver(int number, bool enters) {
  ShowCursor(enters ? CURSOR_HAND : CURSOR_DEFAULT);
  Set("spr_cheater_progress_arrow_left", {.color_r = enters ? 0 : 1});
  for (auto [record, colour] : std::exchange(lists->before_hover, {})) Tint(Bar("progress", record), colour);
  for (int record = lists->column["progress"] * LINE_MAX_COUNT + 1; enters && record <= number; ++record) {
    const Properties& bar = Get(Bar("progress", record));
    Rgb colour = lists->before_hover[record] = {bar.color_r, bar.color_g, bar.color_b};
    Tint(Bar("progress", record), Darker(colour, HOVER_DARKER));
  }
}

void ProgressCheckDown() {
  lists->is_show_done = !lists->is_show_done;
  Set("txt_cheater_progress_check", {.text = lists->is_show_done ? "hide done" : "show done"});
  ShowProgress();
}
}  // namespace

void ShowProgress(int shift) {
  std::vector<Record> records;
  int place = 0;
  for (auto& event : GetProgressNames()) {
    ++place;
    if (IsEventDone(event) && !lists->is_show_done) continue;
    int number = static_cast<int>(records.size()) + 1;
    Rgb colour = ColourOf(event);
    Props bar{.color_r = colour.r,
              .color_g = colour.g,
              .color_b = colour.b,
              .event_mdown = [place] { ProgressExecute(ProgressFind(), place), ButtonDown("progress"); },
              .event_menter = [number] { ProgressMouseOver(number, true); },
              .event_mleave = [number] { ProgressMouseOver(number, false); }};
    records.push_back({event, bar, event.starts_with("opn_") ? 1.0 : 0.0});
  }
  lists->before_hover.clear();
  Fill("progress", records, shift);
}

void ShowRooms(int shift) {
  std::vector<Record> records;
  for (auto& room : LevelRooms()) {
    Props bar = Button([room] { GotoRoom(room), ButtonDown("room"); });
    bar.color_g = room.starts_with("ho_") ? 1 : 0.85;
    bar.color_b = room.starts_with("mg_") ? 1 : 0.85;
    records.push_back({room, bar});
  }
  Fill("room", records, shift);
}

void InitLists() {
  for (std::string type : {"room", "progress"})
    for (std::string side : {"left", "right"}) {
      std::string arrow = "obj_cheater_" + type + "_arrow_" + side;
      Hover(arrow, "", side == "left" ? CURSOR_LEFT : CURSOR_RIGHT);
      Set(arrow, {.event_mdown = [=] { MoveList(side, type); }});
    }
  Set("spr_cheater_progress_step", Button(ProgressStep));
  Set("spr_cheater_progress_check_back", Button(ProgressCheckDown, FACE_RED));
}
}  // namespace cheater
