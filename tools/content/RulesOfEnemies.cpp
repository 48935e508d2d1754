/*
 * Checks enemies, their attacks, movements and projectiles against the archetypes the program
 * knows. The allowed names come from the same macro lists that name the archetypes in code, so a
 * new entry there is demanded here at once. The comparison goes both ways: no row may have an
 * unknown archetype, and no archetype may be left without a row. Then each enemy is checked by
 * itself, and last the behaviours that are asked for by name.
 */
#include <cmath>
#include <set>

#include "RulesCheck.h"
#include "combat/projectiles/Archetypes.h"
#include "configuration/rules/CellText.h"
#include "enemies/Archetypes.h"
#include "engine/core/Describe.h"

using namespace configuration;

namespace {

class EnemiesCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
// Turns an entry into its quoted name and a comma. That comma is why "None" can follow a list
// without one of its own.
#define NAME(Kind, ...) #Kind,
        CheckArchetypes("Attacks", _rules.Enemies.Attacks, {DESCRIBE_EACH(NAME, ENEMY_ATTACKS) "None"});
        CheckArchetypes("Movements", _rules.Enemies.Movements, {DESCRIBE_EACH(NAME, ENEMY_MOVEMENTS) "None"});
        CheckArchetypes("ProjectileBehaviours", _rules.Projectiles.Behaviours, {PROJECTILE_FLIGHTS(NAME)});
        CheckArchetypes("AttackPostEffects", _rules.Enemies.AttackPostEffects,
                        {DESCRIBE_EACH(NAME, ATTACK_POST_EFFECTS)});
        for (const auto& [name, enemy] : _rules.Enemies.Enemies) CheckEnemy(name, enemy);
        // One name is fixed, the other comes from the constants, whose text outlives this loop.
        for (const char* behaviour : {"flamethrower_trap", _rules.Constants.FlyingSwordBehaviour.c_str()}) {
            Need(_rules.Projectiles.Behaviours.contains(behaviour), "ProjectileBehaviours", behaviour, "",
                 "is missing");
        }
    }

private:
    template <class Rows>
    void CheckArchetypes(const char* sheet, const Rows& rows, const std::set<std::string>& allowed) {
        std::set<std::string> used;
        std::string names;
        // The set is sorted, so the fault lists the allowed names in alphabetical order.
        for (const std::string& archetype : allowed) names += (names.empty() ? "" : ", ") + archetype;
        for (const auto& [name, row] : rows) {
            Need(allowed.contains(row.Archetype), sheet, name, "Archetype",
                 "\"" + row.Archetype + "\" is none; allowed: " + names);
            used.insert(row.Archetype);
        }
        for (const std::string& archetype : allowed) {
            // "None" stands for having no archetype, so nobody has to use it.
            Need(used.contains(archetype) || archetype == "None", sheet, "", "Archetype",
                 archetype + " is never used");
        }
    }

    void CheckEnemy(const std::string& name, const EnemiesTable::Enemy& enemy) {
        const auto entries = [](const StringsWithWeight& list) {
            return static_cast<int32_t>(list.Entries.size());
        };
        Need(!enemy.View.empty(), "Enemies", name, "View", "is empty");
        Need(entries(enemy.Attack) > 0, "Enemies", name, "Attack", "is empty");
        Need(entries(enemy.Movement) > 0, "Enemies", name, "Movement", "is empty");
        Need(!enemy.AttackDamage.empty(), "Enemies", name, "AttackDamage", "is empty");
        Need(!enemy.ProjectileBehaviour.empty(), "Enemies", name, "ProjectileBehaviour", "is empty");
        // The test for an empty list must come first, because min_element would then give end(),
        // which can't be read.
        Need(!enemy.AttacksCount.empty() &&
                 *std::min_element(enemy.AttacksCount.begin(), enemy.AttacksCount.end()) > 0,
             "Enemies", name, "AttacksCount", "is below 1");
        Need(enemy.Type != EnemyType::Hollow, "Enemies", name, "Type", "Hollow can't be hit");
        // A step is a letter and a place in a list, counted from 1: "a" means the attacks, any
        // other letter the movements. With two attacks "a2" is fine and "a3" leads past the end.
        for (const std::string& step : enemy.BehaviourSequence) {
            // An empty step is caught here, as substr(1) would throw on it.
            const auto place = step.empty() ? std::nullopt : ParseInteger(std::string_view(step).substr(1));
            const int32_t count = entries(step.starts_with('a') ? enemy.Attack : enemy.Movement);
            Need(place && *place <= count, "Enemies", name, "BehaviourSequence",
                 "\"" + step + "\" leads past its list");
        }
        // The share must divide the whole evenly: 1 / 0.25 is 4 and passes, 1 / 0.3 is about 3.33
        // and doesn't. A share of 0 is left out, since it can't be divided by.
        if (enemy.SpawnOnHP && enemy.SpawnOnHP->HP > 0) {
            const float parts = 1 / enemy.SpawnOnHP->HP;
            Need(parts == std::round(parts), "Enemies", name, "SpawnOnHP",
                 "must be an even part: 0.5, 0.25, 0.2 …");
        }
    }
};

}  // namespace

void CheckEnemies(Content& content) { EnemiesCheck(content).Check(); }
