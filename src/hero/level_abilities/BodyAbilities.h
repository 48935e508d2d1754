/*
 * Each class ties an ability's id to what it does. The lasting ones supply Apply, which sets a
 * state and can be repeated without adding up, whereas the extra life acts on the increase itself.
 * Size is split in two: the base class decides whether to scale, and its heirs only say by how
 * much.
 */
#pragma once
#include "hero/level_abilities/LevelAbility.h"

// Abilities that change what the hero is.
namespace game {

// A second level adds nothing, as Apply only asks whether the ability is held at all.
class WaterWalkAbility final : public LastingAbility {
public:
    explicit WaterWalkAbility(IPlayerCtx& player) : LastingAbility(player, PlayerAbilityId::WaterWalk) {}

protected:
    void Apply() override;
};

class ThroughTheWallAbility final : public LastingAbility {
public:
    explicit ThroughTheWallAbility(IPlayerCtx& player)
        : LastingAbility(player, PlayerAbilityId::ThroughTheWall) {}

protected:
    void Apply() override;
};

// Dwarf and giant: one makes up for the other.
class SizeAbility : public LastingAbility {
protected:
    SizeAbility(IPlayerCtx& player, PlayerAbilityId id, PlayerAbilityId opposite)
        : LastingAbility(player, id), _opposite(opposite) {}
    void Apply() override;
    virtual float Scale() const = 0;  // times his own size; 0: none is set

private:
    // Each of the pair must name the other here, or holding both would leave the size to whichever
    // is applied last.
    PlayerAbilityId _opposite;
};

class DwarfAbility final : public SizeAbility {
public:
    explicit DwarfAbility(IPlayerCtx& player)
        : SizeAbility(player, PlayerAbilityId::Dwarf, PlayerAbilityId::Giant) {}

protected:
    float Scale() const override;
};

class GiantAbility final : public SizeAbility {
public:
    explicit GiantAbility(IPlayerCtx& player)
        : SizeAbility(player, PlayerAbilityId::Giant, PlayerAbilityId::Dwarf) {}

protected:
    float Scale() const override;
};

// Not done through Apply, because a life adds up: repeating it would give another one.
class ExtraLifeAbility final : public LevelAbility {
public:
    explicit ExtraLifeAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::ExtraLife) {}
    void OnAbilityIncreased() override;
};

}  // namespace game
