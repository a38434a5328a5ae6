// Shows the chapter's name.
#include "levels/common/rooms/chapter_title.hpp"

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"

namespace {
constexpr std::string_view BLACK = "obj_chapter_title", WORDS = "obj_chapter_title_words";
}

Act ShowChapterTitle() {
  // Held until the function ends, which is when the black begins to fade, as that last animation
  // isn't awaited.
  Locked input;
  std::string title = "str_title_" + GetChapter().level;
  Set("txt_chapter_title_number", {.text = title + "_number"});
  Set("txt_chapter_title_name", {.text = title});
  Attach(BLACK, InterfaceWidget_Top_Name);
  // The words come up in 0.6 s, stand until 2.4 and are gone at 3.
  co_await Moved(WORDS, Key::alp, At{0, 0}, At{0.6, 1}, At{2.4, 1}, At{3, 0});
  Animate(BLACK, Key::alp, {{0, 1}, {0.3, 1}, {1, 0}}, [] { Detach(BLACK); });
}
