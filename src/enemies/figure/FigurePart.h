#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/SceneObject.h"

namespace game {

// A part of a figure that moves by itself, whatever clip is played. It does so after the animator, which puts
// all parts that its clips know into their places in each frame.
class FigurePart : public engine::Component {
public:
    engine::Handle<engine::SceneObject> Part;

protected:
    virtual void Move(engine::SceneObject& part, float deltaTime) = 0;

private:
    void OnEnabled() override;
    void OnDisabled() override { _afterAnimation = {}; }

    engine::Connection _afterAnimation;
};

}  // namespace game
