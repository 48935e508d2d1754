#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Movement behaviours of projectiles.
struct ProjectilesTable {
    struct Behaviour {
        std::string Name;
        // Arc, Horizontal, Meteor, Cloud, Instant, DamageJet, Tornado or Spiral, in exactly these letters.
        std::string Archetype;
        bool Collisions = false;  // with obstacles
        float Speed = 0;
        float ArcHeight = 0;
        float MeteorSpawnTime = 0;
        float MeteorRadius = 0;
        float CloudRadius = 0;
        float CloudLifetime = 0;
        int32_t AngleStep = 0;  // degrees between successive projectiles
        int32_t ObstacleBounce = 0;
        float SectorWidth = 2;
        float SectorHeight = 4;
        float AngularSpeed = 0;
        float Period = 4;     // of a wave movement
        float Amplitude = 4;  // of a wave movement
        float ChildSpawnTime = 0;
        std::string ChildView;
        float ChildRadialSpeed = 0;
        std::vector<int32_t> ChildAttackAngles;
        float ChildRadius = 0;
        float ChildDuration = 0;
    };

    std::vector<Behaviour> Behaviours;
};

struct ProjectilesConfiguration {
    engine::OrderedMap<std::string, ProjectilesTable::Behaviour> Behaviours;
};

DESCRIBED(ProjectilesTable::Behaviour)
DESCRIBED(ProjectilesTable)
DESCRIBED(ProjectilesConfiguration)

}  // namespace configuration
