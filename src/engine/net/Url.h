#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

// The address with these names and values added to its query, both escaped.
std::string WithQuery(std::string url,
                      std::initializer_list<std::pair<std::string_view, std::string_view>> query);

// Whether this is a complete http or https address: the only kind that is ever requested or opened.
bool IsWebAddress(std::string_view url);

}  // namespace engine
