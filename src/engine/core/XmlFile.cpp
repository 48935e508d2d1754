/*
 * Parses XML and turns byte offsets into line and column for messages. The constructor fills
 * `_lines` before parsing, since even a parse error needs PlaceAt.
 */
#include "engine/core/XmlFile.h"

#include <algorithm>

namespace engine {
namespace {

// Readers go down by recursion.
struct DepthCheck final : pugi::xml_tree_walker {
    static constexpr int Deepest = 200;
    pugi::xml_node tooDeep;
    bool for_each(pugi::xml_node& node) override {
        if (depth() > Deepest) tooDeep = node;
        return !tooDeep;
    }
};

}  // namespace

XmlFile::XmlFile(std::string name, std::string text)
    : _name(std::move(name)), _text(std::move(text)), _lines{0} {
    // Stores the offset just behind each line break: "ab\ncd" gives 0 and 3.
    for (std::size_t end = 0; (end = _text.find('\n', end)) != _text.npos;) _lines.push_back(++end);
    const auto result =
        _document.load_buffer(_text.data(), _text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw GameError(PlaceAt(result.offset) + ": " + result.description());
    DepthCheck check;
    _document.traverse(check);
    if (check.tooDeep) throw Error(check.tooDeep, "too many elements within elements");
}

std::string XmlFile::PlaceAt(std::ptrdiff_t offset) const {
    // A negative offset, meaning an unknown place, becomes the start of the file.
    const std::size_t at =
        std::min(static_cast<std::size_t>(std::max<std::ptrdiff_t>(0, offset)), _text.size());
    // Finds the first line that begins behind `at`; the leading 0 guarantees one before it. With
    // lines at 0 and 3, offset 4 is "2:2". Columns count bytes.
    const auto next = std::upper_bound(_lines.begin(), _lines.end(), at);
    return _name + ":" + std::to_string(next - _lines.begin()) + ":" + std::to_string(at - next[-1] + 1);
}

}  // namespace engine
