/*
 * Declares a window about anything counted. It works on a plain copy of texts' keys, a number and
 * a sprite, so callers without a pocket can open it too.
 */
#pragma once
#include <string>

#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "profile/items/Pocket.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogMaterialUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Name, Quantity, Description;
    engine::Handle<engine::Picture> Icon;
};
DESCRIBE(DialogMaterialUIView, Name, Quantity, Description, Icon)

// Tells what a material, or anything else that is counted, is good for.
class DialogMaterial final : public AMainWindow<DialogMaterialUIView> {
public:
    // The pocket's constructor fills this by position, so reordering the fields would mix up name
    // and description without an error.
    struct Information {
        std::string Name, Description;  // keys of texts
        std::int32_t Quantity;
        std::string Icon;  // one of the materials' sprites
    };

    DialogMaterial(IMainScreenCtx& main, Information information)
        : AWindow(main, "views/material"), _information(std::move(information)) {}
    // Takes the count at this moment; later changes of the pocket don't reach the window. The
    // pocket itself isn't kept.
    DialogMaterial(IMainScreenCtx& main, const MaterialPocket& pocket)
        : DialogMaterial(main, {pocket.Configuration().NameKey, pocket.Configuration().DescriptionKey,
                                pocket.Count().Get(), pocket.Configuration().Sprite}) {}

private:
    void OnOpen(engine::Handle<DialogMaterialUIView> view, framework::IDisposeProvider& scope) override;

    Information _information;
};

}  // namespace game
