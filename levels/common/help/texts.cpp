// The player's thoughts: lines in the narration bar, some of them in turn.
#include "levels/common/help/texts.hpp"

#include "platform/platform.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Picks the line for the narration bar and remembers, for each text with variants, where its round
// stands. ShowBbt checks the game mode and chooses the variant; remarks and wrong uses of an item
// go through it. Their sounds are played apart from it, so they are heard even in a mode that
// shows no text.
constexpr int WRONG_APPLY_TEXTS = 4;

// Draws until the number differs from `last`; a count of 1 with `last` at 1 would never end, so
// callers pass at least 2.
int OtherThan(int last, int count) {
  int next = last;
  while (next == last) next = Random(1, count);
  return next;
}

void Remark(std::string_view text, std::string_view sound) {
  if (!sound.empty()) PlayAudio("sfx", sound);
  ShowBbt(text);
}

const Operation wrong_apply("WrongApply", WrongApply);
const Operation remark("Remark", Remark);
}  // namespace

bool IsWritten(const std::string& text) { return String(text) != text; }

bool IsSpoken(std::string_view text) { return text.ends_with("_voc"); }

void ShowBbt(std::string_view text, int count, bool random) {
  if (!ModeAllows("text") && !IsSpoken(text)) return;
  if (count <= 1) return BBTShow(std::string(text));
  Value& last = Root()["bbt"][text];
  int turn = std::clamp(last.Int(1), 1, count);
  // At random the saved number is the one just shown; in turn it is the one to show next. With
  // three variants, a saved 3 shows text_3 and saves 1.
  if (random) last = turn = OtherThan(turn, count);
  else last = turn % count + 1;
  BBTShow(std::string(text) + "_" + std::to_string(turn));
}

void WrongApply(std::string text) {
  if (text.empty()) {
    Value& last = Root()["wrongapply"]["bbt_wrongapply"];
    last = OtherThan(last.Int(), WRONG_APPLY_TEXTS);
    text = "bbt_wrongapply_" + last.Text();
  }
  ShowBbt(text);
  PlayAudio("sfx", "wrongapply3");
}
