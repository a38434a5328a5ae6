// The bar comes up, waits, and goes down again unless something holds it.
#include "interface/int_inventory/int_inventory.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr std::string_view BAR = "obj_int_inventory", BACK = "obj_int_inventory_back", PICTURE = "spr_int_inventory",
                           LID = "spr_int_inventory_lid";
constexpr std::string_view CLOSE_TIMER = "tmr_int_inventory_items_move";
constexpr std::string_view OPEN_TIMER = "int_inventory_timer_active_portable";
constexpr double SHOW_ANIM_TIME = 0.4, SHOW_POS_Y = 38, HIDE_POS_Y = 124;
constexpr double STAYS_OPEN = 10, CLOSE_DELAY = 0.1;
}  // namespace

void Inventory::InitOpening() {
  Create(Kind::timer, OPEN_TIMER, Name());
  Set({BACK, PICTURE, "spr_int_inventory_left", "spr_int_inventory_right"}, {.event_mdown = [this] { Press(); }});
}

// Who takes or gives wants to see the bar: a wish to close it that is still waiting is forgotten.
void Inventory::ForgetClosing() { StopTimer(CLOSE_TIMER); }

// The bar was kept open for what the player had in hand. When its time is over nothing else would close it.
void Inventory::HandIsEmpty() {
  dragging_.clear();
  opened_by_player_ = false;
  if (TimerReading(OPEN_TIMER) <= 0) StartWaiting();
}

// A second press while the bar comes up is a double click, not a wish to close it.
void Inventory::Press() {
  if (is_opening_) return;
  if (is_opened_) Close();
  else KeepOpen();
}

void Inventory::KeepOpen() {
  opened_by_player_ = true;
  if (is_opened_) StartWaiting();
  else Open();
}

void Inventory::StartWaiting() {
  StartTimer(OPEN_TIMER, STAYS_OPEN, [this] { Close(); });
}

void Inventory::Open() {
  is_opened_ = is_opening_ = true;
  Slide(true, SHOW_ANIM_TIME, [this] {
    is_opening_ = false;
    StartWaiting();
  });
  PlayAudio("sfx", "inv_slide_open");
}

void Inventory::Close() {
  opened_by_player_ = false;
  AskToClose();
}

void Inventory::AskToClose() {
  StartTimer(CLOSE_TIMER, CLOSE_DELAY, [this] {
    if (!is_opened_ || held_by_header_ || opened_by_player_ || !in_the_air_.empty() || !is_autohide_ ||
        !dragging_.empty())
      return;
    is_opened_ = is_opening_ = false;
    Slide(false, SHOW_ANIM_TIME);
    PlayAudio("sfx", "inv_slide_close");
  });
}

// Open, the bar's area lies behind the items; closed, its picture lies over them and takes the presses.
void Inventory::Slide(bool open, double time, Callback end) {
  auto area = [this, open] {
    Set(BACK, {.input = open});
    Set(PICTURE, {.pos_z = open ? -2 : 1});
    ShowArrows();
  };
  if (open) area();
  Ease ease = open ? EASE_SLOW_END : EASE_SLOW_START;
  Animate(BAR, Key::pos_y, {{time, open ? SHOW_POS_Y : HIDE_POS_Y, ease}}, [open, area, end] {
    if (!open) area();
    if (end) end();
  });
  Animate("obj_int_inventory_left", Key::pos_xy, {{time, open ? Point{-264, 32} : Point{-133, 69}, ease}});
  Animate("obj_int_inventory_right", Key::pos_xy, {{time, open ? Point{264, 32} : Point{133, 69}, ease}});
  Animate(LID, Key::alp, {{time, open ? 0 : 1, ease}});
  PlayClip("anm_int_inventory_fairy", "glint");
}

void Inventory::SetAutohide(bool on, bool force) {
  is_autohide_ = on;
  if (on || !force) return;
  is_opened_ = true;
  Slide(true, 0);
}

void Inventory::ShowForTaskHeader() {
  is_opened_ = held_by_header_ = true;
  Slide(true, SHOW_ANIM_TIME);
}

void Inventory::HideForTaskHeader() {
  is_opened_ = held_by_header_ = false;
  Slide(false, SHOW_ANIM_TIME);
}
