// Whatever the scene files of a level name exists: texts, labels, pictures, clips, subtitles, sounds.
#include "platform/scene/missing.hpp"
#include "platform/screen/picture.hpp"
#include "platform/time/clip_file.hpp"
#include "shared/names.hpp"
#include "tests/player.hpp"

namespace {
void NoteIfUndrawn(const std::string& res) {
  if (!res.empty() && FindPicture(res)->missing) NoteMissing("picture", res);
}

// Frames that the code fills before it shows them.
bool IsFrame(const std::string& name) {
  return name.starts_with("spr_int_") &&
         (name.ends_with("_icon") || name.find("_picture") != name.npos || name == "spr_int_dialog_hint");
}

void LookUp(Object& object, std::vector<std::string>& gates, std::vector<std::string>& remarks) {
  auto& p = object.properties;
  NoteIfUnwritten(p.text);
  if ((object.kind == Kind::spr || object.kind == Kind::grd) && !IsFrame(object.name)) NoteIfUndrawn(p.res);
  if (object.kind == Kind::anim || object.kind == Kind::vid) {
    if (!ClipsOf(object).Named(p.animfunc)) NoteMissing("clip", object.name + "/" + p.animfunc);
    for (auto& clip : ClipsOf(object).clips) {
      for (auto& track : clip.tracks) NoteIfUndrawn(track.res);
      for (auto& line : clip.subtitles) NoteIfUnwritten(line.id);
    }
  }
  std::string prefix = GetObjectPrefix(object.name);
  if ((prefix == "inv" && p.event_mdown) || prefix == "bbt") NoteIfUnwritten(object.name);
  if (prefix == "bbt" && p.event_mdown) remarks.push_back(object.name);
  if (p.event_menter && (prefix == "grm" || prefix == "gzz" || prefix == "gho" || prefix == "gmg"))
    gates.push_back(object.name);
  for (Object* child : object.children) LookUp(*child, gates, remarks);
}

bool IsOnTheMap(const std::string& opening) {
  for (int screen = 1; screen <= int(std::size(CHAPTERS)); ++screen)
    if (Exists("obj_map_screen_" + std::to_string(screen) + "_" + GetObjectName(opening) + "_marker")) return true;
  return false;
}

class SceneFiles : public Game, public testing::WithParamInterface<std::string> {};

TEST_P(SceneFiles, NameOnlyWhatExists) {
  Start(GetParam() == "menu" ? "" : GetParam());
  std::vector<std::string> gates, remarks;
  ForEachRoot([&](Object& root) { LookUp(root, gates, remarks); });
  for (auto& remark : remarks) Get(remark).event_mdown({remark});
  for (auto& gate : gates) {
    if (Exists(gate)) Get(gate).event_menter({gate});
    LetTimePass(3);  // its label comes and goes
  }
  for (auto& row : GetChapter().progress)
    if (row.event.starts_with("opn_") && FindModule("rm_" + GetObjectName(row.event)) && !IsOnTheMap(row.event))
      NoteMissing("place on the map", row.event);
  EXPECT_EQ(Command("missing"), "ok");
}

INSTANTIATE_TEST_SUITE_P(Menu, SceneFiles, testing::Values("menu"));
INSTANTIATE_TEST_SUITE_P(Chapters, SceneFiles, testing::ValuesIn(AllChapters()),
                         [](auto& level) { return level.param; });
}  // namespace
