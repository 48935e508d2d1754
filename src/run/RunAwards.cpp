#include "run/RunAwards.h"

#include "engine/core/Numbers.h"
#include "engine/core/OrderedMap.h"

namespace game {

Awards AwardsOf(const JourneyCompletionReward& reward) {
    Awards awards;
    const auto add = [&awards](auto award) {
        if (award.Count > 0) awards.push_back(std::move(award));
    };
    add(SoftCurrencyAward{reward.SoftCurrency});
    add(TabletAward{reward.Tablets});
    add(HardCurrencyAward{reward.Hard});
    add(EnergyAward{reward.Energy});
    add(GoldenKeyAward{reward.GoldenKeys});
    add(ObsidianKeyAward{reward.ObsidianKeys});
    add(TicketAward{reward.Tickets});
    add(TokenAward{reward.Tokens});
    engine::OrderedMap<std::string, std::int32_t> materials, hides;
    for (const auto& found : reward.Materials) {
        materials[found.Material] = engine::AddSaturated(materials[found.Material], found.Count);
    }
    for (const auto& found : reward.Hides) {
        hides[found.Hide] = engine::AddSaturated(hides[found.Hide], found.Count);
    }
    for (const auto& [name, count] : materials) add(MaterialAward{name, count});
    for (const auto& [name, count] : hides) add(HideAward{name, count});
    for (const auto& item : reward.Items) awards.push_back(ItemAward{item.Item, item.Rarity});
    return awards;
}

}  // namespace game
