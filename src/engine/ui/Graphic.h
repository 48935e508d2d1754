#pragma once
#include "engine/core/Colour.h"
#include "engine/ui/Widget.h"

namespace engine {

// Base of the widgets that can be seen or touched.
class Graphic : public Widget {
public:
    const Colour& Tint() const { return _tint; }
    void SetTint(const Colour& tint) { _tint = tint; }
    float Alpha() const { return _tint.a; }
    void SetAlpha(float alpha) { _tint.a = alpha; }

    void SetTouchTarget(bool target) { _touchTarget = target; }

protected:
    bool IsHit(glm::vec2 point) const override;

    bool _touchTarget = false;

private:
    Colour _tint{1};
};

}  // namespace engine
