#include "engine/core/ReadReal.h"

#include <locale.h>
#include <stdlib.h>

#include <cmath>
#include <string>

namespace engine {

template <class T>
std::errc ReadRealPortably(std::string_view text, T& value) {
    // These functions would also take blanks, a plus, hexadecimal digits and words.
    if (text.empty() || text[0] == '+' || text.find_first_not_of("0123456789.eE+-") != text.npos)
        return std::errc::invalid_argument;
    static const locale_t neutral = newlocale(LC_ALL_MASK, "C", nullptr);
    const std::string ended(text);
    char* end = nullptr;
    T read;
    if constexpr (std::is_same_v<T, float>) {
        read = strtof_l(ended.c_str(), &end, neutral);
    } else {
        read = strtod_l(ended.c_str(), &end, neutral);
    }
    if (end != ended.c_str() + ended.size()) return std::errc::invalid_argument;
    const bool isZero = ended.find_first_of("123456789") >= ended.find_first_of("eE");
    if (std::isinf(read) || (read == 0 && !isZero)) return std::errc::result_out_of_range;
    value = read;
    return {};
}
template std::errc ReadRealPortably(std::string_view, float&);
template std::errc ReadRealPortably(std::string_view, double&);

}  // namespace engine
