// The great clock. Two silver swimmers open its works; once these run, its bird brings the compass needle.
#include "levels/common/ways/gates.hpp"
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace {
const std::string COVER = "anm_watch_cover", GATE = "gzz_saloon_watch", WORKS_GATE = "gmg_saloon_ofwatch";
std::string Afar(const std::string& part) { return "spr_saloon_watch_" + part; }

UseRow Swimmer(std::string item, std::string clip, std::string from_afar) {
  std::string inlay = "anm_watch_use_" + item;
  return {.item = item, .clip = {inlay, clip}, .room = {Reveal(Afar(from_afar))}};
}

void OpenWorks() {
  CloseSubRoom();
  GotoMg("ofwatch");
}
}  // namespace

Zone saloon::GreatClock() {
  return {
      .name = "watch",
      .frame = NOT_FRAME,
      .button = {{-110, -180}},
      .rows = {
          PickRow{.item = "westsymbol", .everywhere = {Plus("compass")}, .room = {Erase(Afar("west"))}},
          PiecesRow{.pieces = {Swimmer("seahorse", "anm_horse", "amulet_2"), Swimmer("skate", "anm_ramp", "amulet_1")},
                    .room = {Unless("win_ofwatch", {Disable(GATE), Enable(WORKS_GATE)})},
                    .then = OpenWorks,
                    .refusal = {{"xx_wood_touch1", Plays(COVER, "anm_close_xx")}},
                    .refusal_texts = Numbered("bbt_watch_use_watchelement", 2)},
          EventRow{.event = "win_ofwatch",
                   .room = {Erase(WORKS_GATE), Enable(GATE), Reveal(Afar("open_mg"))},
                   .here = {Erase("bbt_watch_shell")}},
          CutScene{.name = "watch",
                   .needs = {"win_ofwatch"},
                   .opens_zone = true,
                   .sound = "watch_open",
                   .clip = {COVER, "anm_open_bird"},
                   .room = {Reveal(Afar("bird")), Erase(Afar("cover"))},
                   .here = {Offer("spr_watch_compassarrow")}},
          PickRow{
              .item = "compassarrow",
              .everywhere = {IfAllDone({"use_northsymbol", "use_westsymbol", "use_southsymbol"}, {Plus("compass")})},
              .room = {Erase(Afar("arrow"))}},
      }};
}
