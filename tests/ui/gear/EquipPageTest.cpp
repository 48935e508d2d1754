#include "app/RunningGame.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/UiSystem.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/operations/MetaOperations.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/InventoryState.h"
#include "ui/gear/EquipView.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/quests/QuestPlaces.h"
#include "ui/window/NamedWindow.h"

namespace game {
namespace {

using configuration::ItemRarity;

TEST_F(RunningGame, WhatIsTakenOffFliesWithItsOwnPicture) {
    IMetaContext& meta = Game().MetaContext();
    meta.Common().ProcessAwards({ItemAward{"oak_cuirass", ItemRarity::Rare}}, "");
    ASSERT_TRUE(meta.Equipment().EquipItem(*meta.State().Inventory().Items()[0], EquipmentSlot::Armor));
    meta.Common().ProcessAwards({ItemAward{"storm_vest", ItemRarity::Epic}}, "");
    Game().Menu()->Screen()->SelectedTab().Set(MainScreenTab::Equip);
    Run(60);

    auto& menu = Game().Menu()->MainMenuSceneView().Owner();
    auto& page = *menu.GetComponentInChildren<EquipView>(true);
    const auto worn = page.Slots.at(1)->Icon->GetSprite();
    page.Inventory->CellOf(0)->GetComponent<engine::Button>()->Clicked.Raise();
    Run(30);
    menu.Find("ButtonEquip")->GetComponent<engine::Button>()->Clicked.Raise();
    Run(3);
    std::vector<std::shared_ptr<const engine::Sprite>> flying;
    std::vector<ItemCell*> cells;
    page.Flights->Owner().GetComponentsInChildren(cells);
    for (const auto* cell : cells) flying.push_back(cell->Icon->GetSprite());
    EXPECT_THAT(flying, testing::UnorderedElementsAre(worn, page.Slots.at(1)->Icon->GetSprite()));
}

TEST_F(RunningGame, AnItemShowsItsSlotInTheBagInFlightAndWorn) {
    Game().MetaContext().Common().ProcessAwards({ItemAward{"oak_cuirass", ItemRarity::Rare}}, "");
    Game().Menu()->Screen()->SelectedTab().Set(MainScreenTab::Equip);
    Run(60);
    const auto armor = engine::UiSystem::Get().Sprites().Get("slot-armor");
    const auto signOf = [](const char* cell) {
        return engine::FindShown(cell).Find("SlotType")->GetComponent<engine::Picture>()->GetSprite();
    };
    EXPECT_EQ(signOf("Inventory/1"), armor);
    engine::FindShown("Inventory/1").GetComponent<engine::Button>()->Clicked.Raise();
    Run(60);
    engine::FindShown("ButtonEquip").GetComponent<engine::Button>()->Clicked.Raise();
    Run(3);
    EXPECT_EQ(signOf("Flights/1"), armor);
    Run(60);
    EXPECT_EQ(signOf("Armor/Item"), armor);
}

TEST_F(RunningGame, WhatIsTakenApartGivesWhatItsWindowShows) {
    IMetaContext& meta = Game().MetaContext();
    const auto& profile = meta.State();
    meta.Common().ProcessAwards({ItemAward{"oak_cuirass", ItemRarity::Rare}, SoftCurrencyAward{50000},
                                 MaterialAward{"material_armor", 20}},
                                "");
    for (const char* operation : {"equip 0", "upgrade armor", "upgrade armor", "unequip armor"})
        ASSERT_TRUE(RunMetaOperation(meta, operation).Result()->starts_with("ok")) << operation;
    const auto balances = [&] {
        return std::array{profile.Currency().Soft().Get(),
                          profile.Inventory().Materials().at("material_armor")->Count().Get()};
    };
    const auto before = balances();
    ASSERT_TRUE(
        NamedWindow::All().find("dismantle")->second(*Game().Menu()->Screen(), *Game().Menu()->Screen()));
    Run(60);
    const std::string coins = engine::ShownText(engine::FindShown("Grants/1")),
                      materials = engine::ShownText(engine::FindShown("Grants/2"));
    engine::FindShown("ButtonContinue").GetComponent<engine::Button>()->Clicked.Raise();
    Run(60);
    const auto after = balances();
    EXPECT_GT(after[0], before[0]);
    EXPECT_GT(after[1], before[1]);
    EXPECT_EQ(coins, "x" + std::to_string(after[0] - before[0]));
    EXPECT_EQ(materials, "x" + std::to_string(after[1] - before[1]));
    EXPECT_EQ(profile.Inventory().Items().Count(), 0u);
}

TEST_F(RunningGame, TheHintToImproveAnItemPointsAtTheWeapon) {
    IMetaContext& meta = Game().MetaContext();
    meta.Common().ProcessAwards({ItemAward{"hazel_bow", ItemRarity::Common}}, "");
    ASSERT_TRUE(meta.Equipment().EquipItem(*meta.State().Inventory().Items()[0], EquipmentSlot::Weapon));
    for (const auto step : {TutorialStep::TutorialTalentAcquired, TutorialStep::TutorialItemEquipped})
        meta.Tutorial().Reach(step);
    Game().Menu()->Screen()->SelectedTab().Set(MainScreenTab::Equip);
    Run(60);
    const auto& weapon =
        *Game().Menu()->MainMenuSceneView().Owner().GetComponentInChildren<EquipView>(true)->Slots.at(0);
    EXPECT_TRUE(weapon.TutorialMark->ActiveInHierarchy());
    meta.Tutorial().Reach(TutorialStep::TutorialItemUpgraded);
    EXPECT_FALSE(weapon.TutorialMark->ActiveSelf());
}

TEST_F(RunningGame, TheHerosNumbersFollowWhatAQuestHasLedTo) {
    IMetaContext& meta = Game().MetaContext();
    meta.Common().ProcessAwards({ItemAward{"oak_cuirass", ItemRarity::Rare}}, "");
    GoToQuest(*Game().Menu()->Screen(), configuration::DQParameterAmount::FUSE);
    Run(60);
    const std::string before = engine::ShownText(engine::FindShown("HP/Value"));
    ASSERT_TRUE(meta.Equipment().EquipItem(*meta.State().Inventory().Items()[0], EquipmentSlot::Armor));
    engine::FindShown("Close").GetComponent<engine::Button>()->Clicked.Raise();
    Run(90);
    const std::string now = engine::ShownText(engine::FindShown("HP/Value"));
    EXPECT_EQ(now, std::to_string(meta.Player().HPTotal().Get()));
    EXPECT_NE(now, before);
}

TEST_F(RunningGame, TheHintToFusePointsAtNothingToMeltDown) {
    IMetaContext& meta = Game().MetaContext();
    meta.Cheats().ResetToLevel(3);  // from which on there is the forge
    meta.Tutorial().Reach(TutorialStep::TutorialTalentAcquired);
    meta.Common().ProcessAwards(Awards(3, ItemAward{"hazel_bow", ItemRarity::Common}), "");
    for (const char* tab : {"fuse", "forge"}) {
        const auto owner = framework::Make<framework::CompositeDisposable>();
        NamedWindow::All().find(tab)->second(*Game().Menu()->Screen(), *owner);
        Run(60);
        const auto& hint = *engine::FindShown("Collection/1").GetComponent<ItemCell>()->TutorialMark;
        EXPECT_EQ(hint.ActiveSelf(), tab == std::string("fuse"));
        owner->Dispose();
        Run(60);
    }
}

TEST_F(RunningGame, TheNextFusionBeginsWithItsItemsApart) {
    MainScreenCtx& screen = *Game().Menu()->Screen();
    std::vector<glm::vec3> places[2];
    for (auto& round : places) {
        const auto owner = framework::Make<framework::CompositeDisposable>();
        NamedWindow::All().find("fuse-result")->second(screen, *owner);
        Run(3);
        for (const auto& source : screen.Windows().Open().front()->Find("Sources")->Children())
            round.push_back(source->LocalPosition());
        Run(300);
        owner->Dispose();
        Run(3);
    }
    EXPECT_EQ(places[0].size(), 3u);
    EXPECT_EQ(places[0], places[1]);
}

TEST_F(RunningGame, PicturesOfItemsTakeNoTaps) {
    MainScreenCtx& screen = *Game().Menu()->Screen();
    Game().MetaContext().Common().ProcessAwards({ItemAward{"oak_cuirass", ItemRarity::Rare}}, "");
    for (const char* window : {"item", "dismantle", "fuse-result"}) {
        NamedWindow::All().find(window)->second(screen, screen);
        Run(300);
        EXPECT_FALSE(engine::TouchPoint(engine::FindShown("Item"))) << window;
        screen.Windows().EndAll();
    }
}

TEST_F(RunningGame, AQuestForTrainingLeadsToTheHero) {
    MainScreenCtx& screen = *Game().Menu()->Screen();
    GoToQuest(screen, configuration::DQParameterAmount::HERO_UPGRADE);
    Run(60);
    EXPECT_TRUE(screen.Windows().IsOpen("views/heroes/hero"));
    screen.GoTo(MainScreenTab::Equip);
    Run(60);
    EXPECT_TRUE(screen.Windows().Open().empty()) << "asked for once";
}

}  // namespace
}  // namespace game
