#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/parts/ResourcesInfo.h"

namespace game {

class DialogInsufficientSoftUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Amount, Cost;
    engine::Handle<engine::Button> ButtonBuy;
    engine::Handle<ResourcesInfoView> ResourceView;
};
DESCRIBE(DialogInsufficientSoftUIView, Amount, Cost, ButtonBuy, ResourceView)

// Changes gems into just the coins that are missing. True when the player did.
class DialogInsufficientSoft final : public AMainWindow<DialogInsufficientSoftUIView, bool> {
public:
    // `required`: all coins that are needed, with those that the player has.
    DialogInsufficientSoft(IMainScreenCtx& main, std::int32_t required)
        : AWindow(main, "views/insufficient-coins"), _required(required) {}

private:
    void OnOpen(engine::Handle<DialogInsufficientSoftUIView> view,
                framework::IDisposeProvider& scope) override;
    framework::Promise<> Buy(std::int32_t coins, std::int32_t gems);

    std::int32_t _required;
};

}  // namespace game
