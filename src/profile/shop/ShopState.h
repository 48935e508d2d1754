#pragma once
#include <array>
#include <memory>
#include <variant>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/shop/ShopLots.h"
#include "profile/snapshots/ShopSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class ChaptersProgressionState;

// What the shop offers this player.
class ShopState final : public framework::ADisposable, public IPersistentState<ShopSnapshot> {
public:
    using OfferList = std::vector<std::shared_ptr<ShopOffer>>;
    using HardLotList = std::vector<std::shared_ptr<HardCurrencyLot>>;
    using PotionSlot = framework::ReadOnlyProperty<std::shared_ptr<const PotionLot>>;

    // What a store product stands for; neither for one that isn't sold here.
    using Purchasable =
        std::variant<std::monostate, std::shared_ptr<HardCurrencyLot>, std::shared_ptr<ShopOffer>>;

    ShopState(const configuration::LogicalConfiguration& rules, const ChaptersProgressionState& chapters,
              const framework::ReadOnlyProperty<float>& timeRewardRate,
              const framework::ReadOnlyProperty<int32_t>& cohort);

    // Coins for a gem, by the smallest lot; 0 when none are sold.
    const framework::ReadOnlyProperty<float>& HardToSoftConversionRate() const { return _conversion; }
    // All in the order of the rules.
    const OfferList& Offers() const { return _offers; }
    const HardLotList& HardCurrencyLots() const { return _hard; }
    const std::vector<SoftCurrencyLot>& SoftCurrencyLots() const { return _soft; }
    const framework::ReadOnlyProperty<bool>& AnyPotionAvailable() const { return _anyPotion; }
    // Six places; empty ones hold null.
    const std::vector<PotionSlot>& Potions() const { return _shownPotions; }

    void PurchaseHardLot(HardCurrencyLot& lot);
    void MarkOfferPurchased(ShopOffer& offer) { offer._purchased.Set(true); }
    // What was paid for is granted once, however often the store delivers it.
    bool WasGranted(const std::string& transactionId) const;
    void MarkGranted(const std::string& transactionId);
    // What a product is being bought for. Several may be open, as deliveries come late.
    void Note(PurchaseNote note);
    // The latest open note, or the oldest one; without any the last that was granted. Null when the product
    // was never asked for. The store's id finds it whatever the rules call the product now.
    PurchaseNote* FindNote(const std::string& productId, bool isLatest, const std::string& storeId = {});
    // Nothing was paid.
    void DropNote(const std::string& productId, bool isLatest);
    void MarkGranted(PurchaseNote& note);
    // Paid goods that the rules don't know. They are given when rules know them.
    void Owe(Award goods) { _owed.push_back(std::move(goods)); }
    bool OwesGoods() const { return !_owed.empty(); }
    Awards TakeOwed() { return std::exchange(_owed, {}); }
    // In any letter case.
    Purchasable GetPurchasableByProductId(const std::string& productId) const;

    ShopSnapshot Store() const override;
    void Restore(const ShopSnapshot* snapshot) override;

private:
    using Flag = framework::ReadOnlyProperty<bool>;
    using Condition = std::optional<configuration::RaidsTable::Raid::ModeCondition>;

    void FollowChapters(ShopOffer& offer, const ChaptersProgressionState& chapters);
    bool IsKeptOut(const ShopOffer& offer) const;
    bool IsOpen(const ShopOffer& offer) const;
    void UpdatePotionLots(int32_t maximumRaid);
    void AdjustHardLotsX2();

    const configuration::LogicalConfiguration& _rules;
    framework::ReadOnlyProperty<int32_t> _cohort;
    OfferList _offers;
    HardLotList _hard;
    Rowless<OfferSnapshot> _rowlessOffers;
    Rowless<HardLotSnapshot> _rowlessHard;
    std::vector<std::string> _grantedPurchases;  // transactions, the latest last
    std::vector<PurchaseNote> _noted;
    Awards _owed;
    std::vector<SoftCurrencyLot> _soft;
    framework::ReadOnlyProperty<float> _conversion;
    std::array<framework::ReactiveProperty<std::shared_ptr<const PotionLot>>,
               configuration::ShopTable::PotionPlaces>
        _potions;
    std::vector<PotionSlot> _shownPotions;
    Flag _anyPotion;
};

}  // namespace game
