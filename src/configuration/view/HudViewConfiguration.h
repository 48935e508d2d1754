#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"
#include "engine/core/Vectors.h"

namespace configuration {

// The numbers that fly up from whoever is hurt or healed. Lengths are canvas units, times seconds.
struct ScrollingCombatTextConfig {
    TemplateAsset View;

    glm::vec4 ColorDamagePhysical{1, 1, 1, 1};
    glm::vec4 ColorDamagePhysicalCritical{1, 0, 0, 1};
    glm::vec4 ColorDamageFire{1, 0.4607843f, 0.0078431f, 1};
    glm::vec4 ColorDamagePoison{1, 0, 1, 1};
    glm::vec4 ColorDamageBolt{1, 0.9215686f, 0.0156863f, 1};
    glm::vec4 ColorHealing{0, 1, 0, 1};

    float SpawnDuration = 0.25f, StableDuration = 0.5f, DespawnDuration = 0.25f;
    glm::vec3 InitialOffset{0, 4, 0};
    float InitialScale = 0, InitialAlpha = 0.5f;
    float Spread = 2;
    float StableOffset = 4, StableScale = 1, StableAlpha = 1;
    float DespawnScale = 0, DespawnAlpha = 0.5f;
    float CriticalScaleFactor = 1.2f;
    float TextOffset = 10, CriticalOffset = 20;
};

// What the player sees around a level.
struct HudViewConfiguration {
    // The picture of a tile set, where the player chooses between levels.
    struct TilesetImage {
        std::string TileName;
        SpriteAsset Image;
    };

    TemplateAsset View;
    ScrollingCombatTextConfig ScrollingCombatText;
    std::vector<TilesetImage> TilesetView;
};

DESCRIBED(ScrollingCombatTextConfig)
DESCRIBED(HudViewConfiguration::TilesetImage)
DESCRIBED(HudViewConfiguration)

}  // namespace configuration
