#pragma once
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"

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
    // Moves the game's clock for good.
    virtual void AddTimeOffset(std::int64_t seconds) = 0;

    // What the end of a journey leaves for the main screen to show. Checking clears it.
    virtual void StoreLevelUpAfterCore(bool increased) = 0;
    virtual bool CheckLevelUpAfterCore() = 0;
    virtual void StoreAwardsAfterCore(const Awards& awards) = 0;
    virtual Awards CheckAwardsAfterCore() = 0;
};

}  // namespace game
