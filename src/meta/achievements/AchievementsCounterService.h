#pragma once
#include "configuration/rules/Achievements.h"
#include "configuration/rules/GameDifficulty.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class MetaState;

// How much of what an achievement counts the player has, and how much a step of it needs.
class AchievementsCounterService {
public:
    using Entry = configuration::AchievementsConfiguration::Entry;
    using Step = configuration::AchievementsConfiguration::Step;
    using Counter = framework::ReadOnlyProperty<int32_t>;

    explicit AchievementsCounterService(const MetaState& profile) : _profile(profile) {}

    static int32_t Required(const Entry& achievement, const Step& step);
    // 0 for ever, with a line in the log, when the rules name nothing that can be counted.
    Counter Have(const Entry& achievement, const Step& step) const;

private:
    Counter Find(const Entry& achievement, const Step& step) const;
    Counter RaidCompleted(int32_t number, configuration::GameDifficulty difficulty) const;
    Counter EventCompletions(const std::string& event) const;
    Counter MobsKilled(const std::string& kind) const;
    Counter HasItem(const std::string& rarity) const;
    Counter HighestItemLevel(const std::string& type) const;
    Counter RaidInTime(int32_t number, int32_t seconds) const;
    Counter HeroesOwned() const;
    Counter HeroLevel(const std::string& name) const;

    const MetaState& _profile;
};

}  // namespace game
