// The stained glass. Mended with three shards, it hides six creatures, and behind a cover the cobra.
#include "levels/common/search/mini_search.hpp"
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
// Runs a search in the glass once three shards are fitted. The sixth find makes GlassSearch open
// the cover, and the cobra behind it, kept off the list, can then be found. The end of the search
// gives the cobra and steps back from the close-up. Whether the cover is open is not stored: it
// follows from the number of finds.
constexpr size_t CREATURES = 6;
const std::string COVER = "anm_glasspainting_cover_open";
std::string Afar(const std::string& part) { return "spr_servantsroom_glasspainting_" + part; }

class GlassSearch : public MiniSearch {
  void Found(const Find&) override {
    // Equality lets the clip play at the sixth find alone; the cobra, as the seventh, must not
    // open the cover again.
    if (FindsMade() == CREATURES) OpenCover();
  }
  void Restore() override {
    // On a return with five finds the cover stays shut. With six or seven it stands at its last
    // frame at once, without clip or sound.
    if (FindsMade() < CREATURES) return;
    LastFrame(COVER, "cover_open")();
    ShowPictures();
  }
  Act OpenCover() {
    Locked input;
    PlayAudio("sfx", "hide_open4_metal");
    co_await Clip(COVER, "cover_open");
    ShowPictures();
  }
};

UseRow Shard(std::string number) {
  std::string item = "shardofglasspainting" + number;
  return {.item = item,
          .dropped_on = "obj_glasspainting_use_" + item,
          .sound = "use_shardofglasspainting1_servantsroom",
          .fits = {.picture = "spr_glasspainting_patc_sky_amulet" + number, .from = {-10, -5}},
          .room = {Opaque(Afar("part" + number))}};
}

SearchTasks Creatures() {
  SearchTasks tasks = PlainTasks({"baterfly", "bird", "fish", "frog", "ladybug", "squirrel"});
  // The cobra waits for six finds, so CREATURES must equal the number of names above. Were it
  // larger, the cobra would never come free.
  tasks.push_back({.name = "cobra", .listed = false, .after = CREATURES});
  return tasks;
}
}  // namespace

Zone servantsroom::GlassPainting() {
  return {.name = "glasspainting",
          .rows = {
              PickRow{.item = "braceletpiece", .room = {Erase(Afar("item"))}},
              PiecesRow{.pieces = {Shard("1"), Shard("2"), Shard("3")},
                        .target = "obj_glasspainting_clk_use",
                        .here = {Put("spr_glasspainting_patc_sky", {.input = true})},
                        .refusal = {{"xx_window_latch", Plays(COVER, "hh")}},
                        .refusal_texts = Numbered("bbt_glasspainting_use_shardofglasspainting", 3)},
              SearchRow{.search = std::make_shared<GlassSearch>(),
                        .needs = Numbered("use_shardofglasspainting", 3),
                        .list_at = {-406, -100},
                        .tasks = Creatures(),
                        .everywhere = {Give("cobra", "spr_glasspainting_win"), Plus("orb")},
                        .room = {Erase(Afar("cover"), Afar("ho"))},
                        .then = StepBack},
          }};
}
