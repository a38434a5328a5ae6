// Reading and writing the free value tree.
#include "platform/data/value.hpp"

#include <cmath>
#include <cstdio>

namespace {
const Value ABSENT;
}

bool Value::Bool(bool fallback) const {
  if (auto* b = std::get_if<bool>(&data_)) return *b;
  if (auto* n = std::get_if<double>(&data_)) return *n != 0;
  return fallback;
}

double Value::Number(double fallback) const {
  if (auto* n = std::get_if<double>(&data_)) return *n;
  if (auto* b = std::get_if<bool>(&data_)) return *b;
  return fallback;
}

int Value::Int(int fallback) const {
  double n = Number(fallback);
  return std::abs(n) < 2e9 ? static_cast<int>(n) : fallback;
}

std::string Value::Text(std::string_view fallback) const {
  if (auto* t = std::get_if<std::string>(&data_)) return *t;
  if (auto* n = std::get_if<double>(&data_)) return NumberText(*n);
  return std::string(fallback);
}

std::string_view Value::TextView() const {
  auto* t = std::get_if<std::string>(&data_);
  return t ? std::string_view(*t) : std::string_view();
}

const Value& Value::operator[](std::string_view field) const {
  auto& fields = Fields();
  auto found = fields.find(field);
  return found == fields.end() ? ABSENT : found->second;
}

Value& Value::operator[](std::string_view field) {
  if (!IsRecord()) data_ = Record();
  auto& fields = std::get<Record>(data_);
  auto found = fields.find(field);
  return found != fields.end() ? found->second : fields[std::string(field)];
}

void Value::Erase(std::string_view field) {
  if (!IsRecord()) return;
  auto& fields = std::get<Record>(data_);
  if (auto found = fields.find(field); found != fields.end()) fields.erase(found);
}

const Value::Record& Value::Fields() const {
  static const Record EMPTY;
  auto* fields = std::get_if<Record>(&data_);
  return fields ? *fields : EMPTY;
}

const Value& Value::At(size_t index) const { return index < Items().size() ? Items()[index] : ABSENT; }

const Value::List& Value::Items() const {
  static const List EMPTY;
  auto* items = std::get_if<List>(&data_);
  return items ? *items : EMPTY;
}

Value::List& Value::ItemsToChange() {
  if (!IsList()) data_ = List();
  return std::get<List>(data_);
}

std::string NumberText(double number) {
  char text[32];
  bool whole = number == std::floor(number) && std::abs(number) < 1e15;
  std::snprintf(text, sizeof text, whole ? "%.0f" : "%.10g", number == 0 ? 0.0 : number);
  return text;
}
