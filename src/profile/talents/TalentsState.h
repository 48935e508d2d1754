#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/TalentsSnapshot.h"
#include "profile/talents/TalentsTier.h"

namespace game {

struct ProfileServices;

// Permanent bonuses. The rules fix the sequence in which they are bought; the player chooses only when.
class TalentsState final : public framework::ADisposable, public IPersistentState<TalentsSnapshot> {
public:
    TalentsState(const ProfileServices& services, const framework::ReadOnlyProperty<int32_t>& metaLevel);

    // Throws a GameError for a talent that the rules don't have.
    const TalentEntry& Get(configuration::Talent talent) const { return *_talents.at(talent); }
    // In the order of the rules, as the tiers.
    const TalentsTier::Entries& Entries() const { return _entries; }
    const std::vector<std::unique_ptr<const TalentsTier>>& Tiers() const { return _tiers; }

    const framework::ReadOnlyProperty<int32_t>& Obtained() const { return _obtained; }  // steps bought
    // The next step; after the last one what that cost.
    const framework::ReadOnlyProperty<int32_t>& LevelRequired() const { return _levelRequired; }
    const framework::ReadOnlyProperty<int32_t>& Cost() const { return _cost; }
    const framework::ReadOnlyProperty<bool>& IncreaseAvailable() const { return _increaseAvailable; }
    void Reset();

    // Takes the next step and tells which talent grew; nothing when there is no step left. Price and player
    // level are the caller's business.
    std::optional<configuration::Talent> IncreaseTalent();
    std::optional<configuration::Talent> PreviewNextTalent() const;
    void IncreaseTalentForce() { IncreaseTalent(); }

    // One level up or down outside the sequence, as far as the talent goes; they tell the new level. Only the
    // number of steps is saved.
    int32_t AddTalentLevel(configuration::Talent talent);
    int32_t RemoveTalentLevel(configuration::Talent talent);

    TalentsSnapshot Store() const override;
    void Restore(const TalentsSnapshot* snapshot) override;

private:
    using Talents = engine::OrderedMap<configuration::Talent, std::shared_ptr<TalentEntry>>;
    using Sequence = std::vector<configuration::TalentsTable::SequenceEntry>;

    static Talents MakeTalents(const configuration::TalentsTable& table);
    std::vector<std::unique_ptr<const TalentsTier>> MakeTiers(
        const configuration::TalentsTable& table,
        const framework::ReadOnlyProperty<int32_t>& metaLevel) const;
    int32_t CountSteps() const;
    framework::ReadOnlyProperty<int32_t> SumOfLevels() const;

    const ProfileServices& _services;
    const Sequence& _sequence;
    Talents _talents;
    TalentsTier::Entries _entries;
    std::vector<std::unique_ptr<const TalentsTier>> _tiers;
    int32_t _steps;       // those of the sequence that can be taken
    int32_t _beyond = 0;  // bought when the sequence was longer
    framework::ReadOnlyProperty<int32_t> _obtained;
    framework::ReadOnlyProperty<int32_t> _levelRequired;
    framework::ReadOnlyProperty<int32_t> _cost;
    framework::ReadOnlyProperty<bool> _increaseAvailable;
};

}  // namespace game
