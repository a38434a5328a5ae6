// Reads the debug log.
#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <sstream>
#include <string>
#include <vector>

using Lines = std::vector<std::string>;

// The lines that `doing` writes and that hold `mark`: what stands after it.
inline Lines Logged(const std::string& mark, const std::function<void()>& doing) {
  testing::internal::CaptureStderr();
  doing();
  std::istringstream log(testing::internal::GetCapturedStderr());
  Lines lines;
  for (std::string line; std::getline(log, line);)
    if (size_t at = line.find(mark); at != std::string::npos) lines.push_back(line.substr(at + mark.size()));
  return lines;
}
