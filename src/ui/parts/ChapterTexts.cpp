/*
 * Builds the texts that tell a player about chapters, and looks up the selected chapter in the
 * profile. Titles take their number from ChapterNumber, so both shift together when the rules
 * leave the first chapters out of the count.
 */
#include "ui/parts/ChapterTexts.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"

namespace game {

std::int32_t ChapterNumber(const IGameCtx& game, std::int32_t index) {
    // With one chapter skipped, index 0 becomes 0 and index 2 becomes 2; with none skipped, index
    // 0 becomes 1.
    return index - game.GameConfig().Logic().Constants.ABWorkaroundSkipRaids + 1;
}

std::string ChapterTitle(const IGameCtx& game, const ChapterState& chapter) {
    const auto& row = chapter.Configuration();
    return std::to_string(ChapterNumber(game, row.Index)) + ". " +
           game.LocalizationService().Localize(row.Localization);
}

std::string ChapterProgress(const IGameCtx& game, const ChapterState& chapter,
                            configuration::GameDifficulty difficulty) {
    // The completed levels are capped at the total: 12 completed of 10 reads as 10 of 10.
    const auto total = chapter.LevelsTotal();
    return game.LocalizationService().Localize(
        "adventure-top-stage", std::min(chapter.LevelsCompleted(difficulty).Get(), total), total);
}

std::shared_ptr<ChapterState> SelectedChapter(const IGameCtx& game) {
    const auto& chapters = game.MetaContext().State().ChaptersProgression();
    const auto* selected = chapters.Chapters().Find(chapters.SelectedChapter().Get());
    return selected ? *selected : nullptr;
}

}  // namespace game
