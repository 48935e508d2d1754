#include "configuration/view/VisualEffectsViewConfiguration.h"

namespace configuration {

DESCRIPTION(VisualEffectsViewConfiguration::Entry, Name, View, Scale)
DESCRIPTION(VisualEffectsViewConfiguration, Entries, PlayerShotEffectInterval, ProjectileHitEffectInterval,
            EnemyHitEffectInterval)

}  // namespace configuration
