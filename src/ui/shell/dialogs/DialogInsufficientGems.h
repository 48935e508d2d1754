#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "services/IGameCtx.h"
#include "ui/shell/AWindow.h"

namespace game {

class HardCurrencyLot;

// A bundle of gems that is sold: `<use part="gems-cell"/>`.
class ShopGemsEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Value, Cost;
    engine::Handle<engine::SceneObject> X2;
    engine::Handle<engine::Button> Button;
};
DESCRIBE(ShopGemsEntryUIView, Value, Cost, X2, Button)

class DialogInsufficientGemsUIView final : public framework::AUIView {
public:
    std::vector<engine::Handle<ShopGemsEntryUIView>> Gems;
};
DESCRIBE(DialogInsufficientGemsUIView, Gems)

// Sells gems to a player who hasn't enough of them, in the menu or in a run. True when they bought some.
class DialogInsufficientGems final : public AWindow<DialogInsufficientGemsUIView, bool> {
public:
    DialogInsufficientGems(IWindowContext& context, IGameCtx& game)
        : AWindow(context, "views/insufficient-gems"), _game(game) {}

private:
    void OnOpen(engine::Handle<DialogInsufficientGemsUIView> view,
                framework::IDisposeProvider& scope) override;
    void BindLot(HardCurrencyLot& lot, engine::Handle<ShopGemsEntryUIView> cell,
                 framework::IDisposeProvider& scope);

    IGameCtx& _game;
};

}  // namespace game
