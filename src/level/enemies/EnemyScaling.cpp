/*
 * Turns the settings of a level and a stage, together with the hero's strength, into multipliers
 * for the enemies' health and damage. Both take the same path: the special scale by the player's
 * tries if the stage uses it, else the chapter's multiplier, which a target of the stage replaces.
 * The expected health of a group is built on the same multiplier, so it agrees with what single
 * enemies get. Nothing is stored, so each call follows the journey as it is now.
 */
#include "level/enemies/EnemyScaling.h"

#include <cmath>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/EnemyHits.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/statistics/AnalyticsState.h"
#include "run/IJourneyCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

// The hero that the rules reckon with may be missing there.
float Ratio(float target, float hero) { return hero > 0 ? target / hero : 1; }

}  // namespace

// A chapter with a negative index can still take part through its debug index: -1 with a debug
// index of 3 counts, -1 with -1 doesn't.
bool EnemyScaling::HasSpecialScale() const {
    const auto& chapter = _journey.CurrentChapterConfig();
    return _stage.UseSpecialScale &&
           (chapter.Index >= 0 ? chapter.Index : chapter.SpecialScaleDebugIndex) >= 0;
}

float EnemyScaling::SpecialFactor(Modifiers modifiers) const {
    const std::int32_t tries = _journey.GameCtx().MetaContext().State().Analytics().GetConsecutiveRaidTries(
        _journey.CurrentChapterConfig().Index, _journey.GameDifficulty());
    // Sorted so that the last match in the loop is the highest step reached. Steps replace each
    // other and don't add up: with -10 from try 2 and -20 from try 5, three tries give 0.9. The
    // list is a copy, so the rules keep their order.
    std::stable_sort(modifiers.begin(), modifiers.end(),
                     [](const auto& a, const auto& b) { return a.Try < b.Try; });
    float factor = 1;
    for (const auto& modifier : modifiers) {
        if (modifier.Try <= tries) factor = 1 + static_cast<float>(modifier.Modifier) / 100;
    }
    return factor;
}

float EnemyScaling::GetEnemyHPBonus() const {
    const float level = _level.HPModifier > 0 ? _level.HPModifier : 1, stage = 1 + _stage.HPBonus;
    if (HasSpecialScale()) {
        return SpecialFactor(_stage.HPSpecialModifiers) * ((stage * level) * _journey.DamageRatio());
    }
    const auto& chapter = _journey.CurrentChapterConfig();
    float factor = chapter.EnemyHPMultiplier > 0 ? chapter.EnemyHPMultiplier * _journey.DPSRatio() : 1;
    // A target of the stage overrides the chapter's multiplier. With a level modifier of 2, a
    // stage bonus of 0.5, a target of 300 and a hero's 200, the result is 2 * (1.5 * 1.5) = 4.5.
    if (_stage.TargetDPS > 0) factor = Ratio(_stage.TargetDPS, _journey.DefaultHeroDPS());
    return level * (stage * factor);
}

float EnemyScaling::GetEnemyDPSBonus() const {
    const float level = _level.DamageModifier > 0 ? _level.DamageModifier : 1, stage = 1 + _stage.DamageBonus;
    if (HasSpecialScale()) {
        return SpecialFactor(_stage.DamageSpecialModifiers) * ((stage * level) * _journey.HPRatio());
    }
    const auto& chapter = _journey.CurrentChapterConfig();
    float factor = chapter.EnemyDamageMultiplier > 0 ? chapter.EnemyDamageMultiplier * _journey.HPRatio() : 1;
    if (_stage.TargetHP > 0) factor = Ratio(_stage.TargetHP, _journey.DefaultHeroHP());
    return level * (stage * factor);
}

std::int32_t EnemyScaling::GetEnemyHP(const configuration::EnemiesTable::Enemy& enemy) const {
    // Rounded up, so a small positive health never becomes 0.
    return engine::Ceiling(GetEnemyHPBonus() * static_cast<float>(enemy.InitialHP));
}

std::int64_t EnemyScaling::GetExpectedHP(const std::vector<std::string>& enemies) const {
    // The first limit cuts chains of deaths. Those called by wounds start again at generation 0,
    // so for them only the second limit ends a circle; the sum so far is then returned.
    constexpr int MostGenerations = 6, MostEnemies = 10000;
    struct Expected {
        const std::string* name;
        int generation;  // of those who come after somebody's death
    };
    const auto& rows = _journey.GameCtx().GameConfig().Logic().Enemies.Enemies;
    std::vector<Expected> waiting;
    for (const std::string& name : enemies) waiting.push_back({&name, 0});

    std::int64_t health = 0;
    int count = 0;
    while (!waiting.empty()) {
        const auto [name, generation] = waiting.back();
        waiting.pop_back();
        const auto* row = rows.Find(configuration::RowKey(*name));
        if (!row) continue;
        if (++count > MostEnemies) {
            engine::Log::Error("Enemies call each other without end: " + *name);
            break;
        }
        health += GetEnemyHP(*row);
        if (row->SpawnOnHP) {
            // Each threshold brings the whole list: three thresholds and two names add six
            // enemies.
            for (std::int32_t i = CountSpawnThresholds(row->SpawnOnHP->HP); i > 0; --i) {
                for (const std::string& child : row->SpawnOnHP->Spawns) waiting.push_back({&child, 0});
            }
        }
        if (generation >= MostGenerations) continue;
        for (const std::string& child : row->SpawnAfterDeath) waiting.push_back({&child, generation + 1});
    }
    return health;
}

}  // namespace game
