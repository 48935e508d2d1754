#pragma once
#include <cstdint>
#include <string>

#include "configuration/rules/GameDifficulty.h"
#include "meta/AMetaController.h"

namespace game {

class ChapterState;

// Changes the profile at will, for testing. No screen uses it.
class CheatsController final : public AMetaController {
public:
    explicit CheatsController(MetaContext& meta) : AMetaController(meta) {}

    // Any award text, such as "soft_5000".
    void Give(const std::string& award);
    void RemoveSoftCurrency(int32_t count);
    void RemoveHardCurrency(int32_t count);
    void ResetMaterial(const std::string& material);
    void RemoveTablets(int32_t count);
    void RemoveTickets(int32_t count);
    void RemoveTokens(int32_t count);
    void CompleteNextRaid();
    // The next harder road through the first completed chapter that has one left counts as completed, too.
    void OpenNextHardModeInCurrentRaid();
    void AddMobsKilled(int32_t mobs);  // to the battle pass
    void AddDailyQuestsScores(int32_t score);
    // The rules give new players rich finds; this one has killed enough to be none.
    void SkipStartingDrop();

    // The profile of a new player, with a new identifier.
    void Reset();
    // One of the rules' ready-made profiles. False for an unknown name.
    bool ApplyPreset(const std::string& name);
    // The player's, as near as the levels of the rules allow.
    void ResetToLevel(int32_t level);

private:
    void Complete(const ChapterState& chapter, configuration::GameDifficulty difficulty);
};

}  // namespace game
