#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"
#include "profile/Enumerations.h"
#include "profile/EventWay.h"
#include "profile/RunCosts.h"

namespace game {

// The abilities taken in a run: their names in the order taken, one entry for each level.
struct PlayerAbilitiesState {
    std::vector<std::string> AbilitiesList;
};

// What a run has collected so far.
struct JourneyRewardState {
    struct ItemEntry {
        std::string Item;
        configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    };
    struct MaterialEntry {
        std::string Material;
        int32_t Count = 0;
    };
    struct HideEntry {
        std::string Hide;
        int32_t Count = 0;
    };

    int32_t SoftCurrency = 0;
    int32_t Tablets = 0;
    int32_t Hard = 0;
    int32_t Energy = 0;
    int32_t SilverKeys = 0;
    int32_t GoldenKeys = 0;
    int32_t ObsidianKeys = 0;
    int32_t MaterialsKeys = 0;
    int32_t Tokens = 0;
    int32_t Tickets = 0;
    std::vector<ItemEntry> Items;
    std::vector<MaterialEntry> Materials;
    std::vector<HideEntry> Hides;
};

// What the rest of a run will still drop. `Enemy` counts the kills of the run: 1 is the first.
struct JourneyDropState {
    struct MaterialEntry {
        int32_t Enemy = 0;
        std::string Material;
        int32_t Count = 0;
    };
    struct ItemEntry {
        int32_t Enemy = 0;
        std::string Item;
        configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    };
    struct TabletEntry {
        int32_t Enemy = 0;
        int32_t Count = 0;
    };

    int32_t EnemiesKilled = 0;
    std::vector<MaterialEntry> Materials;
    std::vector<ItemEntry> Items;
    std::vector<TabletEntry> Tablets;
};

// A run between two of its levels, as it stands in "save.json". The names of the members are the keys of the
// file.
struct JourneyProgressState : RunCosts {
    std::string Raid;
    std::optional<std::string> Event;
    int32_t LevelIndex = 0;                    // the level to play next
    std::vector<std::string> CompletedLevels;  // layouts played so far, in order
    std::optional<std::string> Tileset;        // chosen for an event
    int32_t PlayerHp = 0;
    bool PlayerExtraLife = false;
    bool PlayerReviveUsed = false;
    int32_t PlayerExperience = 0;
    int32_t PlayerLevel = 0;
    int32_t StartAbilityReceived = 0;
    configuration::GameDifficulty GameDifficulty = configuration::GameDifficulty::Normal;
    PlayerAbilitiesState AbilityState;
    JourneyRewardState RewardState;
    JourneyDropState State;
    std::optional<std::string> SelectedAwardInEvent;
    float Duration = 0;                 // seconds played
    int32_t FirstDeathLevelIndex = -1;  // -1: the hero hasn't died
    engine::OrderedMap<CoreAchievementCounter, int32_t> AchievementCounters;
    std::optional<std::string> RunId;  // under which the profile counts the run when it ends
    std::vector<EventWay> Ways;        // to choose from before the next level; empty: none is due
};

DESCRIBED(PlayerAbilitiesState)
DESCRIBED(JourneyRewardState::ItemEntry)
DESCRIBED(JourneyRewardState::MaterialEntry)
DESCRIBED(JourneyRewardState::HideEntry)
DESCRIBED(JourneyRewardState)
DESCRIBED(JourneyDropState::MaterialEntry)
DESCRIBED(JourneyDropState::ItemEntry)
DESCRIBED(JourneyDropState::TabletEntry)
DESCRIBED(JourneyDropState)
DESCRIBED(JourneyProgressState)

}  // namespace game
