// The review mode: the level stands still, marks with notes are put on it, and a screenshot keeps them.
#include <cmath>

#include "shared/cheater/cheater.hpp"
#include "shared/cursors.hpp"

namespace cheater {
namespace {
// Freezes the level and lets numbered notes be pinned to it. Enter stops zv_level and builds a
// field beside it under zv_application; a press on the field starts a mark, and the enter key
// closes its note through ReviewTextEditingDone. Leave asks for a screenshot, and ReleaseReview
// then removes the field and sets the level going again. InitReviewMode must run before Enter,
// because the field copies its press handler from the default object.
const std::string FIELD = "obj_cheater_review_field", CAPTION = "txt_cheater_review_field";
constexpr double HALF_PICTURE = 32, HALF_NOTE = 150, NOTE_DISTANCE = 186, HALF_BAND = 9, LEAST_SCALE = 0.1;
constexpr double FIT_TIME = 0.01, SCREENSHOT_PATIENCE = 5;

// review_mark_dragged is 0 when no ring is being dragged, which works because marks are numbered
// from 1. The count outlives a review, so numbers go on rising within the level.
struct Review {
  bool reviewmode_enabled = false, review_text_editing = false;
  int review_mark_count = 0, review_mark_dragged = 0;
  Subscription saved;
};
PerLevel<Review> review;

struct Mark {
  explicit Mark(int n) : number(n) {}
  std::string Object(const std::string& kind, const std::string& part) const {
    return kind + "_cheater_review_field_" + part + "_" + std::to_string(number);
  }
  // Must stay declared before the names: members are initialised in order of declaration, and
  // Object reads the number.
  int number;
  std::string ring = Object("spr", "mark"), back = Object("spr", "back"), typed = Object("ted", "text"),
              note = Object("txt", "text"), link = Object("grd", "link"), timer = Object("tmr", "text");
};

// "spr_cheater_review_field_mark_3" takes after "spr_cheater_default_review_field_mark".
void Make(Kind kind, const std::string& object, Point at) {
  std::string model = object.substr(0, object.rfind('_')).insert(object.find("review"), "default_");
  Create(kind, object, FIELD);
  Set(object, GetAll(model));
  // Set after the copy, which brings the model's own position along.
  Set(object, {.pos_x = at.x, .pos_y = at.y});
}

// From the edge of the ring to the edge of the note that faces it.
void ReviewLinkUpdatePos(const Mark& mark) {
  const Properties &ring = Get(mark.ring), &back = Get(mark.back);
  Point from{ring.pos_x, ring.pos_y}, to{back.pos_x, back.pos_y};
  double towards = std::atan2(to.y - from.y, to.x - from.x);
  // The directions are split at the diagonals, a quarter of pi being about 0.785. A note at the
  // side is joined at its side edge, one above or below at its upper or lower edge.
  bool right = towards >= -0.785 && towards < 0.785, left = towards >= 2.355 || towards < -2.355;
  if (right || left) {
    double sign = right ? 1 : -1;
    // A ring of scale 1 at x = 300 with its note at 486 gets a link from 332 to 336.
    from.x += sign * HALF_PICTURE * ring.scale_x, to.x -= sign * HALF_NOTE;
  } else {
    double sign = towards > 0 ? 1 : -1;
    from.y += sign * HALF_PICTURE * ring.scale_y, to.y -= sign * HALF_PICTURE * back.scale_y;
  }
  // The angle is taken anew because both ends have moved. A quarter turn to either side of it then
  // gives corners 9 away from the middle line, so the band is 18 wide.
  double along = std::atan2(to.y - from.y, to.x - from.x);
  int corner = 0;
  for (double across : {along - 1.57, along + 1.57})
    for (Point end : {from, to})
      SetGridPoint(mark.link, corner++, end.x + HALF_BAND * std::cos(across), end.y + HALF_BAND * std::sin(across));
}

// Fits the back to the text while it is being typed, over and over until FinishNote deletes the
// timer. The open note is the newest one, so the count names it.
void ReviewBackUpdate() {
  Mark mark(review->review_mark_count);
  double height = std::max(DrawSize(mark.typed).h, Get(mark.typed).fontsize);  // an empty note has no line yet
  // The picture is 64 high at scale 1, so a text 48 high gives 0.75.
  Set(mark.back, {.scale_y = height / (2 * HALF_PICTURE)});
  StartTimer(mark.timer, FIT_TIME, ReviewBackUpdate);
}

void BindDrag(const Mark& mark, std::vector<std::string> moved) {
  // Only a dragged ring reports its number; with a note in hand it stays 0, and ResizeDraggedMark
  // does nothing.
  int dragged = moved[0] == mark.ring ? mark.number : 0;
  auto follow = [=] {
    for (auto& object : moved) Set(object, {.pos_x = PointerPosition().x, .pos_y = PointerPosition().y});
    ReviewLinkUpdatePos(mark);
  };
  Set(moved[0], {.event_startdrag = [=] { ShowCursor(CURSOR_NULL), review->review_mark_dragged = dragged; },
                 .event_drag = follow,
                 .event_dragdrop = [] { ShowCursor(CURSOR_DEFAULT), review->review_mark_dragged = 0; }});
}

void ReviewMark() {
  // One note at a time: a press elsewhere returns to the open one.
  if (review->review_text_editing) return FocusTextField(Mark(review->review_mark_count).typed);
  review->review_text_editing = true;
  Mark mark(++review->review_mark_count);
  // The note goes to the side with more room: a press at x = 600 puts it at 414, one at 300 puts
  // it at 486.
  Point at = PointerPosition(), beside{at.x + (at.x > 512 ? -NOTE_DISTANCE : NOTE_DISTANCE), at.y};
  Make(Kind::spr, mark.ring, at);
  Animate(mark.ring, Key::color_rgb, {{0, {1, 0, 0}}, {0.3, 1, EASE_BOTH}, {0.6, {1, 0, 0}, EASE_BOTH}},
          {.loop = true});
  Make(Kind::spr, mark.back, beside);
  Make(Kind::ted, mark.typed, beside);
  Make(Kind::grd, mark.link, {});
  BindDrag(mark, {mark.ring});
  // mark.note is just a name so far. FinishNote creates the object, and also turns on input for
  // the ring and the back.
  BindDrag(mark, {mark.back, mark.note});
  ReviewLinkUpdatePos(mark);
  FocusTextField(mark.typed);
  Create(Kind::timer, mark.timer, FIELD);
  StartTimer(mark.timer, FIT_TIME, ReviewBackUpdate);
}

void FinishNote() {
  review->review_text_editing = false;
  Mark mark(review->review_mark_count);
  // Has to be read before the text field is deleted. A note left empty takes its whole mark with
  // it, though its number stays used.
  Props note = GetAll(mark.typed);
  Delete({mark.timer, mark.typed});
  if (note.text->empty()) return Delete({mark.ring, mark.back, mark.link});
  Animate(mark.ring, Key::color_rgb, {{0.3, {1, 0, 0}, EASE_BOTH}});
  Set({mark.ring, mark.back}, {.input = true});
  Create(Kind::txt, mark.note, FIELD);
  Set(mark.note, note);
  Set(mark.note, {.input = false, .disprawtext = true});
}

void ReleaseReview() {
  // The drop that would bring the cursor back can't come once the ring is deleted.
  if (review->review_mark_dragged) ShowCursor(CURSOR_DEFAULT);
  *review = {.review_mark_count = review->review_mark_count, .saved = {}};
  // The caption is taken off the field before the field is deleted, since the next Enter attaches
  // it again.
  Detach(CAPTION);
  Delete(FIELD);
  Set("zv_level", {.active = true});
}

void Enter() {
  review->reviewmode_enabled = true;
  Set("zv_level", {.active = false});
  Create(Kind::obj, FIELD, "zv_application");
  Set(FIELD, GetAll("obj_cheater_default_review_field"));
  Attach(CAPTION, FIELD);
  Animate(CAPTION, Key::alp, {{0, 0.5}, {1.5, 1, EASE_BOTH}, {3, 0.5, EASE_BOTH}}, {.loop = true});
}

void Leave() {
  if (review->review_text_editing) FinishNote();
  Create(Kind::timer, "tmr_cheater_review_screenshot", FIELD);
  // Ends the review even if no screenshot is reported. The timer hangs under the field and goes
  // with it when the report comes in time.
  StartTimer("tmr_cheater_review_screenshot", SCREENSHOT_PATIENCE, ReleaseReview);
  // Subscribed before the request is sent, so that an immediate answer isn't missed.
  review->saved = Subscription("Event_Level_ScreenshotSaved", [](const Value&) { ReleaseReview(); });
  Send("Event_Level_CheaterSaveScreenshot");
}
}  // namespace

void InitReviewMode() {
  Set("obj_cheater_default_review_field", {.event_mdown = ReviewMark});
  Set("ted_cheater_default_review_field_text", {.trg_enter = ReviewTextEditingDone});
}

bool ReviewModeIsOn() { return review->reviewmode_enabled; }
void ReviewMode() { ReviewModeIsOn() ? Leave() : Enter(); }
// The enter key has two uses: it closes an open note, and otherwise runs the console line.
void ReviewTextEditingDone() { review->review_text_editing ? FinishNote() : RunConsoleLine(); }

void ResizeDraggedMark(double by) {
  if (!review->review_mark_dragged) return;
  std::string ring = Mark(review->review_mark_dragged).ring;
  // Repeated shrinking stops at 0.1, so the scale can't reach zero or turn negative.
  double scale = std::max(LEAST_SCALE, Get(ring).scale_x + by);
  Set(ring, {.scale_x = scale, .scale_y = scale});
}
}  // namespace cheater
