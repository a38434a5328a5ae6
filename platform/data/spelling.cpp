// Measures how many letters two names differ by.
#include "platform/data/spelling.hpp"

#include <algorithm>
#include <numeric>

namespace {
size_t Distance(std::string_view a, std::string_view b) {
  std::vector<size_t> row(b.size() + 1);
  std::iota(row.begin(), row.end(), size_t(0));
  for (size_t i = 0; i < a.size(); ++i) {
    size_t corner = row[0]++;
    for (size_t j = 0; j < b.size(); ++j) {
      size_t change = corner + (a[i] != b[j]);
      corner = row[j + 1];
      row[j + 1] = std::min({change, row[j] + 1, corner + 1});
    }
  }
  return row.back();
}
}  // namespace

std::string_view NearestName(std::string_view wrong, const std::vector<std::string_view>& known) {
  std::string_view best;
  size_t least = std::string_view::npos;
  for (auto name : known) {
    if (size_t distance = Distance(wrong, name); distance < least) {
      least = distance;
      best = name;
    }
  }
  return best;
}
