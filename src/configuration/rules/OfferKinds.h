#pragma once
#include "engine/core/Describe.h"

// What the shop puts forward. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

enum class PromotionGroup { Gold, Chests, Materials, Weapon, StarterPack, Hero, Hard };
DESCRIBE_ENUM(PromotionGroup, Gold, Chests, Materials, Weapon, StarterPack, Hero, Hard);

enum class PromotionRelativeCondition { Empty, Expired, Purchased, Completed };
DESCRIBE_ENUM(PromotionRelativeCondition, Empty, Expired, Purchased, Completed);

enum class DailyPacksType { daily, weekly };
DESCRIBE_ENUM(DailyPacksType, daily, weekly);

}  // namespace configuration
