#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class RateUsDlgUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> ButtonAccept, ButtonReject, ButtonLater;
    std::vector<engine::Handle<engine::SceneObject>> Stars;
};
DESCRIBE(RateUsDlgUIView, ButtonAccept, ButtonReject, ButtonLater, Stars)

// Asks the player to rate the game; true when they do. Whoever opens it has asked CanShowRateUs.
class DialogRateUs final : public AMainWindow<RateUsDlgUIView, bool> {
public:
    explicit DialogRateUs(IMainScreenCtx& main) : AWindow(main, "views/rate-us") {}

private:
    void OnOpen(engine::Handle<RateUsDlgUIView> view, framework::IDisposeProvider& scope) override;
};

}  // namespace game
