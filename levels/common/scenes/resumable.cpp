// Reads, tests and writes the fields of a puzzle or search.
#include "levels/common/scenes/resumable.hpp"

#include <algorithm>
#include <cmath>

#include "platform/data/log.hpp"
#include "shared/progress.hpp"

Fit Flag() {
  return [](const Value& value) { return value.IsBool(); };
}

Fit Between(double least, double most) {
  return [=](const Value& value) { return value.IsNumber() && value.Number() >= least && value.Number() <= most; };
}

Fit Whole(int least, int most) {
  return [between = Between(least, most)](const Value& value) {
    return between(value) && value.Number() == std::floor(value.Number());
  };
}

Fit ListOf(size_t size, Fit each) {
  return [=](const Value& value) {
    return value.IsList() && value.Size() == size && std::ranges::all_of(value.Items(), each);
  };
}

SavedField Flags(std::string name, size_t count) {
  return {std::move(name), Value::List(count, false), ListOf(count, Flag())};
}

int CountTrue(const Value& flags) { return static_cast<int>(std::ranges::count(flags.Items(), Value(true))); }

SavedField Arrangement(std::string name, Value first) {
  std::vector<int> pieces = NumbersIn(first);
  Fit piece = Whole(std::ranges::min(pieces), std::ranges::max(pieces));
  Fit shape = ListOf(first.Size(), first.At(0).IsList() ? ListOf(first.At(0).Size(), piece) : piece);
  auto fits = [=](const Value& saved) { return shape(saved) && std::ranges::is_permutation(NumbersIn(saved), pieces); };
  return {std::move(name), std::move(first), fits};
}

std::vector<int> NumbersIn(const Value& saved) {
  if (!saved.IsList()) return {saved.Int()};
  std::vector<int> numbers;
  for (auto& entry : saved.Items()) std::ranges::copy(NumbersIn(entry), std::back_inserter(numbers));
  return numbers;
}

Value AsList(std::span<const int> numbers) { return Value::List(numbers.begin(), numbers.end()); }

Value InRows(std::span<const int> numbers, size_t columns) {
  Value::List rows;
  for (size_t first = 0; first < numbers.size(); first += columns)
    rows.push_back(AsList(numbers.subspan(first, columns)));
  return rows;
}

bool Resumable::IsRunning() const { return IsEventStart(Event()) && !IsWon(); }
bool Resumable::IsWon() const { return IsEventDone(Event()); }
Value& Resumable::Record() const { return EventRecord(Event()); }
const Value& Resumable::Saved(std::string_view field) const { return std::as_const(Record())[field]; }

void Resumable::Save(std::string_view field, Value value) {
  if (!std::ranges::count(fields_, field, &SavedField::name))
    StopWithFault(Event() + " saves '" + std::string(field) + "'; declare it in Fields()");
  Record()[field] = std::move(value);
}

void Resumable::Save(std::string_view list, size_t index, Value entry) {
  Value::List entries = Saved(list).Items();
  if (index >= entries.size()) return Log(Event() + ": '" + std::string(list) + "' has no such entry");
  entries[index] = std::move(entry);
  Save(list, std::move(entries));
}

bool Resumable::CanGoOn() {
  fields_ = Fields();
  auto fits = [&](const SavedField& field) { return field.fits(Saved(field.name)); };
  return IsEventStart(Event()) && std::ranges::all_of(fields_, fits) && FitsTogether();
}

void Resumable::SaveFirstState() {
  fields_ = Fields();
  for (auto& field : fields_) {
    if (!field.fits(field.first)) StopWithFault(Event() + ": the first value of '" + field.name + "' doesn't fit");
    Save(field.name, field.first);
  }
}

void Resumable::SaveResetState() {
  for (auto& field : Fields())
    if (field.at_reset == SavedField::anew) Save(field.name, field.first);
}
