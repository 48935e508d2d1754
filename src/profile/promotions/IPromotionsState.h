#pragma once
#include "engine/core/OrderedMap.h"
#include "profile/promotions/PromotionEntryState.h"

namespace game {

// Packs offered for a limited time, one of each group at a time.
class IPromotionsState {
public:
    using Promotion = framework::ReadOnlyProperty<std::shared_ptr<PromotionEntryState>>;

    virtual ~IPromotionsState() = default;

    // The active one of the group, or null.
    virtual const Promotion& Active(configuration::PromotionGroup group) const = 0;
};

}  // namespace game
