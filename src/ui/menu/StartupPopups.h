#pragma once
#include <optional>
#include <utility>

#include "framework/lifetime/ADisposable.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "profile/progress/TutorialState.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/TavernWindows.h"

namespace game {

// What the player is told when the main menu opens: one window after the other, each only if it is due when
// its turn comes. After a run that is a new level, a new chapter and one more thing to get to know.
class StartupPopups final : public framework::ADisposable {
public:
    // `unlocks`: what the latest run has opened; may be null.
    StartupPopups(IMainScreenCtx& main, const std::shared_ptr<const UnlockedRaidsInfo>& unlocks);

    framework::Promise<> Run();
    // Also for tokens that come later.
    framework::Promise<> ShowTokenTaken();

private:
    using Step = framework::Promise<> (StartupPopups::*)();

    framework::Promise<> ShowMigrationCompensations();
    framework::Promise<> ShowRaidCompletionRewards();
    framework::Promise<> ShowRateUs();
    framework::Promise<> ShowLevelUp();
    framework::Promise<> ShowNextRaidUnlocked();
    framework::Promise<> ShowHardModeUnlocked();
    framework::Promise<> ShowNextEventUnlocked();
    framework::Promise<> ShowFirstToken();
    framework::Promise<> ShowTavernSplash();
    framework::Promise<> ShowTavernWitchSplash();
    framework::Promise<> ShowLeaderboardsSplash();
    framework::Promise<> ShowWishReward();

    bool HasNewChapter() const;
    bool IsFirstTokenNews() const;
    bool MayIntroduce() { return !std::exchange(_hasIntroduced, true); }
    // `then` runs when it has been closed.
    template <class T>
    framework::Promise<> Show(const Window<T>& window, framework::Action then = nullptr);
    framework::Promise<> ShowSplash(DialogSplashType type, TutorialStep step);

    IMainScreenCtx& _main;
    std::optional<UnlockedRaidsInfo> _unlocks;
    int _shown = 0;
    bool _hasIntroduced = false;  // something new; the next waits for another menu
};

}  // namespace game
