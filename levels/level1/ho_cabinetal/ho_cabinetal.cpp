// The cabinet: each of three socket pieces frees four things, and the twelve rays that they give make the ruler's sign.
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a search whose things are locked in groups of four until the matching socket piece is
// carried onto its outline. Fit saves the plate as opened and frees its things, Found marks
// finished groups and sends sparks to the list, and the twelfth find goes on to Assemble, which
// reports the sign. Restore rebuilds the room from the saved finds and flags, and the Open hook
// takes up an assembly that was cut short.
constexpr int PLATES = 3, PER_PLATE = 4, THINGS = PLATES * PER_PLATE;

const std::string SOCKETS = "obj_cabinetal_sockets", SIGN = "spr_cabinetal_rulersign",
                  WHOLE = "spr_cabinetal_taskpanel_big", ASSEMBLY = "anm_cabinetal_taskpanel_amulet";
std::string TaskName(int n) { return "task_" + std::to_string(n + 1); }
std::string Thing(const std::string& task) { return "spr_cabinetal_" + task; }
std::string Piece(const std::string& task) { return "spr_cabinetal_taskpanel_" + task; }
std::string Sparks(const std::string& task) { return Thing(task) + "_fly"; }
std::string Socket(int i) { return "spr_cabinetal_socket" + std::to_string(i + 1); }
std::string Outline(int i) { return "spr_cabinetal_taskpanel_ghost" + std::to_string(i + 1); }
std::string Plate(int i) { return "spr_cabinetal_taskpanel_plate" + std::to_string(i + 1); }
std::string HintPlace(int i) { return "obj_cabinetal_taskpanel_hint" + std::to_string(i + 1); }
std::string Part(int i) { return "obj_cabinetal_taskpanel_taskpart" + std::to_string(i + 1); }

// Sparks fly from a thing to its piece of the picture.
Act SendSparks(std::string task) {
  co_await FlySparks(Thing(task), Piece(task), "int_top");
  co_await Fade(Piece(task), 0, 1, 0.3);
}

// Nothing follows the player into the corridor.
void ClearTopLayer() {
  for (int n = 0; n < THINGS; ++n)
    if (Exists(Sparks(TaskName(n)))) Set(Sparks(TaskName(n)), {.visible = false});
  // A piece still in hand hangs on int_top and not in the room, so it goes back under SOCKETS
  // before the room closes. A used socket has been deleted by FreeThings, hence the check.
  for (int i = 0; i < PLATES; ++i)
    if (Exists(Socket(i))) Attach(Socket(i), SOCKETS);
}

class Cabinet : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "rulersign", .pressed = false}};
    // Integer division pairs things with sockets: n from 0 to 3 gives the first, 4 to 7 the
    // second, 8 to 11 the third. So task_6, with n = 5, hints at socket 2.
    for (int n = 0; n < THINGS; ++n)
      tasks.push_back({.name = TaskName(n), .hint = {{Socket(n / PER_PLATE), HintPlace(n / PER_PLATE)}}});
    return {.room = "corridor",
            .reward = "rulersign",
            .ambience = {"corridor_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.Open = [this] { GoOnAssembling(); }, .PreClose = ClearTopLayer}}};
  }

  SavedFields Fields() const override {
    return {Flags("used_obj", PLATES), Flags("opened", PLATES), Flags("part_done", PLATES)};
  }

  void BindPieces() override {
    for (int i = 0; i < PLATES; ++i) {
      Carried(
          Socket(i), Outline(i), [this, i] { Fit(i); },
          [i](bool in_hand) {
            Attach(Socket(i), in_hand ? "int_top" : SOCKETS);  // over the list
            ShowHeld(Socket(i), in_hand);
          });
    }
  }

  void Restore() override {
    for (int n = 0; n < THINGS; ++n)
      if (IsFound(TaskName(n))) Set(Piece(TaskName(n)), {.alp = 1});
    for (int i = 0; i < PLATES; ++i)
      if (Saved("opened").At(i).Bool()) FreeThings(i);
  }

  // Runs after Fit and again from Restore, so things already found must be skipped. Plate 2 covers
  // n from 8 to 11, which are task_9 to task_12.
  void FreeThings(int plate) {
    Delete({Socket(plate), HintPlace(plate), Plate(plate)});
    for (int n = plate * PER_PLATE; n < (plate + 1) * PER_PLATE; ++n)
      if (!IsFound(TaskName(n))) Set(Thing(TaskName(n)), {.input = true});
  }

  Act Fit(int i) {
    Locked input;
    Set(Socket(i), {.visible = false, .input = false});
    Animate(Outline(i), Key::alp, {{0, 0}, {0.4, 1}});
    PlayAudio("sfx", "insert_slide");
    PlayAudio("sfx", "hide_sfx");
    // The slide starts from wherever the plate stands: it rests until 0.4, while the outline fades
    // in, and then moves by 200.
    double y = Get(Plate(i)).pos_y;
    co_await Moved(Plate(i), Key::pos_y, At{0, y}, At{0.4, y}, At{1, y + 200});
    // The flags are set only after the slide. A game left during it comes back with the plate
    // closed and the socket still to be carried.
    Save("used_obj", i, true);
    Save("opened", i, true);
    FreeThings(i);
  }

  void Found(const Find& find) override {
    for (int i = 0; i < PLATES; ++i) {
      bool done = true;
      for (int n = 0; n < PER_PLATE; ++n) done = done && IsFound(TaskName(i * PER_PLATE + n));
      if (done) Save("part_done", i, true);
    }
    // A count above THINGS meets neither test, so no find past the twelfth sends sparks or starts
    // the assembly again.
    if (FindsMade() < THINGS) SendSparks(find.task);
    if (FindsMade() == THINGS) SendLastSparks(find.task);
  }

  // Only the twelfth find's own sparks lead here, so two that land together can't start it twice.
  Act SendLastSparks(std::string task) {
    Locked input;
    co_await SendSparks(task);
    co_await Assemble();
  }

  // The game was left between the twelfth find and the sign.
  void GoOnAssembling() {
    if (FindsMade() == THINGS) Assemble();
  }

  Act Assemble() {
    Locked input;
    co_await Wait(0.3);
    // The separate parts vanish in the same step in which the whole picture appears, so the list
    // never shows both or neither.
    for (int i = 0; i < PLATES; ++i) Set(Part(i), {.alp = 0});
    Set(WHOLE, {.alp = 1});
    Set(ASSEMBLY, {.visible = true});
    PlayAudio("sfx", "integrate");
    co_await Clip(ASSEMBLY, "DoAnim");
    Set(ASSEMBLY, {.visible = false});
    Set(WHOLE, {.alp = 0});
    Set(SIGN, {.alp = 1});
    co_await Moved(SIGN, Key::scale_xy, At{0, 1}, At{0.27, 0.4});
    // Reported last on purpose: until then the count stays at twelve, and GoOnAssembling can play
    // the assembly from its start after a load.
    HoTaskFind("rulersign");
  }
};

const ModuleClass<Cabinet> cabinet("levels/level1/ho_cabinetal/ho_cabinetal");
}  // namespace
