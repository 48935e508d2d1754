/*
 * Books one found reward into the totals of a run. Book hands the reward variant to a visitor,
 * which picks the overload for the kind it holds. Currencies and keys are summed into one number
 * per kind, while materials, hides and items are appended to lists. Random materials are the one
 * kind that needs the generator.
 */
#include "meta/journey/RunRewards.h"

#include "engine/core/Numbers.h"
#include "meta/items/ItemGeneratorService.h"

namespace game {

namespace {

// Holds references only, so it must not outlive the call to Book; they are also what lets the
// const operators change the totals. std::visit needs an overload for each kind in
// RewardDefinition, so a new kind without one doesn't compile.
struct Booking {
    JourneyCompletionReward& collected;
    const ItemGeneratorService& generator;

    // Not a plain +, since overflow of a signed sum is undefined in C++.
    static void Add(std::int32_t& sum, std::int32_t count) { sum = engine::AddSaturated(sum, count); }

    void operator()(const ExperienceRewardDefinition& coin) const { Add(collected.SoftCurrency, coin.Score); }
    void operator()(const MaterialRewardDefinition& material) const {
        // Entries are not merged: finding 2 and then 3 of one material leaves two entries, so
        // readers of the list have to add them up.
        collected.Materials.push_back({material.Material, material.Count});
    }
    void operator()(const HideRewardDefinition& hide) const {
        collected.Hides.push_back({hide.Hide, hide.Count});
    }
    void operator()(const ItemRewardDefinition& item) const {
        collected.Items.push_back({item.Item, item.Rarity});
    }
    void operator()(const RandomMaterialRewardDefinition& materials) const {
        for (const auto& [name, count] : generator.GenerateMaterials(materials.Count)) {
            collected.Materials.push_back({name, count});
        }
    }
    void operator()(const HardCurrencyRewardDefinition& gems) const { Add(collected.Hard, gems.Count); }
    void operator()(const TabletRewardDefinition& reward) const { Add(collected.Tablets, reward.Count); }
    void operator()(const TicketRewardDefinition& reward) const { Add(collected.Tickets, reward.Count); }
    void operator()(const TokenRewardDefinition& reward) const { Add(collected.Tokens, reward.Count); }
    void operator()(const SilverKeyRewardDefinition& reward) const {
        Add(collected.SilverKeys, reward.Count);
    }
    void operator()(const GoldenKeyRewardDefinition& reward) const {
        Add(collected.GoldenKeys, reward.Count);
    }
    void operator()(const ObsidianKeyRewardDefinition& reward) const {
        Add(collected.ObsidianKeys, reward.Count);
    }
    void operator()(const MaterialsKeyRewardDefinition& reward) const {
        Add(collected.MaterialsKeys, reward.Count);
    }
    void operator()(const EnergyRewardDefinition& reward) const { Add(collected.Energy, reward.Count); }
};

}  // namespace

void Book(JourneyCompletionReward& collected, const RewardDefinition& reward,
          const ItemGeneratorService& generator) {
    std::visit(Booking{collected, generator}, reward);
}

}  // namespace game
