#include "Arguments.h"

#include <algorithm>

#include "engine/core/Text.h"

bool Arguments::IsEmpty() const { return engine::Trim(_rest).empty(); }

std::string Arguments::Word() {
    _rest = engine::Trim(_rest);
    if (_rest.empty()) throw engine::GameError("something is missing; write " + Usage);
    const bool quoted = _rest.front() == '"';
    if (quoted) _rest.remove_prefix(1);
    const std::size_t end = std::min(_rest.find_first_of(quoted ? "\"" : " \t"), _rest.size());
    std::string word(_rest.substr(0, end));
    _rest.remove_prefix(std::min(end + 1, _rest.size()));
    return word;
}

std::string Arguments::Text() {
    std::string text(engine::Trim(_rest));
    _rest = {};
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}
