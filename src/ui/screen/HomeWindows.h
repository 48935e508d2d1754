#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "framework/lifetime/IDisposable.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class PotionSelection;
struct JourneyProgressState;
struct RaidRewardsPreview;
struct UnlockedRaidsInfo;

// The way into a run.
Window<> RaidStartWindow(IMainScreenCtx& main);
// All potions of the player, to choose those that go into the run. The selection changes with each tap.
Window<> PotionPickerWindow(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection);
Window<> RaidPreviewWindow(IMainScreenCtx& main, RaidRewardsPreview preview);
Window<> SelectRaidWindow(IMainScreenCtx& main);
// Offers to go on with a run that was left by closing the game. Whoever closes the window gives the run up.
Window<> ContinueJourneyWindow(IMainScreenCtx& main, JourneyProgressState run);
Window<> StageRewardsWindow(IMainScreenCtx& main, configuration::GameDifficulty difficulty);

// Runs for tokens; `closeRaidStart` also closes the window that led there.
Window<> UseTokenWindow(IMainScreenCtx& main, framework::Action closeRaidStart);
// What it has brought; the player has it already.
Window<> TokenResultWindow(IMainScreenCtx& main, JourneyCompletionResults results,
                           framework::Action closeRaidStart);
Window<> TokenSplashWindow(IMainScreenCtx& main);

// The whole road is lit on that difficulty: a picture to keep, and what comes next. In the menu, or where the
// last boss has just fallen.
Window<> RoadLitWindow(IWindowContext& context, IGameCtx& game, configuration::GameDifficulty difficulty);
// News of the last run.
Window<> RaidAvailableWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks, Awards awards);
Window<> HardmodeSplashWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks);
// Its rewards are the player's when the window opens.
Window<> LevelUpWindow(IMainScreenCtx& main, std::int32_t level);

}  // namespace game
