/*
 * Fills a dialog with one talent's title, icon, rarity colours and level, lists the values of its
 * ability before and after, and lets three groups of the view pop in one after the other. OnOpen
 * writes the fixed parts, then calls ShowChanges and Appear, which leaves its tween in
 * `_appearing`. The close button asks that tween whether a tap should end the animation or close
 * the dialog.
 */
#include "ui/shell/dialogs/DialogTalent.h"

#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "framework/ui/LocalizedText.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/talents/ITalentsState.h"
#include "ui/shell/parts/Show.h"

namespace game {

using engine::Handle;

void DialogTalent::OnOpen(Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope) {
    const auto& ui = Context().GameCtx().GameConfig().View().UI;
    const TalentEntry& entry = Context().GameCtx().MetaContext().State().Talents().Get(_talent);
    framework::Localize(*view->Title, configuration::Constants::Localization::Talent(_talent));
    view->Icon->SetSprite(GetTalentIcon(ui, entry.Icon()));
    view->Rarity->SetSprite(ui.TalentRarityBackgrounds.at(entry.Rarity()).Get());
    view->Level->SetTint(ui.TalentRarityColors.at(entry.Rarity()));
    // With a maximum of 5, level 4 is shown as "4" and level 5 as "MAX".
    view->Level->SetText(_to < _maximum ? std::to_string(_to) : "MAX");
    ShowChanges(view, scope);
    Appear(view, scope);
    Subscribe(view->ButtonClose->Clicked, scope,
              [this] { _appearing.IsActive() ? _appearing.Complete() : Close(); });
}

void DialogTalent::ShowChanges(Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope) {
    const TalentEntry& entry = Context().GameCtx().MetaContext().State().Talents().Get(_talent);
    const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(entry.Ability());
    // An ability that is no PlayerAbilityId leaves the list without rows; the rest of the dialog
    // still shows.
    if (!ability) return;
    const IAbilitiesService& abilities = Context().GameCtx().AbilitiesService();
    using Change = IAbilitiesService::ParameterDescription;
    const auto bindRow = [this, &abilities, id = *ability](const Change& change,
                                                           Handle<DialogTalentChangeUIView> row, auto&) {
        const auto valueAt = [&](std::int32_t level) {
            return change.ValueTemplate.empty()
                       ? std::string()
                       : abilities.InjectAbilityDescriptionParameters(id, change.ValueTemplate, level);
        };
        // Going from level 1 to 2 fills From, Arrow and To. Going from 0 to 1 has nothing to
        // compare, so the value for level 1 stands alone in SingleValue. Without a template,
        // valueAt gives an empty string and the row keeps just its description.
        const bool isChange = _from >= 1 && !change.ValueTemplate.empty();
        framework::Localize(*row->Title, change.Description);
        row->From->SetText(isChange ? valueAt(_from) : "");
        row->To->SetText(isChange ? valueAt(_to) : "");
        row->Arrow->SetActive(isChange);
        row->SingleValue->SetText(isChange ? "" : valueAt(_to));
    };
    Show::List<DialogTalentChangeUIView>(scope, abilities.GetParametersDescription(*ability),
                                         view->ChangesLayout, bindRow);
}

// Title, icon and values, one after the other.
void DialogTalent::Appear(Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope) {
    constexpr float Step = 0.35f;
    const engine::Sequence all;
    // Each group is made invisible and shrunk right away, not when its turn comes, or the later
    // ones would stand there in full while the first still fades in. Three steps of 0.35 make 1.05
    // seconds.
    for (const auto& group : {view->GroupTitle, view->GroupIcon, view->GroupParameters}) {
        group->SetAlpha(0);
        group->Owner().SetLocalScale(glm::vec3(0.6f));
        all.Append(engine::FadeTo(*group, 1, Step))
            .Join(engine::ScaleTo(group->Owner(), glm::vec3(1), Step).SetEase(engine::Easing::OutBack));
    }
    view->TapToClose->SetAlpha(0);
    _appearing =
        all.SetRealTime().OnComplete([view] { engine::FadeTo(*view->TapToClose, 1, 0.3f).SetRealTime(); });
    // Ties the tween to the scope, so that it doesn't go on changing a view that has been closed.
    scope.AddDisposable(framework::AsDisposable(_appearing));
}

}  // namespace game
