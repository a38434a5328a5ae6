// Where the bot's general rules aren't enough for this game.
#include "levels/common/search/search.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/progress.hpp"

void cheater::botcontroller_impl::Init() {
  AddActionHandler("win_bag_mg", [] { return BotTrySkipMg(), true; });
  AddActionHandler("get_key", [] { return LetHappen("get_key"), LetHappen("get_pet"), true; });  // without the question
  // It comes by itself at the next visit to the shore, or never.
  AddForceHandler("see_pet_hide", [] { return Run().BotNoHintSkips.insert("see_pet_hide").second; });
  for (Search* search : Searches())
    if (search->Scope().starts_with("zz_") || search->Scope() == "inv_bag")
      AddActionHandler(search->Event(), [search] { return search->FindAll(), true; });
}
