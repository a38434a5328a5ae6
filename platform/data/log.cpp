// Writes the debug log.
#include "platform/data/log.hpp"

#include <cstdio>
#include <cstdlib>

void Log(std::string_view line) {
  auto text = std::string(line) + '\n';  // one write, so that lines of several threads don't mix
  std::fwrite(text.data(), 1, text.size(), stderr);
}

void StopWithFault(const std::string& message) {
  Log(message);
  std::fflush(nullptr);
  std::_Exit(2);  // a level that stands half built can't be taken down in order
}
