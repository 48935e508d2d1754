#include "ui/tavern/TrophyCost.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "meta/journey/HideDrop.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/items/InventoryState.h"

namespace game {
namespace {

using configuration::RowKey;

}  // namespace

std::string PlaceOf(const std::string& hide, const IGameCtx& game) {
    const auto& drops = game.GameConfig().Logic().Enemies.HidesDrop;
    std::string place;
    for (const auto& [name, chapter] : game.MetaContext().State().ChaptersProgression().Chapters()) {
        const auto& row = chapter->Configuration();
        const std::int32_t raid = HidesRaidOf(row.Index, configuration::GameDifficulty::Normal);
        const bool falls = std::ranges::any_of(
            drops, [&](const auto& drop) { return drop.Raid == raid && RowKey(drop.Hide) == hide; });
        if (falls && (place.empty() || chapter->Available().Get())) place = row.Localization;
    }
    return place;
}

void ShowTrophyCost(Scope& scope, const IGameCtx& game,
                    const std::vector<configuration::TavernTable::HideCost>& cost, List list) {
    struct Trophy {
        std::shared_ptr<HidePocket> pocket;
        std::int32_t required;
        bool operator==(const Trophy& other) const {
            return pocket == other.pocket && required == other.required;
        }
    };
    std::vector<Trophy> trophies;
    for (const auto& [hide, count] : cost) {
        if (const auto* pocket = game.MetaContext().State().Inventory().Hides().Find(RowKey(hide)))
            trophies.push_back({*pocket, count});
        else
            engine::Log::Error("Missing hide: " + hide);
    }
    Show::List<TrophyCostView>(scope, trophies, list, [&game](const Trophy& trophy, auto cell, auto& ofCell) {
        const auto& ui = game.GameConfig().View().UI;
        const auto& row = trophy.pocket->Configuration();
        cell->Rarity->SetSprite(ui.RaritySprites.at(row.Rarity).Get());
        cell->Icon->SetSprite(GetHideSprite(ui, row.Sprite));
        framework::Localize(*cell->Name, row.NameKey);
        trophy.pocket->Count().Subscribe(
            ofCell, [&game, &ui, &row, cell, required = trophy.required](std::int32_t has) {
                const bool isMissing = has < required;
                cell->Count->SetText(std::to_string(has) + "/" + std::to_string(required));
                cell->Count->SetTint(isMissing ? ui.Colors.Negative : ui.Colors.Neutral);
                cell->Place->Owner().SetActive(isMissing);
                if (isMissing) framework::Localize(*cell->Place, PlaceOf(RowKey(row.Name), game));
            });
    });
}

void ShowTrophyProgress(Scope& scope, const Show::Value<HidesCostState>& cost, Text text, Picture bar) {
    cost.Subscribe(scope, [text, bar](const HidesCostState& now) {
        text->SetText(std::to_string(now.Have) + "/" + std::to_string(now.Required));
        bar->SetFillAmount(now.IsCovered() ? 1
                                           : static_cast<float>(now.Have) / static_cast<float>(now.Required));
    });
}

}  // namespace game
