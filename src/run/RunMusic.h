#pragma once

namespace game {

class IJourneyCtx;

// What a run sounds like: chapters take their pieces by turns, events have one of their own.
void PlayRunMusic(const IJourneyCtx& journey);

}  // namespace game
