#pragma once
#include <optional>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/Promotions.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// What the player did since the last run, and whether conditions of the rules hold.
class IMetaStatisticsProvider {
public:
    using Definition = configuration::PromotionsTable::GameplayConditionDefinition;
    using Condition = framework::ReadOnlyProperty<bool>;

    virtual ~IMetaStatisticsProvider() = default;

    virtual const framework::ReadOnlyProperty<std::optional<configuration::Chest>>& LastChestOpened()
        const = 0;
    // Percent of the coins held at the start; negative when there are more.
    virtual const framework::ReadOnlyProperty<int32_t>& SoftSpent() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& ItemUpgraded() const = 0;

    // From now on it counts anew.
    virtual void Reset() = 0;
    virtual void UpdateChestOpened(configuration::Chest chest) = 0;
    virtual void UpdateItemUpgrade() = 0;

    // False until the profile is loaded. A kind that isn't known always holds.
    virtual Condition GetCondition(const Definition& definition) = 0;
};

}  // namespace game
