/*
 * Describes a potion from its configuration, with colours and sprites chosen by rarity. Only the
 * quantity is live; the rest is set once on opening.
 */
#include "ui/shell/dialogs/DialogPotion.h"

#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/ui/LocalizedText.h"

namespace game {

using framework::Localize;

void DialogPotion::OnOpen(engine::Handle<DialogPotionUIView> view, framework::IDisposeProvider& scope) {
    const auto& ui = Context().GameCtx().GameConfig().View().UI;
    const auto& potion = _pocket.Configuration();
    Localize(*view->Name, potion.NameKey);
    Localize(*view->RarityText, configuration::Constants::Localization::ItemRarity(potion.Rarity));
    // Each rarity that a potion can have needs an entry in both the colours and the sprites, as
    // neither lookup has a fallback.
    view->RarityText->SetTint(ui.RarityColors.at(potion.Rarity));
    view->Rarity->SetSprite(ui.RaritySprites.at(potion.Rarity).Get());
    view->Icon->SetSprite(GetPotionSprite(ui, potion.Sprite));
    // Follows the pocket, so the number stays right if potions are gained or used meanwhile.
    _pocket.Count().Subscribe(
        scope, [view](std::int32_t now) { Localize(*view->Quantity, "material-quantity", now); });
    // A name that matches no ability gives an empty description.
    const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(potion.Ability);
    view->Description->SetText(
        ability ? Context().GameCtx().AbilitiesService().GetAbilityLocalizedDescription(*ability, 1) : "");
}

}  // namespace game
