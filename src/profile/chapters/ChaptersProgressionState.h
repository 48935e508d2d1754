#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "profile/snapshots/ChaptersProgressionSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class ChaptersProgressionState final : public framework::ADisposable,
                                       public IChaptersProgressionState,
                                       public IPersistentState<ChaptersProgressionSnapshot> {
public:
    explicit ChaptersProgressionState(const configuration::LogicalConfiguration& rules);

    const framework::ReadOnlyProperty<std::string>& SelectedChapter() const override {
        return _selectedChapter;
    }
    const framework::ReadOnlyProperty<GameDifficulty>& SelectedDifficulty() const override {
        return _selectedDifficulty;
    }
    const framework::ReadOnlyProperty<std::shared_ptr<const UnlockedRaidsInfo>>& UnlockedRaids()
        const override {
        return _unlockedRaids;
    }
    const engine::OrderedMap<std::string, std::shared_ptr<ChapterState>>& Chapters() const override {
        return _chapters;
    }
    const ChapterState::Rewards& Rewards(GameDifficulty difficulty) const override {
        return _rewards[difficulty];
    }
    const framework::ReadOnlyProperty<int32_t>& TotalMobsKilled() const override { return _totalMobsKilled; }
    const framework::ReadOnlyProperty<int32_t>& MaximumCompletedRaidIndex() const override {
        return _maximumCompleted;
    }
    const framework::ReadOnlyProperty<int32_t>& MaximumAvailableRaidIndex() const override {
        return _maximumAvailable;
    }

    // Takes over the result of a journey: the best one counts. The first completion selects the next chapter.
    // True when the player got further than before; false, and nothing happens, for an unknown chapter.
    bool UpdateProgression(const std::string& chapter, int32_t levelsCompleted, bool completed,
                           GameDifficulty difficulty);
    // An unknown name selects the last chapter available.
    void SelectChapter(std::string_view chapter);
    void SelectDifficulty(GameDifficulty difficulty) { _selectedDifficulty.Set(difficulty); }
    void CollectSetReward(StageRewardState& reward) { reward._collected.Set(true); }
    void ResetFreshlyAvailableChapter() { _unlockedRaids.Set(nullptr); }
    void AddKilledMobs(int32_t mobsKilled);

    ChaptersProgressionSnapshot Store() const override;
    void Restore(const ChaptersProgressionSnapshot* snapshot) override;

private:
    using ChapterMap = engine::OrderedMap<std::string, std::shared_ptr<ChapterState>>;
    using Flag = framework::ReadOnlyProperty<bool>;

    using Conditions = std::vector<configuration::RaidsTable::Raid::ModeCondition>;

    static ChapterMap MakeChapters(const configuration::LogicalConfiguration& rules);
    void AddRewards(ChapterState& chapter, GameDifficulty difficulty, const std::string& archetype,
                    std::size_t stages);
    void OpenWhen(const std::optional<Conditions>& conditions, ChapterState& chapter,
                  GameDifficulty difficulty);
    framework::ReadOnlyProperty<int32_t> LastIndexWith(const Flag& (ChapterState::*flag)(GameDifficulty)
                                                           const) const;

    ChapterState* Find(std::string_view name) const;
    std::vector<UnlockedRaidsInfo::Entry> OpenModes() const;
    void UpdateAvailability();
    void RestoreProgress(const ChaptersProgressionSnapshot& snapshot);
    void CompleteSkippedChapters();

    const configuration::LogicalConfiguration& _rules;
    ChapterMap _chapters;  // in the order of their indices
    ByDifficulty<ChapterState::Rewards> _rewards;
    framework::ReactiveProperty<std::string> _selectedChapter;
    framework::ReactiveProperty<GameDifficulty> _selectedDifficulty;
    framework::ReactiveProperty<std::shared_ptr<const UnlockedRaidsInfo>> _unlockedRaids;
    framework::ReactiveProperty<int32_t> _totalMobsKilled;
    framework::ReadOnlyProperty<int32_t> _maximumCompleted;
    framework::ReadOnlyProperty<int32_t> _maximumAvailable;
};

}  // namespace game
