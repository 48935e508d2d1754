#pragma once
#include <string_view>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/SceneObject.h"

namespace game {

// A number in the world, made of the looks of its digits, around its object's place.
class CarvedNumber : public engine::Component {
public:
    // Characters other than digits leave a gap.
    void SetText(std::string_view text);
};
COMPONENT(CarvedNumber)

}  // namespace game
