#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/TalentsSnapshot.h"
#include "profile/talents/ITalentsState.h"

namespace game {

struct ProfileServices;

class TalentsState final : public framework::ADisposable,
                           public ITalentsState,
                           public IPersistentState<TalentsSnapshot> {
public:
    TalentsState(const ProfileServices& services, const framework::ReadOnlyProperty<int32_t>& metaLevel);

    const TalentEntry& Get(configuration::Talent talent) const override { return *_talents.at(talent); }
    const TalentsTier::Entries& Entries() const override { return _entries; }
    const std::vector<std::unique_ptr<const TalentsTier>>& Tiers() const override { return _tiers; }
    const framework::ReadOnlyProperty<int32_t>& Obtained() const override { return _obtained; }
    const framework::ReadOnlyProperty<int32_t>& LevelRequired() const override { return _levelRequired; }
    const framework::ReadOnlyProperty<int32_t>& Cost() const override { return _cost; }
    const framework::ReadOnlyProperty<bool>& IncreaseAvailable() const override { return _increaseAvailable; }
    void Reset();

    // Takes the next step and tells which talent grew; nothing when there is no step left. Price and player
    // level are the caller's business.
    std::optional<configuration::Talent> IncreaseTalent();
    std::optional<configuration::Talent> PreviewNextTalent() const;

    // Outside the sequence, between 0 and the talent's maximum. Both return the level afterwards. The profile
    // saves only how many steps there are: when it is loaded, they are those of the sequence.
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
    int32_t _steps;  // those of the sequence that can be taken
    framework::ReadOnlyProperty<int32_t> _obtained;
    framework::ReadOnlyProperty<int32_t> _levelRequired;
    framework::ReadOnlyProperty<int32_t> _cost;
    framework::ReadOnlyProperty<bool> _increaseAvailable;
};

}  // namespace game
