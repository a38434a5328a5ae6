// Writes texts letter by letter.
#include "levels/common/talk/typewriter.hpp"

#include <map>

#include "platform/platform.hpp"

namespace {

struct Writing {
  std::string text;
  double time;
  Callback end;
  double pos_x, pos_y, align;  // of the object, to be put back
  Size whole;
};
PerLevel<std::map<std::string, Writing, std::less<>>> writings;

// Every byte takes the same time, but a letter of several bytes is never cut.
size_t LetterEnd(const std::string& words, size_t at) {
  do ++at;
  while (at < words.size() && (words[at] & 0xC0) == 0x80);
  return at;
}

void Write(const std::string& object, const std::string& words, size_t length) {
  if (length >= words.size()) return ShowText(object);
  auto& writing = writings->at(object);
  size_t next = LetterEnd(words, length);
  Set(object, {.text = words.substr(0, next), .disprawtext = true});
  Set(object, {.pos_y = writing.pos_y + (DrawSize(object).h - writing.whole.h) / 2});
  double seconds = writing.time * static_cast<double>(next - length) / static_cast<double>(words.size());
  StartTimer("tmr_" + object, seconds, [=] { Write(object, words, next); });
}

}  // namespace

void PrintText(const std::string& object, const std::string& text, double time, Callback end) {
  ShowText(object);
  Set(object, {.text = text, .disprawtext = false});
  auto shown = Get(object);
  Size whole = DrawSize(object);
  // The beginnings of the lines must not move while the text grows.
  Set(object, {.pos_x = shown.pos_x - whole.w * shown.align / 2, .align = 0});
  writings->insert_or_assign(object, Writing{text, time, std::move(end), shown.pos_x, shown.pos_y, shown.align, whole});
  Create(Kind::timer, "tmr_" + object, object);
  Write(object, String(text), 0);
}

void ShowText(std::string_view object) {
  auto found = writings->find(object);
  if (found == writings->end()) return;
  auto writing = std::move(found->second);
  writings->erase(found);
  std::string timer = "tmr_" + std::string(object);
  if (!Exists(timer)) return;  // the text went while it was written; this is another one
  Delete(timer);
  Set(object, {.pos_x = writing.pos_x,
               .pos_y = writing.pos_y,
               .text = writing.text,
               .disprawtext = false,
               .align = writing.align});
  if (writing.end) writing.end();
}
