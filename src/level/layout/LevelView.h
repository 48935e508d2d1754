#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

enum class LevelSize : std::int32_t { Large, Middle, Small };

// On the root of a level that is being played, above everything the layout placed.
class LevelView : public engine::Component {
public:
    using Points = std::vector<engine::Handle<engine::SceneObject>>;

    const Points& SpawnPoints() const { return _spawnPoints; }
    void ResetSpawnPoints(Points points) { _spawnPoints = std::move(points); }
    game::LevelSize LevelSize() const { return _levelSize; }

private:
    Points _spawnPoints;
    game::LevelSize _levelSize = game::LevelSize::Large;
};

}  // namespace game
