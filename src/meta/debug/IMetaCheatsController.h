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
};

}  // namespace game
