// Takes coins, keepsakes and changing objects, and takes them again out of every chapter that is loaded later.
#include "levels/common/rewards/collections.hpp"

#include <algorithm>
#include <string>

#include "levels/common/pickup_effect.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/trace.hpp"

namespace {

constexpr double COLLECT_ANIM_TIME = 0.8, COLLECT_VISIBLE_TIME = 3;
constexpr std::string_view COIN = "get_collect2_obj_", KEEPSAKE = "get_collect_item_",
                           MORPH = "get_collect_morph_item_";

std::string CoinEvent(int coin) { return std::string(COIN) + std::to_string(coin); }

// "2_1": chapter and number. It keeps its place in the saved list.
void Remember(const char* collection, std::string_view event, std::string_view kind) {
  auto& taken = Root()[collection]["objects_name"];
  Value name(event.substr(kind.size()));
  if (!std::ranges::count(taken.Items(), name)) taken.Push(name);
}

void TakeAgain(const char* collection, std::string_view kind) {
  auto taken = Root()[collection]["objects_name"];
  for (auto& name : taken.Items()) {
    auto event = std::string(kind) + name.Text();
    if (FindProgressRow(event)) LetHappen(event);
  }
}

struct MorphObjects {
  std::string holder, catchable, other, sprite;
};
MorphObjects MorphOf(const std::string& room) {
  return {"obj_" + room + "_morph", "obj_" + room + "_collect_morph_item", "obj_" + room + "_replace_morph_item",
          "spr_" + room + "_collect_morph_item"};
}

// Into its other form, back again, and once more after a while, until it is caught.
Act Morph(std::string room) {
  MorphObjects of = MorphOf(room);
  while (Exists(of.holder)) {
    double begin = Random(0, 2) + COLLECT_ANIM_TIME, end = begin + COLLECT_VISIBLE_TIME, back = end + COLLECT_ANIM_TIME;
    Set(of.catchable, {.input = true});
    Animate(of.other, Key::alp, {{0, 0}, {begin, 1}, {end, 1}, {back, 0, EASE_BOTH}});
    co_await Moved(of.catchable, Key::alp, At{0, 1}, At{begin, 0}, At{end, 0}, At{back, 1, EASE_BOTH});
    co_await Moved(of.catchable, Key::alp, At{0, 1}, At{COLLECT_VISIBLE_TIME, 1});
  }
}

}  // namespace

Value& CoinRecord(int coin) { return Root()["collectibles2"][CoinEvent(coin)]; }

void InitCollections() {
  auto& coins = Root()["collectibles2"];
  if (!coins.IsRecord()) {
    coins["count"] = 0;
    for (int coin = 1; coin <= COINS; ++coin) CoinRecord(coin)["done"] = false;
  }
  for (auto* collection : {"collect", "morph"}) {
    auto& taken = Root()[collection]["objects_name"];
    if (!taken.IsList()) taken = Value::List();
  }
  auto& morphs = Root()["morph"]["objects_count"];
  if (morphs.Absent()) morphs = 0;
}

bool IsGetCollect2(int coin) { return coin == 0 || CoinRecord(coin)["done"].Bool(); }

void GetCollect2(int coin, std::string_view sprite) {
  if (IsGetCollect2(coin)) return;
  auto event = CoinEvent(coin);
  SetEventDone(event);
  CountForAchiev("get_collect2");
  CoinRecord(coin)["done"] = true;
  auto& count = Root()["collectibles2"]["count"];
  count = count.Int() + 1;
  if (sprite.empty()) return CallEventHandler(event);
  PlayAudio("sfx", "get_coin");
  PlayEffectHO(std::string(sprite), [event] { CallEventHandler(event); });
  ShowCoin(count.Int());
}

void GetCollectItem(std::string_view name) {
  std::string event(name), sprite = "spr_" + GetObjectName(GetCurrentRoom()) + "_collect_item";
  if (IsEventDone(event)) return;
  PlayAudio("sfx", "get_collectibles");
  SetEventDone(event);
  Remember("collect", event, KEEPSAKE);
  CountForAchiev("get_collect");
  if (Exists(sprite))
    PlayEffectHO(
        sprite, [event] { CallEventHandler(event); }, 0.7);
  else CallEventHandler(event);
  ShowCollectible(event.substr(KEEPSAKE.size()));
}

void GetMorphItem(std::string_view name) {
  std::string event(name);
  if (IsEventDone(event)) return;
  auto of = MorphOf(GetObjectName(GetCurrentRoom()));
  PlayAudio("sfx", "clk_bite");
  CountForAchiev("get_morph_collect");
  SetEventDone(event);
  Remember("morph", event, MORPH);
  StopAnimation(of.catchable, Key::alp);
  StopAnimation(of.other, Key::alp);
  Set(of.catchable, {.alp = 1, .input = false});
  Set(of.other, {.alp = 0});
  PlayEffectHO(of.sprite, [event, sprite = of.sprite] {
    CallEventHandler(event);
    Delete(sprite);
  });
  auto& morphs = Root()["morph"];
  morphs["objects_count"] = static_cast<int>(morphs["objects_name"].Size());
  ShowMorph(morphs["objects_count"].Int());
}

void MorphItemMorphing() {
  std::string room = GetObjectName(GetCurrentRoom());
  if (Exists(MorphOf(room).holder)) Morph(room);
}

void LoadCollections() {
  for (auto& row : GetChapter().progress) {
    if (!row.event.starts_with(COIN)) continue;
    int coin = std::atoi(row.event.c_str() + COIN.size());
    if (IsGetCollect2(coin)) LetHappen(row.event);
  }
  TakeAgain("collect", KEEPSAKE);
  TakeAgain("morph", MORPH);
}

void AddPageDiary(int page) {
  auto& diary = ProgressCommon()["diary"];
  LogTrace("max = " + std::to_string(diary["max"].Int()) + ", new = " + std::to_string(page));
  diary["max"] = std::max(diary["max"].Int(), page);
  diary["current"] = page % 2 ? page : page - 1;  // the left page of the two that are open
}
