#include "configuration/builders/LogicalConfigurationBuilder.h"

#include "configuration/builders/AbilitiesConfigurationBuilder.h"
#include "configuration/builders/AchievementsConfigurationBuilder.h"
#include "configuration/builders/ItemsConfigurationBuilder.h"
#include "configuration/builders/LeaderboardsConfigurationBuilder.h"
#include "configuration/builders/RaidsConfigurationBuilder.h"
#include "configuration/builders/ShopConfigurationBuilder.h"

namespace configuration {
namespace {

template <class Row>
engine::OrderedMap<std::string, Row> By(std::string Row::*name, const std::vector<Row>& rows) {
    engine::OrderedMap<std::string, Row> byName;
    for (const Row& row : rows) byName.Add(row.*name, row);
    return byName;
}

template <class Row>
engine::OrderedMap<std::string, Row> ByName(const std::vector<Row>& rows) {
    return By(&Row::Name, rows);
}

TavernConfiguration BuildTavern(const TavernTable& source) {
    TavernConfiguration section{{}, By(&TavernTable::WitchRecipe::Id, source.WitchRecipes)};
    for (const auto& order : source.InnkeeperOrders) section.InnkeeperOrders[order.Raid].push_back(order);
    return section;
}

WanderingVendorConfiguration BuildWanderingVendor(const WanderingVendorTable& source) {
    WanderingVendorConfiguration section;
    section.Racks = ByName(source.WonderingRacks);
    section.Slots = ByName(source.WonderingSlots);
    section.Rewards = ByName(source.WonderingGroupRewards);
    section.Derive();
    return section;
}

}  // namespace

LogicalConfiguration LogicalConfigurationBuilder::Build(const LogicalTable& source) {
    const auto& [enemies, attacks, postEffects, movements, hides] = source.Enemies;
    const auto& [heroes, upgrades, expeditions, commonExpeditions] = source.Heroes;
    const auto& quests = source.DailyQuests;

    LogicalConfiguration rules;
    rules.Abilities = AbilitiesConfigurationBuilder::Build(source.Abilities);
    rules.Constants = source.Constants;
    rules.Enemies = {ByName(enemies), ByName(attacks), ByName(postEffects), ByName(movements), hides};
    rules.Items = ItemsConfigurationBuilder::Build(source.Items);
    rules.Projectiles = {ByName(source.Projectiles.Behaviours)};
    rules.Raids = RaidsConfigurationBuilder::Build(source.Raids);
    rules.Shop = ShopConfigurationBuilder::Build(source.Shop);
    rules.Talents = source.Talents;
    rules.Pets = {ByName(source.Pets.Pets)};
    rules.Heroes = {ByName(heroes), upgrades, expeditions, commonExpeditions};
    rules.PushNotifications = {ByName(source.PushNotifications.Notifications)};
    rules.BattlePass = {ByName(source.BattlePasses.BattlePasses),
                        ByName(source.BattlePasses.BattlePassRewards)};
    rules.AbilitiesPresets = AbilitiesPresetsConfiguration(ByName(source.AbilitiesPresets.AbilitiesPresets));
    rules.DebugPresets = {ByName(source.DebugPresets.DebugPresets)};
    rules.DailyPacks = DailyPacksConfiguration(ByName(source.DailyPacks.DailyPacks));
    rules.DailyPacksNew = DailyPacksNewConfiguration(ByName(source.DailyPacksNew.DailyPacksNew),
                                                     ByName(source.DailyPacksNew.Ladders));
    rules.EventsRework = {ByName(source.EventsRework.Events), ByName(source.EventsRework.EventStages)};
    rules.WishRewards = {ByName(source.WishRewards.WishRewards)};
    rules.DailyQuests = {ByName(quests.DailyQuests), ByName(quests.DailyQuestSteps),
                         ByName(quests.DailyQuestsRewards)};
    rules.WanderingVendor = BuildWanderingVendor(source.WanderingVendor);
    rules.Promotions = source.Promotions;
    rules.RaidRouletteReward = {ByName(source.RaidRouletteRewards.Rewards)};
    rules.Tavern = BuildTavern(source.Tavern);
    rules.Leaderboards = LeaderboardsConfigurationBuilder::Build(source.Leaderboards);
    rules.Achievements = AchievementsConfigurationBuilder::Build(source.Achievements);
    return rules;
}

}  // namespace configuration
