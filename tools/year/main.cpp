// Lives a year with the game: year [SEED [DAYS [sensible]]]. Who is sensible never pays, and only wants to
// grow stronger. Fails when a balance doesn't add up, the log shows an error, or a day has nothing to do.
// Shows where everything came from and went, and what never happened.
//
//     year fight [PLAYERS [DAYS [SESSIONS [PROCESSES [PROBES]]]]]
//
// lets the bot fight their runs, and tells of each chapter when it was won, and after how many tries. PROBES
// are so many tries at the next chapter on some days, with what they wear then.
#include <cstdio>
#include <cstdlib>
#include <set>
#include <string>

#include "FoughtYears.h"
#include "meta/EagerPlayer.h"
#include "meta/operations/MetaOperations.h"

int main(int count, char** words) {
    const auto number = [&](int at, int otherwise) { return count > at ? std::atoi(words[at]) : otherwise; };
    if (count > 1 && std::string(words[1]) == "fight") {
        const FoughtYears plan{.players = number(2, 3),
                               .days = number(3, 90),
                               .sessionsPerDay = number(4, 1),
                               .fightsAtOnce = number(5, 4),
                               .probes = number(6, 0)};
        return plan.Live() ? 0 : 1;
    }
    const int days = number(2, 365);
    using Manner = game::EagerPlayer::Manner;
    const bool isSensible = count > 3 && std::string(words[3]) == "sensible";
    game::EagerPlayer player(static_cast<std::uint64_t>(number(1, 1)),
                             isSensible ? Manner::Sensible : Manner::Curious);
    using configuration::GameDifficulty;
    std::set<GameDifficulty> finished;
    for (int day = 1; day <= days; ++day) {
        player.LiveDay();
        for (const auto difficulty : {GameDifficulty::Normal, GameDifficulty::Hard}) {
            if (player.HasFinished(difficulty) && finished.insert(difficulty).second)
                std::printf("day %d: finished on %s\n", day, engine::ToText(difficulty).c_str());
        }
        if (day % 30 == 0 || day == days)
            std::printf("%s, %zu faults\n", player.Describe().c_str(), player.Faults.size());
        std::fflush(stdout);
    }

    std::printf("\nOperation           done  refused\n");
    for (const auto& operation : game::MetaOperations()) {
        const auto& calls = player.Operations[operation.name];
        std::printf("%-18s%6d ", operation.name.c_str(), calls.done);
        for (const auto& [why, times] : calls.refused) std::printf(" %s %d", why.c_str(), times);
        std::printf("%s\n", calls.done == 0         ? "  NEVER SUCCEEDED"
                            : calls.refused.empty() ? "  never refused"
                                                    : "");
    }
    std::printf("\nWhere from and where to:\n");
    for (const auto& [flow, amount] : player.Notes.Flows) {
        if (amount > 0) std::printf("%14lld %s\n", static_cast<long long>(amount), flow.c_str());
    }
    std::printf("\nWhat is left:\n");
    for (const auto& [thing, amount] : player.Notes.Balances)
        std::printf("%14lld %s\n", static_cast<long long>(amount), thing.c_str());
    std::printf("\nAnalytics were told:");
    for (const auto& [event, times] : player.Notes.Events) std::printf(" %s %d", event.c_str(), times);
    std::printf("\n%zu faults\n", player.Faults.size());
    for (std::size_t i = 0; i < player.Faults.size() && i < 30; ++i)
        std::printf("  %s\n", player.Faults[i].c_str());
    return player.Faults.empty() ? 0 : 1;
}
