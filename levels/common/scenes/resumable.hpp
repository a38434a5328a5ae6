// What puzzles and searches have in common: they are saved after every move, in the record of their event, and go on
// from there. A save comes from outside, so each field is declared with what may stand in it, and is tested before it
// is read:
//   SavedFields Fields() const override { return {{"turns", Value::List(4, 0), ListOf(4, Whole(0, 3))}}; }
#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/value.hpp"

using Fit = std::function<bool(const Value&)>;
Fit Flag();
Fit Whole(int least, int most);
Fit Between(double least, double most);
Fit ListOf(size_t size, Fit each);

struct SavedField {
  enum AtReset { anew, kept };  // a puzzle's stage is kept
  SavedField(std::string name, Value first, Fit fits, AtReset at_reset = anew)
      : name(std::move(name)), first(std::move(first)), fits(std::move(fits)), at_reset(at_reset) {}
  std::string name;
  Value first;
  Fit fits;
  AtReset at_reset;
};
using SavedFields = std::vector<SavedField>;

SavedField Flags(std::string name, size_t count);  // a list of them, all false at first
int CountTrue(const Value& flags);

// Which piece lies where, in a list or in rows: any order of those that lie there at first.
SavedField Arrangement(std::string name, Value first);
std::vector<int> NumbersIn(const Value& saved);  // row after row
Value AsList(std::span<const int> numbers);
Value InRows(std::span<const int> numbers, size_t columns);

class Resumable {
 public:
  virtual ~Resumable() = default;
  const std::string& ShortName() const { return short_name_; }  // "bag_mg", "darkgrotto_scr"
  std::string Event() const { return "win_" + short_name_; }
  bool IsRunning() const;  // begun and not yet won
  bool IsWon() const;

 protected:
  virtual void BindPieces() {}             // once a level, before anything is loaded: what presses and drags do
  virtual SavedFields Fields() const = 0;  // asked at every beginning, which may be dealt anew
  virtual bool FitsTogether() const { return true; }  // for what no field can tell alone: two stones on one point

  const Value& Saved(std::string_view field) const;
  void Save(std::string_view field, Value value);
  void Save(std::string_view list, size_t index, Value entry);

  // For the bases.
  void SetShortName(std::string name) { short_name_ = std::move(name); }
  Value& Record() const;
  bool CanGoOn();  // it was begun, and what was saved fits
  void SaveFirstState();
  void SaveResetState();

 private:
  std::string short_name_;
  SavedFields fields_;
};
