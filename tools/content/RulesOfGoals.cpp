/*
 * Checks what the player does between the runs: tavern orders and recipes, leagues, daily quests
 * and achievements, seasons and notifications. The five parts share no state and could run in any
 * order. Most rules ask for a least number of rows that belong to one another across two sheets,
 * or for values that can be reached and that follow each other without gaps.
 */
#include <set>

#include "RulesCheck.h"
#include "configuration/rules/RowKey.h"

using namespace configuration;

namespace {

class GoalsCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
        CheckTavern();
        CheckLeagues();
        CheckQuests();
        CheckSeasons();
        CheckNotifications();
    }

private:
    void CheckTavern() {
        for (const auto& [raid, orders] : _rules.Tavern.InnkeeperOrders) {
            for (const auto& order : orders) CheckCost("InnkeeperOrders", order.Id, order.Cost);
            Need(orders.size() >= 8, "InnkeeperOrders", "", "Raid",
                 std::to_string(raid) + " has fewer than 8 orders");
        }
        // Without this an empty table would pass, as the loop above would have nothing to test.
        Need(!_rules.Tavern.InnkeeperOrders.empty(), "InnkeeperOrders", "", "", "is empty");
        Need(_rules.Tavern.WitchRecipes.size() >= 3, "WitchRecipes", "", "", "has fewer than 3 recipes");
        for (const auto& [id, recipe] : _rules.Tavern.WitchRecipes)
            CheckCost("WitchRecipes", id, recipe.Cost);
    }

    // What the player has is compared with each line by itself.
    void CheckCost(const char* sheet, const std::string& row,
                   const std::vector<TavernTable::HideCost>& cost) {
        std::set<std::string> named;
        // insert tells by its second value whether the name is new. Names are compared as row
        // keys. If a hide stood in two lines with 3 and 4, a player with 4 would meet both lines,
        // though they add up to 7.
        for (const auto& [hide, count] : cost)
            Need(named.insert(RowKey(hide)).second, sheet, row, "Cost", "names \"" + hide + "\" twice");
    }

    void CheckLeagues() {
        // Used for both kinds of leagues, each with the bots that belong to it.
        const auto check = [&](const auto& leagues, const auto& bots) {
            Need(leagues.size() >= 2, "Leaderboards", "", "Type", "has a kind with fewer than 2 leagues");
            for (const auto& league : leagues) {
                const auto* rivals = bots.Find(league.Id);
                // One bot fewer than Participators is enough: a league of 20 needs 19. The size is
                // cast to a signed number, so that the comparison also holds for a league with 0
                // participants.
                Need(rivals && static_cast<int32_t>(rivals->size()) >= league.Participators - 1,
                     "LeaderboardBots", league.Id, "", "are fewer than the league's participants");
                // The missing bots are reported already, and there is no list to go through.
                if (!rivals) continue;
                for (const auto& rival : *rivals) {
                    Need(rival.Steps > 0, "LeaderboardBots", rival.Id, "Steps", "is not above 0");
                    Need(rival.RandomScorePerStep > 0, "LeaderboardBots", rival.Id, "RandomScorePerStep",
                         "is not above 0");
                }
            }
        };
        check(_rules.Leaderboards.Raids, _rules.Leaderboards.RaidBots);
        check(_rules.Leaderboards.Tavern, _rules.Leaderboards.TavernBots);
    }

    void CheckQuests() {
        const auto& quests = _rules.DailyQuests;
        for (const auto& raid : _rules.Raids.Raids) {
            // Quests are only due from this raid on.
            if (raid.Index < _rules.Constants.DailyQuestRaidIndex) continue;
            Need(Count(quests.DailyQuests,
                       [&](const auto& quest) {
                           // A quest that is switched off doesn't count, even if it belongs to the
                           // raid.
                           return quest.second.Enabled && quest.second.RaidIndex == raid.Index;
                       }) > 0,
                 "DailyQuests", "", "RaidIndex", "lacks " + std::to_string(raid.Index));
        }
        for (const auto& [name, quest] : quests.DailyQuests) {
            // Adds up what the steps give and finds what the rewards ask for, quest by quest.
            int32_t scores = 0, needed = 0, rewards = 0, tasks = 0, bonus = 0;
            for (const auto& [rowName, step] : quests.DailyQuestSteps) {
                if (step.Group != name) continue;
                (step.Bonus ? bonus : tasks) += 1;
                // Bonus steps add no points here, so the last reward must be within reach by the
                // ordinary tasks alone.
                if (!step.Bonus) scores += step.Scores;
                Need(step.TargetParamCountForComplete > 0, "DailyQuestSteps", rowName,
                     "TargetParamCountForComplete", "is not above 0");
            }
            for (const auto& [rowName, reward] : quests.DailyQuestsReward) {
                if (reward.Group != name) continue;
                ++rewards;
                // The points of a reward are a mark to reach, not a price, so the highest one
                // counts and not the sum: with marks at 20, 40, 60, 80 and 100, the tasks must
                // give 100.
                needed = std::max(needed, reward.Scores);
            }
            Need(rewards == 5, "DailyQuests", name, "",
                 "has " + std::to_string(rewards) + " rewards; allowed: 5");
            Need(tasks >= 5 && bonus >= 2, "DailyQuests", name, "", "has fewer than 5 tasks and 2 more");
            Need(scores >= needed, "DailyQuests", name, "", "has too few points for its last reward");
        }
        for (const auto& achievement : _rules.Achievements.Entries) {
            Need(!achievement.Steps.empty(), "Achievements", achievement.Id, "S1", "is empty");
        }
    }

    // Goes through the seasons in the order of the table and compares each with the one before, so
    // they must stand there by date.
    void CheckSeasons() {
        const BattlePassesTable::BattlePass* previous = nullptr;
        for (const auto& [name, season] : _rules.BattlePass.BattlePass) {
            const int32_t length = season.DateEnd - season.DateStart;
            Need(length > 0 && season.DateStart > length, "BattlePass", name, "DateStart",
                 "must be later than the season is long");
            // A season that ends at 100 must be followed by one that starts at 101. An overlap
            // fails just like a gap. The first season has nothing before it and passes.
            Need(!previous || season.DateStart == previous->DateEnd + 1, "BattlePass", name, "DateStart",
                 "leaves a gap after the season before");
            Need(season.InfiniteStepKills > 0, "BattlePass", name, "InfiniteStepKills", "is not above 0");
            // The name is captured explicitly because not every compiler lets [&] take a
            // structured binding.
            Need(Count(_rules.BattlePass.BattlePassReward,
                       [&, &name = name](const auto& reward) { return reward.second.BattlePass == name; }) >=
                     3,
                 "BattlePassReward", "", "BattlePass", name + " has fewer than 3 levels");
            // Points into the configuration, which stays unchanged during the check, and not at a
            // copy inside the loop.
            previous = &season;
        }
    }

    void CheckNotifications() {
        // These must exist under exactly these names; further notifications are allowed.
        for (const char* name : {"spam", "silver-chest", "golden-chest", "obsidian-chest", "energy",
                                 "time-reward", "left-5-days", "left-7-days", "event", "new-battlepass",
                                 "end-battlepass-3", "end-battlepass-2", "end-battlepass-1"}) {
            Need(_rules.PushNotifications.PushNotifications.contains(name), "PushNotifications", name, "",
                 "is missing");
        }
        for (const auto& [name, reminder] : _rules.PushNotifications.PushNotifications) {
            // A notification may come without an offer. If it has one, the text must be the name
            // of a Chest value.
            Need(reminder.Offer.empty() || engine::ParseEnum<configuration::Chest>(reminder.Offer),
                 "PushNotifications", name, "Offer", "is no chest of the shop");
        }
    }
};

}  // namespace

void CheckGoals(Content& content) { GoalsCheck(content).Check(); }
