#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/render/Image.h"
#include "engine/ui/Rect.h"

namespace engine {

class Texture;

// Where a picture lies: on one of the atlas's pages, or in a texture of its own.
struct AtlasPlace {
    // Null: nothing there. The atlas's pages stay, but a texture of its own may be gone in the next frame.
    const std::shared_ptr<Texture>* page = nullptr;
    Rect uv;
};

// Packs pictures and glyphs into a few large textures, so that a whole canvas needs few draw calls.
// Pictures stay for good.
class Atlas {
public:
    // No power of two, as other pictures aren't either: software drivers translate a shader again for each
    // mix of both.
    static constexpr int PageSize = 1000;

    // The picture must fit on a page.
    AtlasPlace Add(const Image& image);

    // A plain white spot that every page has.
    static glm::vec2 WhiteUv() { return glm::vec2(2.f / PageSize); }
    const std::shared_ptr<Texture>& AnyPage();

private:
    static constexpr int ColumnWidth = 4;
    struct Page {
        std::shared_ptr<Texture> texture;
        std::array<int, PageSize / ColumnWidth> filled{};  // down to which row each column is taken
    };

    Page& OpenPage();
    static bool Reserve(Page& page, int width, int height, glm::ivec2& at);

    std::vector<std::unique_ptr<Page>> _pages;
};

}  // namespace engine
