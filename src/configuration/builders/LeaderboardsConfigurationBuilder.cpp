#include "configuration/builders/LeaderboardsConfigurationBuilder.h"

#include "engine/core/GameError.h"

namespace configuration {

LeaderboardsConfiguration LeaderboardsConfigurationBuilder::Build(const LeaderboardsTable& source) {
    LeaderboardsConfiguration section;
    for (const auto& league : source.Leagues) {
        if (league.Type == LeaderboardType::Raids) section.Raids.push_back(league);
        if (league.Type == LeaderboardType::Tavern) section.Tavern.push_back(league);
    }
    for (const auto& bot : source.Bots) {
        if (bot.League.empty()) throw engine::GameError("Leaderboard bot " + bot.Id + " has no League");
        if (bot.Type == LeaderboardType::Raids) section.RaidBots[bot.League].push_back(bot);
        if (bot.Type == LeaderboardType::Tavern) section.TavernBots[bot.League].push_back(bot);
    }
    return section;
}

}  // namespace configuration
