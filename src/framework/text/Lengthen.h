#pragma once
#include <string>

namespace framework {

// A text as long as the same might be in a wordier language: words grow by a repetition of their beginning,
// labels more than sentences. Places such as {0} and marks such as <color=red> stay as they are.
std::string Lengthen(const std::string& text);

}  // namespace framework
