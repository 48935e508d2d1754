#pragma once
#include "configuration/rules/Raids.h"
#include "engine/scene/Handle.h"
#include "framework/lifetime/IDisposable.h"

namespace game {

class HudView;
class LevelObjectsConfig;
class LevelSceneView;
class LevelSetObjectsConfig;

// What the journey hands to a level.
struct LevelStart {
    std::int32_t LevelIdx = 0;                               // of the chapter's stages, from 0
    const configuration::RaidsTable::Level& Level;           // a row of the rules
    const configuration::RaidsTable::Stage& Stage;           // likewise
    engine::Handle<LevelSceneView> Scene;                    // loaded for this level
    std::shared_ptr<framework::IDisposable> ViewDisposable;  // unloads it
    std::shared_ptr<const LevelObjectsConfig> Layout;
    std::shared_ptr<const LevelSetObjectsConfig> Place;  // what looks different in this chapter; may be null
    engine::Handle<HudView> Hud;                         // below the scene

    framework::Callback<void(std::int32_t levelIdx)> LevelDone;  // the hero walked out
    framework::Callback<void(bool won)> CompleteJourney;
    framework::Action ExitToMainMenu;
    framework::Callback<void(const std::string& why)> Abandon;  // it can't be played
};

}  // namespace game
