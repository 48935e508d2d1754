/*
 * Shows the devil's bargain, an ability and its price in health, and closes with true or false for
 * the button clicked. Neither the ability nor the loss is applied here; that is left to the
 * opener.
 */
#include "level/choices/AbilityCellView.h"
#include "level/choices/ChoiceWindows.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

struct DevilView final : View {
    Handle<AbilityCellView> Ability;
    Text Price;
    Button Accept, Reject;
};
COMPONENT(DevilView, Ability, Price, Accept, Reject)

class DevilContext final : public RunWindow<DevilView, bool> {
public:
    DevilContext(ILevelCtx& level, configuration::PlayerAbilityId ability, std::int32_t price)
        : RunWindow(level, "views/run/devil"), _ability(ability), _price(price) {}

private:
    void OnOpen(Handle<DevilView> view, Scope& scope) override {
        view->Ability->Show(Level(), _ability);
        // The price comes ready from the caller and is only displayed, so it must match what
        // accepting really costs.
        framework::Localize(*view->Price, "devil-loss", _price);
        Subscribe(view->Accept->Clicked, scope, [this] { Close(true); });
        Subscribe(view->Reject->Clicked, scope, [this] { Close(false); });
    }

    configuration::PlayerAbilityId _ability;
    std::int32_t _price;  // health
};

}  // namespace

Window<bool> DevilWindow(ILevelCtx& level, configuration::PlayerAbilityId ability, std::int32_t price) {
    return Make<DevilContext>(level, ability, price);
}

}  // namespace game
