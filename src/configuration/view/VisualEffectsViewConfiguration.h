#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"

namespace configuration {

// The effects that rules and program ask for by name.
struct VisualEffectsViewConfiguration {
    struct Entry {
        std::string Name;
        TemplateAsset View;
        float Scale = 1;
        std::string Sound;  // heard whenever it appears; may be empty
    };

    std::vector<Entry> Entries;

    // Seconds until an effect of the same kind may follow.
    float PlayerShotEffectInterval = 0.25f;
    float ProjectileHitEffectInterval = 0.25f;
    float EnemyHitEffectInterval = 0.25f;
};

DESCRIBED(VisualEffectsViewConfiguration::Entry)
DESCRIBED(VisualEffectsViewConfiguration)

}  // namespace configuration
