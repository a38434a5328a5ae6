// The net that the keeper has knotted his things into.
#include "levels/common/search/mini_search.hpp"
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"
#include "shared/events.hpp"

namespace {
// Builds the net's zone: the shard cuts the net open, and use_shard2 then lets a search for six
// things begin. Every thing carries the effects that remove it, close by and from afar, and Catch
// applies them again for what is already found when the room is shown. The finished search gives
// the silveroctopus and adds to the fisheramulet.
const std::string NET = "anm_net_net";
std::string Afar(const std::string& thing) { return "spr_lighthouse_net_" + thing; }

// Its shadow goes with it, and whatever else belongs to it.
SearchTask Thing(std::string name, std::vector<std::string> more = {}) {
  // Thing("oar", {"fishing_rod_shadow_oar"}) erases spr_net_oar_shadow, spr_lighthouse_net_oar and
  // spr_net_fishing_rod_shadow_oar. The fishingrod lists that last shadow too, so it goes with
  // whichever of the two is found first.
  SearchTask task{.name = name, .found = {Erase("spr_net_" + name + "_shadow", Afar(name))}};
  for (auto& part : more) task.found.push_back(Erase("spr_net_" + part));
  return task;
}

// After a load the room is seen before the net is, and its finds are gone from there, too.
class Catch : public MiniSearch {
  // The callback holds a bare pointer to this search, which has to live as long as it can be
  // called; the row keeps it in a shared_ptr.
  void BindPieces() override {
    AddSubscriber(
        Event(), [this] { ClearFinds(); }, "rm_lighthouse");
  }

  // Goes by what is recorded as found, and the effects only erase, so it can run at each visit
  // without harm to what still hangs in the net.
  void ClearFinds() const {
    for (auto& task : Tasks())
      if (IsFound(task.name)) Apply(task.found);
  }
};
}  // namespace

// The event is named by hand, because the boat's shard already has use_shard. Each of the two rows
// asks for the other's event before giving the shard back.
Zone lighthouse::Net() {
  return {.name = "net",
          .frame = UNDER_FRAME,
          .end = {{512, 304}},
          .rows = {
              UseRow{.item = "shard",
                     .event = "use_shard2",
                     .play = Plays(NET, "anm_use_shard"),
                     .everywhere = {Unless("use_shard", {Give("shard", "spr_net_shard")})},
                     .room = {Erase("spr_lighthouse_net_over")},
                     .here = {Put(NET, {.input = true}), Loop(NET, "anm_swing_open")},
                     .refusal = {{"xx_net_trash", Plays(NET, "anm_hh"), Loop(NET, "anm_swing_closed")}}},
              SearchRow{.search = std::make_shared<Catch>(),
                        .needs = {"use_shard2"},
                        .list_at = {-231, -100},
                        .tasks = {Thing("silveroctopus"), Thing("knife"), Thing("oar", {"fishing_rod_shadow_oar"}),
                                  Thing("anchor"),
                                  Thing("fishingrod", {"fishing_rod_shadow_box", "fishing_rod_shadow_oar",
                                                       "fishing_rod_shadow_boots", "fishingrod_string"}),
                                  Thing("shell", {"shell_over"})},
                        .everywhere = {Give("silveroctopus", "spr_net_win"), Plus("fisheramulet")}},
          }};
}
