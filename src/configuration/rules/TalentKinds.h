#pragma once
#include "engine/core/Describe.h"

// What a hero learns for good. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

// clang-format off
enum class Talent {
    Glory, Power_1, GreatHealth_1, StoneSkin, SecondWind, Power_2, HealMastery, BountyHunter, Payday,
    FastMove, Agile, GreatHealth_2, Blacksmith, Dodge, Beastmaster, EnhanceEquipment, Power_3, StoneSkin_2,
    SecondWind_2, HealMastery_2, GreatHealth_3, CritDamage, CritChance, Energy, Strength, Power, Recover,
    IronBulwark, Inspire, TimeReward
};
// clang-format on
DESCRIBE_ENUM(Talent, Glory, Power_1, GreatHealth_1, StoneSkin, SecondWind, Power_2, HealMastery,
              BountyHunter, Payday, FastMove, Agile, GreatHealth_2, Blacksmith, Dodge, Beastmaster,
              EnhanceEquipment, Power_3, StoneSkin_2, SecondWind_2, HealMastery_2, GreatHealth_3, CritDamage,
              CritChance, Energy, Strength, Power, Recover, IronBulwark, Inspire, TimeReward);

enum class TalentRarity { Common, Rare, Epic };
DESCRIBE_ENUM(TalentRarity, Common, Rare, Epic);

}  // namespace configuration
