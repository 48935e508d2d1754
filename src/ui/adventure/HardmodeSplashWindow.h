/*
 * Declares the splash for newly opened modes: a view with a single label, and a window that keeps
 * the unlock info until it opens.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogHardmodeSplashUIView final : public framework::AUIView {
public:
    // Takes the whole body as one string, with the chapter list already inside it.
    engine::Handle<engine::Label> Description;
};
DESCRIBE(DialogHardmodeSplashUIView, Description)

// Chapters that can now be played on a harder mode.
class HardmodeSplashWindow final : public AMainWindow<DialogHardmodeSplashUIView> {
public:
    HardmodeSplashWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks)
        : AWindow(main, "views/hardmode-splash"), _unlocks(std::move(unlocks)) {}

private:
    void OnOpen(engine::Handle<DialogHardmodeSplashUIView> view, framework::IDisposeProvider& scope) override;

    // OnOpen reads its Modes and leaves Mainline alone.
    UnlockedRaidsInfo _unlocks;
};

}  // namespace game
