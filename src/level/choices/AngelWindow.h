/*
 * Declares the angel's view and a window that pauses the level while the player decides between an
 * ability and health. OnOpen fills the cell and the healing text, then ties each button to a Close
 * with its gift. The gift is only reported, so the opener has to carry it out.
 */
#pragma once
#include "configuration/GameConfiguration.h"
#include "engine/core/Numbers.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "framework/ui/LocalizedText.h"
#include "level/choices/AbilityCellView.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"
#include "ui/window/AWindow.h"

namespace game {

class AngelView final : public framework::AUIView {
public:
    engine::Handle<AbilityCellView> Ability;
    engine::Handle<engine::Label> Healing;
    engine::Handle<engine::Button> TakeAbility, TakeHealth;
};
COMPONENT(AngelView, Ability, Healing, TakeAbility, TakeHealth)

enum class AngelGift { Health, Ability };

// An ability or health: the player takes one of them.
class AngelWindow final : public AWindow<AngelView, AngelGift, ILevelCtx> {
public:
    using Gift = AngelGift;

    AngelWindow(ILevelCtx& level, configuration::PlayerAbilityId ability)
        : AWindow(level, "views/run/angel"), _ability(ability) {}

private:
    void OnOpen(engine::Handle<AngelView> view, framework::IDisposeProvider& scope) override {
        // The hold belongs to the scope of the opened view, so no button has to release it.
        scope.AddDisposable(Context().Hud().HoldPause());
        view->Ability->Show(Context(), _ability);
        const float share = Context().JourneyCtx().GameCtx().GameConfig().Logic().Constants.AngelHealing;
        // Rounded to whole percent: a share of 0.25 is shown as 25.
        framework::Localize(*view->Healing, "angel-health-text", engine::Round(share * 100));
        framework::Subscribe(view->TakeAbility->Clicked, scope, [this] { Close(Gift::Ability); });
        framework::Subscribe(view->TakeHealth->Clicked, scope, [this] { Close(Gift::Health); });
    }

    configuration::PlayerAbilityId _ability;
};

}  // namespace game
