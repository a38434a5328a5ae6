// Operations by name, and the texts that call them.
#include "platform/scene/handler.hpp"

#include <cctype>
#include <cstdlib>
#include <map>

#include "platform/data/log.hpp"
#include "platform/data/spelling.hpp"

namespace {
using Function = std::function<void(const Operation::Arguments&)>;

std::map<std::string, Function, std::less<>>& Operations() {
  static std::map<std::string, Function, std::less<>> operations;
  return operations;
}
std::map<std::string, Value, std::less<>>& Constants() {
  static std::map<std::string, Value, std::less<>> constants;
  return constants;
}

template <class Map>
std::string_view Nearest(std::string_view wrong, const Map& known) {
  std::vector<std::string_view> names;
  for (auto& [name, unused] : known) names.push_back(name);
  return NearestName(wrong, names);
}

// Reads calls such as Name('text', 5, true, nil, CURSOR_HAND, {1, 2}); the first fault ends it.
class Reader {
 public:
  Reader(std::string_view text, std::string& fault) : rest_(text), fault_(fault) {}

  std::vector<std::function<void()>> Calls() {
    std::vector<std::function<void()>> calls;
    while (fault_.empty() && !AtEnd()) {
      if (auto call = Call()) calls.push_back(std::move(call));
      if (!Take(';') && !AtEnd()) Fail("a ';' is missing between two calls");
    }
    return calls;
  }

 private:
  std::function<void()> Call() {
    auto name = Word();
    auto found = Operations().find(name);
    if (found == Operations().end()) {
      Fail("there is no operation '" + std::string(name) + "'; the nearest is '" +
           std::string(Nearest(name, Operations())) + "'");
      return {};
    }
    Operation::Arguments arguments;
    if (Take('(')) arguments = List(')');
    return [function = found->second, arguments] { function(arguments); };
  }

  std::vector<Value> List(char end) {
    std::vector<Value> values;
    while (fault_.empty() && !Take(end)) {
      values.push_back(Argument());
      if (!Take(',') && (rest_.empty() || rest_.front() != end))
        Fail("a ',' or '" + std::string(1, end) + "' is missing");
    }
    return values;
  }

  Value Argument() {
    if (Take('{')) return List('}');
    if (Take('\'')) {
      size_t end = rest_.find('\'');
      if (end == std::string_view::npos) return Fail("a text has no end"), Value();
      std::string text(rest_.substr(0, end));
      rest_.remove_prefix(end + 1);
      return text;
    }
    std::string word(Word());
    if (word == "true") return true;
    if (word == "false") return false;
    if (word == "nil") return {};
    char* end = nullptr;
    double number = std::strtod(word.c_str(), &end);
    if (!word.empty() && !*end) return number;
    if (auto found = Constants().find(word); found != Constants().end()) return found->second;
    return Fail("'" + word + "' is neither a text in single quotes, a number nor a constant"), Value();
  }

  std::string_view Word() {
    SkipBlanks();
    size_t n = 0;
    auto belongs = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '.' || c == '-' || c == '+'; };
    while (n < rest_.size() && belongs(rest_[n])) ++n;
    auto word = rest_.substr(0, n);
    rest_.remove_prefix(n);
    return word;
  }
  bool Take(char c) {
    SkipBlanks();
    if (rest_.empty() || rest_.front() != c) return false;
    rest_.remove_prefix(1);
    return SkipBlanks(), true;
  }
  bool AtEnd() { return SkipBlanks(), rest_.empty(); }
  void SkipBlanks() {
    while (!rest_.empty() && std::isspace(static_cast<unsigned char>(rest_.front()))) rest_.remove_prefix(1);
  }
  void Fail(std::string what) {
    if (fault_.empty()) fault_ = std::move(what);
  }

  std::string_view rest_;
  std::string& fault_;
};
}  // namespace

// Many objects have the same few texts, and each is read once.
Handler CompileHandler(std::string_view text, std::string& fault) {
  static std::map<std::string, std::vector<std::function<void()>>, std::less<>> read;
  if (text.empty()) return {};
  auto known = read.find(text);
  if (known == read.end()) {
    if (text.front() != '*') fault = "a handler text begins with '*'";
    auto calls = Reader(text.substr(1), fault).Calls();
    if (!fault.empty()) return {};
    known = read.emplace(text, std::move(calls)).first;
  }
  return Handler([calls = &known->second] {
    for (auto& call : *calls) call();
  });
}

Handler::Handler(std::string_view text) {
  std::string fault;
  *this = CompileHandler(text, fault);
  if (!fault.empty()) Log("handler '" + std::string(text) + "': " + fault);
}

void Operation::Register(std::string_view name, Function function) {
  Operations()[std::string(name)] = std::move(function);
}

void Operation::DefineConstant(std::string_view name, Value value) {
  Constants()[std::string(name)] = std::move(value);
}
