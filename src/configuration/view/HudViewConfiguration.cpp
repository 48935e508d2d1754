/*
 * Describes the settings of the HUD and of its flying combat numbers, field by field.
 */
#include "configuration/view/HudViewConfiguration.h"

namespace configuration {

// HudViewConfiguration contains the other two types, so each of them has a description of its own,
// and a new field belongs in the matching list.
DESCRIPTION(ScrollingCombatTextConfig, View, ColorDamagePhysical, ColorDamagePhysicalCritical,
            ColorDamageFire, ColorDamagePoison, ColorDamageBolt, ColorHealing, SpawnDuration, StableDuration,
            DespawnDuration, InitialOffset, InitialScale, InitialAlpha, Spread, StableOffset, StableScale,
            StableAlpha, DespawnScale, DespawnAlpha, CriticalScaleFactor, TextOffset, CriticalOffset)
DESCRIPTION(HudViewConfiguration::TilesetImage, TileName, Image)
DESCRIPTION(HudViewConfiguration, View, ScrollingCombatText, TilesetView)

}  // namespace configuration
