#pragma once
#include <string>
#include <string_view>

namespace configuration {

// The form in which names of the rules, of content and of products are compared: without blanks at the ends,
// in lower case.
std::string RowKey(std::string_view name);

}  // namespace configuration
