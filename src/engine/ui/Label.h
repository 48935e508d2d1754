#pragma once
#include "engine/ui/FontStore.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RichText.h"

namespace engine {

enum class AlignX { Left, Centre, Right };
enum class AlignY { Top, Middle, Bottom };

// How a label's text looks; lengths are canvas units.
struct TextLook {
    std::string font = "title";
    float size = 40;
    // The text shrinks down to this before it is cut with an ellipsis; 0: it keeps its size.
    float leastSize = 0;
    float lineSpacing = 1;
    float outline = 0;
    Colour outlineColour{0, 0, 0, 1};
    glm::vec2 shadow{0};  // y up
    Colour shadowColour{0, 0, 0, 0.4f};
    Colour lowerTint{0};  // a second colour for the lower edge; transparent black for none
    AlignX alignX = AlignX::Centre;
    AlignY alignY = AlignY::Middle;
    bool wrap = true;

    bool operator==(const TextLook&) const = default;
};

// Shows text, with colours as ParseRichText reads them, sharp at every size.
class Label final : public Graphic {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    const TextLook& Look() const { return _look; }
    void SetLook(const TextLook& look);
    void SetSize(float size);

    // The text without its colour tags.
    std::string PlainText() const;
    // The size in use, after shrinking.
    float ShownSize() const;
    std::size_t LineCount() const;

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    bool CanShrink() const override { return _look.leastSize > 0; }

private:
    struct Letter {
        const Glyph* glyph;
        glm::vec2 pen;
        std::uint32_t colour;
    };
    struct Line {
        std::size_t begin, end;  // in _characters
        float width;             // ems
    };

    void Draw(CanvasWriter& writer) const override;
    void DrawLetters(CanvasWriter& writer, glm::vec2 shift, float grow, const Colour* colour) const;
    void Invalidate() const;
    const std::vector<Line>& Measure(float ems) const;
    void Compose(glm::vec2 room) const;
    void BreakLines(Font& font, float ems) const;
    void CutWithEllipsis(Font& font, glm::vec2 room) const;
    void PlaceLetters(Font& font, glm::vec2 room) const;
    float Step(Font& font, std::size_t index, std::size_t lineBegin) const;
    float HeightOf(Font& font, std::size_t lines) const;

    std::string _text;
    TextLook _look;
    std::vector<RichCharacter> _source;

    // The composed text, kept until the text, its look or the room changes.
    mutable bool _stale = true;
    mutable glm::vec2 _room{-1};
    mutable float _size = 0;
    mutable float _preferredWidth = -1, _preferredHeight = -1, _heightWidth = -1;  // negative: unknown
    mutable std::vector<RichCharacter> _characters;
    mutable std::vector<Line> _lines;
    mutable std::vector<Letter> _letters;
};

}  // namespace engine
