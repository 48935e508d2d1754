#pragma once
#include <algorithm>
#include <concepts>
#include <memory>

#include "configuration/rules/Items.h"
#include "engine/core/Numbers.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// How much the player has of one material, hide or potion: never less than 0. Only the inventory changes it.
template <class TRow>
class Pocket {
public:
    explicit Pocket(const TRow& configuration) : _configuration(configuration) {}
    Pocket(const Pocket&) = delete;
    Pocket& operator=(const Pocket&) = delete;

    const TRow& Configuration() const { return _configuration; }
    const framework::ReadOnlyProperty<int32_t>& Count() const { return _count; }

private:
    friend class InventoryState;

    void Add(int32_t count) {
        // A negative amount takes hides and potions away, but no materials.
        if (std::same_as<TRow, configuration::ItemsConfiguration::Material>) count = std::max(0, count);
        Set(engine::AddSaturated(_count.Get(), count));
    }
    void Remove(int32_t count) { Set(engine::SubtractSaturated(_count.Get(), count)); }
    void Set(int32_t count) { _count.Set(std::max(0, count)); }

    const TRow& _configuration;
    framework::ReactiveProperty<int32_t> _count;
};

using MaterialPocket = Pocket<configuration::ItemsConfiguration::Material>;
using HidePocket = Pocket<configuration::ItemsConfiguration::Hide>;
using PotionPocket = Pocket<configuration::ItemsConfiguration::Potion>;

// By the names in the rules.
template <class TPocket>
using Pockets = engine::OrderedMap<std::string, std::shared_ptr<TPocket>>;

}  // namespace game
