#include "run/SavedRun.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "profile/JourneyProgressState.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::GameDifficulty;
using configuration::RowKey;

bool CanResume(const IGameCtx& game, const JourneyProgressState& run) {
    const auto& rules = game.GameConfig().Logic();
    const std::string event = run.Event.value_or("");
    if (!event.empty() && !configuration::FindEvent(rules, event)) return false;
    const auto* chapter = configuration::FindRaid(rules, run.Raid);
    if (!chapter || run.GameDifficulty == GameDifficulty::Nightmare) return false;
    const auto count = configuration::StagesOf(*chapter, run.GameDifficulty).size();
    return run.LevelIndex >= 0 && run.LevelIndex < static_cast<std::int32_t>(count);
}

}  // namespace game
