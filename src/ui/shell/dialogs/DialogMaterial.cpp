#include "ui/shell/dialogs/DialogMaterial.h"

#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/ui/LocalizedText.h"

namespace game {

using framework::Localize;

constexpr const char* Quantity = "material-quantity";

void DialogMaterial::OnOpen(engine::Handle<DialogMaterialUIView> view, framework::IDisposeProvider&) {
    Localize(*view->Name, _information.Name);
    Localize(*view->Description, _information.Description);
    Localize(*view->Quantity, Quantity, _information.Quantity);
    view->Icon->SetSprite(GetMaterialSprite(Context().GameCtx().GameConfig().View().UI, _information.Icon));
}

void DialogPotion::OnOpen(engine::Handle<DialogPotionUIView> view, framework::IDisposeProvider& scope) {
    const auto& ui = Context().GameCtx().GameConfig().View().UI;
    const auto& potion = _pocket.Configuration();
    Localize(*view->Name, potion.NameKey);
    Localize(*view->RarityText, configuration::Constants::Localization::ItemRarity(potion.Rarity));
    view->RarityText->SetTint(ui.RarityColors.at(potion.Rarity));
    view->Rarity->SetSprite(ui.RaritySprites.at(potion.Rarity).Get());
    view->Icon->SetSprite(GetPotionSprite(ui, potion.Sprite));
    _pocket.Count().Subscribe(scope, [view](std::int32_t now) { Localize(*view->Quantity, Quantity, now); });
    const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(potion.Ability);
    view->Description->SetText(
        ability ? Context().GameCtx().AbilitiesService().GetAbilityLocalizedDescription(*ability, 1) : "");
}

}  // namespace game
