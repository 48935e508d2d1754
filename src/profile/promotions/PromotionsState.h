#pragma once
#include <array>

#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/promotions/PromotionEntryState.h"

namespace game {

// Packs offered for a limited time, one of each group at a time. Has no entries before it is restored.
class PromotionsState final : public framework::ADisposable, public IPersistentState<PromotionsSnapshot> {
public:
    using Promotion = framework::ReadOnlyProperty<std::shared_ptr<PromotionEntryState>>;

    explicit PromotionsState(const ProfileServices& services);

    // The active one of the group, or null.
    const Promotion& Active(configuration::PromotionGroup group) const {
        return _groups.at(static_cast<std::size_t>(group)).active;
    }

    // Null when the promotion isn't on.
    std::shared_ptr<PromotionEntryState> FindActive(const std::string& id) const;
    // Entries are made anew by every restore. Ask before taking the payment.
    bool Owns(const PromotionEntryState& entry) const;
    // Both throw a GameError for an entry of somebody else.
    void MarkAsPoppedUp(PromotionEntryState& entry);
    void MarkAsPurchased(PromotionEntryState& entry);

    PromotionsSnapshot Store() const override;
    void Restore(const PromotionsSnapshot* snapshot) override;

private:
    struct Group {
        std::vector<std::shared_ptr<PromotionEntryState>> entries;
        framework::ReactiveProperty<std::shared_ptr<PromotionEntryState>> active;
    };

    void MakeEntries();
    void Update();
    void Choose(Group& group);

    const ProfileServices& _services;
    std::array<Group, 7> _groups;
    Rowless<PromotionEntrySnapshot> _rowless;
    framework::Ref<framework::CompositeDisposable> _conditions;  // what the present entries listen to
    bool _updating = false;
};

}  // namespace game
