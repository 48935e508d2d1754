#pragma once

namespace game {

class IGameCtx;
struct JourneyProgressState;

// Whether the rules still have what this run needs: its chapter or event, and the room to go on with.
bool CanResume(const IGameCtx& game, const JourneyProgressState& run);

}  // namespace game
