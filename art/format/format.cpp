// Lays out drawings, for format.sh:  format [--check] FILE.svg ...
// A thing a line, its attributes in one order, what is long wrapped. The order of things stays, and so does the
// picture.
#include <algorithm>
#include <fstream>
#include <iostream>
#include <pugixml.hpp>
#include <sstream>
#include <string>
#include <vector>

using std::string;

namespace {
constexpr size_t WIDTH = 120;
// What it is, where it is, how it is made. What isn't named here follows as it was written; outlines come last.
const std::vector<string> FIRST{
    "xmlns",  "xmlns:xi", "id",   "class", "href",   "baked",   "with",  "at",    "to",    "transform", "step",
    "repeat", "scatter",  "vary", "turn",  "tilt",   "roll",    "scale", "x",     "y",     "cx",        "cy",
    "r",      "rx",       "ry",   "width", "height", "viewBox", "size",  "depth", "sides", "fill",      "color"};
const std::vector<string> LAST{"values", "tableValues", "points", "d"};

size_t Rank(const string& attribute) {
  auto place = [&](auto& list) { return size_t(std::ranges::find(list, attribute) - list.begin()); };
  size_t first = place(FIRST), last = place(LAST);
  return first < FIRST.size() ? first : last < LAST.size() ? FIRST.size() + 1 + last : FIRST.size();
}

bool IsCommand(char c) { return string("MLHVCSQTAZmlhvcsqtaz").find(c) != string::npos; }

// Line breaks in a value are spaces, and in an outline none is needed beside a letter.
string Written(const string& value, bool outline) {
  string text;
  for (char c : value) {
    bool spare = text.empty() || text.back() == ' ' || (outline && IsCommand(text.back()));
    if (c == ' ' && spare) continue;
    if (outline && IsCommand(c) && !text.empty() && text.back() == ' ') text.pop_back();
    text += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '"' ? "&quot;" : string(1, c);
  }
  while (text.ends_with(' ')) text.pop_back();
  return text;
}

// Each is a piece that may begin a new line.
std::vector<string> Attributes(const pugi::xml_node& node) {
  std::vector<pugi::xml_attribute> all(node.attributes_begin(), node.attributes_end());
  std::ranges::stable_sort(all, {}, [](auto& attribute) { return Rank(attribute.name()); });
  std::vector<string> pieces;
  for (auto& attribute : all) {
    string name = attribute.name();
    pieces.push_back(name + "=\"" + Written(attribute.value(), name == "d") + '"');
  }
  return pieces;
}

// Where a long value may be parted: at its last space, or before a command of its outline, that still fits.
size_t Parting(const string& value, size_t room, bool outline) {
  for (size_t at = std::min(room, value.size() - 1); at > 3; --at)
    if (value[at] == ' ' || (outline && IsCommand(value[at]))) return at;
  return string::npos;
}

class Layout {
 public:
  string Of(const pugi::xml_document& drawing) {
    for (auto& node : drawing.children()) Add(node, 0);
    return text_;
  }

 private:
  static bool IsSpace(const pugi::xml_node& node) {
    return node.type() == pugi::node_pcdata && string(node.value()).find_first_not_of(" \t\r\n") == string::npos;
  }

  static bool HasWords(const pugi::xml_node& node) {
    return std::ranges::any_of(node.children(),
                               [](auto& child) { return child.type() == pugi::node_pcdata && !IsSpace(child); });
  }

  static string OneLine(const pugi::xml_node& node) {
    if (node.type() != pugi::node_element) return IsSpace(node) ? "" : Verbatim(node);
    string line = '<' + string(node.name());
    for (auto& attribute : Attributes(node)) line += ' ' + attribute;
    if (!node.first_child()) return line + "/>";
    line += '>';
    for (auto& child : node.children()) line += OneLine(child);
    return line + "</" + node.name() + '>';
  }

  static string Verbatim(const pugi::xml_node& node) {
    std::ostringstream text;
    node.print(text, "", pugi::format_raw);
    return text.str();
  }

  // A gradient or a filter's table is one thing; so is a group around a single one.
  static bool IsOneThing(const pugi::xml_node& node) {
    string name = node.name();
    auto things = std::ranges::count_if(node.children(), [](auto& child) { return !IsSpace(child); });
    return things < 2 || name.ends_with("Gradient") || name == "feComponentTransfer" || name == "feMerge";
  }

  void Add(const pugi::xml_node& node, size_t depth) {
    if (IsSpace(node)) {
      string space = node.value();
      if (std::ranges::count(space, '\n') > 1 && node.next_sibling()) text_ += '\n';  // a paragraph ends
      return;
    }
    string indent(depth, ' ');
    if (node.type() != pugi::node_element || HasWords(node)) {  // they stay as they are
      string words = node.type() == pugi::node_element ? OneLine(node) : Verbatim(node);
      while (indent.size() + words.size() > WIDTH && node.type() == pugi::node_comment &&
             words.find('\n') == string::npos) {
        size_t end = words.rfind(' ', WIDTH - indent.size());
        text_ += indent + words.substr(0, end) + '\n';
        words = "    " + words.substr(end);
      }
      text_ += indent + words + '\n';
      return;
    }
    string line = indent + OneLine(node);
    if (line.size() <= WIDTH && IsOneThing(node)) {
      text_ += line + '\n';
      return;
    }
    Open(node, indent);
    if (!node.first_child()) {
      text_ += "/>\n";
      return;
    }
    text_ += ">\n";
    for (auto& child : node.children()) Add(child, depth + 1);
    text_ += indent + "</" + node.name() + ">\n";
  }

  void Open(const pugi::xml_node& node, const string& indent) {
    string line = indent + '<' + node.name(), deeper = indent + "   ";
    for (string piece : Attributes(node)) {
      bool outline = piece.starts_with("d=");
      if (line.size() + 1 + piece.size() + 2 > WIDTH && deeper.size() + piece.size() + 2 <= WIDTH) {
        text_ += line + '\n';
        line = deeper + piece;
        continue;
      }
      line += ' ';
      while (line.size() + piece.size() + 2 > WIDTH) {
        size_t end = Parting(piece, WIDTH - std::min(line.size(), WIDTH - 1), outline);
        if (end == string::npos) {
          if (line == deeper) break;  // a name that is longer than a line
          text_ += line.substr(0, line.find_last_not_of(' ') + 1) + '\n';
          line = deeper;
          continue;
        }
        text_ += line + piece.substr(0, end) + '\n';
        piece = piece.substr(end + (piece[end] == ' '));
        line = deeper;
      }
      line += piece;
    }
    text_ += line;
  }

  string text_;
};

string Read(const string& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}
}  // namespace

int main(int count, char** arguments) {
  std::vector<string> files(arguments + 1, arguments + count);
  bool only_checks = !files.empty() && files[0] == "--check";
  int faults = 0;
  for (auto& file : files) {
    if (file == "--check") continue;
    string text = Read(file);
    pugi::xml_document drawing;
    auto result = drawing.load_string(text.c_str(), pugi::parse_default | pugi::parse_comments | pugi::parse_ws_pcdata);
    string laid_out = result ? Layout().Of(drawing) : "";
    if (laid_out == text) continue;
    if (!result || only_checks) {
      ++faults;
      std::cerr << file << ": " << (result ? "art/format.sh lays it out" : result.description()) << std::endl;
    } else {
      std::ofstream(file) << laid_out;
    }
  }
  return faults > 0;
}
