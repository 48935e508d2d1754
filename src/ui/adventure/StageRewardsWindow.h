/*
 * Declares the window for the stage rewards of one difficulty, with views for the dialog and for a
 * single milestone's cell. The cells follow _focused by subscription, while the claim button's
 * state, the blocked text and the awards are bound into _ofFocused and replaced with each change
 * of focus. The scroll in _scrolling joins the two, as the details are bound when it completes.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/ui/AUIView.h"
#include "profile/chapters/ChapterState.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/awards/AwardEntry.h"

namespace game {

class StageRewardEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Stage, Raid;
    engine::Handle<engine::SceneObject> Selected, Claimable, Collected;
    engine::Handle<engine::Button> Button;
};
DESCRIBE(StageRewardEntryUIView, Stage, Raid, Selected, Claimable, Collected, Button)

class DialogStageRewardsUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Target, Blocked;
    engine::Handle<engine::Button> ButtonClaim;
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Stages, Awards;
    float IndexStageRewardOffset = 100;  // from one milestone to the next
    float SideRewardScale = 0.8f;        // of those away from the middle
    float AnimationSpeed = 100;          // a way of this length takes a second, four times as much two
};
DESCRIBE(DialogStageRewardsUIView, Target, Blocked, ButtonClaim, Stages, Awards, IndexStageRewardOffset,
         SideRewardScale, AnimationSpeed)

// What the player gets for reaching certain rooms: the milestones of all chapters, and the one in focus.
class StageRewardsWindow final : public AMainWindow<DialogStageRewardsUIView> {
public:
    // The difficulty is fixed for the window's life and picks the list that Rewards() returns.
    StageRewardsWindow(IMainScreenCtx& main, configuration::GameDifficulty difficulty)
        : AWindow(main, "views/stage-rewards"), _difficulty(difficulty) {}

private:
    using View = engine::Handle<DialogStageRewardsUIView>;
    using Reward = std::shared_ptr<StageRewardState>;

    void OnOpen(View view, framework::IDisposeProvider& scope) override;
    void BindStage(const Reward& reward, engine::Handle<StageRewardEntryUIView> cell,
                   framework::IDisposeProvider& scope);
    void FocusNext();
    void Focus(const Reward& reward);
    void ShowFocused();
    void ScaleStages();
    void Claim();
    const ChapterState::Rewards& Rewards() const;

    configuration::GameDifficulty _difficulty;
    // Set first thing in OnOpen; the scrolling, scaling and detail code all reach the dialog
    // through it.
    View _view;
    // Not set before OnOpen's first FocusNext. Cells compare it with their own milestone by
    // pointer.
    framework::ReactiveProperty<Reward> _focused;
    // Disposed and filled again on every change of focus, so it has to stay usable after Dispose.
    framework::Ref<framework::CompositeDisposable> _ofFocused =
        Add(framework::Make<framework::CompositeDisposable>());
    engine::Tween _scrolling;
};

}  // namespace game
