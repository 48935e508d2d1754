#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Sprite.h"

namespace engine {

enum class PictureKind {
    Plain,         // stretched over the rectangle
    Sliced,        // the sprite's frame keeps its width
    Filled,        // only the filled part is shown
    SlicedFilled,  // a sliced bar as long as its fill
};

enum class FillFrom { Left, Right, Bottom, Top, Clock };  // Clock: round the middle, from the top

// Shows a sprite, or a plain colour when it has none.
class Picture final : public Graphic {
public:
    const SpriteRef& GetSprite() const { return _sprite; }
    void SetSprite(SpriteRef sprite) { _sprite = std::move(sprite); }
    // By name, from the sprites of the user interface.
    void SetSprite(std::string_view name);

    PictureKind Kind() const { return _kind; }
    void SetKind(PictureKind kind) { _kind = kind; }
    FillFrom Origin() const { return _origin; }
    void SetOrigin(FillFrom origin) { _origin = origin; }
    float FillAmount() const { return _fill; }
    void SetFillAmount(float amount) { _fill = std::clamp(amount, 0.f, 1.f); }
    void SetKeepAspect(bool keep) { _keepAspect = keep; }
    // A second colour for the lower edge; transparent black for none.
    void SetLowerTint(const Colour& tint) { _lowerTint = tint; }

    float PreferredWidth() const override { return _sprite ? _sprite->size.x : 0; }
    float PreferredHeight(float width) const override;

private:
    void Draw(CanvasWriter& writer) const override;
    void DrawSliced(CanvasWriter& writer, const Rect& rect, std::uint32_t lower, std::uint32_t upper) const;
    void DrawFilled(CanvasWriter& writer, const Rect& rect, std::uint32_t colour) const;
    void DrawClock(CanvasWriter& writer, const Rect& rect, std::uint32_t colour) const;
    Rect Filled(const Rect& whole) const;

    SpriteRef _sprite;
    PictureKind _kind = PictureKind::Plain;
    FillFrom _origin = FillFrom::Left;
    float _fill = 1;
    bool _keepAspect = false;
    Colour _lowerTint{0};
};

}  // namespace engine
