#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/LeaderboardType.h"
#include "engine/core/Describe.h"

// What the player can be given. Names of materials, items and so on are those of the rules, in lower case.
// Analytics report the names of these types: never change them.
namespace game {

struct SoftCurrencyAward {
    int32_t Count = 0;
};
struct HardCurrencyAward {
    int32_t Count = 0;
};
struct EnergyAward {
    int32_t Count = 0;
};
struct ExperienceAward {
    int32_t Count = 0;
};
struct TabletAward {
    int32_t Count = 0;
};
struct TicketAward {
    int32_t Count = 0;
};
struct TokenAward {
    int32_t Count = 0;
};
struct ReviveAward {
    int32_t Count = 0;
};
struct SilverKeyAward {
    int32_t Count = 0;
};
struct GoldenKeyAward {
    int32_t Count = 0;
};
struct ObsidianKeyAward {
    int32_t Count = 0;
};
struct MaterialsKeyAward {
    int32_t Count = 0;
};

struct MaterialAward {
    std::string Material;
    int32_t Count = 0;
};
struct RandomMaterialAward {
    int32_t Count = 0;
};
struct HideAward {
    std::string Hide;
    int32_t Count = 0;
};
struct PotionAward {
    std::string Potion;
    int32_t Count = 0;
};
// One item at level 1.
struct ItemAward {
    std::string Item;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
};
// Without a type, items of any.
struct RandomItemAward {
    int32_t Count = 0;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    std::optional<configuration::ItemType> Type;
};
struct HeroAward {
    std::string Hero;
};
// Points that were added already, listed beside the other awards.
struct LeaderboardScoreAward {
    configuration::LeaderboardType Type = configuration::LeaderboardType::Raids;
    int32_t Count = 0;
};
// A season's pass that is the player's already.
struct PassAward {
    bool IsGolden = false;
};

DESCRIBE(SoftCurrencyAward, Count)
DESCRIBE(HardCurrencyAward, Count)
DESCRIBE(EnergyAward, Count)
DESCRIBE(ExperienceAward, Count)
DESCRIBE(TabletAward, Count)
DESCRIBE(TicketAward, Count)
DESCRIBE(TokenAward, Count)
DESCRIBE(ReviveAward, Count)
DESCRIBE(SilverKeyAward, Count)
DESCRIBE(GoldenKeyAward, Count)
DESCRIBE(ObsidianKeyAward, Count)
DESCRIBE(MaterialsKeyAward, Count)
DESCRIBE(MaterialAward, Material, Count)
DESCRIBE(RandomMaterialAward, Count)
DESCRIBE(HideAward, Hide, Count)
DESCRIBE(PotionAward, Potion, Count)
DESCRIBE(ItemAward, Item, Rarity)
DESCRIBE(RandomItemAward, Count, Rarity, Type)
DESCRIBE(HeroAward, Hero)
DESCRIBE(LeaderboardScoreAward, Type, Count)
DESCRIBE(PassAward, IsGolden)

using AnyAward =
    std::variant<SoftCurrencyAward, HardCurrencyAward, EnergyAward, ExperienceAward, TabletAward, TicketAward,
                 TokenAward, ReviveAward, SilverKeyAward, GoldenKeyAward, ObsidianKeyAward, MaterialsKeyAward,
                 MaterialAward, RandomMaterialAward, HideAward, PotionAward, ItemAward, RandomItemAward,
                 HeroAward, LeaderboardScoreAward, PassAward>;

// A variant of these. Copying one is compiled once, not in each file that handles awards.
struct Award : AnyAward {
    Award();
    template <class T>
    requires std::constructible_from<AnyAward, T> &&
        (!std::derived_from<std::decay_t<T>, AnyAward>)Award(T&& award)
        : AnyAward(std::forward<T>(award)) {}
    Award(const Award&);
    Award(Award&&) noexcept;
    Award& operator=(const Award&);
    Award& operator=(Award&&) noexcept;
    ~Award();

    // The text of the rules that nobody could read, in whose place it stands. Empty for all others.
    std::string Unread;
};
using Awards = std::vector<Award>;

// How many units; an item or a hero is one.
int32_t CountOf(const Award& award);

// One of each kind with all that there is of it, in the order in which they first came. Items stay apart.
Awards AddUp(const Awards& awards);

}  // namespace game
