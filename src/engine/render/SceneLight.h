#pragma once
#include "engine/render/SceneBatch.h"
#include "engine/scene/Component.h"

namespace engine {

// Gives the stage its light while it is there.
class SceneLight : public Component {
public:
    glm::vec3 Key{Lighting{}.keyColour}, Sky{Lighting{}.skyColour}, Ground{Lighting{}.groundColour};
    glm::vec3 ToKey{Lighting{}.toKey};  // towards the sun, of any length
    glm::vec3 Fog{Lighting{}.fogColour};
    float FogTop = Lighting{}.fogTop, FogBottom = Lighting{}.fogBottom;  // heights in metres

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
