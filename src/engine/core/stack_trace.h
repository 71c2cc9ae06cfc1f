#pragma once
#include <string>
#include <vector>

namespace engine {

// The functions of this program among the last 23 calls, the innermost first. Empty in a program that was
// stripped of its symbols.
std::vector<std::string> StackTrace();

}  // namespace engine
