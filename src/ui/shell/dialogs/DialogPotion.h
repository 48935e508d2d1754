/*
 * Declares the potion window, which watches a pocket and doesn't copy it, so that the quantity can
 * change while it is open.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "profile/items/Pocket.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogPotionUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Name, Quantity, RarityText, Description;
    engine::Handle<engine::Picture> Rarity, Icon;
};
DESCRIBE(DialogPotionUIView, Name, Quantity, RarityText, Description, Rarity, Icon)

// Tells what a potion does.
class DialogPotion final : public AMainWindow<DialogPotionUIView> {
public:
    DialogPotion(IMainScreenCtx& main, const PotionPocket& pocket)
        : AWindow(main, "views/potion"), _pocket(pocket) {}

private:
    void OnOpen(engine::Handle<DialogPotionUIView> view, framework::IDisposeProvider& scope) override;

    // A reference: the pocket must live at least as long as the window, so never pass a temporary
    // one.
    const PotionPocket& _pocket;
};

}  // namespace game
