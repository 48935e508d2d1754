#pragma once
#include "framework/ui/APresenter.h"
#include "ui/menu/MainScreenView.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// Keeps the top panel in step with the profile. Its buttons lead to where each thing is sold.
class MainScreenTopPanelPresenter final : public framework::APresenter<MainScreenTopPanelView> {
public:
    explicit MainScreenTopPanelPresenter(IMainScreenCtx& main) : _main(main) {}

protected:
    void OnBind(engine::Handle<MainScreenTopPanelView> view, framework::IDisposeProvider& scope) override;

private:
    IMainScreenCtx& _main;
};

}  // namespace game
