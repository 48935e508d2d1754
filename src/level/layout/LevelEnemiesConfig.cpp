/*
 * Copies the name, view and tag of each configured enemy into a sorted list, replacing what an
 * earlier Build left.
 */
#include "level/layout/LevelEnemiesConfig.h"

#include <algorithm>
#include <tuple>

#include "configuration/rules/Enemies.h"

namespace game {

void LevelEnemiesConfig::Build(const configuration::EnemiesConfiguration& configuration) {
    _enemies.clear();
    for (const auto& [key, enemy] : configuration.Enemies) {
        std::string name = key;  // keys have no letters beyond Z
        std::ranges::transform(name, name.begin(),
                               [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; });
        _enemies.push_back({std::move(name), enemy.View, enemy.Tag});
    }
    // False sorts before true, so enemies with a tag lead; then tag and name decide, in that
    // order.
    std::ranges::sort(_enemies, {}, [](const LevelEnemyBindingEntry& entry) {
        return std::tuple(entry.Tag.empty(), std::string_view(entry.Tag), std::string_view(entry.Name));
    });
}

}  // namespace game
