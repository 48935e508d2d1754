#pragma once
#include "profile/chapters/ChapterState.h"
#include "services/IGameCtx.h"

namespace game {

// Chapters as they are called on the home page and in its windows. The first ones may not count.
std::int32_t ChapterNumber(const IGameCtx& game, std::int32_t index);
std::string ChapterTitle(const IGameCtx& game, const ChapterState& chapter);  // "2. Croakwater"
std::string ChapterProgress(const IGameCtx& game, const ChapterState& chapter,
                            configuration::GameDifficulty difficulty);
// Null when there is none of this name.
std::shared_ptr<ChapterState> SelectedChapter(const IGameCtx& game);

}  // namespace game
