// The pirates' street of wrecks, up which Redbeard has led Ilvesa and Calum.
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"
#include "shared/interface/overlays.hpp"

namespace piratesettlement {
// Assembles the street's table, in which five zones built elsewhere stand beside an ambience, a
// film on entering and a morph. The film's last step adds the release_couple task. Two of the
// zones, the roots and the saloon door, take their pick-up row for the sun from here, so that both
// halves follow one rule.
PickRow HalfOfTheSun(std::string number, std::string from_afar) {
  const std::string WHOLE = "assets/levels/levelext/rm_piratesettlement/saloondoor_board/inv_symboloflight_all";
  // Both halves carry the same check, since either may be the second one found. With half 2 in
  // hand, picking up half 1 completes the pair: inv_symboloflight gets the whole picture and its
  // count is hidden.
  return {.item = "symboloflight" + number,
          .counts_as = "symboloflight",
          .everywhere = {IfAllDone(
              {"get_symboloflight1", "get_symboloflight2"},
              {[WHOLE] { Set("inv_symboloflight", {.res = WHOLE}); }, Conceal("txt_inv_symboloflight_count")})},
          .room = {Erase(Afar(from_afar))}};
}

namespace {
class Settlement : public TableRoom {
  RoomTable Table() override {
    return {.from = "schooner",
            .rows = {
                Ambience{"piratesettlement_env"},
                CutScene{.name = "piratesandilvesa",
                         .due = CutScene::entering,
                         .watch = Watches({.film = "vid_piratesettlement_piratesandilvesa",
                                           .sound = "piratesettlement_piratesandillvesa",
                                           .hushes = false}),
                         .music = "nerrative1_mus",
                         .then = [] { KeyTaskAdd("release_couple"); }},
                Roots(),
                SaloonDoor(),
                EntranceToHouse(),
                CageOnWheels(),
                Monument(),
                Morph{"4_6"},
            }};
  }
};
const ModuleClass<Settlement> room("levels/levelext/rm_piratesettlement/rm_piratesettlement");
}  // namespace
}  // namespace piratesettlement
