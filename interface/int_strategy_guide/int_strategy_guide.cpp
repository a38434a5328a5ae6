// The guide: a book that says how to go on. It opens at the page last read.
#include <string>
#include <vector>

#include "levels/common/delay.hpp"
#include "platform/data/xml.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/device.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Real pages count from 1, so CONTENTS and EMPTY can share one int with them. Whatever indexes
// pages_ must rule both out and subtract 1.
constexpr int CONTENTS = -1, EMPTY = 0, ROWS = 10, MOST_PICTURES = 6;
constexpr double SHOW_ANIM_TIME = 0.6, PAGE_CHANGE_ANIM_TIME = 0.2, TEXT_HEIGHT = 455, LINE_WIDTH = 64;
constexpr std::string_view BOOK = "int_strategy_guide_impl", WINDOW = "wnd_int_strategy_guide_image";

// How text and pictures share a page, by the number of pictures.
constexpr double LEFT = -75, RIGHT = 115, ALONE = 65, TOP = -120, MIDDLE = 15, BOTTOM = 150;
struct Layout {
  double text_width;
  Point pictures[MOST_PICTURES];
};
// The index is the number of pictures, from 0 to MOST_PICTURES, which makes seven rows. Read keeps
// no more pictures than that for a page, so the index stays in range. A higher MOST_PICTURES needs
// another row here.
constexpr Layout PAGE_CONTENT_DATA[] = {
    {650, {}},
    {470, {{ALONE, TOP}}},
    {470, {{ALONE, TOP}, {ALONE, MIDDLE}}},
    {470, {{ALONE, TOP}, {ALONE, MIDDLE}, {ALONE, BOTTOM}}},
    {340, {{LEFT, TOP}, {RIGHT, TOP}, {LEFT, MIDDLE}, {RIGHT, MIDDLE}}},
    {340, {{LEFT, TOP}, {RIGHT, TOP}, {LEFT, MIDDLE}, {RIGHT, MIDDLE}, {ALONE, BOTTOM}}},
    {340, {{LEFT, TOP}, {RIGHT, TOP}, {LEFT, MIDDLE}, {RIGHT, MIDDLE}, {LEFT, BOTTOM}, {RIGHT, BOTTOM}}},
};

std::string Numbered(std::string_view name, int number, std::string_view after = "") {
  return std::string(name) + std::to_string(number) + std::string(after);
}

// All real pages share one holder, so any number from 1 up gives the same name. That is why Show
// can use Holder(1) for all of them.
std::string Holder(int page) {
  return std::string("obj_int_strategy_guide_") + (page == CONTENTS ? "toc" : page == EMPTY ? "empty" : "page");
}

void Report(const std::string& fault) { Log("[ interface.ERROR ][ int_strategy_guide ] " + fault); }

class Guide : public Widget {
 public:
  void Show(int page) {
    if (open_) return;
    open_ = true;
    // The document is read at the first opening and kept for later ones. It must be there before
    // Turn, which checks the page against the number of pages.
    if (!read_) Read();
    AddIntToList(Name());
    SetCurrentRoomActive(false);
    SwitchOn(Name());
    // Each holder starts off and transparent, whatever the last closing left. Clearing holder_
    // then tells Turn that there is no old page to fade out, so the new one is filled in at once.
    for (auto& holder : {Holder(CONTENTS), Holder(EMPTY), Holder(1)}) {
      SwitchOff(holder);
      Set(holder, {.alp = 0});
    }
    holder_.clear();
    Turn(page);
    // The book takes input only when it has fully faded in.
    Animate(BOOK, Key::alp, {{0, 0}, {SHOW_ANIM_TIME, 1}}, [] { Set(BOOK, {.input = true}); });
  }

  void Hide() override {
    if (!open_) return;
    open_ = false;
    RemoveIntFromList(Name());
    // The room is active again as soon as closing begins, while the book, now without input, is
    // still fading. The widget itself is switched off only at the end, or the fade would not be
    // seen.
    SetCurrentRoomActive(true);
    PlayAudio("sfx", "pask_journal_close");
    Set(BOOK, {.input = false});
    Animate(BOOK, Key::alp, {{0, 1}, {SHOW_ANIM_TIME, 0}}, [this] {
      SwitchOff(Name());
      HoldDelay(false);
    });
  }
  bool IsOpen() const override { return open_; }

 private:
  struct Page {
    std::string title, text;
    std::vector<std::string> pictures;
  };
  struct Chapter {
    std::string title;
    int page;  // its first
  };

  void Init() override {
    SwitchOff(Name());
    Button("close", [this] { Hide(); });
    Button("toc", [this] { Turn(CONTENTS); });
    // The contents stand both before the first page and after the last: from there, next goes to
    // page 1 and prev to the last page.
    Button("next", [this] { Turn(page_ == CONTENTS ? 1 : Beside(1)); });
    Button("prev", [this] { Turn(page_ == CONTENTS ? Pages() : Beside(-1)); });
    for (int i = 1; i <= ROWS; ++i)
      Hover(Numbered("obj_int_strategy_guide_toc_chapter_", i),
            Numbered("spr_int_strategy_guide_toc_chapter_", i, "_focus"));
    for (int i = 1; i <= MOST_PICTURES; ++i) {
      std::string frame = Numbered("obj_int_strategy_guide_page_image_", i);
      Hover(frame, Numbered("grd_int_strategy_guide_page_image_", i, "_focus"));
      Set(frame, {.event_mdown = [this, i] { Enlarge(i); }});
    }
    Hover(WINDOW, "", CURSOR_DOWN);
    Set(WINDOW, {.event_mdown = [] { WindowHide(std::string(WINDOW)); }});
  }

  template <class Press>
  void Button(const std::string& name, Press press) {
    std::string button = "btn_int_strategy_guide_button_" + name;
    Hover(button, "spr_int_strategy_guide_button_" + name + "_focus");
    Set(button, {.event_mdown = [press] {
          PlayAudio("sfx", "click_menu");
          press();
        }});
  }

  int Pages() const { return static_cast<int>(pages_.size()); }
  // From page 1 a step back would give 0, the empty page, so it gives the contents instead. A step
  // on from the last page gives Pages() + 1, which Turn changes to the contents.
  int Beside(int step) const { return page_ == EMPTY || page_ + step == EMPTY ? CONTENTS : page_ + step; }

  // The document in the player's language, else the common one.
  void Read() {
    // Set before the reading, so a document that can't be found is not looked for again at every
    // opening.
    read_ = true;
    std::string path = Get(Name()).res;
    Value guide = ReadXml(path + "_" + ios_lang());
    if (guide.Absent()) guide = ReadXml(path);
    contents_ = guide["contents"].Text();
    // The pictures lie in a folder beside the document: "a/b/guide" gives "a/b/screens/".
    std::string pictures = path.substr(0, path.rfind('/')) + "/screens/";
    for (auto& chapter : guide["chapter"].Items()) {
      // An unlisted chapter gets no row in the contents, but its pages are still added below and
      // can be reached by turning. The first page is worked out before the chapter's own pages are
      // added: with 3 pages read so far it is 4. A chapter without pages leads to the empty page.
      if (chapter["unlisted"].Absent())
        chapters_.push_back({chapter["title"].Text(), chapter["page"].Items().empty() ? EMPTY : Pages() + 1});
      for (auto& page : chapter["page"].Items()) {
        // The reference is good only until the next emplace_back, which may move the pages, so it
        // must not be kept beyond this round of the loop.
        Page& added = pages_.emplace_back(Page{chapter["title"].Text(), "", {}});
        for (auto& item : page["item"].Items())
          added.text += (added.text.empty() ? "- " : "\n- ") + item["text"].Text();
        for (auto& image : page["image"].Items()) {
          if (added.pictures.size() < MOST_PICTURES) added.pictures.push_back(pictures + image["src"].Text());
          else Report(Numbered("Page ", Pages(), " has too many pictures!"));
        }
      }
    }
  }

  // The page shown fades out, then the one asked for last fades in. Beyond the first and last lie the contents.
  void Turn(int page) {
    // page_ changes at once, though the screen follows only after the fade. Quick presses
    // therefore add up, each counting from the page asked for before it, and Fill shows the final
    // one. With 12 pages, Turn(13) opens the contents.
    page_ = page >= EMPTY && page <= Pages() ? page : CONTENTS;
    // StrategyGuideShow reads this back when it is given no page.
    Root()["strategy_guide_page"] = page_;
    if (holder_.empty()) return Fill();
    // Input must go before the fade: page_ already names the new page, so a press on an old
    // picture would make Enlarge look in the wrong page.
    Set(holder_, {.input = false});
    FadeTo(holder_, 0, PAGE_CHANGE_ANIM_TIME, EASE_SLOW_START, [this] {
      Set(holder_, {.visible = false, .active = false});
      Fill();
    });
  }

  void Fill() {
    bool contents = page_ == CONTENTS;
    // Two real pages have the same holder, so its contents may change only now that it has faded
    // out.
    holder_ = Holder(page_);
    Set(holder_, {.visible = true, .active = true});
    // Page n is at index n - 1. The count below reads like "3/12", and on the empty page it begins
    // with 0.
    Set("txt_int_strategy_guide_title", {.text = contents ? contents_ : page_ == EMPTY ? "" : pages_[page_ - 1].title});
    Set("txt_int_strategy_guide_count",
        {.text = contents ? "" : std::to_string(page_) + "/" + std::to_string(Pages())});
    if (contents) FillContents();
    else if (page_ != EMPTY) FillPage(pages_[page_ - 1]);
    FadeTo(holder_, 1, PAGE_CHANGE_ANIM_TIME, EASE_SLOW_END, [this] { Set(holder_, {.input = true}); });
  }

  void FillContents() {
    // Chapters past the last row are reported in the log and left out of the list.
    for (int i = ROWS + 1; i <= static_cast<int>(chapters_.size()); ++i)
      Report(Numbered("Object obj_int_strategy_guide_toc_chapter_", i, " missing!"));
    for (int i = 1; i <= ROWS; ++i) {
      std::string row = Numbered("obj_int_strategy_guide_toc_chapter_", i),
                  text = Numbered("txt_int_strategy_guide_toc_chapter_", i);
      bool used = i <= static_cast<int>(chapters_.size());
      Set(row, {.visible = used});
      if (!used) continue;
      const Chapter& chapter = chapters_[i - 1];
      Set(text, {.text = chapter.title});
      // The text has to be set first, because the area to press and the line both follow its drawn
      // size. A title 128 wide stretches the line to 128 / 64 = 2.
      SetArea(row, AreaAround(DrawSize(text)));
      Set(Numbered("spr_int_strategy_guide_toc_chapter_", i, "_line"), {.scale_x = DrawSize(text).w / LINE_WIDTH});
      // The page number is copied into the handler. Each filling sets the handler anew.
      Set(row, {.event_mdown = [this, first = chapter.page] { Turn(first); }});
    }
  }

  void FillPage(const Page& page) {
    const Layout& layout = PAGE_CONTENT_DATA[page.pictures.size()];
    constexpr std::string_view TEXT = "txt_int_strategy_guide_page";
    // Text and width go in together before anything is measured, since the wrapping decides the
    // height used below.
    Set(TEXT, {.text = page.text, .disprawtext = true, .maxwidth = layout.text_width});
    Set(TEXT, {.drawoff_y = DrawSize(TEXT).h / 2});
    // Text that is too high is only reported; it is shown all the same.
    if (DrawSize(TEXT).h > TEXT_HEIGHT) Report(Numbered("The text of page ", page_, " does not fit!"));
    for (int i = 1; i <= MOST_PICTURES; ++i) {
      std::string frame = Numbered("obj_int_strategy_guide_page_image_", i);
      // The frames are shared by all pages, so those the last page used and this one doesn't must
      // be switched off.
      if (i > static_cast<int>(page.pictures.size())) {
        SwitchOff(frame);
        continue;
      }
      Set(Numbered("spr_int_strategy_guide_page_image_", i), {.res = page.pictures[i - 1]});
      Set(frame, {.pos_x = layout.pictures[i - 1].x, .pos_y = layout.pictures[i - 1].y});
      SwitchOn(frame);
    }
  }

  void Enlarge(int picture) {
    // Picture numbers count from 1, as in the frames' names. The indices hold because FillPage
    // switches on only frames that have a picture. The window is given the place of the pressed
    // frame on the field.
    Set("spr_int_strategy_guide_image", {.res = pages_[page_ - 1].pictures[picture - 1]});
    WindowShow(std::string(WINDOW), {}, PositionOnField(Numbered("obj_int_strategy_guide_page_image_", picture)));
  }

  std::vector<Page> pages_;
  std::vector<Chapter> chapters_;
  std::string contents_, holder_;  // holder_: what the page shown hangs in
  int page_ = CONTENTS;            // 1 is the first page
  bool read_ = false, open_ = false;
};
const WidgetClass<Guide> guide("int_strategy_guide");
}  // namespace

void StrategyGuideShow(std::optional<int> page) {
  // A page given by the caller wins over the stored one, and with neither the contents open. A
  // number outside the book is caught by Turn.
  if (auto* guide = Added<Guide>()) guide->Show(page.value_or(Root()["strategy_guide_page"].Int(CONTENTS)));
}
