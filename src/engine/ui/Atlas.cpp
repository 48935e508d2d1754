#include "engine/ui/Atlas.h"

#include <cstring>

#include "engine/render/Texture.h"

namespace engine {
namespace {

constexpr int Margin = 1;  // repeats the picture's edge, so that smoothing never reaches a neighbour

Image WithMargin(const Image& image) {
    Image grown{image.width + 2 * Margin, image.height + 2 * Margin, {}};
    grown.pixels.resize(std::size_t(grown.width) * grown.height * 4);
    for (int y = 0; y < grown.height; ++y) {
        const std::size_t row = std::size_t(image.width) * 4;
        const std::uint8_t* from = &image.pixels[std::clamp(y - Margin, 0, image.height - 1) * row];
        std::uint8_t* to = &grown.pixels[std::size_t(y) * grown.width * 4];
        std::memcpy(to, from, 4);
        std::memcpy(to + 4, from, row);
        std::memcpy(to + 4 + row, from + row - 4, 4);
    }
    return grown;
}

}  // namespace

AtlasPlace Atlas::Add(const Image& image) {
    if (image.width <= 0 || image.height <= 0) return {};
    const Image grown = WithMargin(image);
    glm::ivec2 at(0);
    Page* page = _pages.empty() ? &OpenPage() : _pages.back().get();
    if (!Reserve(*page, grown.width, grown.height, at)) {
        page = &OpenPage();
        Reserve(*page, grown.width, grown.height, at);
    }
    page->texture->Update(at.x, at.y, grown);
    const glm::vec2 min = glm::vec2(at + Margin) / float(PageSize);
    return {&page->texture, {min, min + glm::vec2(image.width, image.height) / float(PageSize)}};
}

Atlas::Page& Atlas::OpenPage() {
    auto page = std::make_unique<Page>();
    page->texture = Texture::Target(PageSize, PageSize);
    _pages.push_back(std::move(page));
    Page& opened = *_pages.back();
    glm::ivec2 at(0);
    Reserve(opened, 4, 4, at);
    opened.texture->Update(at.x, at.y, {4, 4, std::vector<std::uint8_t>(4 * 4 * 4, 255)});
    return opened;
}

// The highest place where it fits, from the left.
bool Atlas::Reserve(Page& page, int width, int height, glm::ivec2& at) {
    const int columns = (width + ColumnWidth - 1) / ColumnWidth;
    int best = PageSize - height + 1, from = -1;
    for (int first = 0; first + columns <= int(page.filled.size()); ++first) {
        const int row = *std::max_element(&page.filled[first], &page.filled[first] + columns);
        if (row >= best) continue;
        best = row;
        from = first;
    }
    if (from < 0) return false;
    std::fill_n(&page.filled[from], columns, best + height);
    at = {from * ColumnWidth, best};
    return true;
}

const std::shared_ptr<Texture>& Atlas::AnyPage() {
    return _pages.empty() ? OpenPage().texture : _pages.front()->texture;
}

}  // namespace engine
