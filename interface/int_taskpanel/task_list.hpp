// A list of what is still to be found, and how a find looks. The task panel of hidden-object scenes and the small panel
// of searches in zones and close-ups are both one of these. It tells when the last thing has faded away; the record
// and the win belong to levels/common/search/.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/platform.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/interface/widget.hpp"

std::string PicturePanel(std::string_view scene);  // the list that a scene has in pictures, in place of words

struct RowColour {
  double red, green, blue;
};

class TaskList : public Widget {
 public:
  // `search` is the scene, zone or item that holds the things: "ho_bookroom", "zz_net", "inv_bag".
  void Start(std::string search, std::vector<TaskRow> rows);
  void Stop();
  void Find(std::string_view task, const std::string& object, bool no_anim);
  void Mark(std::string_view task, bool marked);
  std::optional<HoHint> GetHoHint() const;
  void ShowHoHint() const;

 protected:
  // What the two lists differ in.
  struct Look {
    std::string panel;  // in the names of the rows' objects
    RowColour marked, completed;
    double outline = 0;
    std::string gone_sound{};   // when a find has faded away
    bool whole_groups = false;  // a hint wants every object of its group pressable, else it takes those that are
  };
  explicit TaskList(Look look) : look_(std::move(look)) {}
  void Init() override;
  void Destroy() override;
  virtual void Appear() = 0;
  virtual void Disappear() = 0;
  virtual std::string Scope() const;  // the zone, or the like, in which the hint must lie
  bool Shown() const { return !search_.empty(); }

 private:
  struct Row {
    TaskRow task;      // its count is what is still to be found
    std::string text;  // "tsk_bookroom_book"
  };
  const Row* OpenRow(std::string_view task) const;
  bool AllFound() const;
  void Draw(size_t index) const;
  void Paint(size_t index) const;
  void FadeAway(const std::string& object, size_t index);
  void Gone(const std::string& object, size_t index);
  std::string RowObject(std::string_view kind, size_t index) const;

  Look look_;
  std::string search_;
  std::vector<Row> rows_;
  std::vector<std::string> fading_;  // found things that are still to be seen
};
