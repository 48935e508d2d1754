/*
 * Keeps at most one promotion active in each group. Restore makes the entries anew from the rules,
 * hands saved progress to them and chooses; later a change of time or of a watched condition runs
 * Update, which refreshes the entries and chooses again. The choice keeps an entry that is already
 * active, and otherwise activates the first available one in the order of the rules and saves.
 * Callers may still hold entries from before a restore, so the marking methods check ownership
 * first.
 */
#include "profile/promotions/PromotionsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Text.h"
#include "framework/lifetime/Latch.h"
#include "profile/ProfileServices.h"

namespace game {

PromotionsState::PromotionsState(const ProfileServices& services)
    : _services(services), _conditions(Add(framework::Make<framework::CompositeDisposable>())) {
    services.Time.SubscribeChanges(*this, [this](auto&) { Update(); });
}

void PromotionsState::MakeEntries() {
    // Old subscriptions go first, or conditions of entries that are gone could still call Update.
    _conditions->Dispose();
    for (Group& group : _groups) {
        // Emptied before the entries, so that active doesn't name one outside its group.
        group.active.Set(nullptr);
        group.entries.clear();
    }
    for (const auto& row : _services.Rules.Promotions.Promotions) {
        auto& entries = _groups.at(static_cast<std::size_t>(row.Group)).entries;
        // Stays valid while the vector grows, since the entry itself lives behind a shared_ptr.
        // The first of a group gets null.
        const auto* previous = entries.empty() ? nullptr : entries.back().get();
        entries.push_back(std::make_shared<PromotionEntryState>(_services, row, previous));
        for (const auto* conditions :
             {&entries.back()->_availability, &entries.back()->_activation, &entries.back()->_block}) {
            for (const auto& condition : *conditions) {
                condition.SubscribeChanges(*_conditions, [this](bool) { Update(); });
            }
        }
    }
}

void PromotionsState::Update() {
    if (_updating) return;  // saving may change a condition; the next second sees it
    framework::Latch latch(_updating);
    for (Group& group : _groups) {
        for (const auto& entry : group.entries) entry->Update();
        Choose(group);
    }
}

void PromotionsState::Choose(Group& group) {
    const auto& entries = group.entries;
    auto chosen = std::ranges::find_if(entries, &PromotionEntryState::IsActive);
    const bool starts = chosen == entries.end();
    if (starts) chosen = std::ranges::find_if(entries, &PromotionEntryState::IsAvailable);
    if (chosen == entries.end()) return group.active.Set(nullptr);
    // Activated before it is published, and saved last, when entry and group agree.
    if (starts) (*chosen)->Activate();
    group.active.Set(*chosen);
    if (starts) _services.Save();
}

// Goes by address: an entry from before the last restore fails even when its id is the same.
bool PromotionsState::Owns(const PromotionEntryState& entry) const {
    return std::ranges::any_of(_groups, [&](const Group& group) {
        return std::ranges::any_of(group.entries, [&](auto& own) { return own.get() == &entry; });
    });
}

std::shared_ptr<PromotionEntryState> PromotionsState::FindActive(const std::string& id) const {
    for (const Group& group : _groups) {
        if (const auto& active = group.active.Get(); active && active->Configuration().Id == id)
            return active;
    }
    return nullptr;
}

void PromotionsState::MarkAsPoppedUp(PromotionEntryState& entry) {
    if (!Owns(entry)) throw engine::GameError("State mismatch");
    entry.MarkAsPoppedUp();
}

void PromotionsState::MarkAsPurchased(PromotionEntryState& entry) {
    if (!Owns(entry)) throw engine::GameError("State mismatch");
    entry.Purchase();
    Update();
}

PromotionsSnapshot PromotionsState::Store() const {
    PromotionsSnapshot snapshot;
    for (const Group& group : _groups) {
        for (const auto& entry : group.entries) snapshot.Entries.push_back(entry->Store());
    }
    _rowless.AddTo(snapshot.Entries);
    return snapshot;
}

// What ended while the game was closed ends with the next second.
void PromotionsState::Restore(const PromotionsSnapshot* snapshot) {
    MakeEntries();
    const auto restore = [this](const PromotionEntrySnapshot& saved) {
        for (const Group& group : _groups) {
            for (const auto& entry : group.entries) {
                if (!engine::SameIgnoringCase(saved.Id, entry->Configuration().Id)) continue;
                entry->Restore(saved);
                return true;
            }
        }
        // True means that nothing is left to keep: a record with only an id says no more than a
        // new entry. False leaves it to _rowless.
        return saved == PromotionEntrySnapshot{.Id = saved.Id};  // it has never been on
    };
    _rowless.Restore(snapshot ? snapshot->Entries : std::vector<PromotionEntrySnapshot>(), restore);
    for (Group& group : _groups) Choose(group);
}

}  // namespace game
