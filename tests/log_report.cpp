// What the game logs while it is tested goes through here: each line is told once, and none that every start writes.
#include <unistd.h>

#include <cstdio>
#include <set>
#include <string>

namespace {
bool EveryStartWritesIt(const std::string& line) {
  for (auto beginning : {"[SetScreenSize]", "[menu::obb]", "MenuLoad", "*****", "Project <", "Save HINT"})
    if (line.starts_with(beginning)) return true;
  return false;
}

// In a process of its own, so that the last words of a test that crashes arrive too.
void Report(FILE* log) {
  std::set<std::string> told;
  char* line = nullptr;
  for (size_t size = 0; getline(&line, &size, log) > 0;)
    if (!EveryStartWritesIt(line) && told.insert(line).second) std::fputs(line, stderr);
}

const bool REPORTED = [] {
  int ends[2];
  if (pipe(ends) != 0) return false;
  if (fork() == 0) {
    close(STDOUT_FILENO);  // or whoever reads the tests' results would wait for this one too
    close(ends[1]);
    Report(fdopen(ends[0], "r"));
    _exit(0);
  }
  close(ends[0]);
  dup2(ends[1], STDERR_FILENO);
  return close(ends[1]) == 0;
}();
}  // namespace
