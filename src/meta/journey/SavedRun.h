#pragma once
#include <string>

namespace game {

class IGameCtx;
struct JourneyProgressState;

// Whether the rules still have what this run needs: its chapter or event, and the room to go on with.
bool CanResume(const IGameCtx& game, const JourneyProgressState& run);

// Brings numbers that make no sense into their range.
void Mend(const IGameCtx& game, JourneyProgressState& run);

// Of a run that can't go on the player keeps what it had found, and its file goes.
void Settle(const IGameCtx& game, JourneyProgressState run);

// Deletes the file of a run that the profile has counted, once the profile is on the disk.
void ForgetCountedRun(const IGameCtx& game, const std::string& runId);

}  // namespace game
