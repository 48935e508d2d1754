#include "ui/adventure/StageRewardsWindow.h"

#include <algorithm>

#include "framework/services/ILocalizationService.h"
#include "framework/ui/ReactiveCollectionPresenter.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "ui/adventure/ChapterTexts.h"

namespace game {

using framework::Make;

const ChapterState::Rewards& StageRewardsWindow::Rewards() const {
    return Context().GameCtx().MetaContext().State().ChaptersProgression().Rewards(_difficulty);
}

void StageRewardsWindow::OnOpen(View view, framework::IDisposeProvider& scope) {
    _view = view;
    const auto ofFocused = Make<framework::CompositeDisposable>();
    _ofFocused = ofFocused;
    scope.AddDisposable(ofFocused);
    scope.AddDisposable(
        Make<framework::ReactiveCollectionPresenter<Reward, StageRewardEntryUIView>>(
            Rewards(), [this](const Reward& reward, auto cell) { return BindStage(reward, cell); })
            ->Bind(view->Stages));
    Subscribe(view->ButtonClaim->Clicked, scope, [this] { Claim(); });

    if (Rewards().empty()) return Close();
    const auto next = std::find_if(Rewards().begin(), Rewards().end(),
                                   [](const Reward& reward) { return !reward->Collected().Get(); });
    Focus(next == Rewards().end() ? Rewards().back() : *next);
}

std::shared_ptr<framework::IDisposable> StageRewardsWindow::BindStage(
    const Reward& reward, engine::Handle<StageRewardEntryUIView> cell) {
    const auto& game = Context().GameCtx();
    const auto scope = Make<framework::CompositeDisposable>();
    cell->Stage->SetText(std::to_string(reward->Stage()));
    cell->Raid->SetText(game.LocalizationService().Localize("journey-end-chapter",
                                                            ChapterNumber(game, reward->ChapterIndex())));
    const auto show = [reward = reward.get(), cell](bool) {
        const bool collected = reward->Collected().Get();
        cell->Collected->SetActive(collected);
        cell->Claimable->SetActive(reward->Available().Get() && !collected);
    };
    reward->Available().Subscribe(*scope, show);
    reward->Collected().Subscribe(*scope, show);
    _focused.Subscribe(
        *scope, [cell, reward](const Reward& focused) { cell->Selected->SetActive(focused == reward); });
    Subscribe(cell->Button->Clicked, *scope, [this, reward] { Focus(reward); });
    return scope;
}

void StageRewardsWindow::Focus(const Reward& reward) {
    _ofFocused->Dispose();
    _focused.Set(reward);
    const auto& game = Context().GameCtx();
    const auto& texts = game.LocalizationService();
    const auto chapter = ChapterNumber(game, reward->ChapterIndex());
    _view->Target->SetText(texts.Localize("dialog-stage-rewards-desc", chapter, reward->Stage()));
    const auto show = [this, reward, chapter, &texts](bool) {
        const bool collected = reward->Collected().Get(), claimable = reward->Available().Get() && !collected;
        _view->ButtonClaim->Owner().SetActive(claimable);
        _view->Blocked->Owner().SetActive(!claimable);
        _view->Blocked->SetText(
            collected ? texts.Localize("dialog-stage-rewards-collected")
                      : texts.Localize("dialog-stage-rewards-blocked", chapter, reward->Stage()));
    };
    reward->Available().Subscribe(*_ofFocused, show);
    reward->Collected().Subscribe(*_ofFocused, show);

    Awards awards;
    const auto& row = reward->Configuration();
    for (const auto& text : {row.LinkToReward1, row.LinkToReward2, row.LinkToReward3}) {
        if (!text.empty()) awards.push_back(game.MetaContext().Common().GetAward(text));
    }
    _ofFocused->AddDisposable(
        AwardEntryPresenter::BindAwardsCollection(game, &Context(), _view->Awards, awards));
}

void StageRewardsWindow::Claim() {
    const auto taken = Context().GameCtx().MetaContext().Common().CollectStageReward(*_focused.Get());
    if (!taken) return;
    Context().CreateDialogAwardsUIContext(*taken)->Open(*this);
    const auto next = std::find_if(Rewards().begin(), Rewards().end(), [](const Reward& reward) {
        return reward->Available().Get() && !reward->Collected().Get();
    });
    if (next != Rewards().end()) Focus(*next);
}

}  // namespace game
