#pragma once
#include <string>

#include "configuration/rules/Raids.h"
#include "run/stats/References.h"

namespace game {

class IJourneyCtx;
class ILevelHud;

// What kind of room this is, and who is in it.
class ILevelFacts {
public:
    virtual ~ILevelFacts() = default;

    virtual IJourneyCtx& JourneyCtx() const = 0;
    virtual bool IsBossLevel() const = 0;
    virtual bool IsAngelLevel() const = 0;
    virtual bool IsStartingLevel() const = 0;
    virtual bool IsTutorial() const = 0;
    virtual std::int32_t LevelIdx() const = 0;  // of the chapter's stages, from 0
    virtual std::int32_t CurrentWave() const = 0;
    virtual std::int32_t EnemiesCount() const = 0;  // alive
    // Nobody fights here any more, and nobody will come.
    virtual bool IsCleared() = 0;
    virtual const configuration::RaidsTable::Stage& StageConfiguration() const = 0;
    virtual const configuration::RaidsTable::Level& LevelConfig() const = 0;

    // Written by the hero, read by everybody.
    virtual PivotRefComp& PlayerPivotRefComp() = 0;
    virtual RectTransformRefComp& PlayerRectTransformRefComp() = 0;
    virtual PlayerShieldsGuardComp& PlayerShieldsGuardRefComp() = 0;

    virtual ILevelHud& Hud() = 0;

    // True the first time that this key is asked for in this level.
    virtual bool EnsureOnce(const std::string& key) = 0;
    // Ends with the gates' opening: traps, enemies' shots, hazards.
    virtual framework::IDisposeProvider& DisposeOnLevelCleared() = 0;
    // Leaves the run for the main menu.
    virtual void ExitFromJourney() = 0;
};

}  // namespace game
