/*
 * Declares the energy window and its view. The view holds two offers side by side, one for gems
 * and one for a film, and the window's two promise methods serve one offer each.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/parts/ResourcesInfo.h"

namespace game {

class DialogEnergyUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> GemsPackSize, GemsPackCost;
    // Holds the film offer and is hidden as a whole when no packs are left.
    engine::Handle<engine::SceneObject> AdBlock;
    engine::Handle<engine::Label> AdPackSize, AdAvailableCount;
    engine::Handle<engine::Button> GemsPackButton, AdPackButton;
    // Exactly one of the two is active, depending on whether the battle pass has disabled ads.
    engine::Handle<engine::SceneObject> AdCost, AdCostBattlePass;
    engine::Handle<ResourcesInfoView> ResourceView;
    std::string YellowButton, GreenButton;  // sprites of the button with the film
};
DESCRIBE(DialogEnergyUIView, GemsPackSize, GemsPackCost, AdBlock, AdPackSize, AdAvailableCount,
         GemsPackButton, AdPackButton, AdCost, AdCostBattlePass, ResourceView, YellowButton, GreenButton)

// Energy for gems or a film.
class DialogEnergy final : public AMainWindow<DialogEnergyUIView> {
public:
    explicit DialogEnergy(IMainScreenCtx& main) : AWindow(main, "views/energy") {}

private:
    void OnOpen(engine::Handle<DialogEnergyUIView> view, framework::IDisposeProvider& scope) override;
    framework::Promise<> BuyForGems();
    framework::Promise<> WatchAd();
};

}  // namespace game
