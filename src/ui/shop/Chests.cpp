/*
 * Tells what the next chest of a kind costs, what it would cost without a discount, and sells it.
 * FindChestState picks the player's state for the kind, and PriceOf and PriceBefore derive
 * properties from it, so that what is bound to them follows changes of opening mode and cost.
 * SellChest ties that price to a button and passes on the contents when the shop has opened the
 * chest.
 */
#include "ui/shop/Chests.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/shop/MetaShopController.h"
#include "profile/IMetaState.h"
#include "profile/chests/ChestsState.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

using configuration::Chest;

const ChestEntryState* FindChestState(const IGameCtx& game, Chest chest) {
    const ChestsState& chests = game.MetaContext().State().Chests();
    switch (chest) {
        case Chest::Silver: return &chests.Silver();
        case Chest::Golden: return &chests.Golden();
        case Chest::Obsidian: return &chests.Obsidian();
        case Chest::Materials: return &chests.Materials();
        case Chest::ObsidianPack: return nullptr;
    }
    // With no default case, a compiler can warn of a kind that the switch forgets; this return is
    // for values outside the enum.
    return nullptr;
}

PriceProperty PriceOf(const IGameCtx& game, Chest chest) {
    const auto& ui = game.GameConfig().View().UI;
    const ChestEntryState* state = FindChestState(game, chest);
    if (!state) {
        const auto& constants = game.GameConfig().Logic().Constants;
        // The pack has no state to follow, so its price stays as it is configured.
        return framework::ReactiveProperty(Price::Gems(constants.ObsidianPackCost));
    }
    // The last branch can only mean Materials, as the pack has returned above.
    const auto& key = chest == Chest::Silver     ? ui.SilverKey
                      : chest == Chest::Golden   ? ui.GoldenKey
                      : chest == Chest::Obsidian ? ui.ObsidianKey
                                                 : ui.MaterialsKey;
    // The sprite and the film flag are copied once; the price is worked out anew when the mode,
    // the cost or the number of keys changes.
    return Derive(
        [sprite = std::string(key.Name()), filmForFree = state->FreeByFilm()](
            ChestOpeningMode mode, std::int32_t gems, std::int32_t keys) {
            switch (mode) {
                case ChestOpeningMode::Key: return Price::Key(sprite, keys);
                case ChestOpeningMode::Free: return filmForFree ? Price::Film() : Price();
                default: return Price::Gems(gems);
            }
        },
        state->OpeningMode(), state->Cost(), state->Keys());
}

framework::ReadOnlyProperty<std::int32_t> PriceBefore(const IGameCtx& game, Chest chest) {
    const ChestEntryState* state = FindChestState(game, chest);
    if (!state) {
        // What the same number of single chests costs in full: at 100 each, ten make 1000.
        return framework::ReactiveProperty(FindChestState(game, Chest::Obsidian)->FullCost() *
                                           game.GameConfig().Logic().Constants.ObsidianPackCount);
    }
    return Derive(
        [usual = state->FullCost()](ChestOpeningMode mode, std::int32_t gems) {
            // With a usual cost of 100, a repeat at 80 gives 100. A repeat at 100 gives 0, as does
            // any other mode.
            return mode == ChestOpeningMode::HardCurrencyRepeatable && gems < usual ? usual : 0;
        },
        state->OpeningMode(), state->Cost());
}

void SellChest(framework::IDisposeProvider& scope, IMainScreenCtx& main, engine::Handle<PriceButton> button,
               Chest chest, framework::Callback<void(const Awards&)> opened) {
    Sell(scope, main, button, PriceOf(main.GameCtx(), chest), [&main, chest, opened = std::move(opened)] {
        return main.GameCtx().MetaContext().Shop().OpenChest(chest).Then(
            [opened](const Result<Awards>& contents) {
                // A failed opening hands over nothing, but its result still goes back to Sell.
                if (contents) opened(*contents);
                return contents.Done();
            });
    });
}

}  // namespace game
