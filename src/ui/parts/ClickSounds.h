#pragma once
#include <string>

#include "engine/core/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"

namespace game {

// The sound of the button beside it.
class ButtonClickSound final : public engine::Component {
public:
    bool Mute = false;
    std::string Override;  // name of a sound; empty: the usual one

private:
    void OnCreated() override;

    engine::Connection _binding;
};
COMPONENT(ButtonClickSound, Mute, Override)

// The sound of the toggle beside it when a finger turns it on.
class ToggleClickSound final : public engine::Component {
public:
    bool Mute = false;
    std::string Override;

private:
    void OnCreated() override;

    engine::Connection _binding;
};
COMPONENT(ToggleClickSound, Mute, Override)

}  // namespace game
