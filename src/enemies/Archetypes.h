#pragma once

// The ways to attack and to move that the sheets name: each is a class of this name in attacks/ or
// movements/. The content compiler checks the sheets by the same lists.
#define ENEMY_ATTACKS                                                                                    \
    BurstAtPlayer, BurstInDirection, BurstInPlayerZone, Charge, DamageJet, FixedAngle, Pinpoint, Spiral, \
        Spread, Whirlwind
#define ENEMY_MOVEMENTS ForwardWalk, Jump, Rove, Teleport, Walk, WalkToPlayer
