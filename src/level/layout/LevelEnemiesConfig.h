#pragma once
#include <string>
#include <vector>

namespace configuration {
struct EnemiesConfiguration;
}

namespace game {

struct LevelEnemyBindingEntry {
    std::string Name, Resource, Tag;
};

// Which enemy looks like what: a list for tools, tagged ones first.
class LevelEnemiesConfig {
public:
    void Build(const configuration::EnemiesConfiguration& configuration);
    const std::vector<LevelEnemyBindingEntry>& Enemies() const { return _enemies; }

private:
    std::vector<LevelEnemyBindingEntry> _enemies;
};

}  // namespace game
