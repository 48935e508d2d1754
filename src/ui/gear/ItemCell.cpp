/*
 * Fills item cells and rows of changes, and flies pictures of items across the screen. A cell
 * takes its sprites from the interface configuration by rarity, sprite name and type. A flight
 * copies what a filled cell shows onto a fresh copy of the sample, so the cell must be filled
 * first and may change afterwards.
 */
#include "ui/gear/ItemCell.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/scene/Template.h"
#include "framework/services/ILocalizationService.h"
#include "services/IGameCtx.h"

namespace game {

void ItemCell::Show(IItemState& item, const IGameCtx& game) {
    Show(item.Configuration(), item.Rarity().Get(), item.Level().Get(), game);
}

void ItemCell::Show(const configuration::ItemsConfiguration::Item& item, configuration::ItemRarity rarity,
                    std::int32_t level, const IGameCtx& game) {
    const auto& ui = game.GameConfig().View().UI;
    Rarity->SetSprite(ui.RaritySprites.at(rarity).Get());
    Icon->SetSprite(GetItemSprite(ui, item.Sprite));
    SlotType->SetSprite(ui.Slots.at(item.Type).Get());
    Level->SetText(game.LocalizationService().Localize("item-level-short", level));
}

void ShowChange(const ItemComparison::Entry& change, ValueChangeView& row, const IGameCtx& game) {
    if (!change.New) return row.Show(change.Title, change.ValuePrevious, change.Value);
    // A property that is new has no previous value, so the title says so and its own name moves in
    // front of the value.
    row.Show(configuration::Constants::Localization::ITEM_PROPERTY_NEW, "",
             game.LocalizationService().Localize(change.Title) + " " + change.Value);
}

engine::Tween ItemFlights::Fly(const ItemCell& like, const Way& way, framework::Action landed) {
    const auto flying = engine::Template::Copy(*Sample, &Owner());
    auto& cell = *flying->GetComponent<ItemCell>();
    cell.Rarity->SetSprite(like.Rarity->GetSprite());
    cell.Icon->SetSprite(like.Icon->GetSprite());
    cell.SlotType->SetSprite(like.SlotType->GetSprite());
    cell.Level->SetText(like.Level->Text());
    // The copy turns visible with its first step, so a delayed flight stays unseen until then. The
    // rise is greatest halfway: at 0.5 the factor is 4 * 0.5 * 0.5 = 1, the full Arc, and at both
    // ends it is 0.
    const auto place = [flying, way, arc = Arc](float part) {
        flying->SetActive(true);
        flying->SetPosition(glm::mix(way.from, way.to, part) + glm::vec3(0, arc * 4 * part * (1 - part), 0));
        flying->SetLocalScale(glm::vec3(glm::mix(way.scales.x, way.scales.y, part)));
    };
    return engine::Tween::Between<float>(0, 1, Duration, place)
        .SetEase(engine::Easing::InOutQuad)
        .SetDelay(way.delay)
        .SetRealTime()
        .LinkTo(flying)
        .OnComplete([flying, landed = std::move(landed)] {
            // The target appears before the picture goes, so there is no gap between them.
            if (landed) landed();
            if (flying) flying->Destroy();
        });
}

}  // namespace game
