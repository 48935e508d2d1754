#include "engine/ui/FontStore.h"

#include <SDL_ttf.h>

#include <cmath>
#include <unordered_map>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/render/Texture.h"
#include "engine/ui/DistanceField.h"

namespace engine {
namespace {

// Glyphs are drawn at twice the size at which the atlas keeps them.
constexpr int EmInAtlas = 64, EmDrawn = 2 * EmInAtlas;
constexpr int MarginDrawn = int(Font::Spread * EmDrawn) + 2;

std::string Utf8(std::initializer_list<char32_t> characters) {
    std::string text;
    for (const char32_t c : characters) AppendCharacter(text, c);
    return text;
}

// The inked part of a drawn glyph with room around it for the distances; `corner` is where it began.
Coverage ReadCoverage(const SDL_Surface& surface, glm::ivec2& corner) {
    const auto alpha = [&surface](int x, int y) {
        const auto* row =
            static_cast<const std::uint8_t*>(surface.pixels) + std::ptrdiff_t(y) * surface.pitch;
        return reinterpret_cast<const std::uint32_t*>(row)[x] >> 24;
    };
    glm::ivec2 min(surface.w, surface.h), max(0);
    for (int y = 0; y < surface.h; ++y) {
        for (int x = 0; x < surface.w; ++x) {
            if (!alpha(x, y)) continue;
            min = glm::min(min, glm::ivec2(x, y));
            max = glm::max(max, glm::ivec2(x + 1, y + 1));
        }
    }
    if (max.x <= min.x) return {};
    corner = min - MarginDrawn;
    // Even lengths, because the atlas keeps every second cell.
    const glm::ivec2 size = (max - min + 2 * MarginDrawn + 1) & ~1;
    Coverage shape{size.x, size.y, std::vector<float>(std::size_t(size.x) * size.y)};
    for (int y = min.y; y < max.y; ++y) {
        float* cells = &shape.cells[std::size_t(y - corner.y) * size.x];
        for (int x = min.x; x < max.x; ++x) cells[x - corner.x] = float(alpha(x, y)) / 255;
    }
    return shape;
}

Image ToImage(const Coverage& shape) {
    const std::vector<float> distances = DistanceField(shape);
    Image image{shape.width / 2, shape.height / 2, {}};
    image.pixels.assign(std::size_t(image.width) * image.height * 4, 255);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            const float* at = &distances[std::size_t(2 * y) * shape.width + 2 * x];
            const float distance = (at[0] + at[1] + at[shape.width] + at[shape.width + 1]) / 4;
            const float value = 0.5f - distance / (2 * Font::Spread * EmDrawn);
            image.pixels[(std::size_t(y) * image.width + x) * 4 + 3] =
                std::uint8_t(std::lround(std::clamp(value, 0.f, 1.f) * 255));
        }
    }
    return image;
}

}  // namespace

struct Font::Impl {
    TTF_Font* file = nullptr;
    std::unordered_map<char32_t, Glyph> glyphs;
    std::unordered_map<std::uint64_t, float> kerning;
};

Font::Font(const std::filesystem::path& path, Atlas& atlas) : _impl(std::make_unique<Impl>()), _atlas(atlas) {
    if (!TTF_WasInit() && TTF_Init() != 0) throw GameError(std::string("No fonts: ") + TTF_GetError());
    _impl->file = TTF_OpenFont(path.c_str(), EmDrawn);
    if (!_impl->file) throw GameError("Font " + path.string() + " can't be read: " + TTF_GetError());
    TTF_SetFontHinting(_impl->file, TTF_HINTING_NONE);
    _ascent = float(TTF_FontAscent(_impl->file)) / EmDrawn;
    _lineHeight = float(TTF_FontLineSkip(_impl->file)) / EmDrawn;
}

Font::~Font() {
    if (_impl->file) TTF_CloseFont(_impl->file);
}

const Glyph& Font::Get(char32_t character) {
    auto found = _impl->glyphs.find(character);
    if (found == _impl->glyphs.end()) found = _impl->glyphs.emplace(character, Make(character)).first;
    return found->second;
}

Glyph Font::Make(char32_t character) {
    Glyph glyph;
    int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
    if (TTF_GlyphMetrics32(_impl->file, character, &left, &right, &bottom, &top, &advance) != 0) return glyph;
    glyph.advance = float(advance) / EmDrawn;
    if (right <= left || top <= bottom) return glyph;
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(_impl->file, character, {255, 255, 255, 255});
    if (!surface) return glyph;
    glm::ivec2 corner(0);
    const Coverage shape = ReadCoverage(*surface, corner);
    SDL_FreeSurface(surface);
    if (shape.cells.empty()) return glyph;
    glyph.place = _atlas.Add(ToImage(shape));
    // The surface begins at the pen or at the glyph's left edge, and at the top of the line.
    const glm::vec2 topLeft(float(std::min(left, 0) + corner.x) / EmDrawn,
                            _ascent - float(corner.y) / EmDrawn);
    const glm::vec2 size = glm::vec2(shape.width, shape.height) / float(EmDrawn);
    glyph.rect = {{topLeft.x, topLeft.y - size.y}, {topLeft.x + size.x, topLeft.y}};
    return glyph;
}

float Font::Kerning(char32_t left, char32_t right) {
    const std::uint64_t key = std::uint64_t(left) << 32 | right;
    const auto found = _impl->kerning.find(key);
    if (found != _impl->kerning.end()) return found->second;
    // Measured on the pair, because modern fonts keep their kerning where only the shaper finds it.
    int pair = 0, first = 0, second = 0;
    TTF_SizeUTF8(_impl->file, Utf8({left, right}).c_str(), &pair, nullptr);
    TTF_SizeUTF8(_impl->file, Utf8({left}).c_str(), &first, nullptr);
    TTF_SizeUTF8(_impl->file, Utf8({right}).c_str(), &second, nullptr);
    const float kerning = float(pair - first - second) / EmDrawn;
    return _impl->kerning.emplace(key, kerning).first->second;
}

FontStore::FontStore(std::filesystem::path folder, Atlas& atlas)
    : _folder(std::move(folder)), _atlas(atlas) {}

Font* FontStore::Get(std::string_view name) {
    for (const Entry& entry : _fonts) {
        if (entry.name == name) return entry.use;
    }
    return Open(std::string(name));
}

Font* FontStore::Open(const std::string& name) {
    std::unique_ptr<Font> font;
    Font* use = nullptr;
    try {
        if (name.find_first_of("/\\") != name.npos) throw GameError("Font name \"" + name + "\" is a path");
        font = std::make_unique<Font>(_folder / (name + ".ttf"), _atlas);
        use = font.get();
    } catch (const GameError& error) {
        Log::Error(error.what());
        for (const Entry& entry : _fonts) {
            if (!use) use = entry.use;
        }
    }
    _fonts.push_back({name, std::move(font), use});
    return use;
}

}  // namespace engine
