#pragma once
#include <array>
#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "configuration/rules/FightKinds.h"

// The layers of scene objects: what is drawn where and who runs into whom.
namespace configuration::Constants::Layers {

// By number.
inline constexpr std::array<std::string_view, 16> Names{
    "Default",     "Ignore Raycast", "Corpse",     "Player",      "PlayerProxy", "Border",
    "Wall",        "Water",          "VFX",        "EnemySolid",  "EnemyMelee",  "EnemyGhost",
    "EnemyFlying", "EnemyHollow",    "EnemyProxy", "UICharacter",
};

// Tells the engine the names, which content files use. To be called once, before anything is loaded.
void SetNames();
// Who is stopped by whom, and what each sets off. A damaging floor, on "Default", meets everybody; what only
// the hero shall set off lies on "Ignore Raycast". Hit boxes, corpses and effects hold nobody up; who goes on
// "VFX", as pets do, stays on its floor and inside its borders all the same. To be called once, too.
void SetCollisions();

consteval int Find(std::string_view name) {
    for (std::size_t i = 0; i < Names.size(); ++i) {
        if (Names[i] == name) return static_cast<int>(i);
    }
    throw "There is no such layer";
}

consteval std::uint32_t Mask(std::initializer_list<std::string_view> names) {
    std::uint32_t mask = 0;
    for (const auto name : names) mask |= 1u << Find(name);
    return mask;
}

constexpr int LayerDefault = Find("Default");
constexpr int LayerTransparent = LayerDefault;
constexpr int LayerIgnore = Find("Ignore Raycast");
constexpr int LayerCorpse = Find("Corpse");
constexpr int LayerPlayer = Find("Player");
constexpr int LayerPlayerProxy = Find("PlayerProxy");
constexpr int LayerWall = Find("Wall");
constexpr int LayerWater = Find("Water");
constexpr int LayerVFX = Find("VFX");
constexpr int LayerEnemySolid = Find("EnemySolid");
constexpr int LayerEnemyMelee = Find("EnemyMelee");
constexpr int LayerEnemyGhost = Find("EnemyGhost");
constexpr int LayerEnemyFlying = Find("EnemyFlying");
constexpr int LayerEnemyHollow = Find("EnemyHollow");
constexpr int LayerEnemyProxy = Find("EnemyProxy");
constexpr int LayerUICharacter = Find("UICharacter");

constexpr std::uint32_t MaskEnemy =
    Mask({"EnemySolid", "EnemyMelee", "EnemyGhost", "EnemyFlying", "EnemyProxy"});
constexpr std::uint32_t MaskEnemyCollisions = Mask({"EnemySolid", "EnemyMelee"});
constexpr std::uint32_t MaskPlayer = Mask({"Player", "PlayerProxy"});
constexpr std::uint32_t MaskWall = Mask({"Wall"});
constexpr std::uint32_t MaskObstacleSolid = Mask({"Border", "Wall"});
constexpr std::uint32_t MaskBorders = Mask({"Border"});
constexpr std::uint32_t MaskForEnemyProjectiles = Mask({"Player", "Wall", "Border", "PlayerProxy"});
constexpr std::uint32_t MaskForPlayerProjectiles = MaskEnemy | MaskObstacleSolid;
constexpr std::uint32_t MaskEnemyObstacleSolid = Mask({"Border", "Wall", "Water"});
constexpr std::uint32_t MaskEnemyObstacleMelee = Mask({"Border", "Wall", "Water"});
constexpr std::uint32_t MaskEnemyObstacleGhost = Mask({"Border", "Water"});
constexpr std::uint32_t MaskEnemyObstacleFlying = Mask({"Border"});
constexpr std::uint32_t MaskEnemyObstacleHollow = Mask({"Border", "Wall", "Water"});
constexpr std::uint32_t MaskAnyObstacle =
    Mask({"Border", "Wall", "Player", "EnemySolid", "EnemyMelee", "EnemyGhost", "EnemyFlying"});

constexpr bool Includes(std::uint32_t mask, int layer) { return mask >> layer & 1; }

// The layer of an enemy's body, and what stops it. Both throw a GameError for a type that doesn't exist.
int GetEnemyLayerByType(EnemyType type);
std::uint32_t GetEnemyObstacleMaskByType(EnemyType type);

}  // namespace configuration::Constants::Layers
