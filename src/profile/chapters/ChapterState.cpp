/*
 * Keeps a chapter's level counts, completion flags and reward availability in step whenever
 * progress is set or a reward is added.
 */
#include "profile/chapters/ChapterState.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"

namespace game {

ChapterState::ChapterState(const configuration::RaidsConfiguration::Raid& raid)
    : _raid(raid), _levelsTotal(configuration::CountRooms(raid.StagesNormal)) {
    for (auto difficulty : Difficulties) SetLevelsCompleted(difficulty, 0);
}

void ChapterState::SetLevelsCompleted(GameDifficulty difficulty, int32_t levels, bool completed) {
    _levelsCompleted[difficulty].Set(levels);
    // With 10 rooms, 8 levels don't complete the chapter unless `completed` is true, and even then
    // rewards beyond stage 8 stay closed.
    _completed[difficulty].Set(completed || levels >= _levelsTotal);
    for (const auto& reward : _rewards[difficulty]) reward->_available.Set(levels >= reward->Stage());
}

void ChapterState::AddReward(GameDifficulty difficulty, std::shared_ptr<StageRewardState> reward) {
    // A reward added later has missed earlier updates, so it starts from the present count.
    reward->_available.Set(_levelsCompleted[difficulty].Get() >= reward->Stage());
    _rewards[difficulty].push_back(std::move(reward));
}

}  // namespace game
