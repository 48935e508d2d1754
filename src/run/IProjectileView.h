#pragma once
#include <glm/vec3.hpp>
#include <string>

#include "framework/lifetime/IDisposable.h"

namespace game {

// Something that flies or lies about and is drawn as an instance, without a scene object: a shot, a circling
// sword, a coin. Drawn until it is disposed.
class IProjectileView : public virtual framework::IBaseDisposable {
public:
    virtual const std::string& View() const = 0;  // names an InstancedProjectileView
    virtual glm::vec3 Position() const = 0;
    virtual glm::vec3 Direction() const = 0;  // zero: it faces nowhere in particular
    virtual glm::vec3 Scale() const = 0;
    // -1 at the start of an arc, 0 at its top, 1 at its end: the shadow shrinks towards the top.
    virtual float ParabolicCoordinate() const = 0;
    virtual bool Enabled() const = 0;
};

}  // namespace game
