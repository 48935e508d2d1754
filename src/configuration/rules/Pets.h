/*
 * Declares the pet row once and holds it in two ways: as a plain list for the sheet and as a map
 * with string keys for the finished rules.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// How pets fight.
struct PetsTable {
    struct Pet {
        std::string Name;
        std::string View;
        float MovementSpeed = 0;
        float AngularSpeed = 0;  // degrees per second
        int32_t AttacksPerPhase = 0;
        float AttackDuration = 0;
        std::string ProjectileBehaviour;
        std::string ProjectileView;
        std::string AttackPostEffect;
    };

    std::vector<Pet> Pets;
};

// Shares the row type with the table, so a changed default or field of Pet affects both forms.
struct PetsConfiguration {
    engine::OrderedMap<std::string, PetsTable::Pet> Pets;
};

DESCRIBED(PetsTable::Pet)
DESCRIBED(PetsTable)
DESCRIBED(PetsConfiguration)

}  // namespace configuration
