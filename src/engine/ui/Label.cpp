/*
 * Lays out rich text in a room and writes its letters as quads. Setters only mark the layout
 * stale; Compose rebuilds it when a drawing or a question about the shown text needs it. It breaks
 * lines, shrinks the size until they fit, cuts what is still too much and places the letters.
 * Widths are kept in ems and multiplied by the size late, so glyphs serve every size. The
 * preferred sizes use the same line breaking and work space, but always the wished size, not the
 * shrunk one.
 */
#include "engine/ui/Label.h"

#include "engine/core/Text.h"
#include "engine/ui/CanvasWriter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// A width in ems that no line reaches, so that only line feeds break the text.
constexpr float Endless = 1e9f;
constexpr float CapitalHeight = 0.7f;  // ems
constexpr char32_t Ellipsis = 0x2026;

Font* FontOf(const TextLook& look) { return UiSystem::Get().Fonts().Get(look.font); }

}  // namespace

void Label::SetText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    ParseRichText(_text, _source);
    Invalidate();
}

void Label::SetLook(const TextLook& look) {
    if (look == _look) return;
    _look = look;
    Invalidate();
}

void Label::SetSize(float size) {
    if (size == _look.size) return;
    _look.size = size;
    Invalidate();
}

// Every change of text or look must come through here, or the old layout and the old preferred
// sizes stay in use.
void Label::Invalidate() const {
    _stale = true;
    _preferredWidth = _preferredHeight = -1;
}

// Reads the parsed source, not the composed characters, so text that was cut with an ellipsis is
// still given in full.
std::string Label::PlainText() const {
    std::string plain;
    for (const RichCharacter& shown : _source) AppendCharacter(plain, shown.character);
    return plain;
}

// The pen's way over a character, with the kerning towards the one before it in the same line.
float Label::Step(Font& font, std::size_t index, std::size_t lineBegin) const {
    // The first character of a line has no kerning, so a character must be measured again when it
    // moves to a new line.
    const float kerning =
        index > lineBegin ? font.Kerning(_characters[index - 1].character, _characters[index].character) : 0;
    return kerning + font.Get(_characters[index].character).advance;
}

// Breaks at the last space that fits, or inside of a word when there is none. With steps of 1 em
// and 4 ems of room, "ab cd" overflows at the d: the line becomes 0 to 2 with width 2, and the
// next one begins at 3, behind the space. At least one line comes out, even for no characters.
void Label::BreakLines(Font& font, float ems) const {
    _lines.clear();
    Line line{0, 0, 0};
    std::size_t space = 0;  // where the line may end: the last space in it
    float widthBeforeSpace = 0;
    for (std::size_t i = 0; i < _characters.size(); ++i) {
        const char32_t character = _characters[i].character;
        if (character == '\n') {
            line.end = i;
            _lines.push_back(line);
            line = {i + 1, i + 1, 0};
            continue;
        }
        const float step = Step(font, i, line.begin);
        if (character == ' ') {
            space = i;
            widthBeforeSpace = line.width;
        } else if (line.width + step > ems && i > line.begin) {
            // A space left over from an earlier line lies before the begin and doesn't count, nor
            // does one at the begin itself, which would give an empty line.
            const bool atSpace = space > line.begin;
            _lines.push_back({line.begin, atSpace ? space : i, atSpace ? widthBeforeSpace : line.width});
            // Goes back so that the loop continues with the first character of the new line. As a
            // line takes at least one character before it can overflow, this ends even in a room
            // narrower than a letter.
            i = atSpace ? space : i - 1;
            line = {i + 1, i + 1, 0};
            continue;
        }
        line.width += step;
    }
    line.end = _characters.size();
    _lines.push_back(line);
}

// Needs at least one line, as the count is unsigned. Three lines with a spacing of 1.2 are 1 + 2 *
// 1.2 = 3.4 line heights.
float Label::HeightOf(Font& font, std::size_t lines) const {
    return font.LineHeight() * (1 + float(lines - 1) * _look.lineSpacing);
}

void Label::Compose(glm::vec2 room) const {
    if (!_stale && room == _room) return;
    _stale = false;
    _room = room;
    _letters.clear();
    _lines.clear();
    _size = _look.size;
    Font* font = FontOf(_look);
    if (!font || _source.empty()) return;
    // Works on a copy, since the ellipsis overwrites characters that a larger room would show
    // again.
    _characters = _source;
    bool broken = false;  // inside of a word
    const auto fits = [&] {
        // The room in ems grows as the size shrinks, so each try breaks the lines anew.
        BreakLines(*font, _look.wrap ? room.x / _size : Endless);
        float widest = 0;
        for (const Line& line : _lines) widest = std::max(widest, line.width);
        broken = false;
        // A break at a space or line feed skips that character; lines that touch were split inside
        // of a word.
        for (std::size_t i = 0; i + 1 < _lines.size(); ++i) broken |= _lines[i].end == _lines[i + 1].begin;
        return !broken && widest * _size <= room.x + 0.5f &&
               HeightOf(*font, _lines.size()) * _size <= room.y + 0.5f;
    };
    bool fitting = fits();
    // Rather than break a word the text becomes smaller than it should.
    while (!fitting && _look.leastSize > 0 && _size > _look.leastSize * (broken ? 0.6f : 1)) {
        // With a least size of 20, whole words stop the shrinking at 20, a broken word only at 12.
        // A least size of 0 skips both shrinking and cutting, and the text may run over.
        _size -= 1;
        fitting = fits();
    }
    if (!fitting && _look.leastSize > 0) CutWithEllipsis(*font, room);
    PlaceLetters(*font, room);
}

void Label::CutWithEllipsis(Font& font, glm::vec2 room) const {
    std::size_t lines = _lines.size();
    while (lines > 1 && HeightOf(font, lines) * _size > room.y + 0.5f) --lines;
    Line& last = _lines[lines - 1];
    // Nothing to cut when all lines stay and the last one is narrow enough, as when only a broken
    // word kept the text from fitting.
    if (lines == _lines.size() && last.width * _size <= room.x + 0.5f) return;
    _lines.resize(lines);
    const float dots = font.Get(Ellipsis).advance;
    // Takes back the steps that BreakLines added, from the end. At size 20 in a room of 100, a
    // width of 4.8 ems with dots of 1 em needs 116; two steps of 0.5 less make it 96.
    while (last.end > last.begin && (last.width + dots) * _size > room.x) {
        last.width -= Step(font, --last.end, last.begin);
    }
    // The dots take the colour of the last character that is left.
    const std::uint32_t colour = last.end > last.begin ? _characters[last.end - 1].colour : 0;
    _characters.resize(last.end);
    _characters.push_back({Ellipsis, colour});
    ++last.end;
    last.width += dots;
}

void Label::PlaceLetters(Font& font, glm::vec2 room) const {
    // The room around the pivot, which is the origin: 200 wide with the pivot in the middle runs
    // from -100 to 100.
    const Rect rect = {-Transform().Pivot() * room, (1.f - Transform().Pivot()) * room};
    const float height = HeightOf(font, _lines.size()) * _size;
    // Negative when the text is higher than the room; in the middle it then runs over equally at
    // both ends.
    const float spare = room.y - height;
    const float top = rect.max.y - (_look.alignY == AlignY::Top      ? 0
                                    : _look.alignY == AlignY::Middle ? spare / 2
                                                                     : spare);
    for (std::size_t row = 0; row < _lines.size(); ++row) {
        const Line& line = _lines[row];
        const float free = room.x - line.width * _size;
        glm::vec2 pen(rect.min.x + (_look.alignX == AlignX::Left     ? 0
                                    : _look.alignX == AlignX::Centre ? free / 2
                                                                     : free),
                      top - (font.Ascent() + float(row) * font.LineHeight() * _look.lineSpacing) * _size);
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const Glyph& glyph = font.Get(_characters[i].character);
            const float step = Step(font, i, line.begin);
            // Only the kerning, which must move the pen before the letter is placed; its advance
            // follows after.
            pen.x += (step - glyph.advance) * _size;
            // A glyph without a page has nothing to draw but still moves the pen. Letters point to
            // the font's glyphs, which must stay in place while the layout is kept.
            if (glyph.place.page) _letters.push_back({&glyph, pen, _characters[i].colour});
            pen.x += glyph.advance * _size;
        }
    }
}

void Label::Draw(CanvasWriter& writer) const {
    Compose(Transform().Size());
    if (_letters.empty()) return;
    const float alpha = Tint().a;
    if (_look.shadow != glm::vec2(0)) {
        const Colour colour(glm::vec3(_look.shadowColour), _look.shadowColour.a * alpha);
        // The shadow comes first, to lie below everything, and is as wide as the outlined letter.
        DrawLetters(writer, _look.shadow, _look.outline, &colour);
    }
    // All outlines first: none may cover the letter beside it.
    if (_look.outline > 0) {
        const Colour colour(glm::vec3(_look.outlineColour), _look.outlineColour.a * alpha);
        DrawLetters(writer, {0, 0}, _look.outline, &colour);
    }
    DrawLetters(writer, {0, 0}, 0, nullptr);
}

void Label::DrawLetters(CanvasWriter& writer, glm::vec2 shift, float grow, const Colour* colour) const {
    // Layouts may hold any size and outline, also such as give a negative share or none.
    const float share = std::min(std::max(0.0f, grow / (_size * Font::Spread)), 0.9f);
    // The share of the widest outline: 2 units at size 40 are 2 / (40 * 10 / 64) = 0.32, which
    // gives 81. Zero must stay the first argument of the max above, as it then also replaces the
    // NaN of 0 / 0.
    const auto softness = std::uint8_t(share * 255);
    const std::uint32_t own = PackColour(colour ? *colour : Tint());
    const bool shaded = !colour && _look.lowerTint != Colour(0);
    const std::uint32_t lower = shaded ? PackColour({glm::vec3(_look.lowerTint), Tint().a}) : own;
    // The shade runs from the base line to the height of a capital.
    const auto shade = [&](float height) {
        // Parts below the base line get the full lower colour, and a height of 0.35 ems an even
        // mix.
        return shaded ? MixPacked(lower, own, std::clamp(height / CapitalHeight, 0.f, 1.f)) : own;
    };
    for (const Letter& letter : _letters) {
        const glm::vec2 pen = letter.pen + shift;
        const Rect rect{pen + letter.glyph->rect.min * _size, pen + letter.glyph->rect.max * _size};
        std::uint32_t top = shade(letter.glyph->rect.max.y), bottom = shade(letter.glyph->rect.min.y);
        // A colour from the text replaces tint and shade, but not in the passes for shadow and
        // outline. The alpha in its top byte is scaled by the tint's, so that the label fades as a
        // whole.
        if (!colour && letter.colour) {
            const auto alpha = std::uint32_t(float(letter.colour >> 24) * Tint().a);
            top = bottom = (letter.colour & 0xffffff) | alpha << 24;
        }
        writer.Quad(letter.glyph->place, rect, bottom, top, CanvasInk::DistanceField, softness);
    }
}

float Label::ShownSize() const {
    Compose(Transform().Size());
    return _size;
}

// 0 for an empty text or without a font.
std::size_t Label::LineCount() const {
    Compose(Transform().Size());
    return _lines.size();
}

float Label::PreferredWidth() const {
    if (_preferredWidth >= 0) return _preferredWidth;
    _preferredWidth = 0;
    for (const Line& line : Measure(Endless)) _preferredWidth = std::max(_preferredWidth, line.width);
    // Rounded up, so that a room of this width doesn't break the line again.
    return _preferredWidth = std::ceil(_preferredWidth * _look.size);
}

float Label::PreferredHeight(float width) const {
    if (_preferredHeight >= 0 && _heightWidth == width) return _preferredHeight;
    _heightWidth = width;
    const std::size_t lines = Measure(_look.wrap ? width / _look.size : Endless).size();
    // There are lines only when there is a font, so the count also guards the dereference.
    return _preferredHeight = lines ? std::ceil(HeightOf(*FontOf(_look), lines) * _look.size) : 0;
}

// The result is valid only until the next call of Measure or Compose, which refill the same list.
const std::vector<Label::Line>& Label::Measure(float ems) const {
    _stale = true;  // the work space is shared with the composed text
    _lines.clear();
    Font* font = FontOf(_look);
    if (!font || _source.empty()) return _lines;
    _characters = _source;
    BreakLines(*font, ems);
    return _lines;
}

}  // namespace engine
