#pragma once
#include <charconv>
#include <string_view>
#include <system_error>

// Real numbers from text: exactly, and with a point in every language. T: float, double.
namespace engine {

// What ReadReal does where std::from_chars knows only whole numbers. Much slower; it takes no words such as
// "nan".
template <class T>
std::errc ReadRealPortably(std::string_view text, T& value);

// The whole text must be the number, as std::from_chars reads it. One that is too large, or too small to be
// told from 0, is out of range and leaves the value as it was.
template <class T>
std::errc ReadReal(std::string_view text, T& value) {
#ifdef __cpp_lib_to_chars
    const char* const end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    return result.ptr == end ? result.ec : std::errc::invalid_argument;
#else
    return ReadRealPortably(text, value);
#endif
}

}  // namespace engine
