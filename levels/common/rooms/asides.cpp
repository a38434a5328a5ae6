// Ties coins, keepsakes, changing objects and notes to their places.
#include "levels/common/rooms/asides.hpp"

#include "levels/common/help/texts.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/rooms/notes.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/cursors.hpp"

// Taking the coin erases both the picture here and the one in the room's view. With from_afar set
// to "" there is only the first.
void Coin::Bind(Place& place) const {
  std::string event = "get_collect2_obj_" + std::to_string(number), coin = Or(object, place.Object("spr", "collect"));
  std::string small = from_afar.value_or(place.Outermost().Object("spr", place.Name() + "_collect"));
  // Checked before anything is tied, so a wrong number or a missing picture stops the game with
  // the place's name.
  if (number < 1 || number > COINS || !Exists(coin))
    StopWithFault("coin " + std::to_string(number) + " in " + place.Scope() +
                  (Exists(coin) ? ": there are " + std::to_string(COINS) : ": the scene file has no " + coin));
  place.HappensHere(event);
  // The handler keeps a pointer to this row, so the row has to outlive the place.
  Set(coin, {.event_mdown = [this, coin] { GetCollect2(number, coin); }});
  place.Follow(event, {.room = {small.empty() ? Erase(coin) : Erase(coin, small)}});
  place.Counts(event);
}

void Keepsake::Bind(Place& place) const {
  std::string event = "get_collect_item_" + number, picture = place.Object("spr", "collect_item");
  place.HappensHere(event);
  Set(picture, {.event_mdown = [event] { GetCollectItem(event); }});
  place.Follow(event, {.here = {Erase(picture)}});
}

void Morph::Bind(Place& place) const {
  std::string event = "get_collect_morph_item_" + number;
  place.HappensHere(event);
  Set(place.Object("spr", "collect_morph_item"), {.event_mdown = [event] { GetMorphItem(event); }});
  // The whole object goes, not just the picture that was pressed.
  place.Follow(event, {.here = {Erase(place.Object("obj", "morph"))}});
  place.Add({Hooks{.PreOpen = MorphItemMorphing}});
}

void Note::Bind(Place& place) const {
  std::string small = place.Object("spr", name), big = small + "_big";
  // The comment's name is worked out now and copied, so the handler needs neither the row nor the
  // place later.
  Set(small, {.event_mdown = [small, text = place.Comment(name)] {
        NoteScale("open", small);
        if (IsWritten(text)) ShowBbt(text);
      }});
  Set(big, {.event_mdown = [small] { NoteScale("close", small); }});
  for (auto& picture : {small, big}) CursorOver(picture, CURSOR_LOUPE);
  // Leaving the place with the note still large puts it back.
  place.Add({Hooks{.Close = [small] { NoteScaleClose(small); }}});
}
