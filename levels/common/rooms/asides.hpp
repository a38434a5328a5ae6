// The rows for what lies beside the story: things to collect, and notes to read.
#pragma once
#include <optional>

#include "levels/common/rooms/place.hpp"

// spr_<zone>_collect. Its zone stays until it is taken.
struct Coin {
  int number;
  std::optional<std::string> from_afar{};  // in the room's view: spr_<room>_<zone>_collect; "" for none
  std::string object{};                    // in place of that name
  void Bind(Place& place) const;
};

// spr_<room>_collect_item
struct Keepsake {
  std::string number;  // "1_2": the second of chapter 1
  void Bind(Place& place) const;
};

// The object that changes its shape, in obj_<room>_morph.
struct Morph {
  std::string number;
  void Bind(Place& place) const;
};

// spr_<place>_<name> grows into spr_<place>_<name>_big, with the comment bbt_<place>_<name>, if there is one.
struct Note {
  std::string name;
  void Bind(Place& place) const;
};
