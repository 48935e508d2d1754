#pragma once
#include <string_view>

// What the notes of described sheet rows mean. A table's members carry the names of their sheets instead.
namespace configuration {

inline constexpr std::string_view RowNameNote = "row name";                // receives the name of its row
inline constexpr std::string_view ValidRowNameNote = "row name is valid";  // whether that name could be read

}  // namespace configuration
