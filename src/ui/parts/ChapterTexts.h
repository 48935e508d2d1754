#pragma once
#include "profile/chapters/ChapterState.h"
#include "services/IGameCtx.h"

namespace game {

// Chapters as the player knows them. The first ones, such as the tutorial, may not count: they are below 1.
std::int32_t ChapterNumber(const IGameCtx& game, std::int32_t index);
std::string ChapterTitle(const IGameCtx& game, const ChapterState& chapter);  // "2. Croakwater"
std::string ChapterProgress(const IGameCtx& game, const ChapterState& chapter,
                            configuration::GameDifficulty difficulty);
// Null when there is none of this name.
std::shared_ptr<ChapterState> SelectedChapter(const IGameCtx& game);

}  // namespace game
