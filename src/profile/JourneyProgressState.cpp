/*
 * Lists the members by which a run and its nested entries are described, for the types that the
 * header declares with DESCRIBED. The lists are kept by hand: a member added to a struct must be
 * added here too. Since the names serve as keys in the save, renaming one changes what is looked
 * up in saves already written. The costs at the end of the last list, from GemsSpent on, come from
 * the base RunCosts.
 */
#include "profile/JourneyProgressState.h"

namespace game {

DESCRIPTION(PlayerAbilitiesState, AbilitiesList)
DESCRIPTION(JourneyRewardState::ItemEntry, Item, Rarity)
DESCRIPTION(JourneyRewardState::MaterialEntry, Material, Count)
DESCRIPTION(JourneyRewardState::HideEntry, Hide, Count)
DESCRIPTION(JourneyRewardState, SoftCurrency, Tablets, Hard, Energy, SilverKeys, GoldenKeys, ObsidianKeys,
            MaterialsKeys, Tokens, Tickets, Items, Materials, Hides)
DESCRIPTION(JourneyDropState::MaterialEntry, Enemy, Material, Count)
DESCRIPTION(JourneyDropState::ItemEntry, Enemy, Item, Rarity)
DESCRIPTION(JourneyDropState::TabletEntry, Enemy, Count)
DESCRIPTION(JourneyDropState, EnemiesKilled, Materials, Items, Tablets)
DESCRIPTION(JourneyProgressState, Raid, Event, LevelIndex, CompletedLevels, Tileset, PlayerHp,
            PlayerExtraLife, PlayerReviveUsed, PlayerExperience, PlayerLevel, StartAbilityReceived,
            GameDifficulty, AbilityState, RewardState, State, SelectedAwardInEvent, Duration,
            FirstDeathLevelIndex, AchievementCounters, RunId, Ways, GemsSpent, MatchesSpent, FilmsWatched,
            PotionsDrunk, GemsPaid, PotionsTogether, BossesBeaten)

}  // namespace game
