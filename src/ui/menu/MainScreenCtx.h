#pragma once
#include <set>

#include "framework/nodes/ASimpleNodeCtx.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class MainScreenCtx final : public framework::ASimpleNodeCtx, public virtual IMainScreenCtx {
public:
    explicit MainScreenCtx(IMainMenuCtx& menu);

    std::shared_ptr<framework::Node> CreateCtxNode() override;

    void AddDisposable(std::shared_ptr<framework::IDisposable> child) override {
        ASimpleNodeCtx::AddDisposable(std::move(child));
    }
    game::Windows& Windows() const override;
    IMainMenuCtx& MainMenuCtx() const override { return _menu; }
    framework::ReactiveProperty<MainScreenTab>& SelectedTab() override { return _selectedTab; }
    MainScreenRequests& Requests() override { return _requests; }
    framework::ReactiveProperty<bool>& Loaded() override { return _loaded; }

    framework::Promise<bool> EnsureHaveEnoughGems(framework::IDisposeProvider& opener,
                                                  std::int32_t gems) override;
    framework::Promise<bool> EnsureHaveEnoughSoft(framework::IDisposeProvider& opener,
                                                  std::int32_t soft) override;
    void Explain(Refusal why) override;
    void Refuse(const std::string& key, const std::string& what = "") override;
    void Say(const std::string& key) override;
    void StopSaying() override;
    void BlockInput(framework::IDisposeProvider& owner) override;
    void UnblockInput(framework::IDisposeProvider& owner) override;
    bool CheckInputBlocked() const override { return !_blocking.empty(); }
    game::CharacterRenderer& CharacterRenderer() const override;
    UICoinsAnimator& CoinsAnimator() const override;

private:
    // Asks for more of a currency when there isn't enough of it.
    framework::Promise<bool> Ensure(framework::IDisposeProvider& opener,
                                    const framework::ReadOnlyProperty<std::int32_t>& balance,
                                    std::int32_t amount, Refusal why,
                                    const framework::Callback<Window<bool>()>& topUp);

    IMainMenuCtx& _menu;
    framework::ReactiveProperty<MainScreenTab> _selectedTab{MainScreenTab::Adventure};
    MainScreenRequests _requests;
    framework::ReactiveProperty<bool> _loaded;
    std::set<framework::IDisposeProvider*> _blocking;
    std::set<framework::IDisposeProvider*> _known;  // those that lift their block when they end
};

}  // namespace game
