// A free tree of truth values, numbers, texts, lists and records: saved games, message parameters, handler arguments.
#pragma once
#include <concepts>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

template <class T>
concept Arithmetic = std::is_arithmetic_v<T>;

class Value {
 public:
  using List = std::vector<Value>;
  using Record = std::map<std::string, Value, std::less<>>;

  Value() = default;  // absent, which is not false, 0 or ""
  template <Arithmetic T>
  Value(T number) : data_(static_cast<std::conditional_t<std::same_as<T, bool>, bool, double>>(number)) {}
  Value(const char* text) : data_(std::string(text)) {}
  Value(std::string_view text) : data_(std::string(text)) {}
  Value(std::string text) : data_(std::move(text)) {}
  Value(List list) : data_(std::move(list)) {}
  Value(Record record) : data_(std::move(record)) {}
  Value(std::initializer_list<Record::value_type> fields) : data_(Record(fields)) {}

  bool Absent() const { return std::holds_alternative<std::monostate>(data_); }
  bool IsBool() const { return std::holds_alternative<bool>(data_); }
  bool IsNumber() const { return std::holds_alternative<double>(data_); }
  bool IsText() const { return std::holds_alternative<std::string>(data_); }
  bool IsList() const { return std::holds_alternative<List>(data_); }
  bool IsRecord() const { return std::holds_alternative<Record>(data_); }

  // Reading never fails: what is absent or of another kind gives the fallback.
  bool Bool(bool fallback = false) const;  // a number counts as true unless it is 0
  double Number(double fallback = 0) const;
  int Int(int fallback = 0) const;
  std::string Text(std::string_view fallback = "") const;
  std::string_view TextView() const;  // of a text, valid as long as it stands

  // Fields of a record. Reading a missing one gives absent; writing makes records on the way.
  const Value& operator[](std::string_view field) const;
  Value& operator[](std::string_view field);
  bool Has(std::string_view field) const { return !(*this)[field].Absent(); }
  void Erase(std::string_view field);
  const Record& Fields() const;  // empty for everything but a record

  // Entries of a list, from 0.
  const Value& At(size_t index) const;
  const List& Items() const;  // empty for everything but a list
  List& ItemsToChange();      // becomes a list if it was none
  size_t Size() const { return IsList() ? Items().size() : Fields().size(); }
  void Push(Value value) { ItemsToChange().push_back(std::move(value)); }

  bool operator==(const Value&) const = default;

 private:
  std::variant<std::monostate, bool, double, std::string, List, Record> data_;
};

std::string NumberText(double number);  // without a fraction when whole
