/*
 * Holds the progress in one chapter as observable values, one set for each difficulty, and hands
 * them out read-only. Level counts, completion and the rewards' availability change together
 * through a private setter, while the chapter's own availability is written directly by the
 * befriended progression state. The row of the rules is only referred to, so it has to outlive
 * this object.
 */
#pragma once
#include <memory>
#include <vector>

#include "profile/chapters/ByDifficulty.h"
#include "profile/chapters/StageRewardState.h"

namespace game {

// How far the player got in one chapter, on each difficulty. Only the progression state changes it.
class ChapterState {
public:
    using GameDifficulty = configuration::GameDifficulty;
    using Rewards = std::vector<std::shared_ptr<StageRewardState>>;

    explicit ChapterState(const configuration::RaidsConfiguration::Raid& raid);
    // Subscriptions of the progression state hold a reference to the chapter, so it must stay one
    // object at one address.
    ChapterState(const ChapterState&) = delete;
    ChapterState& operator=(const ChapterState&) = delete;

    const configuration::RaidsConfiguration::Raid& Configuration() const { return _raid; }
    int32_t LevelsTotal() const { return _levelsTotal; }  // the same on every difficulty

    const framework::ReadOnlyProperty<int32_t>& LevelsCompleted(
        GameDifficulty difficulty = GameDifficulty::Normal) const {
        return _levelsCompleted[difficulty];
    }
    const framework::ReadOnlyProperty<bool>& Available(
        GameDifficulty difficulty = GameDifficulty::Normal) const {
        return _available[difficulty];
    }
    const framework::ReadOnlyProperty<bool>& Completed(
        GameDifficulty difficulty = GameDifficulty::Normal) const {
        return _completed[difficulty];
    }
    const Rewards& StageRewards(GameDifficulty difficulty = GameDifficulty::Normal) const {
        return _rewards[difficulty];
    }

private:
    friend class ChaptersProgressionState;

    // `completed`: it was, whatever rooms it has now.
    void SetLevelsCompleted(GameDifficulty difficulty, int32_t levels, bool completed = false);
    void AddReward(GameDifficulty difficulty, std::shared_ptr<StageRewardState> reward);

    const configuration::RaidsConfiguration::Raid& _raid;
    // Counted once from the Normal stages; reaching it completes a difficulty.
    int32_t _levelsTotal;
    ByDifficulty<framework::ReactiveProperty<int32_t>> _levelsCompleted;
    ByDifficulty<framework::ReactiveProperty<bool>> _available;
    ByDifficulty<framework::ReactiveProperty<bool>> _completed;
    // The reward objects are shared with the progression state's own lists, so a collected mark
    // shows in both.
    ByDifficulty<Rewards> _rewards;
};

}  // namespace game
