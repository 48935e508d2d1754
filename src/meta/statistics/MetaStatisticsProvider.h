#pragma once
#include "engine/core/OrderedMap.h"
#include "meta/AMetaController.h"
#include "meta/statistics/IMetaStatisticsProvider.h"

namespace game {

class MetaStatisticsProvider final : public AMetaController, public IMetaStatisticsProvider {
public:
    explicit MetaStatisticsProvider(MetaContext& meta);

    const framework::ReadOnlyProperty<std::optional<configuration::Chest>>& LastChestOpened() const override {
        return _lastChestOpened;
    }
    const framework::ReadOnlyProperty<int32_t>& SoftSpent() const override { return _softSpent; }
    const framework::ReadOnlyProperty<bool>& ItemUpgraded() const override { return _itemUpgraded; }

    void Reset() override;
    void UpdateChestOpened(configuration::Chest chest) override { _lastChestOpened.Set(chest); }
    void UpdateItemUpgrade() override { _itemUpgraded.Set(true); }

    Condition GetCondition(const Definition& definition) override;

private:
    framework::ReactiveProperty<std::optional<configuration::Chest>> _lastChestOpened;
    framework::ReactiveProperty<bool> _itemUpgraded;
    framework::ReactiveProperty<int32_t> _softAfterReset;
    framework::ReadOnlyProperty<int32_t> _softSpent;
    engine::OrderedMap<std::string, std::optional<Condition>> _conditions;  // promotions share them
};

}  // namespace game
