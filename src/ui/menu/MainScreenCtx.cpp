#include "ui/menu/MainScreenCtx.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "meta/Result.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenNodeScope.h"
#include "ui/screen/QuestsWindows.h"
#include "ui/screen/ShopWindows.h"

namespace game {

using framework::Promise;

MainScreenCtx::MainScreenCtx(IMainMenuCtx& menu) : ASimpleNodeCtx(menu), _menu(menu) {
    menu.MainMenuSceneView().MainScreenView->SetActive(true);
    menu.MainMenuSceneView().UIBlock->SetActive(false);
}

std::shared_ptr<framework::Node> MainScreenCtx::CreateCtxNode() {
    return NodeFactories().CreateNode([this] { return framework::Make<MainScreenNodeScope>(*this); });
}

game::Windows& MainScreenCtx::Windows() const { return *_menu.MainMenuSceneView().Windows; }
game::CharacterRenderer& MainScreenCtx::CharacterRenderer() const {
    return *_menu.MainMenuSceneView().CharacterRenderer;
}
UICoinsAnimator& MainScreenCtx::CoinsAnimator() const { return *_menu.MainMenuSceneView().CoinsAnimator; }

// ---- spending ----

Promise<bool> MainScreenCtx::Ensure(framework::IDisposeProvider& opener,
                                    const framework::ReadOnlyProperty<std::int32_t>& balance,
                                    std::int32_t amount, Refusal why,
                                    const framework::Callback<Window<bool>()>& topUp) {
    if (balance.Get() >= amount) return Promise<bool>::Resolved(true);
    return topUp()->Open(opener).Then([balance, amount, why, self = framework::Self(this)](bool bought) {
        const bool enough = balance.Get() >= amount;
        if (bought && !enough) self->Explain(why);
        return enough;
    });
}

Promise<bool> MainScreenCtx::EnsureHaveEnoughGems(framework::IDisposeProvider& opener, std::int32_t gems) {
    const IMetaState& state = GameCtx().MetaContext().State();
    const bool knowsQuests = state.ChaptersProgression().MaximumAvailableRaidIndex().Get() >=
                             GameCtx().GameConfig().Logic().Constants.DailyQuestRaidIndex;
    return Ensure(opener, state.Currency().Hard(), gems, Refusal::NotEnoughGems, [this, knowsQuests] {
        framework::Action earn;
        if (knowsQuests) earn = [this] { AchievementsWindow(*this, true)->Open(*this); };
        return MoreGemsWindow(*this, GameCtx(), earn);
    });
}

Promise<bool> MainScreenCtx::EnsureHaveEnoughSoft(framework::IDisposeProvider& opener, std::int32_t soft) {
    return Ensure(opener, GameCtx().MetaContext().State().Currency().Soft(), soft, Refusal::NotEnoughCoins,
                  [this, soft] { return MoreCoinsWindow(*this, soft); });
}

void MainScreenCtx::Explain(Refusal why) { Refuse(TextOf(why)); }

void MainScreenCtx::Refuse(const std::string& key, const std::string& what) {
    if (IsDisposed()) return;  // what was asked for is answered when nobody is there any more
    _menu.MainMenuSceneView().Message->Refuse(GameCtx().LocalizationService().Localize(key, what));
}

void MainScreenCtx::Say(const std::string& key) {
    if (IsDisposed()) return;
    _menu.MainMenuSceneView().Message->Show(GameCtx().LocalizationService().Localize(key));
}

void MainScreenCtx::StopSaying() {
    if (!IsDisposed()) _menu.MainMenuSceneView().Message->Hide();
}

// ---- input ----

void MainScreenCtx::BlockInput(framework::IDisposeProvider& owner) {
    _blocking.insert(&owner);
    _menu.MainMenuSceneView().UIBlock->SetActive(true);
    if (!_known.insert(&owner).second) return;
    owner.AddDisposable(
        framework::Make<framework::DeferredDisposable>([self = framework::Self(this), &owner] {
            self->_known.erase(&owner);
            self->UnblockInput(owner);
        }));
}

void MainScreenCtx::UnblockInput(framework::IDisposeProvider& owner) {
    _blocking.erase(&owner);
    if (const auto block = _menu.MainMenuSceneView().UIBlock) block->SetActive(!_blocking.empty());
}

}  // namespace game
