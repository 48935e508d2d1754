#include "ui/quests/QuestPlaces.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/idle/IdleState.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/OffersWindows.h"
#include "ui/screen/TavernWindows.h"

namespace game {

using configuration::Chest;
using configuration::GameDifficulty;
using What = configuration::DQParameterAmount;

namespace {

// The highest chapter that can be played on Hard; without one the choice stays.
void SelectHardChapter(IMetaContext& meta) {
    const auto highest = meta.State().ChaptersProgression().LastAvailable(GameDifficulty::Hard);
    if (!highest) return;
    meta.Common().SelectRaid(highest->Configuration().Name);
    meta.Common().SelectDifficulty(GameDifficulty::Hard);
}

void SelectLastCompletedChapter(const IGameCtx& game) {
    const std::int32_t last =
        game.MetaContext().State().ChaptersProgression().MaximumCompletedRaidIndex().Get();
    for (const auto& raid : game.GameConfig().Logic().Raids.Raids) {
        if (raid.Index == last) return game.MetaContext().Common().SelectRaid(raid.Name);
    }
}

}  // namespace

void GoToQuest(IMainScreenCtx& main, What what) {
    IMetaContext& meta = main.GameCtx().MetaContext();
    switch (what) {
        case What::EVENTS_START: return main.GoTo(MainScreenTab::Events);
        case What::TALENT_UPGRADE: return main.GoTo(MainScreenTab::Talents);
        case What::ITEM_UPGRADES: return main.GoTo(MainScreenTab::Equip);
        case What::HARD_CURRRENCY:
        case What::INNAPPS: return main.GoTo(MainScreenTab::Shop);
        case What::SOFT_BUY: return main.GoToShop(ShopTabElement::Coins);
        case What::SILVER_CHESTS: return main.GoToChest(Chest::Silver);
        case What::GOLD_CHECTS: return main.GoToChest(Chest::Golden);
        case What::OBSIDIAN_CHESTS: return main.GoToChest(Chest::Obsidian);
        case What::HERO_UPGRADE:
            main.Requests().OpenHeroSelection = main.Requests().OpenHeroUpgradeWindow = true;
            return main.GoTo(MainScreenTab::Equip);
        case What::FUSE:
        case What::FORGE_ITEM:
            main.GoTo(MainScreenTab::Equip);
            FuseWindow(main, what == What::FUSE ? FuseTab::Fuse : FuseTab::Forge)->Open(main);
            return;
        case What::TIMEREWARDS_TAKEN:
            main.GoTo(MainScreenTab::Adventure);
            TimeRewardsWindow(main)->Open(main);
            return;
        case What::TRADER_BUY:
            main.GoTo(MainScreenTab::Adventure);
            VendorWindow(main)->Open(main);
            return;
        case What::INNKEEPER_TASK_COMPLETE:
            TavernWindow(main)->Open(main);
            InnkeeperWindow(main)->Open(main);
            return;
        case What::CREATE_POTION:
            TavernWindow(main)->Open(main);
            WitchWindow(main, true)->Open(main);
            return;
        case What::HARD_MODE_START: SelectHardChapter(meta); break;
        case What::COMPLETE_LAST_AVAILABLE_RAID: SelectLastCompletedChapter(main.GameCtx()); break;
        case What::ENERGY:
        case What::BOSS_KILLED:
        case What::RAIDS_START:
        case What::USE_POTION: break;
    }
    main.Requests().PointsAtPlay = true;
    main.GoTo(MainScreenTab::Adventure);
}

framework::ReadOnlyProperty<bool> CanGoToQuest(const IMainScreenCtx& main, What what) {
    const IMetaContext& meta = main.GameCtx().MetaContext();
    switch (what) {
        case What::TRADER_BUY: return meta.State().WanderingVendorNew().Available();
        case What::TIMEREWARDS_TAKEN: return meta.State().Idle().TimeRewardAvailable();
        case What::EVENTS_START: return meta.Transforms().EventsAvailable();
        case What::HARD_MODE_START:
            return Derive([](const DifficultyProgress& hard) { return hard.Available > 0; },
                          meta.Transforms().DifficultyProgressHard());
        default: return framework::ReactiveProperty<bool>(true);
    }
}

}  // namespace game
