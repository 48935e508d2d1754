#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/IDisposable.h"

namespace game {

class EnemyView;
class HitHandler;

// An enemy as the hero's abilities see it.
class IAbilityTarget : public virtual framework::IBaseDisposable {
public:
    // Has an IEnemyMarks: the enemy's view.
    virtual engine::Handle<engine::SceneObject> Pivot() const = 0;
    virtual engine::Handle<game::HitHandler> HitHandler() const = 0;
    virtual bool IsAlive() const = 0;
    virtual engine::Handle<game::EnemyView> EnemyView() const = 0;
};

// A neighbour of a target.
struct ClosestTarget {
    IAbilityTarget* Target = nullptr;
    float Distance = 0;    // metres
    bool Visible = false;  // nothing solid between them
};

}  // namespace game
