/*
 * Turns the amounts of an expedition tier into a list of icons with counts, leaving out whatever
 * is zero or less.
 */
#include "ui/expeditions/ExpeditionGoods.h"

#include <algorithm>

namespace game {

void ShowGoods(Scope& scope, const configuration::HeroesTable::HeroExpedition& tier,
               const configuration::UIViewConfiguration& ui, List list) {
    struct Goods {
        std::string icon;
        std::int32_t count;
        bool operator==(const Goods& other) const { return icon == other.icon && count == other.count; }
    };
    std::vector<Goods> all;
    // The order here is the order on screen, since copy_if keeps it. The item sprite is looked up
    // by rarity even when Items is 0, so RandomItemSprite needs an entry for the rarity of each
    // tier shown.
    const std::vector<Goods> possible = {
        {std::string(ui.Coin.Name()), tier.Soft},
        {"trophies", tier.Hides},
        {std::string(ui.RandomMaterial.Name()), tier.Materials},
        {std::string(ui.Tablet.Name()), tier.Tablets},
        {std::string(ui.RandomItemSprite.at(tier.Rarity).Name()), tier.Items}};
    // With Soft 500, Materials 3 and the rest 0, two rows remain: x500 and x3.
    std::ranges::copy_if(possible, std::back_inserter(all),
                         [](const Goods& goods) { return goods.count > 0; });
    Show::List<ExpeditionGoodsView>(scope, all, list, [](const Goods& goods, auto cell, auto&) {
        cell->Icon->SetSprite(goods.icon);
        cell->Count->SetText("x" + std::to_string(goods.count));
    });
}

}  // namespace game
