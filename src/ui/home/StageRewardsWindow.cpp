#include <algorithm>
#include <cmath>

#include "configuration/ConfigurationExtensions.h"
#include "engine/tween/Tween.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/services/ILocalizationService.h"
#include "meta/common/MetaCommonController.h"
#include "profile/chapters/ChapterState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct StageRewardEntryUIView final : View {
    Text Stage, Raid;
    Widget Selected, Claimable, Collected;
    engine::Handle<engine::Button> Button;
};
COMPONENT(StageRewardEntryUIView, Stage, Raid, Selected, Claimable, Collected, Button)

struct StageRewardsView final : View {
    Text Target, Blocked;
    Button ButtonClaim;
    List Stages, Awards;
    float IndexStageRewardOffset = 100;  // from one milestone to the next
    float SideRewardScale = 0.8f;        // of those away from the middle
    float AnimationSpeed = 100;          // a way of this length takes a second, four times as much two
};
COMPONENT(StageRewardsView, Target, Blocked, ButtonClaim, Stages, Awards, IndexStageRewardOffset,
          SideRewardScale, AnimationSpeed)

// What the player gets for reaching certain rooms: the milestones of all chapters, and the one in focus.
class StageRewardsContext final : public MainWindow<StageRewardsView> {
public:
    StageRewardsContext(IMainScreenCtx& main, configuration::GameDifficulty difficulty)
        : MainWindow(main, "views/home/stage-rewards"), _difficulty(difficulty) {}

private:
    using View = Handle<StageRewardsView>;
    using Reward = std::shared_ptr<StageRewardState>;

    void OnOpen(View view, Scope& scope) override {
        _view = view;
        Show::List<StageRewardEntryUIView>(
            scope, Rewards(), view->Stages,
            [this](const Reward& reward, auto cell, auto& ofCell) { BindStage(reward, cell, ofCell); });
        scope.AddDisposable(Make<framework::DeferredDisposable>([this] { _scrolling.Kill(); }));
        Subscribe(view->ButtonClaim->Clicked, scope, [this] { Claim(); });

        if (Rewards().empty()) return Close();
        scope.AddDisposable(Game().StartRealtimePulseAct([this] { ScaleStages(); }, 1 / 60.0f));
        FocusNext();
        _scrolling.Complete();
        ScaleStages();
    }

    void BindStage(const Reward& reward, Handle<StageRewardEntryUIView> cell, Scope& scope) {
        const auto& game = Game();
        cell->Stage->SetText(std::to_string(reward->Stage()));
        cell->Raid->SetText(game.LocalizationService().Localize("journey-end-chapter",
                                                                ChapterNumber(game, reward->ChapterIndex())));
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

    void FocusNext() {
        const auto next =
            std::ranges::find_if(Rewards(), [](auto& reward) { return !reward->Collected().Get(); });
        Focus(next == Rewards().end() ? Rewards().back() : *next);
    }

    // Its texts follow when it stands in the middle.
    void Focus(const Reward& reward) {
        _scrolling.Kill();
        _ofFocused->Dispose();
        _focused.Set(reward);
        _view->ButtonClaim->Owner().SetActive(false);
        _view->Blocked->Owner().SetActive(false);

        auto& strip = *_view->Stages->Owner().GetComponent<engine::RectTransform>();
        const auto index = std::ranges::find(Rewards(), reward) - Rewards().begin();
        const float place = -static_cast<float>(index) * _view->IndexStageRewardOffset;
        const float way = std::abs(strip.AnchoredPosition().x - place);
        _scrolling = engine::MoveAnchoredTo(strip, {place, strip.AnchoredPosition().y},
                                            std::sqrt(way / _view->AnimationSpeed))
                         .SetEase(engine::Easing::InOutSine)
                         .SetRealTime()
                         .OnComplete([this] { ShowFocused(); });
    }

    void ShowFocused() {
        const auto& reward = _focused.Get();
        const auto& game = Game();
        const auto& texts = game.LocalizationService();
        const auto chapter = ChapterNumber(game, reward->ChapterIndex());
        const bool isOnHard = _difficulty == configuration::GameDifficulty::Hard;
        _view->Target->SetText(texts.Localize("dialog-stage-rewards-desc", chapter, reward->Stage()) +
                               (isOnHard ? " · " + texts.Localize("raid-start-hard") : ""));
        const auto show = [this, reward = reward, chapter, &texts](bool) {
            const bool collected = reward->Collected().Get(),
                       claimable = reward->Available().Get() && !collected;
            _view->ButtonClaim->Owner().SetActive(claimable);
            _view->Blocked->Owner().SetActive(!claimable);
            _view->Blocked->SetText(
                collected ? texts.Localize("dialog-stage-rewards-collected")
                          : texts.Localize("dialog-stage-rewards-blocked", chapter, reward->Stage()));
        };
        reward->Available().Subscribe(*_ofFocused, show);
        reward->Collected().Subscribe(*_ofFocused, show);

        Awards awards = Meta().Common().GetAwards(AwardTextsOf(reward->Configuration()));
        Show::Awards(*_ofFocused, game, std::move(awards), _view->Awards, &Main());
    }

    void ScaleStages() {
        auto& strip = _view->Stages->Owner();
        const float at = strip.GetComponent<engine::RectTransform>()->AnchoredPosition().x;
        float place = 0;
        for (const auto& cell : strip.Children()) {
            if (!cell->ActiveSelf()) continue;  // the sample
            constexpr float Reach = 360;        // from the middle to where all are small
            const float away = std::min(std::abs(place + at) / Reach, 1.0f);
            cell->SetLocalScale(glm::vec3(1 + (_view->SideRewardScale - 1) * away));
            place += _view->IndexStageRewardOffset;
        }
    }

    void Claim() {
        const auto taken = Meta().Common().CollectStageReward(*_focused.Get());
        if (!taken) return;
        AwardsWindow(Main(), *taken)->Open(*this).Then(*this, [this](framework::Unit) { FocusNext(); });
    }

    const ChapterState::Rewards& Rewards() const {
        return Profile().ChaptersProgression().Rewards(_difficulty);
    }

    configuration::GameDifficulty _difficulty;
    View _view;
    framework::ReactiveProperty<Reward> _focused;
    framework::Ref<framework::CompositeDisposable> _ofFocused = Add(Make<framework::CompositeDisposable>());
    engine::Tween _scrolling;
};

}  // namespace

Window<> StageRewardsWindow(IMainScreenCtx& main, configuration::GameDifficulty difficulty) {
    return Make<StageRewardsContext>(main, difficulty);
}

const NamedWindow StageRewards("stage-rewards", [](auto& main) {
    return StageRewardsWindow(main, configuration::GameDifficulty::Normal);
});

}  // namespace game
