// What all hidden-object scenes do.
#include "levels/common/search/search_scene.hpp"

#include <utility>

#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rooms/drop.hpp"
#include "levels/common/scenes/twin.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
// Ties a search to a scene on screen: Init reads the table, opening resumes the search and closing
// pauses it. The words or pictures of the list follow the table's choice. Collected things fly to
// the inventory as separate objects made here, and carried ones are tried on their place when
// dropped. Complete records the win, and Leave runs the event's handler and returns to the room; a
// replay stays out of the story's record.
std::string MakeFlier(Kind kind, const std::string& thing, const std::string& holder) {
  std::string flier = thing + "_fly";
  Create(kind, flier, holder);
  Point from = PositionIn(thing, holder);
  Set(flier, {.pos_x = from.x, .pos_y = from.y, .input = false});
  for (std::string effect : {"smoke", "flash"}) {
    std::string emitter = "fx_" + GetObjectName(thing) + "_" + effect;
    Create(Kind::pfx, emitter, flier);
    Set(emitter, {.res = "assets/levels/common/fx/inv/fx_" + effect});
  }
  return flier;
}

// Waits for the end of the flight before deleting, since the flier has to exist while it is
// carried.
Act Land(std::string flier, std::string place) {
  Until landing([&](Callback end) { Carry(Transport::scene_to_inventory, flier, place, {}, std::move(end)); });
  co_await landing;
  Delete(flier);
}
}  // namespace

void SearchScene::Init() {
  table_ = Table();
  Place& view = InitView("ho_mus", table_.ambience, table_.rows);
  // The things are looked up under the story's name, because a twin uses the story's scene file
  // and its object names.
  InitSearch(Name(), table_.tasks, "spr_" + StoryName(view.Name()) + "_");
  // A replay ends here, so it brings no reward, no hint and no change to the story's rooms.
  if (IsReplay()) return;

  LeadHintThrough(table_.room);
  AddSubscriber(Event(), IfDone(Event(), {Erase("gho_" + table_.room + "_" + view.Name())}), "rm_" + table_.room);
  if (!table_.reward.empty()) view.Follow(Event(), {.everywhere = {Give(table_.reward, view.Object("spr", "win"))}});
  view.Follow(Event(), {.everywhere = table_.everywhere});
}

void SearchScene::PreOpen() {
  SetEventDone("opn_" + ShortName());
  // The list comes up before the scene's own PreOpen, so its hook can already count on a resumed
  // search.
  Resume();
  PlayScene::PreOpen();
}

void SearchScene::PreClose() {
  PlayScene::PreClose();  // its hook may still make a find
  Pause();
}

void SearchScene::Close() {
  PlayScene::Close();
  // With Pictures::none the words were not replaced or joined by pictures, so there is nothing to
  // put back.
  if (table_.pictures == Pictures::none) return;
  TaskPanelShowTextPanel(ShortName());
  TaskPanelShowTitle();
}

// ---- The list

void SearchScene::ShowList(std::vector<TaskRow> rows) {
  TaskPanelShow(std::move(rows));
  if (table_.pictures == Pictures::instead) TaskPanelHideTextPanel(ShortName());
  if (table_.pictures == Pictures::beside) TaskPanelAddPictures(ShortName());
}

void SearchScene::ShowPictures() {
  table_.pictures = Pictures::instead;
  // A list that is already up changes at once; otherwise ShowList reads the new setting when it
  // comes.
  if (IsListed()) TaskPanelHideTextPanel(ShortName());
}

Act FlySparks(std::string thing, std::string place, std::string holder) {
  // This flier gets no picture of its own; what is seen are the two emitters hung on it.
  std::string sparks = MakeFlier(Kind::obj, thing, holder);
  co_await Land(sparks, place);
}

Act ItemFlyAnim(std::string thing, std::string place, std::string picture) {
  std::string flier = MakeFlier(Kind::spr, thing, "int_top");
  Set(flier, {.pos_z = 1000, .res = picture});
  // The thing is still there while it shrinks, so its input is taken away to keep it from being
  // pressed again.
  Set(thing, {.input = false});
  Animate(thing, Key::scale_xy, {{0.3, 0}});
  // In the same 0.3 seconds the thing shrinks to nothing and the picture grows from 0 to 1; the
  // flight begins after that.
  co_await Moved(flier, Key::scale_xy, At{0, 0}, At{0.3, 1});
  co_await Land(flier, place);
}

void SearchScene::HideList() { TaskPanelHide(); }
void SearchScene::Unmark(std::string_view task) { TaskPanelTaskUnmark(ShortName(), task); }
void SearchScene::Strike(const Find& find, bool no_anim) {
  TaskPanelTaskComplete(ShortName(), find.task, find.object, no_anim);
}

void SearchScene::Carried(const std::string& object, std::function<void(bool)> held) {
  CursorOver(object, CURSOR_GET);
  Set(object, {.drag = true, .event_startdrag = [held] { held(true); }, .event_dragdrop = [held] { held(false); }});
}

void SearchScene::Carried(const std::string& object, const std::string& place, std::function<void()> arrived,
                          std::function<void(bool)> held) {
  // Without a callback of its own the thing just grows while held. It is captured by name, as the
  // handler runs long after this call.
  if (!held) held = [object](bool in_hand) { ShowHeld(object, in_hand); };
  Carried(object, [=, this](bool in_hand) {
    held(in_hand);
    if (in_hand) return PlayAudio("sfx", "get");
    // A place inside the zone that is open now is tried there, any other in the room.
    bool in_open_zone = IsBelow(place, GetCurrentSubRoom());
    // `arrived` runs only if the object was accepted; otherwise the view is asked to open the way
    // to the place.
    if (ApplyObj(object, place, in_open_zone ? Where::in_zone : Where::in_room)) arrived();
    else view_->OpenWayTo(place, object);
  });
}

void SearchScene::ShowHeld(const std::string& object, bool in_hand) {
  // Dropping sets the scale to 1, not to an earlier value, so a thing with another scale needs its
  // own `held`.
  double size = in_hand ? 1.2 : 1;
  Set(object, {.scale_x = size, .scale_y = size});
}

// ---- The end

// A game that is closed before the prize is taken goes on in the room, with the prize in the bar.
void SearchScene::Complete() {
  HoComplete();
  // A twin's win is counted and stored apart, and the story's current room stays as it was.
  if (IsReplay()) return CountTwinWin();
  ProgressCommon()["currentroom"] = "rm_" + table_.room;
  PassingHoWin(Name());
}

void SearchScene::DialogHo_Show() {
  // Pausing takes down the list and lifts the lock, whether the message or the key led here.
  Pause();
  if (IsReplay()) return void(LeaveTwin());
  if (!PlayHoVideo()) DialogHoShow(Name());
}

void SearchScene::Leave() {
  // Open zones are closed first, then the event's handler runs while the scene is still there, and
  // the room changes last.
  CloseSubRoomAll();
  CallEventHandler(Event(), Name());
  GotoRoom("rm_" + table_.room);
}

void SearchScene::WinByKey(int key) {
  // The list must be up, because Pause lifts the lock set by Win only for a listed search.
  if (key != KEY_SPACE || !IsListed() || IsWon()) return;
  Win();
  // No last thing fades away here, so the dialog is called directly instead of waiting for its
  // message.
  DialogHo_Show();
}
