/*
 * Shows the angel's offer, an ability beside a share of health, and closes with the gift that was
 * clicked. The window changes nothing on the hero: whoever opened it applies the AngelGift it
 * returns.
 */
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "level/choices/AbilityCellView.h"
#include "level/choices/ChoiceWindows.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

struct AngelView final : View {
    Handle<AbilityCellView> Ability;
    Text Healing;
    Button TakeAbility, TakeHealth;
};
COMPONENT(AngelView, Ability, Healing, TakeAbility, TakeHealth)

class AngelContext final : public RunWindow<AngelView, AngelGift> {
public:
    AngelContext(ILevelCtx& level, configuration::PlayerAbilityId ability)
        : RunWindow(level, "views/run/angel"), _ability(ability) {}

private:
    void OnOpen(Handle<AngelView> view, Scope& scope) override {
        view->Ability->Show(Level(), _ability);
        const float share = Rules().Constants.AngelHealing;
        // The share is a fraction and the text wants whole percent: 0.4 becomes 40.
        framework::Localize(*view->Healing, "angel-health-text", engine::Round(share * 100));
        Subscribe(view->TakeAbility->Clicked, scope, [this] { Close(AngelGift::Ability); });
        Subscribe(view->TakeHealth->Clicked, scope, [this] { Close(AngelGift::Health); });
    }

    configuration::PlayerAbilityId _ability;
};

}  // namespace

// Only creates the window; the caller opens it and waits for the gift.
Window<AngelGift> AngelWindow(ILevelCtx& level, configuration::PlayerAbilityId ability) {
    return Make<AngelContext>(level, ability);
}

}  // namespace game
