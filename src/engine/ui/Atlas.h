#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/render/Image.h"
#include "engine/ui/Rect.h"

namespace engine {

class Texture;

// Where a picture lies on one of the atlas's pages.
struct AtlasPlace {
    const std::shared_ptr<Texture>* page = nullptr;  // lives as long as the atlas; null: nothing there
    Rect uv;
};

// Packs pictures and glyphs into a few large textures, so that a whole canvas needs few draw calls.
// Pictures stay for good.
class Atlas {
public:
    static constexpr int PageSize = 2048;

    // How many pixels are unpacked in a frame; what is more waits for the next ones. 0: no limit.
    void LimitFrames(int pixels) { _limit = pixels; }
    void BeginFrame() { _unpacked = 0; }
    // False when so many have to wait. The first picture of a frame never has to.
    bool Unpacks(int pixels) {
        if (_limit > 0 && _unpacked > 0 && _unpacked + pixels > _limit) return false;
        _unpacked += pixels;
        return true;
    }

    // A picture too large for a page gets one of its own.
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

    int _limit = 0, _unpacked = 0;
    std::vector<std::unique_ptr<Page>> _pages;
    std::vector<std::unique_ptr<std::shared_ptr<Texture>>> _large;
};

}  // namespace engine
