/*
 * Shows the stage rewards as a strip that scrolls until the focused cell stands in the middle, and
 * lets the player claim that one. Focus is the one way to change the milestone: it clears what
 * belonged to the former one, starts the scroll, and leaves the details to ShowFocused at its end.
 * Meanwhile ScaleStages keeps sizing the cells by the strip's position. A claim opens the awards
 * dialog, after which FocusNext moves on.
 */
#include "ui/adventure/StageRewardsWindow.h"

#include <algorithm>
#include <cmath>

#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "ui/adventure/ChapterTexts.h"
#include "ui/shell/parts/Show.h"

namespace game {

using framework::Make;

const ChapterState::Rewards& StageRewardsWindow::Rewards() const {
    return Context().GameCtx().MetaContext().State().ChaptersProgression().Rewards(_difficulty);
}

void StageRewardsWindow::OnOpen(View view, framework::IDisposeProvider& scope) {
    _view = view;
    Show::List<StageRewardEntryUIView>(
        scope, Rewards(), view->Stages,
        [this](const Reward& reward, auto cell, auto& ofCell) { BindStage(reward, cell, ofCell); });
    // The tween's completion callback uses this window and its view, so the scroll must not
    // outlive the scope.
    scope.AddDisposable(Make<framework::DeferredDisposable>([this] { _scrolling.Kill(); }));
    Subscribe(view->ButtonClaim->Clicked, scope, [this] { Claim(); });

    // The steps below need at least one milestone, as FocusNext takes the last element when it
    // finds no uncollected one.
    if (Rewards().empty()) return Close();
    scope.AddDisposable(Context().GameCtx().StartRealtimePulseAct([this] { ScaleStages(); }, 1 / 60.0f));
    FocusNext();
    // Finishes the opening scroll at once, so the strip starts at its target and the scaling below
    // reads the final position.
    _scrolling.Complete();
    ScaleStages();
}

// Takes the first milestone not collected, even if it isn't available yet, and the last when all
// are collected. With the first two of five collected it focuses index 2.
void StageRewardsWindow::FocusNext() {
    const auto next =
        std::ranges::find_if(Rewards(), [](auto& reward) { return !reward->Collected().Get(); });
    Focus(next == Rewards().end() ? Rewards().back() : *next);
}

void StageRewardsWindow::ScaleStages() {
    auto& strip = _view->Stages->Owner();
    const float at = strip.GetComponent<engine::RectTransform>()->AnchoredPosition().x;
    // Where the cell stands along the strip; place + at is its distance from the middle. With an
    // offset of 100, a side scale of 0.8 and the strip at -200, the cell at 200 keeps scale 1,
    // while the one at 0 is 200 / 360 = 0.56 of the way out and gets about 0.89.
    float place = 0;
    for (const auto& cell : strip.Children()) {
        if (!cell->ActiveSelf()) continue;  // the sample
        constexpr float Reach = 360;        // from the middle to where all are small
        const float away = std::min(std::abs(place + at) / Reach, 1.0f);
        cell->SetLocalScale(glm::vec3(1 + (_view->SideRewardScale - 1) * away));
        place += _view->IndexStageRewardOffset;
    }
}

void StageRewardsWindow::BindStage(const Reward& reward, engine::Handle<StageRewardEntryUIView> cell,
                                   framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    cell->Stage->SetText(std::to_string(reward->Stage()));
    cell->Raid->SetText(game.LocalizationService().Localize("journey-end-chapter",
                                                            ChapterNumber(game, reward->ChapterIndex())));
    // Serves both subscriptions and ignores its argument, because Claimable depends on both
    // values.
    const auto show = [reward = reward.get(), cell](bool) {
        const bool collected = reward->Collected().Get();
        cell->Collected->SetActive(collected);
        cell->Claimable->SetActive(reward->Available().Get() && !collected);
    };
    reward->Available().Subscribe(scope, show);
    reward->Collected().Subscribe(scope, show);
    _focused.Subscribe(
        scope, [cell, reward](const Reward& focused) { cell->Selected->SetActive(focused == reward); });
    Subscribe(cell->Button->Clicked, scope, [this, reward] { Focus(reward); });
}

// Its texts follow when it stands in the middle.
void StageRewardsWindow::Focus(const Reward& reward) {
    // The old scroll and the former milestone's bindings go first, so neither can bring back old
    // details once the button and the text are hidden.
    _scrolling.Kill();
    _ofFocused->Dispose();
    _focused.Set(reward);
    _view->ButtonClaim->Owner().SetActive(false);
    _view->Blocked->Owner().SetActive(false);

    auto& strip = *_view->Stages->Owner().GetComponent<engine::RectTransform>();
    // The milestone at index 3 with an offset of 100 needs the strip at -300. The index is the
    // place in Rewards(), so the cells must stand in that same order.
    const auto index = std::ranges::find(Rewards(), reward) - Rewards().begin();
    const float place = -static_cast<float>(index) * _view->IndexStageRewardOffset;
    const float way = std::abs(strip.AnchoredPosition().x - place);
    _scrolling = engine::MoveAnchoredTo(strip, {place, strip.AnchoredPosition().y},
                                        std::sqrt(way / _view->AnimationSpeed))
                     .SetEase(engine::Easing::InOutSine)
                     .SetRealTime()
                     .OnComplete([this] { ShowFocused(); });
}

void StageRewardsWindow::ShowFocused() {
    const auto& reward = _focused.Get();
    const auto& game = Context().GameCtx();
    const auto& texts = game.LocalizationService();
    const auto chapter = ChapterNumber(game, reward->ChapterIndex());
    _view->Target->SetText(texts.Localize("dialog-stage-rewards-desc", chapter, reward->Stage()));
    // Holds its own copy of the pointer, as the reference above follows _focused when another
    // milestone is set.
    const auto show = [this, reward = reward, chapter, &texts](bool) {
        const bool collected = reward->Collected().Get(), claimable = reward->Available().Get() && !collected;
        _view->ButtonClaim->Owner().SetActive(claimable);
        _view->Blocked->Owner().SetActive(!claimable);
        _view->Blocked->SetText(
            collected ? texts.Localize("dialog-stage-rewards-collected")
                      : texts.Localize("dialog-stage-rewards-blocked", chapter, reward->Stage()));
    };
    reward->Available().Subscribe(*_ofFocused, show);
    reward->Collected().Subscribe(*_ofFocused, show);

    Awards awards = game.MetaContext().Common().GetAwards(AwardTextsOf(reward->Configuration()));
    _ofFocused->AddDisposable(
        AwardEntryPresenter::BindAwardsCollection(game, &Context(), _view->Awards, std::move(awards)));
}

void StageRewardsWindow::Claim() {
    // When the collection yields no awards, no dialog opens and the focus stays.
    const auto taken = Context().GameCtx().MetaContext().Common().CollectStageReward(*_focused.Get());
    if (!taken) return;
    Context().CreateDialogAwardsUIContext(*taken)->Open(*this).Then(*this,
                                                                    [this](framework::Unit) { FocusNext(); });
}

}  // namespace game
