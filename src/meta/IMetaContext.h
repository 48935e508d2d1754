#pragma once
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class IAnalyticsController;
class IDailyQuestsController;
class IMetaCommonController;
class IMetaState;
class ReactiveTransforms;
class TimeInfo;

// The game between runs: the player's profile and the operations that change it.
class IMetaContext : public virtual framework::IDisposable {
public:
    virtual const framework::ReadOnlyProperty<TimeInfo>& Time() const = 0;
    virtual IMetaState& State() const = 0;

    virtual IMetaCommonController& Common() const = 0;
    virtual IDailyQuestsController& DailyQuests() const = 0;
    virtual IAnalyticsController& Analytics() const = 0;
    virtual ReactiveTransforms& Transforms() const = 0;

    // Done when it returns; false when the disk refused.
    virtual framework::Promise<bool> Save() = 0;
};

}  // namespace game
