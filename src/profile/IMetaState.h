/*
 * Gives read access to the player's profile, one accessor for each part, without revealing how the
 * profile holds them. Callers get references, so they copy nothing and own nothing, and must not
 * use a part after its profile is gone. Apart from the player's statistics, the parts come back
 * const.
 */
#pragma once

namespace game {

// Names are enough for returning references, so this header includes none of the parts. Whoever
// calls a method of a part must include the header of that part as well.
class AchievementStorageState;
class AchievementsState;
class AdsState;
class AnalyticsState;
class BattlePassState;
class ChaptersProgressionState;
class ChestsState;
class CurrencyState;
class DailyPacksState;
class DailyQuestsState;
class EquipmentState;
class EventsState;
class ExpeditionsState;
class ExperienceState;
class HeroesState;
class IdleState;
class InnkeeperState;
class InventoryState;
class LadderPacksState;
class LeaderboardsState;
class PlayerStatsState;
class PromotionsState;
class RateState;
class ShopState;
class TalentsState;
class TutorialState;
class WanderingVendorStateNew;
class WishRewardState;
class WitchState;

// The player's profile as everybody but the controllers of the meta game sees it.
class IMetaState {
public:
    virtual ~IMetaState() = default;

    // The reference has to outlive the call, so an implementation must return a part that it
    // holds, not one built on the spot.
    virtual const CurrencyState& Currency() const = 0;
    virtual const EquipmentState& Equipment() const = 0;
    virtual const InventoryState& Inventory() const = 0;
    virtual const ChaptersProgressionState& ChaptersProgression() const = 0;
    virtual const IdleState& Idle() const = 0;
    virtual const TalentsState& Talents() const = 0;
    virtual const ChestsState& Chests() const = 0;
    virtual const ExperienceState& Experience() const = 0;
    virtual const AdsState& Ads() const = 0;
    virtual const TutorialState& Tutorial() const = 0;
    virtual const HeroesState& Heroes() const = 0;
    virtual const RateState& Rate() const = 0;
    virtual const BattlePassState& BattlePass() const = 0;
    virtual const AnalyticsState& Analytics() const = 0;
    virtual const ShopState& Shop() const = 0;
    virtual const EventsState& Events() const = 0;
    virtual const DailyPacksState& DailyPacks() const = 0;
    virtual const LadderPacksState& LadderPacks() const = 0;
    virtual const WishRewardState& WishRewards() const = 0;
    // The one part handed out without const: even a holder of a const profile can change it, so
    // its changes may come from outside the controllers.
    virtual PlayerStatsState& PlayerStats() const = 0;
    virtual const PromotionsState& Promotions() const = 0;
    virtual const InnkeeperState& Innkeeper() const = 0;
    virtual const WitchState& Witch() const = 0;
    virtual const DailyQuestsState& DailyQuests() const = 0;
    virtual const ExpeditionsState& Expeditions() const = 0;
    virtual const WanderingVendorStateNew& WanderingVendorNew() const = 0;
    virtual const LeaderboardsState& Leaderboards() const = 0;
    virtual const AchievementsState& Achievements() const = 0;
    // An accessor added to this list is one more that a concrete profile must implement before it
    // can be created.
    virtual const AchievementStorageState& AchievementStorage() const = 0;
};

}  // namespace game
