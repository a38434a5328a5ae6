// The close-up of an item as a place.
#include "levels/common/items/holder_item.hpp"

#include <algorithm>

#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/sparkles.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"

namespace {
// Runs the close-ups of items that hold others, each as a place with its own rows.
// ItemModule::Init builds one CloseUp for each holder and then adds the rows. Counts sorts events
// by prefix: `get_` events are collected as results, and `use_` events may put out the plus mark.
// Closing hands over the results, and once the last has been taken the item leaves the bar.
class CloseUp : public Place {
 public:
  explicit CloseUp(const Holder& holder) : Place("inv_" + holder.name), has_more_(holder.has_more) {
    HoldBack(Picture());
    DefineCloseUp(holder.name, {.PreOpen = [this] { PreOpen(); },
                                .Open = [this] { Open(); },
                                .PreClose = [this] { PreClose(); },
                                .Close = [this] { Close(); },
                                .Finish = [this] { HandOver(); }});
  }

  std::string Comment(std::string_view rest) const override { return "bbt_" + Picture() + "_" + std::string(rest); }
  bool IsOnTop() const override { return GetCurrentInv() == Picture(); }
  bool IsHit(std::string_view item, std::string_view target) const override {
    return IsOnTop() && DropTest(item, target);
  }
  HintRow WayHere() const override { return {.room = std::string(IN_CLOSE_UP), .zz = Picture(), .zz_gate = Scope()}; }

  void Counts(const std::string& event) override {
    if (event.starts_with("get_")) {
      results_.push_back(event);
      // Subscribed for each result, since they may be taken in any order; GoWhenEmpty does nothing
      // until the last one is done.
      AddSubscriber(event, [this] { GoWhenEmpty(); });
    } else if (event.starts_with("use_") && has_more_) {
      AddSubscriber(event, [this] {
        // Asked anew after each use, because the answer depends on what has been found and put in
        // by then.
        if (!has_more_()) NoPlus(Name())();
      });
    }
  }

 private:
  bool HasOwnAmbience() const override { return false; }
  std::string Picture() const { return "deploy_" + Scope(); }

  void GoWhenEmpty() {
    if (!AllDone(results_)) return;
    InventoryItemRemove(Scope());
    // The last item may be taken while another picture is on top, and that one must stay open.
    if (IsOnTop()) HideDeployInv();
  }

  void HandOver() {
    for (auto& event : results_) Take(GetObjectName(event));
  }

  std::function<bool()> has_more_;
  std::vector<std::string> results_;
};
}  // namespace

void YieldRow::Bind(Place& place) const {
  std::string sparkle = place.Object("gfx", item);
  // Every need gets the same offer behind IfAllDone, so whichever is done last brings out the item
  // and its sparkle.
  for (auto& need : needs)
    place.Follow(need, {.here = {IfAllDone(needs, {Offer(place.Object("spr", item), sparkle)})}});
  place.Add({PickRow{.item = item, .needs = needs, .everywhere = everywhere}});
  place.Follow("get_" + item, {.everywhere = {Erase(sparkle)}});
}

std::function<bool()> WhilePiecesWait(std::vector<std::string> items) {
  return [items] {
    auto done = [&](std::string verb) {
      return std::ranges::count_if(items, [&](auto& item) { return IsEventDone(verb + item); });
    };
    // With three pieces, two found and one used gives 2 > 1, so one waits; two found and two used
    // gives false; all three used gives true again. An empty list counts as all in.
    return done("use_") == std::ssize(items) || done("get_") > done("use_");
  };
}

void ItemModule::Init() {
  // The close-up's callbacks hold its `this`, so each lives behind a unique_ptr: the vector may
  // grow and move the pointers, but the objects keep their address.
  for (auto& holder : Table()) close_ups_.emplace_back(std::make_unique<CloseUp>(holder))->Add(holder.rows);
  VideoResizeInRoom(Name());
  AddSubscriber("update_game_mode_inv_deploy", [this] {
    for (auto& close_up : close_ups_) Set(close_up->Scope() + "_plus", {.visible = CustomSwitch("plus_inv")});
    TurnChildGfx({Name() + "_deploy"}, Name(), CustomSwitch("sparkle_area"));
  });
}

bool ItemModule::Use(std::string_view operation) {
  // Stops at the first close-up that accepts the operation; the later ones aren't asked.
  return std::ranges::any_of(close_ups_, [&](auto& close_up) { return close_up->Use(operation); });
}
