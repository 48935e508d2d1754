#pragma once
#include <cstdint>
#include <string>

namespace game {

// Changes the profile at will, for testing. No screen uses it.
class IMetaCheatsController {
public:
    virtual ~IMetaCheatsController() = default;

    // Any award text, such as "soft_5000".
    virtual void Give(const std::string& award) = 0;
    virtual void RemoveSoftCurrency(int32_t count) = 0;
    virtual void RemoveHardCurrency(int32_t count) = 0;
    virtual void ResetMaterial(const std::string& material) = 0;
    virtual void RemoveTablets(int32_t count) = 0;
    virtual void RemoveTickets(int32_t count) = 0;
    virtual void RemoveTokens(int32_t count) = 0;
    virtual void CompleteNextRaid() = 0;
    virtual void OpenNextHardModeInCurrentRaid() = 0;
    virtual void AddMobsKilled(int32_t mobs) = 0;  // to the battle pass
    virtual void AddDailyQuestsScores(int32_t score) = 0;
    virtual void SkipStartingDrop() = 0;

    // The profile of a new player, with a new identifier.
    virtual void Reset() = 0;
    // One of the rules' ready-made profiles. False for an unknown name.
    virtual bool ApplyPreset(const std::string& name) = 0;
    // The player's, as near as the levels of the rules allow.
    virtual void ResetToLevel(int32_t level) = 0;
};

}  // namespace game
