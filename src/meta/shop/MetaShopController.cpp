/*
 * Opens chests and sells gems, coins, offers, potions and token packs. A single chest goes from
 * OpenChest to Open, which draws, pays, gives and then counts the opening; a ChestKind tells it
 * which profile entry, payment tag and counters to use. Purchases for money leave as a
 * PurchaseNote and come back to the handlers registered in the constructor. Those for gems or
 * coins run inside Do, where the price is withdrawn before anything is given. Pay turns on the
 * repeat mode of a chest, and it stays on until ResetChestsRepeatMode.
 */
#include "meta/shop/MetaShopController.h"

#include <algorithm>
#include <numeric>

#include "configuration/constants/Constants.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/MetaContext.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/items/ItemGeneratorService.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/StorePurchases.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/TutorialState.h"
#include "profile/shop/ShopState.h"
#include "services/IGameCtx.h"
#include "services/NotificationSystemService.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;
using configuration::Chest;
using configuration::DQParameterAmount;
using configuration::RowKey;

// What differs between the chests that share Open. The pointers to members let one path reach the
// right entry in the profile and the right reminder. A pack of obsidian chests has no kind.
struct MetaShopController::ChestKind {
    Chest chest;
    ChestEntryState& (ChestsState::*entry)();
    const char* name;  // for analytics
    const char* tag;   // of the payment and of the film
    // Empty when no daily quest parameter counts this chest, as for materials.
    std::optional<DQParameterAmount> counted;
    // Null when there is no reminder to refresh; Open checks it before the call.
    void (NotificationSystemService::*remind)();
};

// The kinds are static, so a reference to one stays valid while a film is playing.
const MetaShopController::ChestKind MetaShopController::Silver{
    Chest::Silver,
    &ChestsState::Silver,
    "silver",
    HardCurrencyConsumers::CHEST_SILVER,
    DQParameterAmount::SILVER_CHESTS,
    &NotificationSystemService::RefreshSilverChest};
const MetaShopController::ChestKind MetaShopController::Golden{
    Chest::Golden,
    &ChestsState::Golden,
    "golden",
    HardCurrencyConsumers::CHEST_GOLDEN,
    DQParameterAmount::GOLD_CHECTS,
    &NotificationSystemService::RefreshGoldenChest};
const MetaShopController::ChestKind MetaShopController::Obsidian{
    Chest::Obsidian,
    &ChestsState::Obsidian,
    "obsidian",
    HardCurrencyConsumers::CHEST_OBSIDIAN,
    DQParameterAmount::OBSIDIAN_CHESTS,
    &NotificationSystemService::RefreshObsidianChest};
const MetaShopController::ChestKind MetaShopController::Materials{
    Chest::Materials, &ChestsState::Materials,
    "materials",      HardCurrencyConsumers::CHEST_MATERIALS,
    std::nullopt,     nullptr};

MetaShopController::MetaShopController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    purchases.Register("gems", [this](const PurchaseNote& note, const Awards& goods) {
        for (const auto& lot : Profile.Shop->HardCurrencyLots()) {
            // Rows are compared by their key as text, because the note holds no pointer to the
            // lot. If no lot matches, nothing is marked and the gems are still added.
            if (RowKey(lot->Configuration().Id) == note.Row) Profile.Shop->PurchaseHardLot(*lot);
        }
        // The amount comes from the note and not from the lot, so a doubling that held when the
        // note was made still counts, whatever marking the lot has changed.
        for (const Award& gems : goods)
            Meta.Common().AddHardCurrency(CountOf(gems), AssetSource::SHOP_HARD, note.ProductId);
        return goods;
    });
    purchases.Register("offer", [this](const PurchaseNote& note, const Awards& goods) {
        for (const auto& offer : Profile.Shop->Offers()) {
            // The goods below don't depend on this match: an offer that has left the shop is still
            // given to whoever paid for it.
            if (RowKey(offer->Configuration().Name) == note.Row) Profile.Shop->MarkOfferPurchased(*offer);
        }
        return Meta.Common().ProcessAwards(goods, AssetSource::SHOP_OFFER, note.ProductId, false);
    });
    purchases.Register("potion", [this](const PurchaseNote&, const Awards& goods) {
        return Meta.Common().ProcessAwards(goods, "SHOP");
    });
}

// ---- chests

const MetaShopController::ChestKind* MetaShopController::KindOf(Chest chest) {
    // Chest::ObsidianPack matches none of these and gives null, so callers must handle it before
    // they use the kind.
    for (const auto* kind : {&Silver, &Golden, &Obsidian, &Materials}) {
        if (kind->chest == chest) return kind;
    }
    return nullptr;
}

ChestEntryState& MetaShopController::EntryOf(const ChestKind& kind) const {
    return ((*Profile.Chests).*kind.entry)();
}

template <class TDraw, class TGive>
auto MetaShopController::Open(const ChestKind& kind, ChestOpeningMode mode, TDraw draw, TGive give) {
    using T = std::invoke_result_t<TGive&, std::invoke_result_t<TDraw&>>;
    // May run after Open has returned, once the film is over, so the mode and both callables are
    // captured by value. Do wraps the whole opening, and a refused payment leaves before anything
    // is given or counted.
    const auto open = [this, &kind, mode, draw, give](bool watched) -> Result<T> {
        return Do([&]() -> Result<T> {
            const bool skipped = Profile.BattlePass->AdsDisabled().Get();
            const auto drawn = draw();  // what can't be drawn isn't paid
            if (const auto paid = Pay(kind, mode, watched); !paid) return paid.Why();
            const T given = give(drawn);
            Meta.MetaStatisticsProvider().UpdateChestOpened(kind.chest);
            if (kind.counted) Meta.DailyQuests().IncrementParameter(*kind.counted);
            Meta.Analytics().TrackSnapshot();
            // Only the free mode looks at the film. A chest that asks for none is "free"; one that
            // does is "ad_battlepass" when the battle pass has turned ads off, else "ad".
            const char* paidWith = mode == ChestOpeningMode::Key                      ? "key"
                                   : mode == ChestOpeningMode::HardCurrency           ? "hard"
                                   : mode == ChestOpeningMode::HardCurrencyRepeatable ? "hard_repeatable"
                                   : !EntryOf(kind).FreeByFilm()                      ? "free"
                                   : skipped                                          ? "ad_battlepass"
                                                                                      : "ad";
            Tell([this, &kind, paidWith](WrapperAnalyticsService& to) {
                if (kind.remind) (Meta.Game().NotificationSystemService().*kind.remind)();
                to.TrackChest(kind.name, paidWith);
            });
            return given;
        });
    };
    // Keys, gems and free chests without a film are settled at once. Whether they can be paid is
    // left to Pay.
    if (mode != ChestOpeningMode::Free || !EntryOf(kind).FreeByFilm()) return Now(open(false));
    // Asked before the film, so that nobody watches one for a chest that isn't ready.
    if (!EntryOf(kind).Free().Get()) return Now<T>(Refusal::Unavailable);
    return AfterAd(kind.tag, [open] { return open(true); });
}

Later<Awards> MetaShopController::OpenChest(Chest chest, std::optional<ChestOpeningMode> paidAs) {
    const bool isOfItems = chest != Chest::Materials;
    // For items two things must hold: some rarity has a weight above zero, and the player can be
    // given an item. Both are checked before any payment or film.
    const bool hasGoods = isOfItems
                              ? !GetChestOdds(chest).empty() && Meta.Common().CanGive({RandomItemAward{1}})
                              : Meta.Common().CanGive({RandomMaterialAward{1}});
    if (!hasGoods) return Now<Awards>(Refusal::Unavailable);
    const ChestKind* kind = KindOf(chest);
    // Only the pack has no kind. It is always paid with gems here, and paidAs plays no part.
    if (!kind) return Now(OpenObsidianChestsPack(false));
    // Without a wish from the caller, the entry says how it is to be paid now.
    const auto mode = paidAs.value_or(EntryOf(*kind).OpeningMode().Get());
    return chest == Chest::Materials ? OpenForMaterials(mode) : OpenForItem(*kind, mode);
}

Later<Awards> MetaShopController::OpenForItem(const ChestKind& kind, ChestOpeningMode mode) {
    return Open(
        kind, mode, [this, &kind] { return DrawItem(BuildProbabilities(kind.chest)); },
        [this, &kind](const std::shared_ptr<Item>& item) {
            // The draw has already used the old number of tries, so this one counts only towards
            // the next chest. It comes after the payment: a refused opening adds no try.
            EntryOf(kind).AddTry();
            if (kind.chest != Chest::Obsidian) Profile.Tutorial->Reach(TutorialStep::TutorialChestOpened);
            Meta.Common().ReceiveItem(item, AssetSource::CHEST, "");
            return Awards{ItemAward{item->Configuration().Name, item->Rarity().Get()}};
        });
}

Later<Awards> MetaShopController::OpenForMaterials(ChestOpeningMode mode) {
    // Nothing is picked at this step; the draw only names how many random materials to give, and
    // ProcessAwards handles the rest.
    return Open(
        Materials, mode, [this] { return Awards{RandomMaterialAward{Rules.Constants.MaterialsChestCount}}; },
        [this](const Awards& materials) {
            return Meta.Common().ProcessAwards(materials, AssetSource::CHEST);
        });
}

// Takes a key, the free opening or gems, as the mode says. Every refusal returns before the repeat
// mode is set, so a failed attempt doesn't make the next chest cheaper.
Result<> MetaShopController::Pay(const ChestKind& kind, ChestOpeningMode mode, bool watched) {
    ChestEntryState& chest = EntryOf(kind);
    switch (mode) {
        case ChestOpeningMode::Key:
            if (!chest.TakeKey()) return Refusal::NoneLeft;
            break;
        case ChestOpeningMode::Free:
            // Who has watched a film gets its chest, even if the clock was set back meanwhile.
            if (watched ? !chest.FreeAvailable().Get() : !chest.Free().Get()) return Refusal::Unavailable;
            chest.ResetLastFreeOpening();
            break;
        case ChestOpeningMode::HardCurrency:
        case ChestOpeningMode::HardCurrencyRepeatable:
            // The cost is read before SetRepeatMode below, so this opening has the price that was
            // shown and only the next one gets the lower price.
            if (const auto paid = Meta.Common().WithdrawHard(chest.Cost().Get(), kind.tag); !paid)
                return paid;
            break;
        default: throw engine::GameError("openingMode");
    }
    // Reached after a key or a free opening too, not only after gems.
    chest.SetRepeatMode(true);
    return {};
}

const std::vector<float>& MetaShopController::BuildProbabilities(Chest chest) const {
    // Has to come first: the pack has no kind, so KindOf would give null further down, and it has
    // no tries to choose a row by.
    if (chest == Chest::ObsidianPack) return Rules.Constants.ObsidianChestRarityWeight;
    // Static because the method returns a reference, which must outlive the call.
    static const std::vector<float> nothing{0};
    const auto* found = Rules.Shop.ChestsProbabilities.Find(chest);
    if (!found || found->empty()) return nothing;
    const auto& entries = *found;
    const int32_t tries = EntryOf(*KindOf(chest)).Tries().Get();
    const auto* best = &entries.front();
    int32_t bestTries = INT32_MIN;
    // Takes the row with the highest Tries that the chest has reached. With rows for 0, 10 and 20
    // and 14 tries made, the row for 10 wins. The rows needn't be sorted; of two with equal Tries
    // the later wins. If all are above the number of tries, the first row stays.
    for (const auto& entry : entries) {
        if (entry.Tries > tries || entry.Tries < bestTries) continue;
        best = &entry;
        bestTries = entry.Tries;
    }
    return best->Probabilities;
}

std::vector<RarityChance> MetaShopController::GetChestOdds(Chest chest) const {
    if (chest == Chest::Materials) return {};
    const auto rarities = Meta.Game().ItemGeneratorService().Rarities(BuildProbabilities(chest));
    const auto& weights = rarities.Weights();
    const float sum = std::accumulate(weights.begin(), weights.end(), 0.0f);
    std::vector<RarityChance> odds;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        // Weights become shares of their sum: 6, 3 and 1 give 0.6, 0.3 and 0.1. Rarities without
        // weight are left out, and with no weight at all the list stays empty and nothing is
        // divided by zero.
        if (weights[i] > 0) odds.push_back({rarities.Entries()[i], weights[i] / sum});
    }
    return odds;
}

std::shared_ptr<Item> MetaShopController::DrawItem(const std::vector<float>& rarityWeight) const {
    const auto& generator = Meta.Game().ItemGeneratorService();
    const auto rarity = generator.GenerateRarity(rarityWeight);
    const auto names = DroppableItems(rarity);
    // When the shop's table has no item for the player, the generator chooses one of that rarity
    // by itself.
    if (names.empty()) return generator.GenerateItem(rarity);
    return generator.GenerateItem(engine::Platform::Current().Random->Pick(names), rarity);
}

// Usually not what would complete three of a kind.
std::vector<std::string> MetaShopController::DroppableItems(configuration::ItemRarity rarity) const {
    const auto& generator = Meta.Game().ItemGeneratorService();
    const int32_t raid = Profile.ChaptersProgression->MaximumAvailableRaidIndex().Get();
    std::vector<std::string> names;
    for (const auto& entry : Rules.Shop.ChestsDrop) {
        // An item must be open at the highest raid the player can reach, and the generator must be
        // able to make it.
        if (entry.Available(raid) && generator.CanGenerate(RowKey(entry.Item)))
            names.push_back(RowKey(entry.Item));
    }
    // ChestForbidMerge is the chance in percent that the filter below applies. At 70, a roll of
    // 0.82 makes 82 and returns every name, while 0.35 makes 35 and goes on to filter.
    if (engine::Platform::Current().Random->Range(0.0f, 1.0f) * 100 >=
        static_cast<float>(Rules.Constants.ChestForbidMerge))
        return names;

    // Counts what the player has of each name in this rarity, worn items included; other rarities
    // don't count.
    engine::OrderedMap<std::string, int32_t> owned;
    const auto count = [&](const auto& items) {
        for (const auto& item : items) {
            if (item->Rarity().Get() == rarity) ++owned[item->Configuration().Name];
        }
    };
    count(Profile.Inventory->Items());
    count(Profile.Equipment->Items());
    auto wanted = names;
    std::erase_if(wanted, [&](auto& name) {
        const int32_t* has = owned.Find(name);
        // With 2, 5 or 8 owned, one more would complete a three, so the name is dropped. With 0,
        // 1, 3 or 4 it stays.
        return has && *has % 3 == 2;
    });
    // If the filter has dropped every name, the full list is used, so the filter alone never
    // leaves the chest without an item.
    return wanted.empty() ? names : wanted;
}

// Pays once for the whole pack and then draws its items. The free flag skips only the payment: the
// player must still be able to receive items. No chest entry is touched, so neither tries nor
// repeat mode change.
Result<Awards> MetaShopController::OpenObsidianChestsPack(bool free) {
    return Do([&]() -> Result<Awards> {
        const auto& constants = Rules.Constants;
        if (!Meta.Common().CanGive({RandomItemAward{1}})) return Refusal::Unavailable;
        if (!free) {
            const auto paid = Meta.Common().WithdrawHard(constants.ObsidianPackCost,
                                                         HardCurrencyConsumers::CHEST_OBSIDIAN_PACK);
            if (!paid) return paid.Why();
        }
        Awards items;
        // One after the other: each changes what the next may be.
        for (int32_t i = 0; i < constants.ObsidianPackCount; ++i) {
            const auto item = DrawItem(BuildProbabilities(Chest::ObsidianPack));
            Meta.Common().ReceiveItem(item, AssetSource::CHEST, "");
            items.push_back(ItemAward{item->Configuration().Name, item->Rarity().Get()});
        }
        Meta.MetaStatisticsProvider().UpdateChestOpened(Chest::ObsidianPack);
        Meta.Analytics().TrackSnapshot();
        Tell([free](auto& to) { to.TrackChest("obsidian_pack", free ? "free" : "hard"); });
        return items;
    });
}

void MetaShopController::ResetChestsRepeatMode() {
    // All four are reset together, whichever of them was opened.
    for (const auto* kind : {&Silver, &Golden, &Obsidian, &Materials}) EntryOf(*kind).SetRepeatMode(false);
}

// ---- for money

PurchaseNote MetaShopController::NoteOf(const HardCurrencyLot& lot) {
    const auto& row = lot.Configuration();
    // The doubling is fixed when the note is made: 500 gems become 1000. The sum is capped instead
    // of overflowing for a huge value.
    const int32_t gems = lot.ShowX2().Get() ? engine::AddSaturated(row.Value, row.Value) : row.Value;
    return {row.ProductId, "gems", RowKey(row.Id), StoreAwards({HardCurrencyAward{gems}})};
}

PurchaseNote MetaShopController::NoteOf(const ShopOffer& offer, const MetaContext& meta) {
    const auto& row = offer.Configuration();
    Awards goods;
    // The row keeps its rewards as one text with commas, and each piece becomes one award, in the
    // same order.
    for (const auto text : configuration::Pieces(row.Rewards, ","))
        goods.push_back(meta.Common().GetAward(std::string(text)));
    return {row.ProductId, "offer", RowKey(row.Name), StoreAwards(goods)};
}

Awards MetaShopController::GetRewards(const ShopOffer& offer) const {
    // Builds the same note as a purchase does and reads the goods back from it, so that what is
    // shown matches what is sold.
    return RestoreAwards(NoteOf(offer, Meta).Goods);
}

Later<Awards> MetaShopController::PurchaseHardCurrency(HardCurrencyLot& lot) {
    return _purchases.Buy(NoteOf(lot));
}

Later<Awards> MetaShopController::PurchaseOfferPack(ShopOffer& offer) {
    if (!offer.Available().Get())
        return Now<Awards>(offer.Purchased().Get() ? Refusal::AlreadyDone : Refusal::Unavailable);
    const PurchaseNote note = NoteOf(offer, Meta);
    // A free offer has no payment to wait for, so it is marked and given right here, the two steps
    // that the "offer" handler takes after a payment.
    if (!offer.IsFree()) return _purchases.Buy(note);
    return Now<Awards>(Do([&]() -> Result<Awards> {
        Profile.Shop->MarkOfferPurchased(offer);
        return Meta.Common().ProcessAwards(RestoreAwards(note.Goods), AssetSource::SHOP_OFFER);
    }));
}

// ---- for gems and coins

Later<Awards> MetaShopController::PurchasePotion(const PotionLot& lot) {
    const auto& row = lot.Configuration;
    const Awards goods{PotionAward{lot.Potion, row.Count}};
    // A price in money goes before gems, and gems before coins, when a row has several.
    if (!row.CostInApp.empty())
        return _purchases.Buy({row.CostInApp, "potion", lot.Potion, StoreAwards(goods)});
    return Now<Awards>(Do([&]() -> Result<Awards> {
        // A row without any price is refused, not given away.
        if (row.CostHard < 1 && row.CostSoft < 1) return Refusal::Unavailable;
        if (!Meta.Common().CanGive(goods)) return Refusal::Unavailable;
        const auto paid = row.CostHard >= 1
                              ? Meta.Common().WithdrawHard(row.CostHard, HardCurrencyConsumers::SHOP_POTIONS)
                              : Meta.Common().WithdrawSoft(row.CostSoft, SoftCurrencyConsumers::SHOP_POTIONS);
        if (!paid) return paid.Why();
        return Meta.Common().ProcessAwards(goods, "SHOP");
    }));
}

Result<Awards> MetaShopController::PurchaseSoftCurrency(const SoftCurrencyLot& lot) {
    return Do([&]() -> Result<Awards> {
        // Read once before the payment, so the coins added and the coins reported are the same
        // number.
        const int32_t coins = lot.Value.Get();
        const auto paid =
            Meta.Common().WithdrawHard(lot.Configuration.Cost, HardCurrencyConsumers::SOFT_CURRENCY_PACK);
        if (!paid) return paid.Why();
        Meta.Common().AddSoftCurrency(coins, AssetSource::SHOP_SOFT, "", false);
        // Only buying a lot counts for this quest parameter; ConvertHardToSoft adds coins without
        // it.
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::SOFT_BUY);
        return Awards{SoftCurrencyAward{coins}};
    });
}

Result<Awards> MetaShopController::PurchaseTokenPack() {
    return Do([&]() -> Result<Awards> {
        const auto& constants = Rules.Constants;
        const auto paid =
            Meta.Common().WithdrawHard(constants.TokenPackCost, HardCurrencyConsumers::TOKEN_PACK);
        if (!paid) return paid.Why();
        return Meta.Common().ProcessAwards(GetTokenPack(), AssetSource::TOKENPACK_BUY);
    });
}

Awards MetaShopController::GetTokenPack() const {
    const auto& constants = Rules.Constants;
    Awards goods{TokenAward{constants.TokenPackTokenAmount}, TabletAward{constants.TokenPackTabletAmount},
                 TicketAward{constants.TokenPackTicketAmount}, ReviveAward{constants.TokenPackReviveAmount}};
    // An amount of zero or less in the constants means that the pack doesn't have that kind of
    // award.
    std::erase_if(goods, [](auto& award) { return CountOf(award) <= 0; });
    return goods;
}

std::optional<int32_t> MetaShopController::GetHardToSoftConversionCost(int32_t softCurrencyRequired) const {
    const float rate = Profile.Shop->HardToSoftConversionRate().Get();
    // Also keeps the division below from a rate of zero.
    if (rate <= 0) return std::nullopt;
    // The rate is coins for one gem, and a part of a gem is charged as a whole one: at 30, 100
    // coins come to 3.33 and cost 4 gems.
    return engine::Ceiling(static_cast<float>(softCurrencyRequired) / rate);
}

Result<> MetaShopController::ConvertHardToSoft(int32_t softCurrencyRequired) {
    return Do([&]() -> Result<> {
        const auto cost = GetHardToSoftConversionCost(softCurrencyRequired);
        // Zero or negative amounts are stopped here, before their cost could reach the withdrawal.
        if (!cost || softCurrencyRequired < 1) return Refusal::Unavailable;
        const auto paid = Meta.Common().WithdrawHard(*cost, HardCurrencyConsumers::SOFT_CURRENCY_CONVERSION);
        if (paid) Meta.Common().AddSoftCurrency(softCurrencyRequired, AssetSource::HARD_TO_SOFT, "", false);
        return paid;
    });
}

void MetaShopController::CommitAdForSoftViewed() { Profile.Ads->CommitAdForSoftViewed(); }

}  // namespace game
