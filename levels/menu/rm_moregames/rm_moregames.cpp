// A shelf of five other games: a closer look at each, and the way to its page.
#include "levels/common/ways/menu_room.hpp"
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/zones.hpp"

namespace {
const std::string PRODUCT_CODES[] = {"kx", "kxr", "kxt", "kxz", "kxq"};

void OpenStorePage(const std::string& code) {
  if (!OpenWebAddress(Config("store." + code + (Platform() == "mac" ? ".mac" : ""))))
    DialogWindowShow("common", "nopage");
}

void PlaceMenuButton() { Set("btn_moregames_button_main_menu", {.pos_x = GetSettings().widescreen ? 1076 : 950}); }

class MoreGames : public MenuRoom {
 public:
  void Init() override {
    for (auto& code : PRODUCT_CODES) {
      Set("btn_moregames_button_" + code, {.event_mdown = [code] { OpenStorePage(code); }});
      Hover("btn_moregames_button_" + code, "spr_moregames_button_" + code + "_focus");
      Set("obj_moregames_game_" + code, {.event_mdown = [code] { GotoSubRoom("zz_" + code); }});
      Hover("obj_moregames_game_" + code, "", CURSOR_LOUPE);
    }
    Set("spr_moregames_button_main_menu", {.event_mdown = [] { GotoRoom("rm_menu"), Click(); }});
    Hover("spr_moregames_button_main_menu", "spr_moregames_button_main_menu_focus");
    PlaceMenuButton();
    FitLabels(Name());
  }

 private:
  Subscription screen_changes_{"Command_Interface_UpdateTextures", [](const Value&) { PlaceMenuButton(); }};
};
const ModuleClass<MoreGames> more_games("levels/menu/rm_moregames/rm_moregames");
}  // namespace
