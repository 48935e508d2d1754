#pragma once
#include "engine/ui/Widget.h"

namespace engine {

// Takes the colour and light out of its object and everything below it: locked cards, bought offers.
class Greyscale final : public Widget {
public:
    float Amount() const { return _amount; }
    // 0 and 1 show everything unchanged.
    void SetValues(float amount, float brightness) {
        _amount = amount;
        _brightness = brightness;
    }

private:
    void Style(CanvasStyle& style) const override;

    float _amount = 0, _brightness = 1;
};

}  // namespace engine
