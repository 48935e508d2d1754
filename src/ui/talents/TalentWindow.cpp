#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "engine/tween/SceneTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UiTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "profile/talents/TalentsState.h"
#include "ui/parts/ValueChange.h"
#include "ui/screen/TalentsWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct TalentView final : View {
    Picture Rarity, Icon;
    Text Title, Level;
    List ChangesLayout;
    Button ButtonClose;
    Text TapToClose;
    Handle<engine::CanvasGroup> GroupTitle, GroupIcon, GroupParameters;
};
COMPONENT(TalentView, Rarity, Icon, Title, Level, ChangesLayout, ButtonClose, TapToClose, GroupTitle,
          GroupIcon, GroupParameters)

using engine::Handle;

// Shows what a talent that was just bought does. A tap ends the animation, the next one the window.
class TalentContext final : public MainWindow<TalentView> {
public:
    // Levels before and after; 0 before: it is new.
    TalentContext(IMainScreenCtx& main, configuration::Talent talent, std::int32_t from, std::int32_t to,
                  std::int32_t maximum)
        : MainWindow(main, "views/talents/talent"),
          _talent(talent),
          _from(from),
          _to(to),
          _maximum(maximum) {}

private:
    void OnOpen(Handle<TalentView> view, Scope& scope) override {
        const auto& ui = Game().GameConfig().View().UI;
        const TalentEntry& entry = Profile().Talents().Get(_talent);
        framework::Localize(*view->Title, configuration::Constants::Localization::Talent(_talent));
        view->Icon->SetSprite(GetTalentIcon(ui, entry.Icon()));
        view->Rarity->SetSprite(ui.TalentRarityBackgrounds.at(entry.Rarity()).Get());
        view->Level->SetTint(ui.TalentRarityColors.at(entry.Rarity()));
        if (_to < _maximum) {
            view->Level->SetText(std::to_string(_to));
        } else {
            framework::Localize(*view->Level, "item-max-level");
        }
        ShowChanges(view, scope);
        Appear(view, scope);
        Subscribe(view->ButtonClose->Clicked, scope,
                  [this] { _appearing.IsActive() ? _appearing.Complete() : Close(); });
    }

    void ShowChanges(Handle<TalentView> view, Scope& scope) {
        const TalentEntry& entry = Profile().Talents().Get(_talent);
        const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(entry.Ability());
        if (!ability) return;
        const AbilitiesService& abilities = Game().AbilitiesService();
        using Change = AbilitiesService::ParameterDescription;
        const auto bindRow = [this, &abilities, id = *ability](const Change& change,
                                                               Handle<ValueChangeView> row, auto&) {
            const auto valueAt = [&](std::int32_t level) {
                return change.ValueTemplate.empty()
                           ? std::string()
                           : abilities.InjectAbilityDescriptionParameters(id, change.ValueTemplate, level);
            };
            const bool isChange = _from >= 1 && !change.ValueTemplate.empty();
            row->Show(change.Description, isChange ? valueAt(_from) : "", valueAt(_to));
        };
        Show::List<ValueChangeView>(scope, abilities.GetParametersDescription(*ability), view->ChangesLayout,
                                    bindRow);
    }

    // Title, icon and values, one after the other.
    void Appear(Handle<TalentView> view, Scope& scope) {
        constexpr float Step = 0.35f;
        const engine::Sequence all;
        for (const auto& group : {view->GroupTitle, view->GroupIcon, view->GroupParameters}) {
            group->SetAlpha(0);
            group->Owner().SetLocalScale(glm::vec3(0.6f));
            all.Append(engine::FadeTo(*group, 1, Step))
                .Join(engine::ScaleTo(group->Owner(), glm::vec3(1), Step).SetEase(engine::Easing::OutBack));
        }
        view->TapToClose->SetAlpha(0);
        _appearing = all.SetRealTime().OnComplete(
            [view] { engine::FadeTo(*view->TapToClose, 1, 0.3f).SetRealTime(); });
        scope.AddDisposable(framework::AsDisposable(_appearing));
    }

    configuration::Talent _talent;
    std::int32_t _from, _to, _maximum;
    engine::Tween _appearing;
};

}  // namespace

Window<> TalentWindow(IMainScreenCtx& main, configuration::Talent talent, std::int32_t from, std::int32_t to,
                      std::int32_t maximum) {
    return Make<TalentContext>(main, talent, from, to, maximum);
}

const NamedWindow Talent("talent", [](auto& main) {
    return TalentWindow(main, configuration::Talent::Power_1, 1, 2, 5);
});

}  // namespace game
