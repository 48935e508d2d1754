/*
 * Sells, gives, selects and upgrades heroes. Each way of paying ends in a grant: gems and coins
 * are withdrawn here and lead to ReceiveHero, while money goes through StorePurchases, which hands
 * the goods to the handler registered under "hero". Checks come before withdrawals, and a refused
 * withdrawal is returned as it is, with no hero or level given.
 */
#include "meta/heroes/MetaHeroesController.h"

#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/InventoryState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;

MetaHeroesController::MetaHeroesController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    // The handler keeps `this`, so the controller must live as long as the store may call it. The
    // key must stay the same as the one PurchaseHero passes to Buy.
    purchases.Register("hero", [this](const PurchaseNote& note, const Awards& goods) {
        return Meta.Common().ProcessAwards(goods, "SHOP", note.ProductId, false);
    });
}

void MetaHeroesController::TellOf(IHeroState& hero) {
    // Name and level are copied now, so the event keeps the values of this moment.
    Tell([name = hero.Name(), level = hero.Level().Get()](auto& to) { to.TrackHero(name, level); });
}

Result<> MetaHeroesController::ReceiveHero(IHeroState& hero) {
    return Do([&]() -> Result<> {
        // The hero is looked up by name because ownership is set on the profile's own HeroState; a
        // name it doesn't have is refused as Unknown.
        HeroState* known = Profile.Heroes->Find(hero.Name());
        if (!known) return Refusal::Unknown;
        if (known->Owned().Get()) {
            engine::Log::Warning("Hero already purchased!!");
            return Refusal::AlreadyDone;
        }
        known->SetOwned(true);
        TellOf(hero);
        return {};
    });
}

bool MetaHeroesController::Owns(const HeroAward& award) const {
    const HeroState* hero = Profile.Heroes->Find(configuration::RowKey(award.Hero));
    return hero && hero->Owned().Get();
}

Awards MetaHeroesController::InPlaceOfOwned(Awards goods) const {
    for (Award& award : goods) {
        const auto* hero = std::get_if<HeroAward>(&award);
        if (!hero || !Owns(*hero)) continue;
        // Read before the assignment below, which replaces the HeroAward that `hero` points into.
        // An owned hero with a CostHard of 300 becomes 300 gems; one with a CostHard of 0 stays a
        // hero award.
        const int32_t gems =
            Profile.Heroes->Find(configuration::RowKey(hero->Hero))->Configuration().CostHard;
        if (gems > 0) award = HardCurrencyAward{gems};
    }
    return goods;
}

Later<> MetaHeroesController::PurchaseHero(IHeroState& hero) {
    const auto& row = hero.Configuration();
    const bool isForMoney = row.CostHard < 1 && row.CostSoft < 1 && !row.LotInAppName.empty();
    // An owned hero skips the store, so no money is asked for it, and gets its refusal from
    // ReceiveHero below.
    if (isForMoney && !hero.Owned().Get()) {
        return _purchases.Buy({row.LotInAppName, "hero", hero.Name(), StoreAwards({HeroAward{hero.Name()}})})
            .Then([](const Result<Awards>& bought) { return bought.Done(); });
    }
    return Now(Do([&]() -> Result<> {
        if (hero.Owned().Get()) return ReceiveHero(hero);  // says so
        // Gems are used when they suffice or when there is no price in coins. At 50 gems or 1000
        // coins, a player with 30 gems pays coins; without the coin price the withdrawal is tried
        // in gems.
        const bool forGems =
            row.CostHard >= 1 && (Profile.Currency->Hard().Get() >= row.CostHard || row.CostSoft < 1);
        const auto paid =
            forGems ? Meta.Common().WithdrawHard(row.CostHard, HardCurrencyConsumers::HERO_PURCHASE)
                    : Meta.Common().WithdrawSoft(row.CostSoft, SoftCurrencyConsumers::HERO_PURCHASE);
        return paid ? ReceiveHero(hero) : paid;
    }));
}

Result<> MetaHeroesController::PurchaseHeroOffer(IHeroState& hero) {
    return Do([&]() -> Result<> {
        const int32_t cost = hero.Configuration().CostSoftOffer;
        if (hero.Owned().Get()) return ReceiveHero(hero);
        if (cost <= 0) return Refusal::Unavailable;
        const auto paid = Meta.Common().WithdrawSoft(cost, SoftCurrencyConsumers::HERO_PURCHASE);
        if (!paid) return paid;
        // The hero must be received first, as SelectHero refuses one that isn't owned.
        ReceiveHero(hero);
        return SelectHero(hero);
    });
}

Result<> MetaHeroesController::SelectHero(IHeroState& hero) {
    return Do([&]() -> Result<> {
        if (!hero.Owned().Get()) return Refusal::Unavailable;
        // Done before SelectHero, while the property still holds the former hero. With no former
        // hero there is no event.
        if (const auto before = Profile.Heroes->SelectedHero().Get()) {
            Tell([before, beforeLevel = before->Level().Get(), name = hero.Name(),
                  level = hero.Level().Get()](auto& to) {
                to.TrackHeroSelected(before->Name(), beforeLevel, name, level);
            });
        }
        Profile.Heroes->SelectHero(hero);
        return {};
    });
}

Result<> MetaHeroesController::UpgradeHero(IHeroState& hero) {
    return Do([&]() -> Result<> {
        if (!hero.Owned().Get()) return Refusal::Unavailable;
        if (hero.Level().Get() >= hero.MaximumLevel()) return Refusal::AlreadyDone;
        const HeroUpgradeCost cost = hero.UpgradeCost().Get();
        // Tablets are checked before the coins are withdrawn, so a lack of them costs nothing.
        // They are removed only once the coins are paid.
        if (Profile.Inventory->Tablets().Get() < cost.Materials) return Refusal::NotEnoughMaterials;
        const auto paid = Meta.Common().WithdrawSoft(cost.Coins, SoftCurrencyConsumers::HERO_UPGRADE);
        if (!paid) return paid;
        Profile.Inventory->RemoveTablets(cost.Materials);
        Profile.Heroes->IncreaseHeroLevel(hero);
        Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::HERO_UPGRADE);
        // Comes after the increase, so that the new level is reported.
        TellOf(hero);
        return {};
    });
}

}  // namespace game
