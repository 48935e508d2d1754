#include "run/RunAwards.h"

#include "engine/core/Numbers.h"
#include "engine/core/OrderedMap.h"

namespace game {
namespace {

// One award for each name, in the order in which they first came.
template <class TAward, class TEntries, class TName>
void AddGrouped(Awards& awards, const TEntries& entries, TName name) {
    engine::OrderedMap<std::string, std::int32_t> sums;
    for (const auto& entry : entries) {
        std::int32_t& sum = sums[entry.*name];
        sum = engine::AddSaturated(sum, entry.Count);
    }
    for (const auto& [key, count] : sums) awards.push_back(TAward{key, count});
}

}  // namespace

Awards AwardsOf(const JourneyCompletionReward& reward) {
    Awards awards;
    for (const Award& award : std::initializer_list<Award>{
             SoftCurrencyAward{reward.SoftCurrency}, TabletAward{reward.Tablets},
             HardCurrencyAward{reward.Hard}, EnergyAward{reward.Energy}, SilverKeyAward{reward.SilverKeys},
             GoldenKeyAward{reward.GoldenKeys}, ObsidianKeyAward{reward.ObsidianKeys},
             MaterialsKeyAward{reward.MaterialsKeys}, TokenAward{reward.Tokens},
             TicketAward{reward.Tickets}}) {
        if (CountOf(award) > 0) awards.push_back(award);
    }
    AddGrouped<MaterialAward>(awards, reward.Materials, &JourneyCompletionReward::MaterialEntry::Material);
    AddGrouped<HideAward>(awards, reward.Hides, &JourneyCompletionReward::HideEntry::Hide);
    for (const auto& item : reward.Items) awards.push_back(ItemAward{item.Item, item.Rarity});
    return awards;
}

}  // namespace game
