/*
 * Lists the rarities that a chest can hold, each with a bar and a percentage for its chance.
 * OnOpen asks the shop for the odds and makes a row of each entry; without entries, `Materials` is
 * shown instead. For the obsidian chest a row also tells the chance within the pack, which
 * ChanceInPack finds in the odds of the pack itself.
 */
#include <cmath>

#include "configuration/constants/Localization.h"
#include "engine/core/Numbers.h"
#include "meta/shop/MetaShopController.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct ChestOddView final : View {
    Picture Rarity, Bar;
    Text Name, Chance;
    Text InPack;  // of each chest in the pack that the same card sells
};
COMPONENT(ChestOddView, Rarity, Bar, Name, Chance, InPack)

struct ChestOddsView final : View {
    List Odds;
    Widget Materials;  // in their place
};
COMPONENT(ChestOddsView, Odds, Materials)

std::string Percent(float chance) { return engine::FormatNumber(std::round(chance * 1000) / 10) + "%"; }

// What the next chest will hold, by the chances that it is drawn with.
class ChestOddsContext final : public MainWindow<ChestOddsView> {
public:
    ChestOddsContext(IMainScreenCtx& main, configuration::Chest chest)
        : MainWindow(main, "views/shop/chest-odds"), _chest(chest) {}

private:
    void OnOpen(Handle<ChestOddsView> view, Scope& scope) override {
        const auto odds = Meta().Shop().GetChestOdds(_chest);
        view->Materials->SetActive(odds.empty());
        Show::List<ChestOddView>(
            scope, odds, view->Odds, [this](const RarityChance& chance, auto row, Scope&) {
                const auto& ui = Game().GameConfig().View().UI;
                row->Rarity->SetSprite(ui.RaritySprites.at(chance.Rarity).Get());
                row->Bar->SetTint(ui.RarityColors.at(chance.Rarity));
                // The chance is a fraction: 0.25 fills a quarter of the bar.
                row->Bar->SetFillAmount(chance.Chance);
                framework::Localize(*row->Name,
                                    configuration::Constants::Localization::ItemRarity(chance.Rarity));
                // Percent keeps one decimal: 0.1234 becomes 123.4, is rounded to 123 and divided
                // to 12.3.
                row->Chance->SetText(Percent(chance.Chance));
                // The text below is written for other chests, too, but only the obsidian one shows
                // it.
                row->InPack->Owner().SetActive(_chest == configuration::Chest::Obsidian);
                row->InPack->SetText("x" + std::to_string(Rules().Constants.ObsidianPackCount) + ": " +
                                     Percent(ChanceInPack(chance.Rarity)));
            });
    }

    // Goes through the odds of the pack again for each row; a rarity that the pack doesn't list
    // counts as 0.
    float ChanceInPack(configuration::ItemRarity rarity) const {
        for (const auto& chance : Meta().Shop().GetChestOdds(configuration::Chest::ObsidianPack)) {
            if (chance.Rarity == rarity) return chance.Chance;
        }
        return 0;
    }

    configuration::Chest _chest;
};

}  // namespace

Window<> ChestOddsWindow(IMainScreenCtx& main, configuration::Chest chest) {
    return Make<ChestOddsContext>(main, chest);
}

// A name can't say which chest is meant, so this one takes the golden chest.
const NamedWindow ChestOdds("chest-odds",
                            [](auto& main) { return ChestOddsWindow(main, configuration::Chest::Golden); });

}  // namespace game
