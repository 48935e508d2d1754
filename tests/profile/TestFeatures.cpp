/*
 * Fills a set of rules with a few small rows for each feature. AddFeatures hands the tables to
 * helpers, which don't build on one another, so their order is free. The tests repeat many of
 * these numbers, names and positions in what they expect, so a row can't be changed or moved
 * without looking at them. Dates hang on one Monday at midnight, 11 hours before the moment at
 * which a TestProfile starts.
 */
#include "profile/TestFeatures.h"

#include "configuration/rules/GoalKinds.h"
#include "profile/TestRules.h"

namespace game {

using namespace configuration;

namespace {

constexpr int32_t Monday = 1767567600;  // 2026-01-05, midnight in Berlin

// The limits stay at 1 and 2: a higher one would shut the feature for the fresh profile that tests
// begin with.
void OpenFeatures(ConstantsTable& constants) {
    constants.DailyQuestStartDate = Monday;
    constants.TavernHubUnlocksWithRaid = 2;
    constants.WitchUnlocksWithRaid = 2;
    constants.RaidLeaderboardsUnlocksWithRaid = 2;
    constants.UnlockDailyPacksAfterRaid = 1;
    constants.UnlocksBattlePassAfterRaid = 1;
    constants.WanderingVendorOpenOnRaidIndex = 1;
    constants.SoftInFirstWanderingVendorSlot = "0:100, 10:500, 20:900";
    constants.TicketsAdsTimes = 3;
}

void AddEvents(EventsReworkConfiguration& events) {
    // std::pair turns the literals into const char*, so both pairs have one type although the
    // names differ in length. The events differ in nothing but their name and the raid that
    // unlocks them.
    for (const auto& [name, raid] : {std::pair("hunt", 0), std::pair("feast", 2)}) {
        EventsReworkTable::EventsRework event;
        event.Name = name;
        event.Enabled = true;
        event.FreeTry = 3;
        event.TimestampOrigin = Monday;
        event.TimestampStartOffset = 7 * Day;
        event.DurationSec = 2 * Day;
        event.UnlockAfterRaidIndex = raid;
        events.EventsRework.Add(name, std::move(event));
    }
}

void AddExpeditions(HeroesConfiguration& heroes) {
    // One common row and two of the ranger for each raid from 0 to 5. The amounts rise with the
    // raid, which tells the rows apart: raid 2 has 140 in the common row and 102 in the ranger's
    // first.
    for (int32_t raid = 0; raid < 6; ++raid) {
        heroes.CommonExpeditions.push_back({"", raid, 100 + 20 * raid, 500});
        heroes.Expeditions.push_back({"", raid, "ranger", 1, 100 + raid, 2, 3, 4, 1, ItemRarity::Rare});
        heroes.Expeditions.push_back({"", raid, "ranger", 3, 1000, 0, 0, 0, 0, ItemRarity::Rare});
    }
}

void AddShop(ShopConfiguration& shop) {
    // From the smallest to the largest: tests address the lots by their position.
    shop.Hard = {{"small", 100, "gems.small", "", ""},
                 {"medium", 500, "gems.medium", "", ""},
                 {"large", 1200, "gems.large", "", ""},
                 {"huge", 2500, "gems.huge", "", ""}};
    // For 10 gems the coins of 9000 seconds, two and a half hours; 700 is what the lot shows while
    // nothing has been earned yet.
    shop.Soft = {{10, 700, 9000, "", ""}};
    // The two rows for 1 give way to the row for 3 once that chapter is reached. Tonic is shown in
    // lower case.
    shop.Potions = {{1, 5, 0, "", "Tonic", 1}, {1, 0, 5, "", "brew", 2}, {3, 0, 9, "", "brew", 5}};
    // A condition that names a raid, on Normal.
    const auto after = [](const char* raid) {
        return RaidsTable::Raid::ModeCondition{raid, GameDifficulty::Normal};
    };
    // Starter has no condition and is open at once. Cave and tower share the number 2 and shut
    // each other out; nowhere waits for a raid that the tests don't finish.
    shop.Offers = {{"Starter", {}, {}, 0, 1, ItemRarity::Common, "Offer.Starter", "hard_5"},
                   {"cave", after("cave"), {}, 0, 2, ItemRarity::Common, "offer.cave", "hard_5"},
                   {"tower", after("tower"), {}, 0, 2, ItemRarity::Common, "offer.tower", "hard_5"},
                   {"nowhere", after("gone"), {}, 0, 3, ItemRarity::Common, "offer.gone", "hard_5"}};
    // First the chapter from which a row applies, then pairs of the sum paid and the cohort. With
    // 12 paid it is 1 in the first row and 5 in the second.
    shop.Cohorts = {{0, {{0, 0}, {10, 1}, {50, 2}}}, {3, {{0, 5}, {50, 6}}}};
}

// Takes the whole rules, unlike the other helpers, because it sets two tables. Both are built from
// a finished map that is moved in, so the rows must be complete before.
void AddPacks(LogicalConfiguration& rules) {
    engine::OrderedMap<std::string, DailyPacksTable::DailyPack> packs;
    // The name is part of the reward, which tells the packs apart: free_1 gives
    // "hard_1,soft_free_1".
    const auto add = [&](const std::string& name, DailyPacksType type, const char* product,
                         const char* tier) {
        packs.Add(name, {name, "", type, "hard_1,soft_" + name, product, tier, "Title of " + name});
    };
    for (const char* name : {"free_1", "free_2", "free_3"}) add(name, DailyPacksType::daily, "", "free");
    for (const char* name : {"paid_1", "paid_2"}) add(name, DailyPacksType::daily, "pack", "paid");
    for (const char* name : {"week_1", "week_2"}) add(name, DailyPacksType::weekly, "", "week");
    rules.DailyPacks = DailyPacksConfiguration(std::move(packs));

    engine::OrderedMap<std::string, DailyPacksNewTable::DailyPackNew> steps;
    // The seventh value is the group, which must be spelled as in the list of groups below. First
    // has three steps, numbered 0 to 2, and second has one.
    steps.Add("gift", {"gift", "", "hard_1", "", "gift", 0, "First", 0, 0, true});
    steps.Add("bag", {"bag", "", "hard_2", "", "bag", 1, "First", 0, 50, false});
    steps.Add("prize", {"prize", "", "hard_3", "", "prize", 2, "First", 1, 0, true});
    steps.Add("later", {"later", "", "hard_4", "", "later", 0, "second", 0, 0, true});
    rules.DailyPacksNew = DailyPacksNewConfiguration(
        std::move(steps), {{"First", {"First", 7, 1}}, {"second", {"second", 3, 4}}});
}

void AddPromotions(PromotionsTable& promotions) {
    PromotionsTable::Entry first;
    first.Id = "First";
    first.Group = PromotionGroup::Gold;
    first.Duration = Day;
    first.CostInApp = "promotion";
    first.Loops = 1;
    // Tests switch "open" and "blocked" by these names in the Conditions of TestProfile.
    first.ActivationConditions = {{"open", {}}};
    // Starts as a copy, so the group, the duration, the product and the condition "open" hold for
    // both; what follows are the differences.
    PromotionsTable::Entry second = first;
    second.Id = "second";
    second.Loops = -1;
    second.RelativeCondition = PromotionRelativeCondition::Expired;
    second.RelativeTimeOffset = Hour;
    second.BlockCondition = PromotionsTable::GameplayConditionDefinition{"blocked", {}};
    promotions.Promotions = {first, second};
}

void AddQuests(DailyQuestsConfiguration& quests) {
    using Parameter = DQParameterAmount;
    for (int32_t index : {1, 2, 3}) {
        const std::string quest = "quest_" + std::to_string(index);
        quests.DailyQuests.Add(quest, {quest, true, index, 1});
        // The row's key is the quest's name and the step's together, such as quest_1_fuse, so
        // steps of different quests don't collide.
        const auto step = [&](const char* name, Parameter parameter, int32_t count, int32_t scores,
                              bool bonus) {
            DailyQuestsTable::DailyQuestStep row;
            row.Name = quest + name;
            row.Group = quest;
            row.TargetParam = parameter;
            row.TargetParamCountForComplete = count;
            row.Scores = scores;
            row.Enabled = true;
            row.Bonus = bonus;
            quests.DailyQuestSteps.Add(row.Name, row);
        };
        step("_fuse", Parameter::FUSE, 2, 30, false);
        step("_energy", Parameter::ENERGY, 10, 10, false);
        // Asks for the same action as the step before, but for 5 instead of 10, and adds no
        // scores.
        step("_bonus", Parameter::ENERGY, 5, 0, true);
        // The rewards fit the steps: energy alone brings 10, and fuse with its 30 makes 40, which
        // reaches the second.
        for (int32_t scores : {10, 40}) {
            const std::string name = quest + "_" + std::to_string(scores);
            quests.DailyQuestsReward.Add(name, {name, quest, scores, "hard_1"});
        }
    }
}

void AddBattlePass(BattlePassConfiguration& pass) {
    for (int32_t season = 0; season < 3; ++season) {
        BattlePassesTable::BattlePass row;
        row.Name = "season_" + std::to_string(season);
        row.DateStart = Monday + season * 30 * Day;
        // One second before the next season starts, so the seasons neither overlap nor leave a
        // gap.
        row.DateEnd = row.DateStart + 30 * Day - 1;
        row.InfiniteStepKills = 50;
        row.LevelsInAdvanced = 2;
        pass.BattlePass.Add(row.Name, row);
        for (int32_t level : {1, 2, 3}) {
            // The level follows the season's name directly: season_0 and level 1 give season_01.
            const std::string name = row.Name + std::to_string(level);
            pass.BattlePassReward.Add(name, {name, row.Name, level, level * 100, "free", "paid", 20});
        }
    }
}

void AddVendor(WanderingVendorConfiguration& vendor) {
    vendor.Racks = {{"low", {"low", 3, false, "", "", 0, 0}},
                    {"high", {"high", 6, true, "rack", "", 30, 1}},
                    {"none", {"none", 0, false, "", "", 0, 5}}};
    // Slots are named after the rack and their index, low0 to low2 and high0 to high5. The rack
    // none has no slots, so the inner loop doesn't run for it.
    for (const auto& [name, rack] : vendor.Racks) {
        for (int32_t i = 0; i < rack.SlotAmount; ++i) {
            WanderingVendorTable::WonderingSlot slot;
            slot.Name = name + std::to_string(i);
            slot.RackName = name;
            slot.SlotIndex = i;
            slot.RewardGroups = "goods";
            slot.FirstFuseProb = 50;
            slot.IsFusePriority = true;
            slot.FuseItemTypePriority = "Weapon,Ring";
            // The first slot of a rack is the one for ads, and the second alone has rarity
            // settings of its own.
            slot.ForAds = i == 0;
            if (i == 1) slot.FuseRaritySettings = "Common:50:10:40|Epic:10:50:90";
            vendor.Slots.Add(slot.Name, slot);
        }
    }
    for (const auto type : {RewardType::item, RewardType::material, RewardType::tablet, RewardType::soft}) {
        WanderingVendorTable::WonderingGroupReward group;
        group.Name = engine::ToText(type);
        // The group that the slots above name in RewardGroups; under another name they would find
        // no goods.
        group.GroupName = "goods";
        group.RewardType = type;
        group.MinCount = 1;
        group.MaxCount = 4;
        group.GemsForOneAmount = 2.5f;
        group.CommonCost = group.GreatCost = group.RareCost = group.EpicCost = 100;
        vendor.Rewards.Add(group.Name, group);
    }
    // Comes last, when racks, slots and rewards are in place; it can't take account of a row added
    // afterwards.
    vendor.Derive();
}

void AddLeagues(LeaderboardsConfiguration& leagues) {
    for (const char* id : {"bronze", "silver", "gold"}) {
        leagues.Raids.push_back({id, "", "", LeaderboardType::Raids, 100, 50, 7, {"up"}, {"stay"}, 4});
        leagues.Tavern.push_back(leagues.Raids.back());
        for (int32_t i = 0; i < 6; ++i) {
            const std::string bot = id + std::to_string(i);
            // Scores rise by 20 and times by an hour: gold3 has 80 and three hours.
            leagues.RaidBots[id].push_back({bot, "Rival " + bot, LeaderboardType::Raids, id, 20 + 20 * i,
                                            static_cast<int32_t>(i * Hour), 10, 3});
        }
    }
    // Copied after the loop, when the bots of the three leagues are complete.
    leagues.TavernBots = leagues.RaidBots;
}

void AddTavern(TavernConfiguration& tavern) {
    for (int32_t raid : {1, 3}) {
        auto& orders = tavern.InnkeeperOrders[raid];
        // Eight orders for a board of five leave three to swap in. The id holds the raid and then
        // the index, so Order_31 belongs to raid 3; tests see it in lower case.
        for (int32_t i = 0; i < 8; ++i) {
            TavernTable::InnkeeperOrder order;
            order.Id = "Order_" + std::to_string(raid) + std::to_string(i);
            order.PickProbability = 1;
            order.RerollProbability = 1;
            order.RefreshesIn = 3 * Hour;
            // No such hide as "unknown" exists for the inventory, and it isn't charged: the cost
            // comes to 3 + 2 = 5.
            order.Cost = {{"Fur", 3}, {"claw", 2}, {"unknown", 5}};
            orders.push_back(std::move(order));
        }
    }
    // Tonic costs 100 coins besides its hides, brew none.
    tavern.WitchRecipes = {{"tonic", {"tonic", "", 1, 3, 100, "", {{"fur", 3}, {"claw", 2}}, {}, 0}},
                           {"brew", {"brew", "", 4, 9, 0, "", {{"fur", 1}}, {}, 0}}};
}

void AddAchievements(AchievementsConfiguration& achievements) {
    AchievementsConfiguration::Entry entry;
    entry.Id = "collector";
    for (const char* count : {"10", "50"}) {
        // The count is both the target and part of the reward, so a test can tell from "hard_50"
        // which step was paid.
        entry.Steps.push_back({std::string("hard_") + count, "step-text", {count}});
    }
    achievements.Entries = {entry};
}

}  // namespace

void AddFeatures(LogicalConfiguration& rules) {
    OpenFeatures(rules.Constants);
    AddEvents(rules.EventsRework);
    AddExpeditions(rules.Heroes);
    rules.Enemies.HidesDrop = {{1, "wolf", "fur", 0.5f, {1, 2}}, {6, "bear", "claw", 0.5f, {1, 2}}};
    AddShop(rules.Shop);
    AddPacks(rules);
    AddPromotions(rules.Promotions);
    AddQuests(rules.DailyQuests);
    AddBattlePass(rules.BattlePass);
    AddVendor(rules.WanderingVendor);
    AddLeagues(rules.Leaderboards);
    AddTavern(rules.Tavern);
    AddAchievements(rules.Achievements);
    // The row with 2 is written before the one with 1, so the rows aren't listed by that number.
    rules.WishRewards.WishRewards = {{"late", {"late", 2, 0, "soft_5"}},
                                     {"first", {"first", 1, 3600, "hard_1, hard_2"}}};
}

}  // namespace game
