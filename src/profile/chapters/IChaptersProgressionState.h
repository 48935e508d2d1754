#pragma once
#include "engine/core/OrderedMap.h"
#include "profile/chapters/ChapterState.h"
#include "profile/chapters/UnlockedRaidsInfo.h"

namespace game {

// The chapters of the game, how far the player is, and what is chosen to be played.
class IChaptersProgressionState {
public:
    using GameDifficulty = configuration::GameDifficulty;

    virtual ~IChaptersProgressionState() = default;

    virtual const framework::ReadOnlyProperty<std::string>& SelectedChapter() const = 0;
    virtual const framework::ReadOnlyProperty<GameDifficulty>& SelectedDifficulty() const = 0;
    // Null once it has been shown.
    virtual const framework::ReadOnlyProperty<std::shared_ptr<const UnlockedRaidsInfo>>& UnlockedRaids()
        const = 0;

    // By name, in the order in which they are played.
    virtual const engine::OrderedMap<std::string, std::shared_ptr<ChapterState>>& Chapters() const = 0;
    // Those of all chapters. Chapters that count as completed from the start have none on Normal.
    virtual const ChapterState::Rewards& Rewards(GameDifficulty difficulty) const = 0;

    virtual const framework::ReadOnlyProperty<int32_t>& TotalMobsKilled() const = 0;
    // The index of the last chapter that is completed or available on Normal; 0 when there is none.
    virtual const framework::ReadOnlyProperty<int32_t>& MaximumCompletedRaidIndex() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& MaximumAvailableRaidIndex() const = 0;
};

}  // namespace game
