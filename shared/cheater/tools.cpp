// The list of tools under the panel's button, and the overlay of what happened last.
#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/touch/cursors.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/events.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/trace.hpp"

namespace cheater {
namespace {
// Builds a numbered list of tools and an overlay that shows the latest events. OstrelInit makes
// one entry for each row of OstrelFuncs, and a press or RunTool with the row's number calls its
// function. The switches remember their state in the per-level tools, which also holds the names
// of the overlay's lines. SoundHelperAdd must have made a section before SoundHelperShow writes to
// it.
const std::string BUTTON = "spr_cheater_but", FONTS = "assets/fonts";
constexpr double TIME_WARP = 2.5, LINE_PITCH = 20, SECTION_GAP = 30;
constexpr int BUSY_ROUNDS = 4'999'999;

// texts_before_fonts is also the switch of its tool: while it holds a map, font names are on
// screen.
struct Tools {
  bool FPS_lower_on = false, TimeWarp_count = false;
  std::optional<std::map<std::string, Props>> texts_before_fonts;
  std::map<std::string, std::vector<std::string>> sections;  // of the overlay: their lines, the header first
};
PerLevel<Tools> tools;

// ---- The tools

void stacker() {
  // An existing timer means that a round is already due. Without this check, switching off and on
  // again quickly would start a second chain.
  if (!tools->FPS_lower_on || Exists("tmr_FPS_lower")) return;
  // volatile keeps the compiler from dropping a loop without effect, and unsigned lets the sum
  // wrap around without undefined behaviour.
  volatile unsigned sum = 0;
  for (int round = 0; round < BUSY_ROUNDS; ++round) sum = sum + round;
  DelayFunc("tmr_FPS_lower", 0, stacker);
}

void FPS_lower() {
  tools->FPS_lower_on = !tools->FPS_lower_on;
  stacker();
}

void TimeWarp() {
  tools->TimeWarp_count = !tools->TimeWarp_count;
  SetTimeScale(tools->TimeWarp_count ? TIME_WARP : 1);
}

void Walk(const std::string& object, const std::function<void(const std::string&)>& visit) {
  visit(object);
  for (auto& child : Children(object)) Walk(child, visit);
}

void ShowFont(const std::string& object) {
  const Properties& text = Get(object);
  // A text object without a font of its own counts as kxfont2. Anything else without one fails the
  // next check and is left alone.
  std::string font = text.res.empty() && Exists(object, Kind::txt) ? FONTS + "/kxfont2" : text.res;
  if (!font.starts_with(FONTS + "/")) return;
  (*tools->texts_before_fonts)[object] = {.text = text.text, .disprawtext = text.disprawtext};
  // From "assets/fonts/kxfont2" the screen gets "[KXFONT2]".
  font.erase(0, FONTS.size() + 1);
  for (char& letter : font) letter = static_cast<char>(std::toupper(letter));
  Set(object, {.text = "[" + font + "]", .disprawtext = true});
}

void ChangeFontForScreenObjs() {
  // Takes the saved texts out and leaves the optional empty in one step, so the next press shows
  // fonts again.
  if (auto before = std::exchange(tools->texts_before_fonts, {})) {
    cmn::LogTrace({">>>> ChangeFontForScreenObjs >>>> RETURN FONTS AND VALUES"});
    for (auto& [object, text] : *before) Set(object, text);
    return;
  }
  cmn::LogTrace({">>>> ChangeFontForScreenObjs"});
  // The map must exist before the walk, because ShowFont writes into it.
  tools->texts_before_fonts.emplace();
  Walk("zv_level", ShowFont);
  cmn::LogTrace({"<<<< ChangeFontForScreenObjs"});
}

void Hide(const std::vector<std::string>& prefixes) {
  cmn::LogTrace({">>>> DisableFX_ALL"});
  // Nothing notes what was visible before, so a second press brings nothing back.
  Walk("zv_level", [&](const std::string& object) {
    if (std::ranges::count(prefixes, GetObjectPrefix(object))) Set(object, {.visible = false});
  });
  cmn::LogTrace({"<<<< DisableFX_ALL"});
}

void ShowCount(const std::string& kind) {
  const std::string SHOWN = "txt_cheater_text_ho_count";
  Copy("txt_cheater_text", "_ho_count", "cheater");
  // A kind that was never counted shows as 0.
  Set(SHOWN, {.visible = true, .text = kind + " ws:all " + Root()["achievements"]["count"]["win_" + kind].Text("0")});
  Animate(SHOWN, Key::alp, {{0, 0}, {0.2, 1, EASE_SLOW_START}, {3, 1}, {4, 0}});
}

// Those of this chapter, and of the chapters that were played before it.
void TakeAll(const std::string& kind, void (*take)(std::string_view event)) {
  if (IsInMenu()) return;
  // The names are gathered first, because taking an item may change the table being walked.
  std::vector<std::string> events;
  for (auto& [event, record] : ProgressTable().Fields())
    if (event.starts_with(kind)) events.push_back(event);
  for (auto& event : events) take(event), CallEventHandler(event);
}

void GetCoin(std::string_view event) {
  // The number is what follows the last underscore: an event ending in "_07" gives 7.
  GetCollect2(std::atoi(std::string(event.substr(event.rfind('_') + 1)).c_str()));
}

// The order of the rows sets the numbers in the list and those RunTool accepts, so a row put in
// the middle shifts the ones after it. Names must differ, since the screen objects are named after
// them.
const struct Tool {
  std::string name, description;
  void (*run)();
  std::string Entry() const { return BUTTON + "_ostrel_" + name; }
} OstrelFuncs[] = {
    {"FPS_lower", "вкл/выкл жесточайшие тормоза)", FPS_lower},
    {"TimeWarp", "ускоритель времени", TimeWarp},
    {"ChangeFontForScreenObjs", "Меняет все тексты на экране на имя шрифта", ChangeFontForScreenObjs},
    {"DisableFX_ALL", "выключает visible всех fx,pfx,gfx.grm.gho,gmg,gzz",
     [] {
       Hide({"fx", "pfx", "gfx", "grm", "gho", "gmg", "gzz"});
     }},
    {"DisableFX_GFX_ONLY", "выключает visible gfx,grm,gho,gmg,gzz",
     [] {
       Hide({"gfx", "grm", "gho", "gmg", "gzz"});
     }},
    {"Show_count_ho_without_hint", "показать счетчик", [] { ShowCount("ho"); }},
    {"Show_count_mg_without_skip", "показать счетчик", [] { ShowCount("mg"); }},
    {"Get_all_collectibles", "взять все коллектиблсы", [] { TakeAll("get_collect_item_", GetCollectItem); }},
    {"Get_all_collectibles2", "взять все коллектиблсы2", [] { TakeAll("get_collect2_obj_", GetCoin); }},
    {"Get_all_morphings", "взять все морфинги", [] { TakeAll("get_collect_morph_item_", GetMorphItem); }},
};

// ---- Their list

void OstrelListAdd(const Tool& tool, int number) {
  std::string entry = tool.Entry(), label = "txt_" + entry, back = "spr_back_" + entry;
  // The scale is half a button's size, hence the doubling. At a height of 20 the first entry sits
  // at 20 and the third at 60.
  Size button{2 * Get(BUTTON).scale_x, 2 * Get(BUTTON).scale_y};
  Create(Kind::obj, entry, "obj_cheater_tools");
  Set(entry, {.pos_x = -button.w / 2,
              .pos_y = button.h * number,
              .visible = false,
              .input = false,
              .event_mdown = tool.run,
              .event_menter =
                  [label] {
                    SetCursor(CURSOR_HAND), Tint(label, {1, 0, 1});
                  },
              .event_mleave =
                  [label] {
                    SetCursor(CURSOR_DEFAULT), Tint(label, {1, 1, 1});
                  }});
  // The entry's position is its middle line, so the area begins half a height before it.
  SetArea(entry, {0, -button.h / 2, 350 * Get(BUTTON).scale_x, button.h});
  Create(Kind::txt, label, entry);
  Set(label, {.input = false, .res = FONT, .disprawtext = true, .align = 0, .fontsize = 15});
  Set(label, {.text = std::to_string(number) + ") " + tool.name + " >> " + tool.description});
  // Can be measured only once the text is set. The back is placed at half the width and scaled by
  // the same half, so it spans the text from its left end at 0.
  double half = DrawSize(label).w / 2;
  Create(Kind::spr, back, entry);
  Set(back, {.pos_x = half, .pos_z = -1, .scale_x = half, .scale_y = button.h / 2, .input = false, .res = BAR_PICTURE});
  Tint(back, {0, 0, 0});
}

void OstrelListShow() {
  for (auto& tool : OstrelFuncs) {
    bool shown = !Get(tool.Entry()).visible;
    Set(tool.Entry(), {.visible = shown, .input = shown});
  }
}

// ---- The overlay

void SoundHelperAdd(const std::string& name, int count) {
  double top = LINE_PITCH;
  // A section takes 20 for each line under its header, and 30 more. After Animations with 5 lines
  // the next header is at 20 + 100 + 30 = 150, and the one after that at 280.
  for (auto& [earlier, lines] : tools->sections) top += LINE_PITCH * double(lines.size() - 1) + SECTION_GAP;
  // This adds the new section to the map, so it has to follow the loop above: an empty section
  // there would make size() - 1 wrap around.
  auto& lines = tools->sections[name];
  for (int i = 0; i <= count; ++i) {
    std::string place = std::to_string(tools->sections.size()) + "_" + std::to_string(i);
    std::string line = lines.emplace_back("txt_cheater_soundhelper_" + name + "_" + place);
    Create(Kind::txt, line, "obj_cheater_soundhelper");
    Set(line, {.pos_y = top + LINE_PITCH * i, .input = false, .res = FONT});
    Set(line, {.text = i == 0 ? name : place, .disprawtext = true, .align = 0, .fontsize = 15, .outline = 1.5});
  }
}

void SoundHelperShow(const std::string& name, const std::string& text) {
  auto& lines = tools->sections[name];
  // Goes from the last line upwards, so each text is copied on before it is overwritten. It stops
  // short of the header, and with a single line under it nothing moves.
  for (size_t i = lines.size() - 1; i > 1; --i) Set(lines[i], {.text = Get(lines[i - 1]).text});
  Set(lines[1], {.text = text});
}

void SoundhelperInit() {
  SoundHelperAdd("Animations", 5);
  SoundHelperAdd("ActionsDone", 5);
  SoundHelperAdd("UsePlace", 1);
  // The event's name is copied into the handler, which runs long after this loop.
  for (auto& row : HintRows()) AddSubscriber(row.first, [event = row.first] { SoundHelperShow("ActionsDone", event); });
}

const Operation bbt_prg = Offer("BbtPrg", [](const Value& text) { SoundHelperShow("UsePlace", text.At(0).Text()); });
}  // namespace

void OstrelInit() {
  Set(BUTTON, {.event_mdown = OstrelListShow});
  CursorOver(BUTTON, CURSOR_HAND);
  SoundhelperInit();
  int number = 0;
  for (auto& tool : OstrelFuncs) OstrelListAdd(tool, ++number);
}

void RunTool(int number) {
  // Numbers count from 1, as in the list; others are ignored.
  if (number >= 1 && number <= std::ssize(OstrelFuncs)) OstrelFuncs[number - 1].run();
}
}  // namespace cheater
