/*
 * Builds what the shop sells from the rules and keeps the player's part of it: purchases,
 * activations and notes on payments. The constructor makes the lots and offers and subscribes them
 * to chapter progress, so a change there reopens or closes offers and refills the potion places.
 * Offers of one group compete through their activated flags, which IsKeptOut reads and IsOpen
 * obeys. Store writes the player's part out, and Restore clears it before it reads it back, as the
 * order in which flags are set decides which offer of a group stays.
 */
#include "profile/shop/ShopState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "profile/LastReached.h"
#include "profile/chapters/ChaptersProgressionState.h"

namespace game {

using configuration::RowKey;

namespace {

// Each lambda holds a reference to its row, so the rules must outlive the lots. A row of 7200
// seconds is labelled 2 hours; at a rate of 0.5 and a factor of 1 it yields 7200 * 0.5 * 1 = 3600.
// While the rate is zero or below, the row's StartValue stands in.
std::vector<SoftCurrencyLot> MakeSoftLots(const configuration::LogicalConfiguration& rules,
                                          const framework::ReadOnlyProperty<float>& timeRewardRate) {
    std::vector<SoftCurrencyLot> lots;
    for (const auto& row : rules.Shop.Soft) {
        lots.push_back({row, engine::Round(row.TimeRewardSeconds / 3600.0),
                        Derive(
                            [&row, factor = rules.Constants.TimeRewardSoftCurrencyRate](float rate) {
                                if (rate <= 0) return row.StartValue;
                                return engine::Round(static_cast<float>(row.TimeRewardSeconds) * rate *
                                                     factor);
                            },
                            timeRewardRate)});
    }
    return lots;
}

// Follows the value of the first lot: 3000 coins at a cost of 20 make a rate of 150. The check
// comes first because front() needs a lot and the division a cost other than zero.
framework::ReadOnlyProperty<float> ConversionRate(const std::vector<SoftCurrencyLot>& lots) {
    if (lots.empty() || lots.front().Configuration.Cost == 0) return framework::ReactiveProperty<float>();
    return Derive([cost = static_cast<float>(lots.front().Configuration.Cost)](
                      int32_t value) { return static_cast<float>(value) / cost; },
                  lots.front().Value);
}

// Nothing when the condition names no chapter.
std::optional<framework::ReadOnlyProperty<bool>> WatchChapter(
    const configuration::RaidsTable::Raid::ModeCondition& condition,
    const ChaptersProgressionState& chapters) {
    const auto* chapter = chapters.Chapters().Find(RowKey(condition.Raid));
    if (!chapter) return std::nullopt;
    return (*chapter)->Available(condition.Mode);
}

}  // namespace

// The initializers run in the order of declaration in the class: _conversion reads _soft,
// _shownPotions reads _potions, and _anyPotion reads _shownPotions. Moving one of these members
// above its source would read it before it is built.
ShopState::ShopState(const configuration::LogicalConfiguration& rules,
                     const ChaptersProgressionState& chapters,
                     const framework::ReadOnlyProperty<float>& timeRewardRate,
                     const framework::ReadOnlyProperty<int32_t>& cohort)
    : _rules(rules),
      _cohort(cohort),
      _soft(MakeSoftLots(rules, timeRewardRate)),
      _conversion(ConversionRate(_soft)),
      _shownPotions(_potions.begin(), _potions.end()),
      _anyPotion(DeriveFromAll(
          [](auto& slots) { return std::ranges::any_of(slots, [](auto& slot) { return !!slot.Get(); }); },
          _shownPotions)) {
    for (const auto& row : rules.Shop.Hard) _hard.push_back(std::make_shared<HardCurrencyLot>(row));
    AdjustHardLotsX2();

    OfferList offers;
    for (const auto& row : rules.Shop.Offers) {
        // The first row of a name wins. Saved entries find their offer by name, so a second one
        // could not be told apart.
        if (std::ranges::any_of(offers,
                                [&](auto& known) { return known->Configuration().Name == row.Name; })) {
            continue;
        }
        offers.push_back(std::make_shared<ShopOffer>(row));
        FollowChapters(*offers.back(), chapters);
    }
    _offers = std::move(offers);  // only now do they shut out each other

    chapters.MaximumAvailableRaidIndex().Subscribe(*this, [this](int32_t raid) { UpdatePotionLots(raid); });
}

// ---- offers

// An offer is looked at again only when its chapters change, not when the player's cohort does.
void ShopState::FollowChapters(ShopOffer& offer, const ChaptersProgressionState& chapters) {
    const Flag always = framework::ReactiveProperty<bool>(true);
    const Flag never = framework::ReactiveProperty<bool>(false);
    const auto& row = offer.Configuration();
    // A missing Condition counts as met, but one that names an unknown chapter never is, so the
    // offer stays shut. An unknown chapter in DisableCondition never disables.
    offer._reached =
        Derive([](bool enabled, bool disabled) { return enabled && !disabled; },
               row.Condition ? WatchChapter(*row.Condition, chapters).value_or(never) : always,
               row.DisableCondition ? WatchChapter(*row.DisableCondition, chapters).value_or(never) : never);
    // The reference stays valid when the list is moved, as the offers live behind shared pointers.
    // The flag is only raised here: an offer that closes again stays activated.
    offer.Available().Subscribe(*this, [&offer](bool available) {
        if (available) offer._activated.Set(true);
    });
    offer._reached.Subscribe(*this, [this, &offer](bool) { offer._open.Set(IsOpen(offer)); });
}

// The first offer of a group to be available keeps out the others, whatever the player's cohort becomes.
bool ShopState::IsKeptOut(const ShopOffer& offer) const {
    return std::ranges::any_of(_offers, [&](auto& other) {
        return other.get() != &offer && other->Activated().Get() &&
               other->Configuration().Group == offer.Configuration().Group;
    });
}

// The cohort matters only until the first activation. An offer for cohort 2 that was activated
// stays open when the player moves to cohort 3, yet it still closes when its chapter conditions
// fail.
bool ShopState::IsOpen(const ShopOffer& offer) const {
    if (!offer._reached.Get()) return false;
    const bool isKnown = offer.Activated().Get();
    return !IsKeptOut(offer) && (isKnown || _cohort.Get() == offer.Configuration().Cohort);
}

// Gem lots are searched first, so a lot wins over an offer with the same product id. Without a
// match the variant holds monostate.
ShopState::Purchasable ShopState::GetPurchasableByProductId(const std::string& productId) const {
    const std::string key = RowKey(productId);
    for (const auto& lot : _hard) {
        if (RowKey(lot->Configuration().ProductId) == key) return lot;
    }
    for (const auto& offer : _offers) {
        if (RowKey(offer->Configuration().ProductId) == key) return offer;
    }
    return {};
}

bool ShopState::WasGranted(const std::string& transactionId) const {
    return std::ranges::find(_grantedPurchases, transactionId) != _grantedPurchases.end();
}

void ShopState::MarkGranted(const std::string& transactionId) {
    constexpr std::size_t remembered = 100;  // the store forgets them long before
    // A repeated id returns before the trimming, so it can't push out an older one. Only a new id
    // beyond the hundredth drops the oldest.
    if (WasGranted(transactionId)) return;
    if (_grantedPurchases.size() >= remembered) _grantedPurchases.erase(_grantedPurchases.begin());
    _grantedPurchases.push_back(transactionId);
}

void ShopState::Note(PurchaseNote note) {
    constexpr std::size_t remembered = 100;
    // The oldest note goes, whether granted or open. Erasing and appending both move notes, so
    // pointers from FindNote must not be kept across this call.
    if (_noted.size() >= remembered) _noted.erase(_noted.begin());
    _noted.push_back(std::move(note));
}

PurchaseNote* ShopState::FindNote(const std::string& productId, bool isLatest, const std::string& storeId) {
    const auto isOf = [&](const PurchaseNote& note) {
        // When both sides have a store id, it alone decides, even if the product ids agree.
        // Otherwise the product ids are compared.
        if (!storeId.empty() && !note.StoreId.empty()) return note.StoreId == storeId;
        return RowKey(note.ProductId) == RowKey(productId);
    };
    PurchaseNote *open = nullptr, *granted = nullptr;
    for (auto& note : _noted) {
        if (!isOf(note)) continue;
        if (note.Granted) {
            // Overwritten at each match, so the last granted note remains. An open note is
            // overwritten only with isLatest; otherwise the first one found stays.
            granted = &note;
        } else if (!open || isLatest) {
            open = &note;
        }
    }
    return open ? open : granted;
}

void ShopState::DropNote(const std::string& productId, bool isLatest) {
    const auto* note = FindNote(productId, isLatest);
    // FindNote falls back to a granted note, which must survive here. The distance from data() is
    // the note's index.
    if (note && !note->Granted) _noted.erase(_noted.begin() + (note - _noted.data()));
}

// One granted note is enough for each product.
void ShopState::MarkGranted(PurchaseNote& note) {
    note.Granted = true;
    // The product id is copied because erase_if moves notes about, this one included. Afterwards
    // the caller's reference may stand for another note or none.
    std::erase_if(_noted, [kept = note.ProductId, at = &note](auto& other) {
        return other.Granted && &other != at && RowKey(other.ProductId) == RowKey(kept);
    });
}

// ---- gems and potions

void ShopState::PurchaseHardLot(HardCurrencyLot& lot) {
    // The sum stops at the limit; a count that wrapped below zero would make the lot look
    // unbought.
    lot._timesPurchased = engine::AddSaturated(lot._timesPurchased, 1);
    AdjustHardLotsX2();
}

// A lot counts twice until it or a larger one is bought; the smallest never does. The largest keeps its badge
// while it is the only purchase ever made.
void ShopState::AdjustHardLotsX2() {
    // Sorting a copy keeps _hard in the order of the rules, while the shared pointers still reach
    // the same lots.
    HardLotList lots = _hard;
    std::ranges::stable_sort(lots, std::ranges::greater(),
                             [](auto& lot) { return lot->Configuration().Value; });
    int64_t purchases = 0;
    for (const auto& lot : lots) purchases += lot->_timesPurchased;
    bool open = true;
    for (std::size_t i = 0; i < lots.size(); ++i) {
        const bool largest = i == 0, smallest = i + 1 == lots.size();
        const bool bought = lots[i]->_timesPurchased > 0;
        // For lots of 1200, 500 and 100, buying the 500 once leaves the badge on 1200 only. Buying
        // the 1200 once closes the others but keeps its own badge until the next purchase of any
        // lot.
        open = open && !bought;
        lots[i]->_showX2.Set(!smallest && (open || (largest && purchases == 1 && bought)));
    }
}

void ShopState::UpdatePotionLots(int32_t maximumRaid) {
    const auto& rows = _rules.Shop.Potions;
    // Raids count from 1 here.
    const auto* reached = LastReached(rows, maximumRaid + 1, &configuration::ShopTable::PotionEntry::Raid);
    std::size_t filled = 0;
    for (const auto& row : rows) {
        // All rows with the same Raid as the reached one form the set on sale, up to the number of
        // places. Without a reached row none is filled, and the loop below empties them all.
        if (!reached || row.Raid != reached->Raid || filled == _potions.size()) continue;
        _potions[filled++].Set(std::make_shared<const PotionLot>(PotionLot{row, RowKey(row.Potion)}));
    }
    while (filled < _potions.size()) _potions[filled++].Set(nullptr);
}

// ---- the file

ShopSnapshot ShopState::Store() const {
    ShopSnapshot snapshot;
    for (const auto& lot : _hard) snapshot.Hard.push_back({lot->Configuration().Id, lot->_timesPurchased});
    // Saved entries whose rows are gone are written back, so purchases outlast a change of rules.
    _rowlessHard.AddTo(snapshot.Hard);
    for (const auto& offer : _offers) {
        const bool purchased = offer->Purchased().Get(), activated = offer->Activated().Get();
        // An offer in its starting state needs no entry, as Restore resets both flags first.
        if (!purchased && !activated && !offer->Available().Get()) continue;
        snapshot.Offers.push_back({RowKey(offer->Configuration().Name), purchased, activated});
    }
    _rowlessOffers.AddTo(snapshot.Offers);
    snapshot.GrantedPurchases = _grantedPurchases;
    snapshot.Noted = _noted;
    snapshot.Owed = StoreAwards(_owed);
    return snapshot;
}

void ShopState::Restore(const ShopSnapshot* snapshot) {
    // A null snapshot reads as an empty one, which resets the shop to that of a new player.
    const ShopSnapshot saved = snapshot ? *snapshot : ShopSnapshot{};
    for (const auto& offer : _offers) {
        offer->_purchased.Set(false);
        // Cleared after _purchased, since the listener on Available may raise it again. Old
        // activations left standing would keep out offers restored below.
        offer->_activated.Set(false);
    }
    // Offers whose rows have returned stand behind the others: those of their groups may be open by now.
    _rowlessOffers.Restore(saved.Offers, [this](const OfferSnapshot& entry) {
        for (const auto& offer : _offers) {
            if (RowKey(entry.Offer) != RowKey(offer->Configuration().Name)) continue;
            offer->_purchased.Set(entry.Purchased);
            // If two offers of a group were saved as activated, the one restored first keeps the
            // flag and the other loses it.
            offer->_activated.Set(entry.Activated && !IsKeptOut(*offer));
            return true;
        }
        return false;
    });
    for (const auto& offer : _offers) {
        // Needs all activations in place. Offers are opened in list order, and raising the flag at
        // once keeps later ones of the group shut.
        offer->_open.Set(IsOpen(*offer));
        if (offer->Available().Get()) offer->_activated.Set(true);
    }
    for (const auto& lot : _hard) lot->_timesPurchased = 0;
    _rowlessHard.Restore(saved.Hard, [this](const HardLotSnapshot& entry) {
        for (const auto& lot : _hard) {
            if (RowKey(entry.Id) != RowKey(lot->Configuration().Id)) continue;
            lot->_timesPurchased = entry.TimesPurchased;
            return true;
        }
        // An entry without a row counts as dealt with when nothing was bought, as there is nothing
        // to keep.
        return entry.TimesPurchased < 1;
    });
    AdjustHardLotsX2();
    _grantedPurchases = saved.GrantedPurchases;
    _noted = saved.Noted;
    _owed = RestoreAwards(saved.Owed);
}

}  // namespace game
