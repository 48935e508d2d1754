#pragma once
#include <optional>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/Promotions.h"
#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"
#include "meta/AMetaController.h"

namespace game {

// What the player did since the last run, and whether conditions of the rules hold.
class MetaStatisticsProvider final : public AMetaController {
public:
    using Definition = configuration::PromotionsTable::GameplayConditionDefinition;
    using Condition = framework::ReadOnlyProperty<bool>;

    explicit MetaStatisticsProvider(MetaContext& meta);

    const framework::ReadOnlyProperty<std::optional<configuration::Chest>>& LastChestOpened() const {
        return _lastChestOpened;
    }
    // Percent of the coins held at the start; negative when there are more.
    const framework::ReadOnlyProperty<int32_t>& SoftSpent() const { return _softSpent; }
    const framework::ReadOnlyProperty<bool>& ItemUpgraded() const { return _itemUpgraded; }

    // From now on it counts anew.
    void Reset();
    void UpdateChestOpened(configuration::Chest chest) { _lastChestOpened.Set(chest); }
    void UpdateItemUpgrade() { _itemUpgraded.Set(true); }

    // False until the profile is loaded. A kind that isn't known always holds.
    Condition GetCondition(const Definition& definition);

private:
    framework::ReactiveProperty<std::optional<configuration::Chest>> _lastChestOpened;
    framework::ReactiveProperty<bool> _itemUpgraded;
    framework::ReactiveProperty<int32_t> _softAfterReset;
    framework::ReadOnlyProperty<int32_t> _softSpent;
    engine::OrderedMap<std::string, std::optional<Condition>> _conditions;  // promotions share them
};

}  // namespace game
