/*
 * Pairs the view of the resume dialog with the window that holds the saved run while the player
 * decides.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "profile/JourneyProgressState.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/awards/AwardEntry.h"

namespace game {

class DialogContinueJourneyUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> ButtonStart, ButtonDiscard;
    engine::Handle<framework::ReactiveCollectionLayoutUIView> AwardCollection;
    engine::Handle<engine::Picture> Progress;
    // Rooms up to and including the current stage out of all rooms, such as 7/20. Progress shows
    // the same ratio as a fill from 0 to 1.
    engine::Handle<engine::Label> LevelProgressText;
};
DESCRIBE(DialogContinueJourneyUIView, ButtonStart, ButtonDiscard, AwardCollection, Progress,
         LevelProgressText)

// Offers to go on with a run that was left by closing the game. Whoever closes the window gives the run up.
class ContinueJourneyWindow final : public AMainWindow<DialogContinueJourneyUIView> {
public:
    ContinueJourneyWindow(IMainScreenCtx& main, JourneyProgressState run)
        : AWindow(main, "views/continue-journey"), _run(std::move(run)) {}

private:
    void OnOpen(engine::Handle<DialogContinueJourneyUIView> view,
                framework::IDisposeProvider& scope) override;
    // Closing isn't postponing: it takes the same path as ButtonDiscard and clears the save.
    void OnCloseButton() override { Discard(); }
    void Resume();
    void Discard();

    // Held by value, since Discard still reads it after the save is reset.
    JourneyProgressState _run;
    // Set by the first choice and not cleared again.
    bool _decided = false;
};

}  // namespace game
