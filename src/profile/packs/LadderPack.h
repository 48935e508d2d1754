#pragma once
#include "configuration/rules/DailyPacks.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// A pack of the ladder. Only the ladder packs state changes it.
class LadderPack {
public:
    using Row = configuration::DailyPacksNewTable::DailyPackNew;

    explicit LadderPack(const Row& row) : _row(row) {}
    LadderPack(const LadderPack&) = delete;
    LadderPack& operator=(const LadderPack&) = delete;

    const Row& Configuration() const { return _row; }
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }  // its step is reached
    const framework::ReadOnlyProperty<bool>& Locked() const { return _locked; }        // others come first
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }

private:
    friend class LadderPacksState;

    const Row& _row;
    framework::ReactiveProperty<bool> _available;
    framework::ReactiveProperty<bool> _locked{true};
    framework::ReactiveProperty<bool> _purchased;
};

}  // namespace game
