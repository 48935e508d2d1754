#pragma once
#include <memory>

#include "framework/reactive/ReactiveCollection.h"
#include "profile/Award.h"
#include "profile/packs/LadderPack.h"

namespace game {

// A row of packs that are bought one after the other, step by step. Every few days it starts over.
class ILadderPacksState {
public:
    using Ladder = configuration::DailyPacksNewTable::Ladder;
    using PackList = framework::ReadOnlyCollection<std::shared_ptr<LadderPack>>;

    virtual ~ILadderPacksState() = default;

    virtual const framework::ReadOnlyProperty<bool>& Available() const = 0;
    virtual const PackList& Packs() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& ResetsIn() const = 0;  // seconds
    virtual const framework::ReadOnlyProperty<bool>& AnyFreePackAvailable() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& CanBuyAnyPack() const = 0;
    // Null when none is open.
    virtual const framework::ReadOnlyProperty<const Ladder*>& CurrentLadder() const = 0;

    // What is in a pack; nothing for an unknown one.
    virtual Awards GetReward(const std::string& packName) const = 0;
};

}  // namespace game
