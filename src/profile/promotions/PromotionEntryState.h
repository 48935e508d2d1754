#pragma once
#include <memory>
#include <vector>

#include "configuration/rules/Promotions.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/snapshots/PromotionsSnapshot.h"

namespace game {

struct ProfileServices;

// A promotion of the rules and the player's history of it. The entries of a group form a chain: the first run
// of each waits for the end of the one before, every later run for its own end. Only the promotions state
// changes it.
class PromotionEntryState {
public:
    using Row = configuration::PromotionsTable::Entry;
    using Condition = framework::ReadOnlyProperty<bool>;

    // The first of a group has none before it.
    PromotionEntryState(const ProfileServices& services, const Row& row, const PromotionEntryState* previous);
    PromotionEntryState(const PromotionEntryState&) = delete;
    PromotionEntryState& operator=(const PromotionEntryState&) = delete;

    const Row& Configuration() const { return _row; }
    // That of the player's cohort at the first run.
    const std::string& CostInApp() const;
    const framework::ReadOnlyProperty<bool>& PoppedUp() const { return _poppedUp; }  // was shown once
    const framework::ReadOnlyProperty<int64_t>& EndsIn() const { return _endsIn; }   // seconds, while active

private:
    friend class PromotionsState;

    bool IsActive() const { return _saved.Active; }
    bool IsAvailable() const;
    bool FollowsPrevious() const;

    void Activate();
    // Ends it when its time is up or something blocks it.
    void Update();
    void UpdateEndsIn();
    void Complete(PromotionCompletionType type, int64_t at);
    void Purchase();
    void MarkAsPoppedUp();

    PromotionEntrySnapshot Store() const;
    void Restore(const PromotionEntrySnapshot& saved);

    const ProfileServices& _services;
    const Row& _row;
    const PromotionEntryState* _previous;
    std::vector<Condition> _availability;  // all must hold
    std::vector<Condition> _activation;    // one must hold, if there are any
    std::vector<Condition> _block;         // none may hold
    PromotionEntrySnapshot _saved;
    framework::ReactiveProperty<bool> _poppedUp;
    framework::ReactiveProperty<int64_t> _endsIn;
};

}  // namespace game
