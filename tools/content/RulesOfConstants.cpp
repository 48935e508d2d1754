/*
 * Checks the constants and the level tables that belong to them. Most constants only have to be
 * above 0 and stand in one list; those with a rule of their own follow, then the two starting
 * weapons, which are looked up among the items. The level tables must begin at 0 and rise without
 * a standstill. Every rule is tested even if an earlier one failed.
 */
#include "RulesCheck.h"
#include "configuration/rules/RowKey.h"

using namespace configuration;

namespace {

class ConstantsCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
        CheckValues();
        CheckLevels();
    }

private:
    void CheckValues() {
        const ConstantsTable& c = _rules.Constants;
        // All values become double, so that whole numbers and fractions fit in one list. The three
        // roulette weights are tested as a sum: one or two may be 0 as long as something can still
        // be drawn.
        const std::pair<const char*, double> positive[]{
            {"DamageSphereFrequency", c.DamageSphereFrequency},
            {"RotatingSwordFrequency", c.RotatingSwordFrequency},
            {"RotatingShieldFrequency", c.RotatingShieldFrequency},
            {"DamageSphereOrbitRadius", c.DamageSphereOrbitRadius},
            {"DamageSphereDamageRadius", c.DamageSphereDamageRadius},
            {"DamageSphereScale", c.DamageSphereScale},
            {"RotatingSwordOrbitRadius", c.RotatingSwordOrbitRadius},
            {"RotatingSwordWidth", c.RotatingSwordWidth},
            {"RotatingSwordLength", c.RotatingSwordLength},
            {"RotatingShieldOrbitRadius", c.RotatingShieldOrbitRadius},
            {"RotatingShieldScale", c.RotatingShieldScale},
            {"PushPower", c.PushPower},
            {"PushDuration", c.PushDuration},
            {"PushFactorMelee", c.PushFactorMelee},
            {"HealingItemReceiveTime", c.HealingItemReceiveTime},
            {"RewardReceiveTime", c.RewardReceiveTime},
            {"AngelHealing", c.AngelHealing},
            {"PoisonTick", c.PoisonTick},
            {"FlameTick", c.FlameTick},
            {"FreezeCooldown", c.FreezeCooldown},
            {"RateUsCooldown", c.RateUsCooldown},
            {"DailyQuestStartDate", c.DailyQuestStartDate},
            {"IdleEnergyTick", c.IdleEnergyTick},
            {"UnlocksEventsAfterRaid", c.UnlocksEventsAfterRaid},
            {"RouletteFreeSpins", c.RouletteFreeSpins},
            {"RouletteWeight1 to 3", c.RouletteWeight1 + c.RouletteWeight2 + c.RouletteWeight3}};
        for (const auto& [name, value] : positive) {
            Need(value > 0, "Constants", name, "", "is not above 0");
        }
        Need(c.SpreadAfterSpawnDistance >= 1.5f, "Constants", "SpreadAfterSpawnDistance", "", "is below 1.5");
        // Single rarities may have a weight of 0. The sum stays 0 for an empty list, which thus
        // fails as well.
        float weights = 0;
        for (const float weight : c.DropRarityWeights) weights += weight;
        Need(weights > 0, "Constants", "DropRarityWeights", "", "add up to nothing");
        Need(!c.HeroAbilitiesUnlocks.empty(), "Constants", "HeroAbilitiesUnlocks", "", "is empty");
        Need(c.ABWorkaroundSkipRaids == 1, "Constants", "ABWorkaroundSkipRaids", "",
             "must skip just the tutorial: 1");
        CheckWeapon("DefaultWeapon", c.DefaultWeapon);
        CheckWeapon("DebugWeapon", c.DebugWeapon);
    }

    // Tests that the weapon is set, that its item exists and is a weapon, and that its level is in
    // range.
    void CheckWeapon(const char* constant, const std::optional<DebugItemConfig>& weapon) {
        Need(weapon.has_value(), "Constants", constant, "", "is missing");
        // Need has only reported the missing weapon, so this return keeps the lines below from
        // reading an empty optional.
        if (!weapon) return;
        const auto* item = _rules.Items.Items.Find(RowKey(weapon->Item));
        // An unknown item and one of another type give the same fault. The pointer is tested
        // first, as Find gives null for an unknown name.
        Need(item && item->Type == ItemType::Weapon, "Constants", constant, "",
             "\"" + weapon->Item + "\" is no weapon");
        Need(weapon->Level >= 1 && weapon->Level <= 70, "Constants", constant, "",
             "has a level outside 1 to 70");
    }

    void CheckLevels() {
        const auto& levels = _rules.Constants.PlayerLevels;
        Need(levels.size() >= 31, "LevelExp", "", "", "has fewer than 31 levels");
        for (std::size_t i = 0; i < levels.size(); ++i) {
            // Rows are counted from 1 in the report, the list from 0.
            const std::string row = std::to_string(i + 1);
            // The first level must need exactly 0, each later one more than the one before: with
            // 0, 100, 100 the fault is in row 3.
            Need(i ? levels[i].Experience > levels[i - 1].Experience : levels[i].Experience == 0, "LevelExp",
                 row, "Experience", "doesn't rise from 0");
            Need(levels[i].TimeRewardRate > 0, "LevelExp", row, "TimeRewardRate", "is not above 0");
        }
        const auto& core = _rules.Constants.PlayerCoreLevels;
        // Looks for the first neighbours where the left is at least as large as the right. Finding
        // none means the values rise strictly: 0, 5, 5 fails because of the two fives.
        const bool rises = std::adjacent_find(core.begin(), core.end(), std::greater_equal<>()) == core.end();
        // The size is tested before core[0] is read.
        Need(core.size() >= 2 && core[0] == 0 && rises, "Constants", "PlayerCoreLevels", "",
             "don't rise from 0");
    }
};

}  // namespace

void CheckConstants(Content& content) { ConstantsCheck(content).Check(); }
