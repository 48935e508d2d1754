/*
 * Appends escaped names and values to the query of an address, and tells whether a text is a
 * complete http or https address.
 */
#include "engine/net/Url.h"

#include <algorithm>
#include <cctype>

namespace engine {
namespace {

void AppendEscaped(std::string& url, std::string_view text) {
    static constexpr std::string_view Plain =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    static constexpr char Digits[] = "0123456789ABCDEF";
    for (const char c : text) {
        if (Plain.find(c) != Plain.npos) {
            url += c;
        } else {
            // The shifts need an unsigned value, since a negative char would index before the
            // table; a space, 32, becomes %20.
            const auto byte = static_cast<unsigned char>(c);
            url += {'%', Digits[byte >> 4], Digits[byte & 15]};
        }
    }
}

}  // namespace

std::string WithQuery(std::string url,
                      std::initializer_list<std::pair<std::string_view, std::string_view>> query) {
    // An address that already has a query is continued with '&'; otherwise only the first pair
    // gets '?'.
    char separator = url.find('?') == url.npos ? '?' : '&';
    for (const auto& [name, value] : query) {
        url += std::exchange(separator, '&');
        AppendEscaped(url, name);
        url += '=';
        AppendEscaped(url, value);
    }
    return url;
}

bool IsWebAddress(std::string_view url) {
    const auto startsWith = [url](std::string_view scheme) {
        // A bare scheme is refused, and the comparison never reads past the end of a short text.
        return url.size() > scheme.size() &&
               std::equal(scheme.begin(), scheme.end(), url.begin(),
                          [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); });
    };
    const auto printable = [](char c) { return c > ' ' && c != 127; };
    return (startsWith("https://") || startsWith("http://")) && std::ranges::all_of(url, printable);
}

}  // namespace engine
