/*
 * Declares the devil's view and a window that holds the level's pause while the player accepts or
 * rejects an ability for health. OnOpen shows the ability and the price it was given, and the two
 * buttons close with true or false. Hero and health stay untouched here.
 */
#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "framework/ui/LocalizedText.h"
#include "level/choices/AbilityCellView.h"
#include "run/level/ILevelCtx.h"
#include "run/level/ILevelHud.h"
#include "ui/window/AWindow.h"

namespace game {

class DevilView final : public framework::AUIView {
public:
    engine::Handle<AbilityCellView> Ability;
    engine::Handle<engine::Label> Price;
    engine::Handle<engine::Button> Accept, Reject;
};
COMPONENT(DevilView, Ability, Price, Accept, Reject)

// An ability for a part of the hero's health. True when the player accepts.
class DevilWindow final : public AWindow<DevilView, bool, ILevelCtx> {
public:
    DevilWindow(ILevelCtx& level, configuration::PlayerAbilityId ability, std::int32_t price)
        : AWindow(level, "views/run/devil"), _ability(ability), _price(price) {}

private:
    void OnOpen(engine::Handle<DevilView> view, framework::IDisposeProvider& scope) override {
        // Handed to the scope, so the pause lasts as long as the scope does, whichever button is
        // clicked.
        scope.AddDisposable(Context().Hud().HoldPause());
        view->Ability->Show(Context(), _ability);
        framework::Localize(*view->Price, "devil-loss", _price);
        framework::Subscribe(view->Accept->Clicked, scope, [this] { Close(true); });
        framework::Subscribe(view->Reject->Clicked, scope, [this] { Close(false); });
    }

    configuration::PlayerAbilityId _ability;
    std::int32_t _price;  // health
};

}  // namespace game
