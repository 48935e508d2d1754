#pragma once
#include "configuration/rules/Raids.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// What the player may collect once for getting so far in a chapter. Only the progression state changes it.
class StageRewardState {
public:
    StageRewardState(const configuration::RaidsConfiguration::Raid& raid,
                     const configuration::RaidsConfiguration::StageReward& row)
        : _raid(raid), _row(row) {}
    StageRewardState(const StageRewardState&) = delete;
    StageRewardState& operator=(const StageRewardState&) = delete;

    const std::string& Chapter() const { return _raid.Name; }
    int32_t ChapterIndex() const { return _raid.Index; }
    int32_t Stage() const { return _row.Stage; }  // levels to complete
    // The awards, of which some may be empty.
    const configuration::RaidsConfiguration::StageReward& Configuration() const { return _row; }

    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& Collected() const { return _collected; }

private:
    friend class ChapterState;
    friend class ChaptersProgressionState;

    const configuration::RaidsConfiguration::Raid& _raid;
    const configuration::RaidsConfiguration::StageReward& _row;
    framework::ReactiveProperty<bool> _available;
    framework::ReactiveProperty<bool> _collected;
};

}  // namespace game
