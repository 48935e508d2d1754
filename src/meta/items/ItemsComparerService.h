#pragma once
#include "framework/reactive/ReactiveProperty.h"
#include "meta/items/IItemsComparerService.h"

namespace game {

class IAbilitiesService;
class Item;

class ItemsComparerService final : public IItemsComparerService {
public:
    using Abilities = framework::Callback<const IAbilitiesService&()>;

    // `abilities` may be there only later.
    ItemsComparerService(const configuration::ItemsConfiguration& table, Abilities abilities,
                         const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded)
        : _table(table), _abilities(std::move(abilities)), _tutorialItemUpgraded(tutorialItemUpgraded) {}

    ItemComparison Compare(const configuration::ItemsConfiguration::Item& configuration,
                           configuration::ItemRarity previous, configuration::ItemRarity next,
                           int32_t level) const override;

private:
    void AddAbilities(std::vector<ItemComparison::Entry>& entries, const Item& before,
                      const Item& after) const;

    const configuration::ItemsConfiguration& _table;
    Abilities _abilities;
    framework::ReadOnlyProperty<bool> _tutorialItemUpgraded;
};

}  // namespace game
