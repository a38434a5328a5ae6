// Stops the program over a fault in its own data files, with a message that names file, line and remedy.
#pragma once
#include <string>

[[noreturn]] void StopWithFault(const std::string& message);
