#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "meta/AMetaController.h"
#include "meta/debug/IMetaCheatsController.h"

namespace game {

class ChapterState;

class CheatsController final : public AMetaController, public IMetaCheatsController {
public:
    explicit CheatsController(MetaContext& meta) : AMetaController(meta) {}

    void Give(const std::string& award) override;
    void RemoveSoftCurrency(int32_t count) override;
    void RemoveHardCurrency(int32_t count) override;
    void ResetMaterial(const std::string& material) override;
    void RemoveTablets(int32_t count) override;
    void RemoveTickets(int32_t count) override;
    void RemoveTokens(int32_t count) override;
    void CompleteNextRaid() override;
    void OpenNextHardModeInCurrentRaid() override;
    void AddMobsKilled(int32_t mobs) override;
    void AddDailyQuestsScores(int32_t score) override;
    void SkipStartingDrop() override;
    void Reset() override;
    bool ApplyPreset(const std::string& name) override;
    void ResetToLevel(int32_t level) override;

private:
    void Complete(const ChapterState& chapter, configuration::GameDifficulty difficulty);
};

}  // namespace game
