#include "run/RunMusic.h"

#include <algorithm>

#include "configuration/rules/Raids.h"
#include "run/IJourneyCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {

void PlayRunMusic(const IJourneyCtx& journey) {
    AudioSystem& audio = journey.GameCtx().Audio();
    if (journey.EventConfig()) return audio.PlayEventMusic();
    audio.PlayCoreMusic(static_cast<std::size_t>(std::max(journey.CurrentChapterConfig().Index, 0)));
}

}  // namespace game
