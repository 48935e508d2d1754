#pragma once

namespace game {

class IAdsState;
class IChaptersProgressionState;
class IChestsState;
class ICurrencyState;
class IEquipmentState;
class IExperienceState;
class IHeroesState;
class IIdleState;
class IInventoryState;
class IRateState;
class ITalentsState;
class ITutorialState;

// The player's profile as everybody but the controllers of the meta game sees it.
class IMetaState {
public:
    virtual ~IMetaState() = default;

    virtual ICurrencyState& Currency() const = 0;
    virtual IEquipmentState& Equipment() const = 0;
    virtual IInventoryState& Inventory() const = 0;
    virtual IChaptersProgressionState& ChaptersProgression() const = 0;
    virtual IIdleState& Idle() const = 0;
    virtual ITalentsState& Talents() const = 0;
    virtual IChestsState& Chests() const = 0;
    virtual IExperienceState& Experience() const = 0;
    virtual IAdsState& Ads() const = 0;
    virtual ITutorialState& Tutorial() const = 0;
    virtual IHeroesState& Heroes() const = 0;
    virtual IRateState& Rate() const = 0;
};

}  // namespace game
