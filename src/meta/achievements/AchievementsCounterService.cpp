/*
 * Turns an achievement's rules into two numbers that can be compared: what a step requires and a
 * live counter of what the player has. Have wraps Find, which picks a source in the profile by
 * achievement type; helpers derive a counter where no stored one fits. Rules that match nothing
 * throw inside Find, and Have turns that into a logged zero. Types that are simply done or not use
 * 1 as the requirement and counters of 0 or 1.
 */
#include "meta/achievements/AchievementsCounterService.h"

#include <algorithm>

#include "configuration/rules/FightKinds.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/heroes/HeroesState.h"

namespace game {
namespace {

using configuration::AchievementType;
using configuration::AdditionalDamageTarget;
using Counter = AchievementsCounterService::Counter;

// A fresh property that nothing here keeps a writable handle to, so it stays at 0.
Counter Nothing() { return framework::ReactiveProperty<int32_t>(); }

// Being noreturn, it lets callers use the pointer they have just checked without an else branch.
[[noreturn]] void Miss(const std::string& what) { throw engine::GameError(what + " in achievement storage"); }

Counter AsNumber(const framework::ReadOnlyProperty<bool>& flag) {
    return Derive([](bool set) { return int32_t{set}; }, flag);
}

}  // namespace

// For the types that return 1, the step's parameter names a target, such as a chapter or a time
// limit, and not an amount. Find uses it to choose or test the source.
int32_t AchievementsCounterService::Required(const Entry& achievement, const Step& step) {
    switch (achievement.Type) {
        // Either done or not.
        case AchievementType::Raids:
        case AchievementType::RaidsHard:
        case AchievementType::Events:
        case AchievementType::ItemsReceived:
        case AchievementType::CompleteRaid:
        case AchievementType::SecretBoss: return 1;
        default: return step.Parameter.IntegerValue();
    }
}

Counter AchievementsCounterService::Have(const Entry& achievement, const Step& step) const {
    try {
        // The try covers just the building of the counter. Later updates of a derived counter run
        // outside it.
        return Find(achievement, step);
    } catch (const std::exception& error) {
        engine::Log::Error("Achievement " + achievement.Id + ": " + error.what());
        return Nothing();
    }
}

// The achievement's parameter says what kind of thing is counted, the step's parameter says which
// target it must reach. Mixing the two up would still compile, as both have the same accessors in
// use here.
Counter AchievementsCounterService::Find(const Entry& achievement, const Step& step) const {
    using configuration::GameDifficulty;
    const auto& storage = *_profile.AchievementStorage;
    const auto& kind = achievement.Parameter;
    const auto& target = step.Parameter;
    switch (achievement.Type) {
        case AchievementType::Raids: return RaidCompleted(target.IntegerValue(), GameDifficulty::Normal);
        case AchievementType::RaidsHard: return RaidCompleted(target.IntegerValue(), GameDifficulty::Hard);
        case AchievementType::Events: return EventCompletions(target.Value);
        case AchievementType::KilledMobs: return MobsKilled(kind.Value);
        case AchievementType::ItemsReceived: return HasItem(target.Value);
        case AchievementType::ItemsUpgraded: return HighestItemLevel(kind.Value);
        case AchievementType::PotionCreate: return storage.PotionCreate();
        case AchievementType::PotionUse: return storage.PotionUse();
        case AchievementType::PotionMultipleUse: return storage.PotionUseMultiple();
        case AchievementType::SoftGet: return storage.SoftGet();
        case AchievementType::SoftSpend: return storage.SoftSpend();
        case AchievementType::CompleteRaid: return RaidInTime(kind.IntegerValue(), target.IntegerValue());
        case AchievementType::InnkeeperTask: return storage.InnkeeperTasks();
        case AchievementType::Daily: return storage.DailiesCompleted();
        case AchievementType::HeroCount: return HeroesOwned();
        case AchievementType::HeroUpgrade: return HeroLevel(kind.Value);
        case AchievementType::KilledMobsHeadshot:
            return storage.CoreCounters().at(CoreAchievementCounter::Headshot);
        case AchievementType::FreezeMobs: return storage.CoreCounters().at(CoreAchievementCounter::Freeze);
        case AchievementType::SecretBoss: return Nothing();
    }
    // The switch has no default, so a compiler can warn when a new type is left out. A value
    // outside the listed ones ends here.
    throw engine::GameError("there is no such type");
}

Counter AchievementsCounterService::RaidCompleted(int32_t number,
                                                  configuration::GameDifficulty difficulty) const {
    for (const auto& [name, chapter] : _profile.ChaptersProgression->Chapters()) {
        // Rules number chapters from 1 and the configuration from 0: number 3 matches index 2. A
        // number with no chapter gives a plain 0 without a log line.
        if (chapter->Configuration().Index + 1 == number) return AsNumber(chapter->Completed(difficulty));
    }
    return Nothing();
}

Counter AchievementsCounterService::EventCompletions(const std::string& event) const {
    // The lookup uses the key made by RowKey, not the raw text of the rule.
    const std::string key = configuration::RowKey(event);
    const auto* count = _profile.AchievementStorage->EventCompletions().Find(key);
    if (!count) Miss("Could not find event @" + key);
    return *count;
}

Counter AchievementsCounterService::MobsKilled(const std::string& kind) const {
    const auto target = engine::ParseEnum<AdditionalDamageTarget>(kind);
    // A kind that can't be read, None and Common all mean kills of any sort, so the total is used.
    // The null test must come first, as the others dereference the target.
    if (!target || *target == AdditionalDamageTarget::None || *target == AdditionalDamageTarget::Common)
        return _profile.ChaptersProgression->TotalMobsKilled();
    // The two enumerations are matched by name, so a target needs a counter with the same text.
    // One without it throws, and Have reports 0.
    const auto counter = engine::ParseEnum<CoreAchievementCounter>(engine::ToText(*target));
    if (!counter) throw engine::GameError("enemies are counted by one kind at a time");
    return _profile.AchievementStorage->CoreCounters().at(*counter);
}

Counter AchievementsCounterService::HasItem(const std::string& rarity) const {
    using configuration::ItemRarity;
    const auto& storage = *_profile.AchievementStorage;
    // An unreadable rarity falls back to Common. The comparison below is "at least", so an item of
    // a higher rarity also satisfies the step.
    const auto lowest = engine::ParseEnum<ItemRarity>(rarity).value_or(ItemRarity::Common);
    // The value of ItemChanges is ignored; it serves as the signal to look through the items
    // again. The storage is captured by reference and must outlive the counter.
    return Derive(
        [&storage, lowest](auto) {
            return int32_t{std::ranges::any_of(
                storage.Items(), [lowest](auto& item) { return item->Rarity().Get() >= lowest; })};
        },
        storage.ItemChanges());
}

Counter AchievementsCounterService::HighestItemLevel(const std::string& typeName) const {
    using configuration::ItemType;
    const auto& storage = *_profile.AchievementStorage;
    // An unreadable type falls back to Weapon.
    const auto type = engine::ParseEnum<ItemType>(typeName).value_or(ItemType::Weapon);
    return Derive(
        [&storage, type](auto) {
            // Stays 0 when the player has no item of this type. With levels 4, 9 and 7 the result
            // is 9.
            int32_t highest = 0;
            for (const auto& item : storage.Items()) {
                if (item->Configuration().Type == type) highest = std::max(highest, item->Level().Get());
            }
            return highest;
        },
        storage.ItemChanges());
}

Counter AchievementsCounterService::RaidInTime(int32_t number, int32_t seconds) const {
    const auto& storage = *_profile.AchievementStorage;
    // A negative number means any raid and takes the overall best time. Otherwise number 3 looks
    // up index 2, and a missing entry throws.
    const auto* raid = number < 0 ? nullptr : storage.MinimumRaidTime().Find(number - 1);
    if (number >= 0 && !raid) Miss("Failed to find raid with index " + std::to_string(number));
    const Counter& fastest = raid ? *raid : storage.MinimumRaidTimeOverall();
    // Less time is better: with a limit of 300 seconds, a best of 280 gives 1 and a best of 320
    // gives 0.
    return Derive([seconds](int32_t time) { return int32_t{seconds >= time}; }, fastest);
}

Counter AchievementsCounterService::HeroesOwned() const {
    // The flags are gathered once. A change of ownership updates the count, but a hero added to
    // the list later needs a new counter.
    std::vector<framework::ReadOnlyProperty<bool>> owned;
    for (const auto& hero : _profile.Heroes->Heroes()) owned.push_back(hero->Owned());
    return DeriveFromAll(
        [](auto& flags) {
            return static_cast<int32_t>(std::ranges::count_if(flags, [](auto& flag) { return flag.Get(); }));
        },
        std::move(owned));
}

Counter AchievementsCounterService::HeroLevel(const std::string& name) const {
    const HeroState* hero = _profile.Heroes->Find(name);
    if (!hero) Miss("Could not find hero with name " + name);
    // Depends on both properties, so buying the hero updates it as well as levelling. A hero not
    // owned counts as level 0, whatever level is stored.
    return Derive([](bool owned, int32_t level) { return owned ? level : 0; }, hero->Owned(), hero->Level());
}

}  // namespace game
