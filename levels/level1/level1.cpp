// Chapter 1, "Little Lamp": its rooms, its story in order, its play screen.
#include "levels/common/audio.hpp"
#include "levels/common/chapter_start.hpp"
#include "shared/chapter.hpp"

namespace {
// A load replays the events in this order, so what a thing is taken from comes before what it is used for.
const std::vector<ProgressRow> STORY = {
    {"beg_level1", ""},
    {"opn_shore", "rm_shore", {"beg_level1"}},
    {"see_intro", "rm_shore", {"opn_shore"}},
    {"see_oldkidnapper", "rm_shore", {"see_intro"}},
    {"get_mainmap", "rm_shore", {"opn_shore"}},
    {"get_anchorsymbol", "rm_shore", {"opn_shore"}},
    {"get_fishnet", "rm_shore", {"opn_shore"}},
    {"get_lamp", "rm_shore", {"opn_shore"}},
    {"get_travelersign1", "rm_shore", {"opn_shore"}},
    {"get_bag", "rm_shore", {"opn_shore"}},
    {"get_monsterhorn", "rm_shore", {"opn_shore"}},
    {"get_rosepart", "rm_shore", {"opn_shore"}},
    {"get_tulippart", "rm_shore", {"opn_shore"}},
    {"use_fishnet", "rm_shore", {"get_fishnet"}},
    {"get_fish", "rm_shore", {"use_fishnet"}},
    {"use_fish", "rm_shore", {"get_fish"}},
    {"get_chamomilepart", "rm_shore", {"use_fish"}},
    {"use_rosepart", "", {"get_bag", "get_rosepart"}},
    {"use_tulippart", "", {"get_bag", "get_tulippart"}},
    {"use_chamomilepart", "", {"get_bag", "get_chamomilepart"}},
    {"win_bag_mg", "", {"use_rosepart", "use_tulippart", "use_chamomilepart"}},
    {"win_bag", "", {"win_bag_mg"}},
    {"use_furball", "rm_shore", {"win_bag"}},
    {"get_key", "rm_shore", {"use_furball"}},
    {"get_pet", "rm_shore", {"use_furball"}},
    {"see_pet_hide", "rm_shore", {"get_pet"}},
    {"use_key", "", {"get_key", "win_bag_mg"}},
    {"get_blackheart", "", {"use_key"}},
    {"get_matches", "", {"use_key"}},
    {"use_blackheart", "rm_shore", {"get_blackheart", "use_fish"}},
    {"get_carabiner", "rm_shore", {"use_blackheart"}},
    {"get_fuelflask", "rm_shore", {"use_blackheart"}},
    {"use_fuelflask", "", {"get_lamp", "get_fuelflask"}},
    {"use_matches", "", {"use_fuelflask", "get_matches"}},
    {"clk_glass_lamp", "", {"use_matches"}},
    {"get_litlamp", "", {"clk_glass_lamp"}},
    {"use_litlamp", "rm_shore", {"get_litlamp"}},
    {"opn_darkgrotto", "rm_shore", {"use_litlamp"}},
    {"win_darkgrotto", "rm_shore", {"use_litlamp"}},
    {"use_scythe", "rm_shore", {"win_darkgrotto"}},
    // What the shore still keeps for later: its items come from rooms further on.
    {"use_handkerchief", "rm_shore", {"get_handkerchief"}},
    {"get_shard", "rm_shore", {"use_handkerchief"}},
    {"use_tongs", "rm_shore", {"get_tongs"}},
    {"clk_boardeddoor", "rm_shore", {"use_tongs"}},
    {"clk_shipwreck_box", "rm_shore", {"opn_shore"}},
    {"use_magictalisman", "rm_shore", {"clk_shipwreck_box", "get_magictalisman"}},
    {"win_shipwreck", "rm_shore", {"use_magictalisman"}},
    {"use_lockpick", "rm_shore", {"get_lockpick", "win_shipwreck"}},
    {"get_acid", "rm_shore", {"use_lockpick"}},
    {"get_collect_morph_item_1_1", "rm_shore"},
    {"get_collect2_obj_1", "rm_shore"},
};

// Hands the chapter's rooms and its table of events to StartChapter. Each row of STORY names an
// event, the room it belongs to and the events that must come before it; an empty room stands for
// events tied to none, such as the work on the satchel and the lamp. The longest way to the
// satchel's board shows how rows chain: get_fishnet, use_fishnet, get_fish, use_fish,
// get_chamomilepart, use_chamomilepart, and then win_bag_mg, which waits for the two other petals
// as well. A new row belongs below all the rows it depends on.
void Start(std::string_view parameter) {
  StartChapter(
      {
          .level = "level1",
          .progress_type = "std",
          .start_room = "rm_shore",
          .room_names = {"rm_shore", "ho_darkgrotto", "rm_foresthut", "mg_carts", "rm_lighthouse", "ho_wheelhouse", "rm_hutroom", "mg_swimin",
                         "rm_castlewall", "rm_corridor", "ho_bookroom", "rm_tower", "mg_figured", "ho_cabinetal", "rm_thronehall", "rm_demo"},
          .progress = STORY,
          .menu_rooms = {"rm_credits", "rm_collectibles2", "rm_collectibles", "rm_achievements"},
      },
      parameter, {"rm_lighthouse", "rm_tower", "rm_castlewall"});
}
// Nothing here calls Start directly; this object passes it on under the chapter's name, the same
// string that Start gives as .level, so the two have to change together. It stands below STORY
// because objects of this kind are built from top to bottom within a file, which means that the
// table is filled before the module is made known.
const LevelModule level1("level1", Start);
}  // namespace
