#pragma once
#include <memory>

#include "configuration/rules/DailyPacks.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/packs/TakenPacks.h"
#include "profile/snapshots/DailyPacksSnapshot.h"

namespace engine {
class IRandom;
}

namespace game {

// A pack on offer until its period ends. Without a store product it costs an ad. Only the daily packs state
// changes it.
class DailyPack {
public:
    using Row = configuration::DailyPacksTable::DailyPack;

    explicit DailyPack(const Row& row) : _row(row) {}
    DailyPack(const DailyPack&) = delete;
    DailyPack& operator=(const DailyPack&) = delete;

    const Row& Configuration() const { return _row; }
    bool IsFree() const { return _row.InAppName.empty(); }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }

private:
    friend class DailyPacksState;
    friend class PackRotation;

    const Row& _row;
    framework::ReactiveProperty<bool> _purchased;
};

// The packs of one period, a day or a week: one of each tier. Only the daily packs state changes it.
class PackRotation {
public:
    using Lookup = configuration::DailyPacksConfiguration::Lookup;
    using Packs = framework::ReadOnlyCollection<std::shared_ptr<DailyPack>>;

    explicit PackRotation(const Lookup& tiers) : _tiers(tiers) {}
    PackRotation(const PackRotation&) = delete;
    PackRotation& operator=(const PackRotation&) = delete;

    const Packs& Current() const { return _packs; }
    bool IsFreePackAvailable() const;
    const framework::ReadOnlyProperty<std::string>& Title() const { return _title; }
    const framework::ReadOnlyProperty<int64_t>& ResetsIn() const { return _resetsIn; }  // a moment
    const framework::ReadOnlyProperty<int64_t>& Remain() const { return _remain; }      // seconds

private:
    friend class DailyPacksState;
    using Entries = std::vector<DailyPacksSnapshot::Entry>;

    bool SetPurchased(const std::string& name, bool status, int64_t today);
    // One of each tier: the one at this position, or any.
    void Draw(std::optional<int64_t> index, engine::IRandom& random);
    void Show(const std::vector<const DailyPack::Row*>& rows);
    Entries Store() const;

    const Lookup& _tiers;
    int64_t _first = 0;  // local dates: the period lasts from here up to but excluding the next
    int64_t _end = 0;
    TakenPacks _taken;
    framework::ReactiveCollection<std::shared_ptr<DailyPack>> _packs;
    framework::ReactiveProperty<std::string> _title;
    framework::ReactiveProperty<int64_t> _resetsIn;
    framework::ReactiveProperty<int64_t> _remain;
};

}  // namespace game
