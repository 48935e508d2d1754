#pragma once
#include "framework/lifetime/IDisposable.h"

namespace framework {

// Something under way that its starter may end early by disposing it.
class IActivity : public virtual IBaseDisposable {};

// One that can also end by itself and says so.
class IImplicitlyDisposableActivity : public virtual IActivity, public virtual IBaseDisposableEx {};

// A system that runs once per frame. Seconds.
class IUpdatableSystem : public virtual IBaseDisposable {
public:
    virtual void OnUpdate(float deltaTime) = 0;
};

}  // namespace framework
