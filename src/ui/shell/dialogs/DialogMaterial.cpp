/*
 * Shows a material's name, description, quantity and icon from the information given to the
 * constructor; nothing here is subscribed, so the quantity stays as it was on opening.
 */
#include "ui/shell/dialogs/DialogMaterial.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/ui/LocalizedText.h"

namespace game {

using framework::Localize;

void DialogMaterial::OnOpen(engine::Handle<DialogMaterialUIView> view, framework::IDisposeProvider&) {
    Localize(*view->Name, _information.Name);
    Localize(*view->Description, _information.Description);
    Localize(*view->Quantity, "material-quantity", _information.Quantity);
    view->Icon->SetSprite(GetMaterialSprite(Context().GameCtx().GameConfig().View().UI, _information.Icon));
}

}  // namespace game
