// People speak: phrases one after another over the dimmed room, each with its voice and moving lips. In a room's row:
//   .watch = Talks("help", {{.character = "talk"}, {}, {.character = "get"}})
// In its scene file, beside the room:
//   <obj name="dlg_tower_help" alp="0"><obj name="obj_tower_help_characters">
//     <speaker name="tower_help_talk" who="marcus"/>
//     <speaker name="tower_help_get" who="marcus" mood="urgent"><spr name="spr_tower_pendant"/></speaker>
//   </obj></obj>
// The texts are str_tower_help_1 ... Where there is a film vid_tower_help_1, it plays in place of the lips.
// Who says several phrases in a row changes his gesture after each: from the mood's to the second, and back.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/time/act.hpp"

struct Phrase {
  // Most wait for a press. A question offers choices, an answer follows from one; an attached scene
  // obj_<room>_<dialog>_mmg takes the panel's place until it calls DialogCharacterType_attach_end.
  enum Type { say, question, answer, attach };
  // Number of the phrase that follows, and a picture from dialog_character/icons.
  struct Choice {
    int phrase;
    std::string icon{};
    int id = 0;  // its place in the list when the dialog starts
  };

  std::string character{};                         // who is seen from now on; "": as before
  std::function<void()> func_start{};              // each time it is shown; an attached scene has faded in by then
  std::function<void(Callback go_on)> func_fin{};  // at the press, in place of going on
  int next = 0;                                    // phrase number, from 1; 0: the following one, behind all answers
  Type type = say;
  std::vector<Choice> versions{};  // of a question, up to three
  int parent = 0;                  // of an answer: the question it belongs to
  double time = 2;                 // until the choices come by themselves
};

// `end` runs once, after the last phrase or when the player skips. `figure` is the speaker's picture in the room, which
// is not seen meanwhile. With `together`, all speakers are seen and the one who speaks stands out.
void DialogCharacterStart(const std::string& name, std::vector<Phrase> phrases, Callback end = {},
                          const std::string& figure = "", bool together = false);
Act Talk(std::string name, std::vector<Phrase> phrases, std::string figure = "");  // the same, to wait for
void DialogCharacterSkipClick();
void DialogCharacterType_attach_end();
