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

XmlFile::XmlFile(std::string name, std::string text) : _name(std::move(name)), _text(std::move(text)) {
    const auto result =
        _document.load_buffer(_text.data(), _text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw GameError(PlaceAt(result.offset) + ": " + result.description());
    DepthCheck check;
    _document.traverse(check);
    if (check.tooDeep) throw Error(check.tooDeep, "too many elements within elements");
}

std::string XmlFile::PlaceAt(std::ptrdiff_t offset) const {
    const std::size_t at =
        std::min(static_cast<std::size_t>(std::max<std::ptrdiff_t>(0, offset)), _text.size());
    const std::size_t lineBegin = at == 0 ? 0 : _text.rfind('\n', at - 1) + 1;  // npos + 1 is 0
    const auto line =
        1 + std::count(_text.begin(), _text.begin() + static_cast<std::ptrdiff_t>(lineBegin), '\n');
    return _name + ":" + std::to_string(line) + ":" + std::to_string(at - lineBegin + 1);
}

}  // namespace engine
