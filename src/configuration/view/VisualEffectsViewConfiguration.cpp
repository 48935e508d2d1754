/*
 * Describes the visual effects for the reader, which checks the Sound of an entry against the
 * audio configuration.
 */
#include "configuration/view/VisualEffectsViewConfiguration.h"

namespace configuration {

DESCRIPTION(VisualEffectsViewConfiguration::Entry, Name, View, Scale, NOTE(Sound, "sound"))
DESCRIPTION(VisualEffectsViewConfiguration, Entries, PlayerShotEffectInterval, ProjectileHitEffectInterval,
            EnemyHitEffectInterval)

}  // namespace configuration
