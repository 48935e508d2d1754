#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/chapters/ChapterState.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "profile/snapshots/ChaptersProgressionSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// The chapters of the game, how far the player is, and what is chosen to be played.
class ChaptersProgressionState final : public framework::ADisposable,
                                       public IPersistentState<ChaptersProgressionSnapshot> {
public:
    using GameDifficulty = configuration::GameDifficulty;

    explicit ChaptersProgressionState(const configuration::LogicalConfiguration& rules);

    const framework::ReadOnlyProperty<std::string>& SelectedChapter() const { return _selectedChapter; }
    const framework::ReadOnlyProperty<GameDifficulty>& SelectedDifficulty() const {
        return _selectedDifficulty;
    }
    // Null once it has been shown.
    const framework::ReadOnlyProperty<std::shared_ptr<const UnlockedRaidsInfo>>& UnlockedRaids() const {
        return _unlockedRaids;
    }

    // By name, in the order in which they are played.
    const engine::OrderedMap<std::string, std::shared_ptr<ChapterState>>& Chapters() const {
        return _chapters;
    }
    // Those of all chapters. Chapters that count as completed from the start have none on Normal.
    const ChapterState::Rewards& Rewards(GameDifficulty difficulty) const { return _rewards[difficulty]; }

    const framework::ReadOnlyProperty<int32_t>& TotalMobsKilled() const { return _totalMobsKilled; }
    // The index of the last chapter that is completed or available on Normal; 0 when there is none.
    const framework::ReadOnlyProperty<int32_t>& MaximumCompletedRaidIndex() const {
        return _maximumCompleted;
    }
    const framework::ReadOnlyProperty<int32_t>& MaximumAvailableRaidIndex() const {
        return _maximumAvailable;
    }

    // The last that can be played on this difficulty; null when there is none.
    std::shared_ptr<ChapterState> LastAvailable(GameDifficulty difficulty) const;

    // Takes over the result of a journey: the best one counts. The first completion selects the next chapter,
    // after the last one on Normal the first on Hard.
    // True when the player got further than before; false, and nothing happens, for an unknown chapter.
    bool UpdateProgression(const std::string& chapter, int32_t levelsCompleted, bool completed,
                           GameDifficulty difficulty);
    // An unknown name selects the last chapter available.
    void SelectChapter(std::string_view chapter);
    // The first that isn't completed, on Normal before Hard; for who has finished everything the last on
    // Hard.
    UnlockedRaidsInfo::Entry NextOnRoad() const;
    // Every chapter is completed so, or will be with this one.
    bool IsRoadLit(GameDifficulty difficulty, std::string_view with = {}) const;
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
    void SelectNextOnRoad();
    void RestoreProgress(const ChaptersProgressionSnapshot& snapshot);
    void CompleteSkippedChapters();

    const configuration::LogicalConfiguration& _rules;
    ChapterMap _chapters;  // in the order of their indices
    ByDifficulty<ChapterState::Rewards> _rewards;
    Rowless<ChapterSnapshot> _rowlessChapters;
    ByDifficulty<Rowless<CollectedSetRewardSnapshot>> _rowlessRewards;
    framework::ReactiveProperty<std::string> _selectedChapter;
    framework::ReactiveProperty<GameDifficulty> _selectedDifficulty;
    framework::ReactiveProperty<std::shared_ptr<const UnlockedRaidsInfo>> _unlockedRaids;
    framework::ReactiveProperty<int32_t> _totalMobsKilled;
    framework::ReadOnlyProperty<int32_t> _maximumCompleted;
    framework::ReadOnlyProperty<int32_t> _maximumAvailable;
};

}  // namespace game
