#include "journey/dialogs/PauseWindow.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "framework/services/ILocalizationService.h"
#include "journey/dialogs/RunAbilities.h"
#include "meta/IMetaContext.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "meta/tutorial/TutorialController.h"
#include "run/IJourneyCtx.h"
#include "run/RunAwards.h"
#include "run/level/ILevelHud.h"
#include "services/IAudioController.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "ui/parts/AwardEntry.h"
#include "ui/parts/Show.h"

namespace game {

using configuration::PlayerAbilityId;
using framework::IDisposeProvider;
using framework::Make;

IGameCtx& PauseWindow::Game() const { return Context().JourneyCtx().GameCtx(); }

void PauseWindow::OnOpen(engine::Handle<PauseView> view, IDisposeProvider& scope) {
    scope.AddDisposable(Context().Hud().HoldPause());
    ShowProgress(*view);
    ShowAbilities(*view, scope);
    ShowRewards(*view, scope);
    BindSounds(*view, scope);

    view->Question->SetActive(false);
    view->QuestionText->SetText(Game().LocalizationService().Localize(
        Context().IsTutorial() ? "pause-leave-tutorial" : "pause-leave-text"));
    Subscribe(view->Continue->Clicked, scope, [this] { Close(); });
    Subscribe(view->Home->Clicked, scope, [view] { view->Question->SetActive(true); });
    Subscribe(view->Stay->Clicked, scope, [view] { view->Question->SetActive(false); });
    Subscribe(view->Leave->Clicked, scope, [this] { LeaveRun(); });
}

void PauseWindow::ShowProgress(const PauseView& view) const {
    const std::span stages = Context().JourneyCtx().Stages();
    const auto count = configuration::CountRooms(stages);
    const auto at = configuration::CountRooms(stages.first(std::size_t(Context().LevelIdx()) + 1));
    view.Stage->SetText(Game().LocalizationService().Localize("pause-stage", at, count));
    view.Progress->SetFillAmount(count > 0 ? static_cast<float>(at) / static_cast<float>(count) : 0);
}

void PauseWindow::ShowAbilities(const PauseView& view, IDisposeProvider& scope) const {
    const auto& journey = Context().JourneyCtx();
    const auto& held = journey.Abilities();
    auto& service = Game().AbilitiesService();
    const auto shown = AbilitiesOf(journey);
    view.NoAbilities->SetActive(shown.empty());
    view.Info->SetActive(!shown.empty());

    const auto info = [view = &view, &service, &held](PlayerAbilityId ability) {
        view->InfoTitle->SetText(service.GetAbilityLocalizedName(ability));
        view->InfoText->SetText(service.GetAbilityLocalizedDescription(ability, held.GetAbility(ability)));
    };
    if (!shown.empty()) info(shown.back());
    game::ShowAbilities(scope, journey, view.Abilities, info);
}

void PauseWindow::ShowRewards(const PauseView& view, IDisposeProvider& scope) const {
    const auto awards = AwardsOf(Context().JourneyCtx().CompletionReward());
    view.RewardsCard->SetActive(!awards.empty());
    scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(Game(), nullptr, view.Rewards, awards));
}

void PauseWindow::BindSounds(const PauseView& view, IDisposeProvider& scope) const {
    const auto bind = [&scope](engine::Handle<engine::Toggle> toggle, IAudioController::Flag& mute) {
        mute.Subscribe(scope, [toggle](bool muted) { toggle->SetIsOn(!muted); });
        Subscribe(toggle->Changed, scope, [&mute](bool on) { mute.Set(!on); });
    };
    auto& audio = Game().RootCtx().Audio();
    bind(view.Sounds, audio.MuteSounds());
    bind(view.Music, audio.MuteMusic());
}

// Whoever leaves the tutorial has finished it.
void PauseWindow::LeaveRun() {
    auto& meta = Game().MetaContext();
    meta.Tutorial().Reach(TutorialStep::CoreTutorialCompleted);
    meta.Save();
    meta.MetaStatisticsProvider().Reset();
    Context().JourneyCtx().TrackJourneyExited();
    Context().ExitFromJourney();
    Close();
}

PauseMenu::PauseMenu(ILevelCtx& level) : _level(level) {
    Subscribe(level.Hud().MenuButton()->Clicked, *this, [this] { Open(); });
    level.JourneyCtx().GameCtx().RootCtx().PauseService().ApplicationPause().Subscribe(
        *this, [this](bool away) {
            if (away && !_level.Hud().Pause().Get()) Open();
        });
}

void PauseMenu::Open() { Make<PauseWindow>(_level)->Open(*this); }

}  // namespace game
