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
};
COMPONENT(ChestOddView, Rarity, Bar, Name, Chance)

struct ChestOddsView final : View {
    List Odds;
    Widget Materials;  // in their place
};
COMPONENT(ChestOddsView, Odds, Materials)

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
                row->Bar->SetFillAmount(chance.Chance);
                framework::Localize(*row->Name,
                                    configuration::Constants::Localization::ItemRarity(chance.Rarity));
                row->Chance->SetText(engine::FormatNumber(std::round(chance.Chance * 1000) / 10) + "%");
            });
    }

    configuration::Chest _chest;
};

}  // namespace

Window<> ChestOddsWindow(IMainScreenCtx& main, configuration::Chest chest) {
    return Make<ChestOddsContext>(main, chest);
}

const NamedWindow ChestOdds("chest-odds",
                            [](auto& main) { return ChestOddsWindow(main, configuration::Chest::Golden); });

}  // namespace game
