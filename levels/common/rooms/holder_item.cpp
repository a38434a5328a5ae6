// Turns the table of an item that holds others into hints, handlers, press areas and live actions.
#include "levels/common/rooms/holder_item.hpp"

#include <algorithm>

#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/sparkles.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

void HolderItem::Init() {
  for (auto& fill : table_.fills) InitFill(fill);
  for (auto& step : table_.steps) InitStep(step);
  for (auto& result : table_.results) InitResult(result);
  DefineCloseUp(table_.name, {.Open = [this] { Open(); },
                              .PreClose = [this] { PreClose(); },
                              .Close = [this] { Close(); },
                              .Finish = [this] { Finish(); }});
}

HintRow& HolderItem::Hint(const std::string& event, HintRow::Type type) const {
  return HintRows()[event] = {
             .type = type, .room = std::string(IN_CLOSE_UP), .zz = "deploy_" + Item(), .zz_gate = Item()};
}
void HolderItem::Subscribe(const std::string& event, std::function<void()> handler) {
  AddSubscriber(event, std::move(handler), Item());
}
void HolderItem::PlusGoesOut() const { Set(Item() + "_plus", {.res = "assets/levels/common/common_res/plus_noact"}); }

// The plain name of an event is what a load replays, the split names are what the live action calls.
void HolderItem::InitFill(const FillRow& fill) {
  std::string event = "use_" + fill.item;
  HintRow& hint = Hint(event, HintRow::use);
  hint.inv_obj = "inv_" + fill.item;
  hint.use_place = Place(fill);
  if (fill.refusal.play)
    Set(Place(fill),
        {.event_mdown = [&fill, text = "bbt_deploy_" + Item() + "_" + event] { PlayRefusal(fill.refusal, text); }});
  auto begin = [this, &fill] {
    Delete(Place(fill));
    Apply(fill.begin);
  };
  auto leave_bar = [&fill] { InventoryItemRemove("inv_" + fill.item); };
  auto end = [&fill] { Apply(fill.end); };
  auto show_in_bar = [this, &fill] {
    if (table_.has_more && !table_.has_more()) PlusGoesOut();
    Apply(fill.bar);
  };
  for (bool split : {false, true}) {
    auto name = [&](const char* part) { return split ? event + part : event; };
    Subscribe(name("_beg"), begin);
    AddSubscriber(name("_inv"), leave_bar);
    Subscribe(name("_end"), end);
    AddSubscriber(name("_inv_end"), show_in_bar);
  }
}

bool HolderItem::Use(std::string_view operation) {
  for (auto& fill : table_.fills) {
    if (operation != "use_" + fill.item) continue;
    if (IsEventDone(operation) || !AllDone(fill.needs)) return false;
    if (GetCurrentInv() != "deploy_" + Item() ||
        !DropTest("inv_" + fill.item, fill.target.empty() ? Place(fill) : fill.target))
      return false;
    Fill(fill);
    return true;
  }
  return false;
}

Act HolderItem::Fill(const FillRow& fill) {
  std::string event = "use_" + fill.item;
  BBTHide();  // an earlier refusal is out of date
  CallEventHandler(event + "_beg", Item());
  CallEventHandler(event + "_inv");
  {
    Locked input;
    PlayAudio("sfx", fill.sound);
    co_await fill.play();
  }
  SetEventDone(event);
  CallEventHandler(event + "_end", Item());
  CallEventHandler(event + "_inv_end");
  if (fill.then) fill.then();
}

void HolderItem::InitStep(const StepRow& step) {
  std::string event = "clk_" + step.name;
  Hint(event, HintRow::click).use_place = step.object;
  Set(step.object, {.event_mdown = [this, &step] { Press(step); }});
  auto begin = [&step] { Delete(step.object); };
  auto end = [&step] { Apply(step.end); };
  Subscribe(event, begin);
  Subscribe(event, end);
  Subscribe(event + "_beg", begin);
  Subscribe(event + "_end", end);
}

Act HolderItem::Press(const StepRow& step) {
  std::string event = "clk_" + step.name;
  CallEventHandler(event + "_beg", Item());
  {
    Locked input;
    PlayAudio("sfx", step.sound);
    co_await step.play();
  }
  SetEventDone(event);
  CallEventHandler(event + "_end", Item());
  if (step.then) step.then();
}

bool HolderItem::IsEmpty() const {
  return std::all_of(table_.results.begin(), table_.results.end(),
                     [](auto& result) { return IsEventDone("get_" + result.item); });
}

void HolderItem::InitResult(const ResultRow& result) {
  std::string event = "get_" + result.item;
  Hint(event, HintRow::get).get_obj = Picture(result);
  for (auto& picture : {Picture(result), result.also})
    if (!picture.empty()) Set(picture, {.event_mdown = [this, &result] { Take(result); }});
  AddSubscriber(event, [this, &result] {
    InventoryItemAdd("inv_" + result.item, Picture(result));
    if (IsEmpty()) InventoryItemRemove(Item());
    Apply(result.bar);
  });
}

void HolderItem::Take(const ResultRow& result) {
  std::string event = "get_" + result.item;
  if (IsEventDone(event)) return;
  PlayAudio("sfx", "get_inv_sfx");
  SetEventDone(event);
  CallEventHandler(event, Item());
  if (IsEmpty()) HideDeployInv();
}

// The player closed it: what is ready comes along.
void HolderItem::Finish() {
  for (auto& result : table_.results)
    if (AllDone(result.needs)) Take(result);
}

void ItemModule::Init() {
  for (auto& holder : holders_) holder->Init();
  VideoResizeInRoom(Name());
  AddSubscriber("update_game_mode_inv_deploy", [this] {
    for (auto& holder : holders_) Set(holder->Item() + "_plus", {.visible = CustomSwitch("plus_inv")});
    bool sparkles = GetGameMode() != CUSTOM || Root()["gamemode_custom"]["sparkle_ho"].Bool();  // off unless chosen
    TurnChildGfx({Name() + "_deploy"}, Name(), sparkles);
  });
}
bool ItemModule::Use(std::string_view operation) {
  return std::any_of(holders_.begin(), holders_.end(), [&](auto& holder) { return holder->Use(operation); });
}
void ItemModule::Skip(std::string_view event) {
  for (auto& holder : holders_) holder->Skip(event);
}
void ItemModule::Reset(std::string_view event) {
  for (auto& holder : holders_) holder->Reset(event);
}
