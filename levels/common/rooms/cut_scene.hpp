// Scenes that the player watches: the row that says when one is due, and what can be watched.
#pragma once
#include <optional>

#include "levels/common/rooms/shows.hpp"
#include "levels/common/talk/character_dialog.hpp"
#include "shared/cursors.hpp"

// Its event is see_<name>. Afterwards bbt_phrase_after_<name> is said, if there is such a text, and music and ambience
// are back, if there was something to watch. One that was cut off by the end of the game plays again. The other fields
// are as in tasks.hpp.
struct CutScene {
  enum Due {
    in_view,   // as soon as its place is on screen with nothing over it: on entering, when a zone has closed
    entering,  // only on entering, while the place is still under black
    pressed,   // when obj_<place>_clk_<name> is pressed or shown an item, or the figure's area <that>_pers in it
  };
  struct Dawn {
    double from, to;
  };
  std::string name;
  std::vector<std::string> needs{};
  std::function<bool()> only_if{};
  Due due = in_view;
  bool opens_zone = false;       // the zone in which it is due opens by itself as the room is entered
  std::string area{};            // in place of that name
  Cursor cursor = CURSOR_LOUPE;  // over the figure
  std::optional<Dawn> dawn{};    // the room is black before, and grows light in these seconds
  std::string sound{};
  LastingClip clip{};
  Show play{}, watch{};
  States everywhere{}, room{}, outer{}, here{};
  std::optional<std::string> comment{};   // another one; "" for none
  std::optional<std::string> music{};     // the track that comes first; "" for none, when a scene follows at once
  std::optional<std::string> ambience{};  // heard alone until the room is entered again; "" for none
  Callback then{};
  void Bind(Place& place) const;
};

// The view moves into the room, holds, and comes back.
struct Camera {
  Point shift;  // of the room
  double until;
  double zoom = 1.3;
  double back = 0.2;   // seconds
  std::string film{};  // in the room: fills the screen meanwhile, as a room blown up is coarse
};
void StartCamera(const Camera& camera, Callback end = {});

// What can be skipped: a film, or a clip in the room, or else just the camera's move. Music and buttons make way.
struct Footage {
  struct Cue {
    double at;
    Callback happens;  // not after a skip
  };
  std::string film{};
  std::string animation{}, clip = "DoAnim";
  std::optional<Camera> camera{};
  std::string sound{};  // a film's is its own name
  bool spoken = true;   // <sound>_voc
  bool hushes = true;   // a film: the room isn't heard meanwhile
  std::string subtitle{};
  std::vector<Cue> cues{};
};
Act Watch(Footage footage);
Act Watch(std::vector<Footage> parts);  // one film to the player: a skip ends them all
Show Watches(Footage footage);
Show Talks(std::string name, std::vector<Phrase> phrases, std::string figure = "");

// Only the film with its skip button.
Until WatchedFilm(std::string film, bool& skipped);
