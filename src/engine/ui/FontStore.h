#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Atlas.h"

namespace engine {

// A character of a font; all lengths in ems, so that they serve every text size.
struct Glyph {
    float advance = 0;
    Rect rect;  // of its picture, seen from the pen on the base line, with y up
    AtlasPlace place;
};

// A font file whose characters are drawn into the atlas, as distance fields, when first used.
class Font {
public:
    // Widest outline, in ems.
    static constexpr float Spread = 10.f / 64;

    // Throws GameError when the file isn't a font.
    Font(const std::filesystem::path& path, Atlas& atlas);
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;
    ~Font();

    const Glyph& Get(char32_t character);
    // What to add between two characters, in ems.
    float Kerning(char32_t left, char32_t right);
    float Ascent() const { return _ascent; }
    float LineHeight() const { return _lineHeight; }

private:
    struct Impl;
    Glyph Make(char32_t character);

    std::unique_ptr<Impl> _impl;
    Atlas& _atlas;
    float _ascent = 0, _lineHeight = 0;
};

// The fonts of one folder by file name without ending.
class FontStore {
public:
    FontStore(std::filesystem::path folder, Atlas& atlas);

    // An unknown name is logged once and gives the first font of the folder; null when it has none.
    Font* Get(std::string_view name);

private:
    struct Entry {
        std::string name;
        std::unique_ptr<Font> font;
        Font* use;
    };
    Font* Open(const std::string& name);

    std::filesystem::path _folder;
    Atlas& _atlas;
    std::vector<Entry> _fonts;
};

}  // namespace engine
